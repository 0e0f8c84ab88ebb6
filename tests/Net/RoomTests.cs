/*
 * Plays the way into a shared live, and the song choices of a room, against a local server whose
 * replies each test writes itself. The constructor builds a scene of the game's services in a
 * temporary folder and points HTTP at that server; the home socket is set up only by the tests
 * that use it. HTTP replies come from a handler on the server, socket replies from a RoomServer,
 * and the socket addresses handed out are all the same one. Tests then start a request and wait in
 * Answered, which closes dialogs and collects their texts in _told, or in Until where news arrives
 * unasked.
 */
using Google.Protobuf;
using HSCommon;
using HSTnSongSelect;
using HSTnSongSelectConfirm;
using LSCommon;
using MSCommon;
using MSJoin;
using MSRoomJoin;
using PBAApiMatchingPrep;
using PBCommon;
using R3;
using Tempolane.Engine;
using Vay;
using Vay.Network;

namespace Tempolane.Tests.Net;

/// <summary>The way into a live that is played together, and the songs that a room proposes, with a server that can refuse.</summary>
public sealed class RoomTests : NetTest
{
    /// <summary>
    /// The constructor writes this text to Rooms.scene.xml and loads it as "Rooms". GameInstance is
    /// disabled here, yet the tests reach it through GameInstance.Instance.
    /// </summary>
    private const string Services = """
        <Scene>
          <Game><GameInstance enabled="false" _configAsset="PlayerDefaults" _uiImage="none"/></Game>
          <Services>
            <VolatileContext/><VayServerManager/><GameHttp/><HomeWebSocket/><MatchingWebSocket/><LiveWebSocket/>
            <IDRoomSongSelectManager/><TeamManager/><MasterManager/><PlayerController/><ResourceManager/>
          </Services>
          <Dialogs template="Dialogs"/>
          <GlobalCanvas template="GlobalCanvas"/>
        </Scene>
        """;

    private readonly DirectoryInfo _folder = Directory.CreateTempSubdirectory("rooms-");
    /// <summary>
    /// Read by the field initializer, which runs before the constructor body, so it holds the path
    /// from before the constructor changes it.
    /// </summary>
    private readonly string _dataBefore = DataFolder.Path;
    /// <summary>
    /// Dialog texts in the order they appeared, without empty ones and without direct repeats.
    /// </summary>
    private readonly List<string> _told = [];
    /// <summary>
    /// Counts the preparation requests that reached the server, the first try included.
    /// </summary>
    private int _prepared;

    public RoomTests()
    {
        // The path moves before saved data is forgotten and the player is loaded, so this test
        // works on its own empty folder and not on the data of whoever runs it.
        DataFolder.Path = _folder.FullName;
        ServerDataSave.ForgetAll();
        File.WriteAllText(Path.Combine(_folder.FullName, "Rooms.scene.xml"), Services);
        Assets.AddFolder(AssetFolder.Find());
        // The scene file has to be written and its folder registered before the scene can be
        // loaded by name.
        Assets.AddFolder(_folder.FullName);
        SceneLoader.Load("Rooms")!.Start();
        Result(MasterManager.LoadMastersFromLocal().LastAsync());
        PlayerController.CreatePlayer();
        Result(PlayerController.Player.PlayerDataAccessorUseCase.LoadPlayerData().LastAsync());
        // Later checks rely on this 7: it is the player in the join request and in the first of
        // the five places.
        PlayerController.PlayerId = 7;
        VolatileContext.Instance.SelectedSongInfoId = 100100;
        GameHttp.I.Setup(new() { Uri = Server.HttpAddress });
    }

    protected override void End()
    {
        // Flushed while the path still points to the temporary folder. The folder is deleted last,
        // once neither the data path nor the assets refer to it.
        DataFolder.Flush();
        ServerDataSave.ForgetAll();
        DataFolder.Path = _dataBefore;
        Assets.RemoveFolder(_folder.FullName);
        _folder.Delete(recursive: true);
    }

    [Fact]
    public void A_room_is_formed_also_when_its_news_comes_before_the_answer()
    {
        // Also serves as the script's memory: null until the first frame has been read as a join
        // request, after which the handler treats each frame as the entry into the live.
        MSWSJoinReq? joined = null;
        Prepare(MatchingPrepResult.Success);
        _ = new RoomServer(Server, frame =>
        {
            if (joined != null)
            {
                return [Live(LSWebSockMsgId.LswsRoomEntryResp, new LSRoomEntry.LSWSRoomEntryResp { RespHeader = new() { RespCode = LSCommonResponseCode.Success }, RoomEntryResult = LSRoomEntry.RoomEntryResult.Success })];
            }

            joined = MSWSJoinReq.Parser.ParseFrom(MSCommon.CommonPacket.Parser.ParseFrom(frame).ByteData);
            // The push comes before the response on purpose. It also names song 100200 where
            // 100100 was asked for, so the check further down shows that the room's song replaces
            // the player's own.
            return
            [
                Matching(MSWebSockMsgId.MswsRoomJoinPush, new MSWSRoomJoinPush { RoomId = 55, SongInfoId = 100200, VocalIndex = 100, LiveServerUrl = Server.SocketAddress }),
                Matching(MSWebSockMsgId.MswsJoinResp, Answer(JoinResult.Success)),
            ];
        });
        Assert.True(Match(), string.Join('|', _told));
        Assert.Equal((7, 100100, 3), (joined!.ReqHeader.PlayerId, joined.SongInfoId, joined.LiveMode));
        Assert.Equal((100200, 55), (VolatileContext.Instance.SelectedSongInfoId, VolatileContext.Instance.LiveRoomId));
        Assert.Equal([7, 0, 0, 0, 0], GameInstance.Instance!.PlayerIds);

        // The same player applied twice takes one place: 7, 9, 0, 0, 0 and not 7, 9, 9, 0, 0.
        GameInstance.Instance.ApplyPlayerId(new PBLivePlayer { PlayerId = 9 });
        GameInstance.Instance.ApplyPlayerId(new PBLivePlayer { PlayerId = 9 });
        Assert.Equal([7, 9, 0, 0, 0], GameInstance.Instance.PlayerIds);

        // The live takes the places with it, so that the next matching finds them free.
        Vay.Ingame.LiveRoomPlayers.TakePlayerPlaces(VolatileContext.Instance.Terms, VolatileContext.Instance.Room);
        // The places have moved and were not copied: the context holds 7 and 9 while the five of
        // the game instance are back to 0.
        Assert.Equal([7, 9, 0, 0, 0], VolatileContext.Instance.PlayerIds);
        Assert.Equal([0, 0, 0, 0, 0], GameInstance.Instance.PlayerIds);

        // A replay watched afterwards has none of them.
        Vay.Ingame.LiveRoomPlayers.TakePlayerPlaces(new Vay.Ingame.LiveTerms { IsReplay = true }, VolatileContext.Instance.Room);
        Assert.Empty(VolatileContext.Instance.LivePlayers);
    }

    /// <summary>
    /// ErrInvalid is tried until six requests have been made, and ErrBpShort ends after the first.
    /// Either way the player reads one text, and the matching returns false.
    /// </summary>
    [Theory]
    [InlineData(MatchingPrepResult.ErrInvalid, 6, "The live could not begin.")]
    [InlineData(MatchingPrepResult.ErrBpShort, 1, "You do not have enough boost points.")]
    public void A_refused_preparation_is_tried_again_or_told(MatchingPrepResult result, int attempts, string told)
    {
        Prepare(result);
        Assert.False(Match());
        Assert.Equal((attempts, told), (_prepared, string.Join('|', _told)));
    }

    [Theory]
    [InlineData(JoinResult.ErrSongNoOpen, "You do not have this song yet.")]
    [InlineData((JoinResult)11, "The live could not begin.")]
    public void A_refused_song_is_told(JoinResult result, string told)
    {
        Prepare(MatchingPrepResult.Success);
        // The preparation succeeds here, so the refusal can come only from the matching socket.
        // The second case casts a bare number to the enum and expects the general text.
        _ = new RoomServer(Server, _ => [Matching(MSWebSockMsgId.MswsJoinResp, Answer(result))]);
        Assert.False(Match());
        Assert.Equal(told, string.Join('|', _told));
    }

    [Fact]
    public void The_room_keeps_one_song_a_member()
    {
        var (room, self) = (IDRoomSongSelectManager.I, PlayerController.PlayerId);
        // The handler captures the variable and not its value, so setting it to Success further
        // down changes the next answer of the same server.
        var result = TnSongSelectResult.ErrSongNoOpen;
        var server = new RoomServer(Server, frame =>
        [
            new HSCommon.CommonPacket
            {
                MsgId = HSWebSockMsgId.HswsTnSongSelectResp,
                ByteData = new HSWSTnSongSelectResp { RespHeader = new() { RespCode = HSCommonResponseCode.Success }, TnSongSelectResult = result }.ToByteString(),
            },
        ]);
        HomeWebSocket.I.Setup(new HomeWebSocketSetting { Uri = Server.SocketAddress });
        room.RegisterSocketPushEvents();
        Assert.False(Answered(room.HsSongSelectedAsync(false, 100100, 100, default)));
        Assert.Equal(["You do not have this song yet."], _told);
        result = TnSongSelectResult.Success;
        Assert.True(Answered(room.HsSongSelectedAsync(false, 100100, 100, default)));
        Assert.True(room.IsSongSelected(self));

        // Four picks leave two entries. The one for team 9 is dropped, and the player's second
        // pick replaces the first in its place, which gives 100400, 100200. Waiting for 100400,
        // the last one sent, means the earlier three have arrived before the list is compared.
        Push(Pick(team: 0, player: self, song: 100100));
        Push(Pick(team: 0, player: 2, song: 100200));
        Push(Pick(team: 9, player: 3, song: 100300));
        Push(Pick(team: 0, player: self, song: 100400));
        Until(() => room.GetSongSelect(self)?.SongInfoId == 100400);
        Assert.Equal([100400, 100200], room.SongSelects.Select(pick => pick.SongInfoId));
        // The player's own confirmation goes out first, so once the refusal has removed player 2's
        // song, the accepted one has been through as well and must still be there.
        server.Push(Home(HSWebSockMsgId.HswsTnSongSelectConfirmPush, new HSWSTnSongSelectConfirmPush { PlayerId = self, IsConfirmOk = true }));
        server.Push(Home(HSWebSockMsgId.HswsTnSongSelectConfirmPush, new HSWSTnSongSelectConfirmPush { PlayerId = 2, IsConfirmOk = false }));
        Until(() => !room.IsSongSelected(2));
        Assert.True(room.IsSongSelected(self));

        void Push(HSWSTnSongSelectPush pick) => server.Push(Home(HSWebSockMsgId.HswsTnSongSelectPush, pick));
    }

    /// <param name="isEarly">The room's news overtakes the answer that lets the player in.</param>
    [Theory]
    [InlineData(true)]
    [InlineData(false)]
    public void Who_enters_a_room_knows_the_songs_that_were_chosen_before(bool isEarly)
    {
        const int Room = 5;
        var square = Entry(3, PBCommonTeam.TeamType.Free);
        var entry = Entry(Room, PBCommonTeam.TeamType.Teamno);
        var song = Home(HSWebSockMsgId.HswsTnSongSelectPush, Pick(Room, player: 2, song: 100200));
        var elsewhere = Home(HSWebSockMsgId.HswsTnSongSelectPush, Pick(team: 9, player: 3, song: 100300));
        // Each request takes one array from the queue: the first gets the square, the second gets
        // the room together with its songs. In the early case both picks reach the game before it
        // has been told that it is in room 5.
        var answers = new Queue<IMessage[]>([[square], isEarly ? [elsewhere, song, entry] : [entry, song, elsewhere]]);
        _ = new RoomServer(Server, _ => answers.Dequeue());
        HomeWebSocket.I.Setup(new HomeWebSocketSetting { Uri = Server.SocketAddress });
        IDRoomSongSelectManager.I.RegisterSocketPushEvents();

        // The player is still being led back to a square.
        TeamManager.I.HsFreeRoomEntryAsync(default, showDialog: false).Forget();
        Answered(TeamManager.I.HsIDRoomEntryAsync(12345, TeamManager.RoomRole.Member, default));
        // The entry may be answered before the song arrives when the push follows it, so the list
        // is awaited separately.
        Until(() => IDRoomSongSelectManager.I.SongSelects.Count > 0);
        Assert.Equal(100200, Assert.Single(IDRoomSongSelectManager.I.SongSelects).SongInfoId);
    }

    [Fact]
    public void A_private_room_that_is_entered_between_two_tries_for_a_square_is_kept()
    {
        // One reply for each entry request, in order: the square is full, the private room lets
        // the player in, and the last would admit to the square if it were asked for again.
        var answers = new Queue<IMessage>([Entry(3, PBCommonTeam.TeamType.Free, HSTeamEntry.TeamEntryResult.ErrMemberFull), Entry(5, PBCommonTeam.TeamType.Teamno), Entry(3, PBCommonTeam.TeamType.Free)]);
        _ = new RoomServer(Server, _ => [answers.Dequeue()]);
        // Replies to any post with the same socket address, so a preparation made between two
        // tries leads back to this server.
        Server.OnPost = (_, _) => Task.FromResult<Reply?>(new Reply(200, new PBAApiHomePrep.PBAApiHomePrepResp
        {
            RespHeader = new() { ComRespCode = CommonResponseCode.Success },
            HomePrepResult = PBAApiHomePrep.HomePrepResult.Success,
            HomeServerUrl = Server.SocketAddress,
        }.ToByteArray()));
        HomeWebSocket.I.Setup(new HomeWebSocketSetting { Uri = Server.SocketAddress });
        var square = TeamManager.I.HsFreeRoomEntryAsync(default, showDialog: false);
        // Two replies left means that the first try for the square has been answered. Only then is
        // the private room asked for, so it gets the second reply.
        Until(() => answers.Count == 2);
        Answered(TeamManager.I.HsIDRoomEntryAsync(12345, TeamManager.RoomRole.Member, default));
        Answered(square);
        // Team 5 is kept, and the one reply left over shows that the square was not requested a
        // second time.
        Assert.Equal((5, 1), (TeamManager.I.TeamId, answers.Count));
    }

    /// <summary>
    /// Squares and private rooms share this response and differ in type and team number. The
    /// player's own number is read at the call, so it must be set beforehand.
    /// </summary>
    private static IMessage Entry(long team, PBCommonTeam.TeamType type, HSTeamEntry.TeamEntryResult result = HSTeamEntry.TeamEntryResult.Success) =>
        Home(HSWebSockMsgId.HswsTeamEntryResp, new HSTeamEntry.HSWSTeamEntryResp
        {
            RespHeader = new() { RespCode = HSCommonResponseCode.Success },
            TeamEntryResult = result,
            TeamId = team,
            TeamType = type,
            PbTeamPlayerList = { new PBCommonTeam.PBTeamPlayer { PlayerId = 2 }, new PBCommonTeam.PBTeamPlayer { PlayerId = PlayerController.PlayerId } },
        });

    private static HSWSTnSongSelectPush Pick(long team, long player, int song) => new() { TeamId = team, PlayerId = player, SongInfoId = song };

    /// <summary>
    /// Each of the three sockets has its own CommonPacket type, hence the full names here and
    /// below. The id has to fit the message, since the packet carries only its bytes.
    /// </summary>
    private static IMessage Home(HSWebSockMsgId id, IMessage message) => new HSCommon.CommonPacket { MsgId = id, ByteData = message.ToByteString() };

    private static IMessage Live(LSWebSockMsgId id, IMessage message) => new LSCommon.CommonPacket { MsgId = id, ByteData = message.ToByteString() };

    private static IMessage Matching(MSWebSockMsgId id, IMessage message) => new MSCommon.CommonPacket { MsgId = id, ByteData = message.ToByteString() };

    /// <summary>
    /// The header reports success even for a refusal, which stands in JoinResult alone.
    /// </summary>
    private static MSWSJoinResp Answer(JoinResult result) => new() { RespHeader = new() { RespCode = MSCommonResponseCode.Success }, JoinResult = result };

    /// <summary>
    /// Answers with status 200 and a successful header whatever the result, so the game has to read
    /// the refusal from MatchingPrepResult. Replaces the server's earlier post handler.
    /// </summary>
    private void Prepare(MatchingPrepResult result) => Server.OnPost = (path, _) =>
    {
        Assert.Equal("/pbaapi/matchingPrep", path);
        _prepared++;
        var answer = new PBAApiMatchingPrepResp { RespHeader = new() { ComRespCode = CommonResponseCode.Success }, MatchingPrepResult = result, MatchingServerUrl = Server.SocketAddress };
        return Task.FromResult<Reply?>(new Reply(200, answer.ToByteArray()));
    };

    private bool Match() => Answered(GameInstance.Instance!.StartLiveMatchingAsync(0, false, false, default));

    /// <summary>Waits for an answer and presses away what the game tells meanwhile.</summary>
    private T Answered<T>(Task<T> task)
    {
        // Checked again and again until it is true, with at most one dialog dismissed on each
        // pass.
        Until(() =>
        {
            if (NewDialogManager.I.CurrentShowingDialog is { IsShowing: true } dialog)
            {
                var text = dialog.Object.Transform.FindBelow("Body")!.Object.Get<RichText>()!.Text;
                // A dialog can still be showing on the next pass, so a text equal to the last one
                // is not added again. Two dialogs in a row with the same words therefore count as
                // one.
                if (text.Length > 0 && _told.LastOrDefault() != text)
                {
                    _told.Add(text);
                }

                dialog.OnPressBackKey();
            }

            // A finished task is not enough: dialogs left open would otherwise stay unread and
            // remain in the way of the next step.
            return task.IsCompleted && !NewDialogManager.I.AnyShowingDialog;
        });
        // The task is complete here, so this does not block, and a failure is thrown as itself and
        // not wrapped in an AggregateException.
        return task.GetAwaiter().GetResult();
    }
}
