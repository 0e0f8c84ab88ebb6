/*
 * Sends requests that spend, claim or move something to a StandInServer over HTTP, and checks that
 * each is paid once even if its response is lost, the disk is full or the server restarts in
 * between. The constructor prepares a session with a keep file, a player and a GameHttp whose
 * failure hook counts the retries; a test then calls Setup before it sends anything.
 * SpendEverything runs the requests through Send, which plants the fault, and compares what
 * arrives with what HandledRequests has recorded. Restarts replace _online, while _player stays
 * the object of the first run, so later runs are asked for the player by id.
 */
using System.Collections;
using System.Globalization;
using Google.Protobuf;
using PBAApiAvatarPartsBuy;
using PBAApiCardLevelUp;
using PBAApiCardLimitBreak;
using PBAApiCardLuckGrow;
using PBAApiDeviceChangeCodeIssuance;
using PBAApiEventTopView;
using PBAApiFollowReg;
using PBAApiFollowRemove;
using PBAApiFriendCodeChange;
using PBAApiFriendCodeInput;
using PBAApiGachaPlay;
using PBAApiGachaPlayRelot;
using PBAApiGachaPointTrade;
using PBAApiHeroMedalUse;
using PBAApiMatchingPrep;
using PBAApiMissionCountUpdate;
using PBAApiMissionRandomChange;
using PBAApiMissionRewardGet;
using PBAApiPlatformReg;
using PBAApiPlatformRemove;
using PBAApiPlayerAssetsUpdate;
using PBAApiPlayerNameChange;
using PBAApiPlayerParam;
using PBAApiPresentBoxOpen;
using PBAApiScoreRankingResult;
using PBAApiScoreRankingRetry;
using PBAApiScoreRankingStart;
using PBAApiSongOpen;
using PBAApiStoreGoodsBuy;
using PBAApiStoryRead;
using PBAApiSupportReg;
using PBAApiSupportRemove;
using PBAApiTutorialClear;
using PBAApiTweet;
using PBApiDeviceChange;
using PBCommonMission;
using PBCommonObject;
using Tempolane.Engine;
using Tempolane.StandIn;
using Vay;
using Vay.Network;

namespace Tempolane.Tests.Net;

/// <summary>Every request that spends, claims or moves something.</summary>
public sealed class SpendingTests : NetTest
{
    private const int CardId = 1001;
    private const int HeroId = 1;
    private const int RunningRanking = 200010;
    private const int RankedSong = 100900;

    private readonly DirectoryInfo _folder = Directory.CreateTempSubdirectory("tempolane-");
    private readonly string _keepFile;
    private OnlineSession _online;
    /// <summary>
    /// Listens to the first server only. Sessions that replace it do not report here.
    /// </summary>
    private readonly HandledRequests _handled = new();
    private readonly ServerPlayer _player;
    private readonly GameHttp _http;
    /// <summary>
    /// Planted anew for every request by Send. While it is null, Send accepts no retry at all.
    /// </summary>
    private Fault? _fault;
    private int _retries;
    /// <summary>
    /// How many requests the server had received before the current one. ImpatientApi's condition
    /// compares with it to see that the current one has arrived.
    /// </summary>
    private int _received;
    /// <summary>
    /// Runs after a failed send and before the next try, so a test can repair or restart the server
    /// at just that moment.
    /// </summary>
    private Action _beforeRetry = static () => { };

    public SpendingTests()
    {
        _keepFile = Path.Combine(_folder.FullName, "players.json");
        _online = new(_keepFile);
        _online.Server.AddListener(_handled);
        _player = NewPlayer("Mira");
        _http = Make<GameHttp>();
        // Filled in by hand, since no login takes place here. Player id and token have to match
        // those that NewPlayer has set on the server.
        _http.AReqHeader = new() { MyPlayerId = _player.Id, Token = _player.Token, MasterVer = _online.Server.Tables.Version };
        // Stands in for the player's answer to the question whether to try again: yes for a result
        // of 0, no for any other. The failure is counted in both cases.
        _http.OnFailedSend += (_, _, _, _, result, _, _) =>
        {
            _retries++;
            _beforeRetry();
            return Task.FromResult(result == 0);
        };
    }

    [Theory]
    [InlineData(Fault.LoseResponse)]
    [InlineData(Fault.HalveResponse)]
    [InlineData(Fault.DelayResponse)]
    [InlineData(Fault.ReplaceResponse)]
    public void However_a_response_gets_lost_trying_again_pays_once_and_brings_it(Fault fault)
    {
        _fault = fault;
        var setting = new GameHttpSetting { Uri = _online.Server.Address };
        _http.Setup(setting);
        if (fault == Fault.DelayResponse)
        {
            // Only the first try is given up, and not before the server has received it. The
            // retry, with _retries at 1, is waited for to its end.
            _http.UseServer(new ImpatientApi(new HttpGameApi(setting), () => _retries == 0 && _online.Server.Received<IMessage>().Count > _received));
        }

        SpendEverything();
    }

    [Fact]
    public void A_server_that_keeps_its_players_goes_on_where_it_ended_and_refuses_half_a_file()
    {
        _http.Setup(new() { Uri = _online.Server.Address });
        SpendEverything();
        var boost = _player.BoostPoints;
        // Points that are staked when the server stops have to be back after the restart, so the
        // full number is expected below.
        _online.Server.Edit(() => _player.StakeBoostPoints(boost));

        // As if the tables had gained this song since.
        var song = (RankedSong, SongSoundMaster.DefaultVocalIndex);
        _player.Vocals.Remove(song);
        Restart();
        Assert.Equal(boost, _online.Server.Players.Find(_player.Id)!.BoostPoints);
        Assert.Contains(song, _online.Server.Players.Find(_player.Id)!.Vocals);

        // The token counts on: a game that runs meanwhile notices nothing.
        Assert.Equal("Paid", Result(_http.Send(new PBAApiPlayerParamReq())).Resp?.PlayerName);
        // Compares the last state of the first run with what the present run has read from the
        // file.
        Assert.Equal(_player.Money, _online.Server.Players.Find(_player.Id)!.Money);
        Restart();
        // Taken after a restart, so the text has been through loading once. Another round of
        // loading and saving must not change a character of it.
        var kept = File.ReadAllText(_keepFile);
        Restart();
        Assert.Equal(kept, File.ReadAllText(_keepFile));

        // Half of the text is no complete file any more. The server must refuse to start and leave
        // the file as it is, rather than begin with no players and overwrite what could still be
        // rescued.
        File.WriteAllText(_keepFile, kept[..(kept.Length / 2)]);
        Assert.Throws<IOException>(() => StandInServer.Start(keepFile: _keepFile));
        Assert.Equal(kept.Length / 2, File.ReadAllText(_keepFile).Length);

        void Restart()
        {
            // The old session has to end first, as both use the same keep file. The new server has
            // an address of its own, hence the second Setup.
            _online.Dispose();
            _online = new(_keepFile);
            _http.Setup(new() { Uri = _online.Server.Address });
        }
    }

    /// <summary>As on a full disk.</summary>
    [Fact]
    public void What_cannot_be_kept_is_told_to_nobody_until_it_can_and_is_paid_once()
    {
        _http.Setup(new() { Uri = _online.Server.Address });
        using (var other = new SocketPlayer(_online.Server))
        {
            var heard = Heard();
            // A directory in the place of the .new file keeps the server from saving. It is
            // created right here; only its Delete is handed over, to run at the first failed send.
            // That makes the retry the first request that can be saved.
            _beforeRetry = Directory.CreateDirectory(_keepFile + ".new").Delete;
            _online.Server.Edit(() =>
            {
                _player.MoneyFree++;
                _online.Server.Connections(SocketProtocol.Home).Single().Push(new HSTeamBreak.HSWSTeamBreakPush());
            });
            // The push was queued in an edit that could not be saved, so the other player must not
            // have heard of it yet.
            Assert.Equal(heard, Heard());

            var draw = Result(_http.Send(new PBAApiGachaPlayReq { GachaInfoId = 1, GachaCostNum = 3 }));
            // One retry, but only one handling: the first try was carried out and its answer held
            // back, and the second try brought that answer.
            Assert.Equal((true, 1, 1), (draw.Succeeded, _retries, _handled.Responses.Count));
            // Now that the state is saved, the held push has gone out, once.
            Assert.Equal(heard + 1, Heard());

            int Heard() => _online.Server.TrafficOf(other.Account.Id)!.Value.Sent;
        }

        // As after a kill right now.
        var left = Path.Combine(_folder.FullName, "left.json");
        // Copied while the server still runs, so the copy holds only what was saved before the
        // answer went out and nothing that an orderly stop would add.
        File.Copy(_keepFile, left);
        using (var next = StandInServer.Start(keepFile: left))
        {
            Assert.Equal((_player.MoneyFree, _player.Cards.Count), (next.Players.Find(_player.Id)!.MoneyFree, next.Players.Find(_player.Id)!.Cards.Count));
        }

        // The failed save is also reported when the session is disposed. A new session takes its
        // place, so that End has one that it can dispose without an error.
        Assert.Contains("cannot be kept", Assert.ThrowsAny<Exception>(_online.Dispose).Message, StringComparison.Ordinal);
        _online = new(_keepFile);
    }

    /// <summary>As after a kill between the save and the answer.</summary>
    [Fact]
    public void A_request_that_reaches_the_next_run_of_the_server_again_is_paid_once()
    {
        _http.Setup(new() { Uri = _online.Server.Address });
        // The server handles and saves the draw, but the game does not get the answer and has to
        // ask again.
        _online.Server.Fail<PBAApiGachaPlayReq>(Fault.LoseResponse);
        _beforeRetry = () =>
        {
            _online.Dispose();
            // The same port again, because the game repeats its request to the address it already
            // has.
            _online = new(_keepFile, new Uri(_online.Server.Address).Port);
        };
        var draw = Result(_http.Send(new PBAApiGachaPlayReq { GachaInfoId = 1, GachaCostNum = 3 }));

        var player = _online.Server.Players.Find(_player.Id)!;
        // The single recorded response comes from the first run, and the game got an equal one
        // from the second. So the second run answered from what was kept and did not draw again.
        Assert.Equal((1, Assert.Single(_handled.Responses)), (_retries, draw.Resp));
        // A second draw would show as less money or more cards in the new run than the first one
        // ended with.
        Assert.Equal((_player.Money, _player.Cards.Values.Sum(card => card.CardCount)), (player.Money, player.Cards.Values.Sum(card => card.CardCount)));
    }

    /// <summary>
    /// The server goes first, since it still uses the keep file in the folder.
    /// </summary>
    protected override void End()
    {
        _online.Dispose();
        _folder.Delete(recursive: true);
    }

    /// <summary>
    /// Sends the requests in an order in which earlier ones prepare later ones. It also leaves the
    /// player with the name "Paid", which the restart test looks for.
    /// </summary>
    private void SpendEverything()
    {
        var missions = _online.Server.Group<MissionEndpoints>().MissionsOf(_player);
        var finished = missions.Values.First(mission => mission.MissionState == MissionState.Counting);
        // Missions without a record in MissionInfoMaster give null here and are passed over.
        // Single insists on exactly one random daily mission.
        var random = missions.Values.Single(mission => _online.Server.Tables.Get<MissionInfoMaster>().Records.GetValueOrDefault(mission.MissionInfoId)?.MissionType == MissionType.RandDaily);
        var part = _online.Server.Tables.Get<AvPartsInfoMaster>().Records.Values.First(part => part.IsBuyEnable && !_player.AvatarParts.Contains(part.AvPartsInfoId));
        // Sets up what the requests need without playing for it: a finished mission to claim,
        // copies of the card and items to raise it, and a vocal that is missing and can be opened.
        _online.Server.Edit(() =>
        {
            finished.MissionState = MissionState.Clear;
            _player.Grant(ComIdType.Card, CardId, 5);
            _player.Items[30010] = 1000;
            _player.Vocals.Remove((RankedSong, 100));
        });

        // On some days, one of the requests below finishes the random mission.
        Send(new PBAApiMissionRandomChangeReq { MissionKeyInfo = new() { MissionInfoId = random.MissionInfoId } });
        Send(new PBAApiGachaPlayReq { GachaInfoId = 1, GachaCostNum = 3 });
        Send(new PBAApiGachaPointTradeReq { GachaInfoId = 1, GachaPointTradeSeq = 4 });
        Send(new PBAApiGachaPlayRelotReq { GachaInfoId = 1000, GachaCostNum = 1 });
        Send(new PBAApiGachaPlayReq { GachaInfoId = 1000, GachaCostNum = 1 });
        Send(new PBAApiStoreGoodsBuyReq { GoodsId = 201 });
        Send(new PBAApiAvatarPartsBuyReq { AvPartsInfoIdList = { part.AvPartsInfoId } });
        Send(new PBAApiPlayerNameChangeReq { PlayerName = "Free" });
        // A second free change so soon after the first would be refused, so this one is paid for.
        Send(new PBAApiPlayerNameChangeReq { PlayerName = "Paid", IsUseMoney = true });
        // Opens the vocal that was removed above. The ranking requests further down play it.
        Send(new PBAApiSongOpenReq { SongInfoId = RankedSong, VocalIndex = 100 });
        Send(new PBAApiStoryReadReq { StoryInfoId = _player.Stories.First(id => !_player.ReadStories.Contains(id)) });

        Send(new PBAApiCardLevelUpReq { CardInfoId = CardId, UpCardLevel = 29 });
        Send(new PBAApiCardLimitBreakReq { CardInfoId = CardId });
        Send(new PBAApiCardLuckGrowReq { CardInfoId = CardId });
        Send(new PBAApiHeroMedalUseReq { HeroInfoId = HeroId });

        Send(new PBAApiPresentBoxOpenReq { PresentSeqList = { 3 } });
        // Claims the mission that was set to Clear above.
        Send(new PBAApiMissionRewardGetReq { MissionKeyInfoList = { new MissionKeyInfo { MissionInfoId = finished.MissionInfoId } } });
        Send(new PBAApiMissionCountUpdateReq { MissionTask = Enum.GetValues<MissionTask>().First(ZRNMissionCountUp.CheckIsCountClient), UpdateMissionCount = 1 });
        Send(new PBAApiEventTopViewReq { EventId = 2 });
        Send(new PBAApiPlayerAssetsUpdateReq { ReqPlayerAssetsUpdateTypeList = { ReqPlayerAssetsUpdateType.All } });
        Send(new PBAApiTutorialClearReq { TutorialIdList = { 700 } });

        // Allowed to buy, so the request does not depend on how many of the 15 points the player
        // has.
        Send(new PBAApiMatchingPrepReq { UseBoostPoint = 15, IsBuyBoostPoint = true });
        Send(new PBAApiScoreRankingStartReq { ScoreRankingId = RunningRanking, SongInfoId = RankedSong, VocalIndex = 100 });
        Send(new PBAApiScoreRankingRetryReq { ScoreRankingId = RunningRanking, SongInfoId = RankedSong, VocalIndex = 100 });
        // Names no contest and no song, so it relies on the start and the retry before it.
        Send(new PBAApiScoreRankingResultReq { Score = 9000, PerfectCount = 9 });

        Send(new PBAApiTweetReq { Message = "Once is enough" });
        Send(new PBAApiFollowRegReq { FollowPlayerId = 900001 });
        Send(new PBAApiFollowRemoveReq { FollowPlayerId = 900001 });
        // Gives "10900002", a code made from the player number 900002.
        Send(new PBAApiFriendCodeInputReq { FriendCode = (10_000_000 + 900002).ToString(CultureInfo.InvariantCulture) });
        Send(new PBAApiFriendCodeChangeReq());
        Send(new PBAApiSupportRegReq { SupportCode = "S900001" });
        Send(new PBAApiSupportRemoveReq { SupportPlayerId = 900001 });
        Send(new PBAApiPlatformRegReq { PlatformId = "platform" });
        Send(new PBAApiPlatformRemoveReq());
        Send(new PBAApiDeviceChangeCodeIssuanceReq());

        // Another player moves, so that _player keeps the device and token that this class works
        // with.
        var moved = NewPlayer("Wren");
        var code = _online.Server.Group<AccountEndpoints>().NewCodeFor(moved);
        var move = Send(new PBApiDeviceChangeReq { DeviceChangeCode = code, PlayerName = "Wren" });
        // One former device although the request may have been sent twice: the repeated move did
        // not count as another.
        Assert.Equal((moved.Id, moved.DeviceId, 1), (move.PlayerId, move.DeviceId, moved.FormerDeviceIds.Count));
    }

    /// <summary>
    /// Sends one request, under the planted fault if there is one, and returns its response after
    /// checking that it succeeded, was not refused and was handled once.
    /// </summary>
    private T Send<T>(IApiRequest<T> request) where T : class, IMessage<T>, new()
    {
        var name = request.Descriptor.Name;
        _handled.Responses.Clear();
        _retries = 0;
        _received = _online.Server.Received<IMessage>().Count;
        if (_fault is { } fault)
        {
            _online.Server.Fail(request.GetType(), fault);
        }

        var result = Result(_http.Send(request));
        // Reads as Succeeded && ((_retries > 0) == _fault.HasValue): with a fault there must have
        // been a retry, or the fault did not strike, and without one there must be none.
        Assert.True(result.Succeeded && _retries > 0 == _fault.HasValue, $"{name}: {result}");
        // A request can succeed as a call and still be refused in its result fields, which would
        // make "paid once" prove nothing.
        Assert.All(ResultsIn(result.Resp), code => Assert.True(code == 1, $"{name} was refused: {result.Resp}"));
        // Without a login there is no check here of how often the request was handled; the caller
        // has to see to that.
        if (ApiCall<T>.Of(request).NeedsLogin)
        {
            Assert.True(_handled.Responses.Count == 1, $"{name} was handled {_handled.Responses.Count} times");
            // The game must get the very answer of the one handling, not a newly made one.
            Assert.Equal(_handled.Responses[0], result.Resp);
        }

        return result.Resp;
    }

    private ServerPlayer NewPlayer(string name)
    {
        var player = _online.Server.Players.Create();
        (player.Name, player.Token, player.DeviceId) = (name, "token", "device");
        return player;
    }

    /// <summary>Of every field that says how the request, or a part of it, went: 1 is a success.</summary>
    private static IEnumerable<int> ResultsIn(IMessage response) => response.Descriptor.Fields.InFieldNumberOrder()
        .Where(field => field.FieldType == Google.Protobuf.Reflection.FieldType.Enum && (field.Name.EndsWith("Result", StringComparison.Ordinal) || field.Name.EndsWith("ResultList", StringComparison.Ordinal)))
        .SelectMany(field => field.Accessor.GetValue(response) is IList list ? list.Cast<object>() : [field.Accessor.GetValue(response)])
        .Select(value => Convert.ToInt32(value, CultureInfo.InvariantCulture));

    /// <summary>
    /// Gives up on a delayed response once its request has been handled. A time limit could end before that on a busy machine, and the
    /// request would count after the next one.
    /// </summary>
    private sealed class ImpatientApi(HttpGameApi api, Func<bool> isDelayed) : IGameApi
    {
        public async Task<byte[]> Post(string path, byte[] request, CancellationToken token)
        {
            // Linked, so the post ends both when the game cancels and when this method gives up.
            using var end = CancellationTokenSource.CreateLinkedTokenSource(token);
            var answer = api.Post(path, request, end.Token);
            await Wait.Until(() => answer.IsCompleted || isDelayed(), token);
            // Does nothing to an answer that is already there. A delayed one is cancelled, and the
            // await below throws, which the game takes for a failed send.
            end.Cancel();
            return await answer;
        }
    }

    private sealed class HandledRequests : EndpointGroup
    {
        /// <summary>
        /// Send clears it before each request, so it holds the handlings of the current one only. A
        /// repeat that is answered from memory adds nothing.
        /// </summary>
        public List<IMessage> Responses { get; } = [];

        protected override void OnHandled(ServerPlayer player, IMessage request, IMessage response) => Responses.Add(response);
    }
}
