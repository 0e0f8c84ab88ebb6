/*
 * Runs ServerDataSave.DownloadServerData against answers that the test class makes itself. The
 * constructor hands the instance to GameHttp as its OfflineApi, so each request of a download
 * arrives in Post, which records the path and builds the answer. The first 14 calls fetch the
 * player's own data, and calls 15 and 16 ask for the play logs of the friends 5 and 6. The tests
 * choose by number which call fails and then compare the documents on disk with what should have
 * been replaced or kept.
 */
using Google.Protobuf;
using PBAApiFollowList;
using PBAApiFollowProfileAll;
using PBAApiPlayLog;
using PBCommon;
using PBCommonFavo;
using PBCommonFollow;
using PBCommonProfile;
using Tempolane.Engine;
using Vay;
using Vay.Network;
using Xunit;

namespace Tempolane.Tests.PlayerData;

public sealed class DownloadTests : PlayerDataFixture, IGameApi
{
    /// <summary>Where endpoints have a result of their own, it is the second field.</summary>
    private static readonly byte[] SuccessInFieldTwo = [0x10, 1];

    /// <summary>
    /// Post derives the number of the current call from the length of this list, so a test that
    /// downloads repeatedly has to clear it before each run.
    /// </summary>
    private readonly List<string> _paths = [];
    /// <summary>
    /// Number of the call that fails, counted from 1. Neither int.MaxValue nor 0 is reached by the
    /// count, so with them every call succeeds.
    /// </summary>
    private int _failing = int.MaxValue;
    /// <summary>
    /// Each play log lists two heroes with this many likes, so a friend's sum is twice the value:
    /// 15 gives 30.
    /// </summary>
    private int _likesPerHero = 15;

    public DownloadTests()
    {
        Load();
        Object.Add<GameHttp>().OfflineApi = this;
        ServerDataSave.WriteJson("""{"inquireId":"7","token":"t"}""", "PlayerLogin_temp");
    }

    [Fact]
    public void Everything_is_fetched_and_then_written()
    {
        // Gains made before the download must not survive it. The Reconcile below would spread a
        // leftover value from one document to the others, so the zeros are checked after it.
        ServerDataSave.UpdateExp(expGained: 9000, levelsGained: 4, expNow: 9000, levelNow: 5);
        Finish(ServerDataSave.DownloadServerData());
        ServerDataSave.Reconcile();
        Assert.Equal((0, 0), (ServerDataSave.Read<JsonPlayerParam>("PlayerParam").playerExp, ServerDataSave.Read<JsonExpUpdate>("ExpUpdate").AddPlayerExp));
        Assert.Equal(16, _paths.Count);
        Assert.Equal("7", ServerDataSave.GetDocument("PlayerLogin").Text("inquireId"));
        Assert.Equal([("5", 30), ("6", 30)], ServerDataSave.Read<JsonFollowFavo>("FollowFavo").followFavoList.Select(favo => (favo.id, favo.favo)));
        // Most answers carry nothing but a header, so the five cards of the template give way to
        // an empty list.
        Assert.Empty(ServerDataSave.Read<JsonCard>("Card").cardInfoList);
        Assert.NotEqual(0, ServerDataSave.Read<JsonExpUpdate>("ExpUpdate").lastServerDataSave);
    }

    /// <summary>Two runs of a server give the same number to different players.</summary>
    [Theory]
    [InlineData(1, "", "Wren")]
    [InlineData(1001, "key", "")]
    [InlineData(1001, "", "")]
    [InlineData(1001, "another", "Wren")]
    [InlineData(1002, "key", "Wren")]
    public void A_copy_replaces_another_player_unless_it_is_of_the_same_account(long id, string device, string replaced)
    {
        ServerDataSave.UpdateName("Wren");
        // The number alone does not decide: 1001 with another device key is a different player,
        // while 1001 with an empty key still counts as the same one.
        ServerDataSave.WriteJson($$"""{"playerId":"{{id}}","deviceId":"{{device}}"}""", "PlayerLogin");
        ServerDataSave.WriteJson("""{"playerId":"1001","deviceId":"key"}""", "PlayerLogin_temp");
        Assert.Equal(replaced, ServerDataSave.NameOfReplacedPlayer());
    }

    [Fact]
    public void A_document_that_cannot_be_written_fails_the_download()
    {
        ExpectError("could not be saved");
        // A directory with the name of the temporary file makes the write of PlayLog.json fail.
        var obstacle = Directory.CreateDirectory(Path.Combine(DataFolder.Path, "SavedServerData", "PlayLog.json.new"));
        Assert.Throws<IOException>(() => Finish(ServerDataSave.DownloadServerData()));
        obstacle.Delete();
        Assert.True(DataFolder.Flush());
    }

    [Theory]
    [InlineData(1)]
    [InlineData(14)]
    public void A_call_that_fails_leaves_every_document_as_it_was(int failing)
    {
        // Calls 1 and 14 are the two ends of the part that must be complete before anything is
        // written.
        _failing = failing;
        ServerDataSave.UpdateSongFavo([100500]);
        Assert.ThrowsAny<Exception>(() => Finish(ServerDataSave.DownloadServerData()));
        Assert.Equal([100500], ServerDataSave.Read<JsonSongFavo>("SongFavo").favoriteSongInfoIdList);
        Assert.Equal(5, ServerDataSave.Read<JsonCard>("Card").cardInfoList.Count);
        Assert.Equal(0, ServerDataSave.Read<JsonExpUpdate>("ExpUpdate").lastServerDataSave);
    }

    /// <summary>A call that fails has lost the server: nobody else is asked about.</summary>
    [Fact]
    public void Every_copy_counts_the_friends_likes_and_what_did_not_come_stays_as_it_was_known()
    {
        var progress = new List<(int, int)>();
        // The rounds build on each other. When call 15 fails, both friends keep 50 and 60 from
        // their profiles; when 16 fails, the first gets 2 * 10 = 20 and the second keeps 60. In
        // the fourth round the second keeps 30 from the round before, not the 60 that the profile
        // still reports.
        foreach (var (failing, likesPerHero, expected) in new[] { (15, 10, (50, 60)), (16, 10, (20, 60)), (0, 15, (30, 30)), (16, 20, (40, 30)), (0, 20, (40, 40)) })
        {
            _paths.Clear();
            (_failing, _likesPerHero) = (failing, likesPerHero);
            Finish(ServerDataSave.DownloadServerData((asked, all) => progress.Add((asked, all))));
            Assert.Equal([("5", expected.Item1), ("6", expected.Item2)], ServerDataSave.Read<JsonFollowFavo>("FollowFavo").followFavoList.Select(favo => (favo.id, favo.favo)));
            Assert.NotEqual(0, ServerDataSave.Read<JsonExpUpdate>("ExpUpdate").lastServerDataSave);
        }

        // Progress is reported before each friend is asked. The first round stops after (0, 2),
        // and the second adds (0, 2) and (1, 2).
        Assert.Equal([(0, 2), (0, 2), (1, 2)], progress.Take(3));
    }

    [Fact]
    public void Who_leaves_while_friends_are_asked_about_has_the_copy()
    {
        using var leaving = new CancellationTokenSource();
        // The first progress report cancels, so no friend is asked and the count stays at 14, yet
        // the copy has been written by then.
        Assert.ThrowsAny<OperationCanceledException>(() => Finish(ServerDataSave.DownloadServerData((_, _) => leaving.Cancel(), leaving.Token)));
        Assert.Equal(14, _paths.Count);
        Assert.NotEqual(0, ServerDataSave.Read<JsonExpUpdate>("ExpUpdate").lastServerDataSave);
    }

    public Task<byte[]> Post(string path, byte[] request, CancellationToken token)
    {
        _paths.Add(path);
        // A failure is an ordinary answer with an error code in its header; Post itself does not
        // throw.
        var header = new ARespHeader { ComRespCode = _paths.Count == _failing ? CommonResponseCode.ErrMaintenance : CommonResponseCode.Success };
        IMessage answer = path.EndsWith("followList", StringComparison.Ordinal)
            ? new PBAApiFollowListResp { RespHeader = header, FollowInfoList = { new FollowInfo { PlayerId = 5 }, new FollowInfo { PlayerId = 6 } } }
            : path.EndsWith("playLog", StringComparison.Ordinal)
                ? new PBAApiPlayLogResp { RespHeader = header, HeroFavoList = { new HeroFavo { FavoPointHero = _likesPerHero }, new HeroFavo { FavoPointHero = _likesPerHero } } }
                : path.EndsWith("followProfileAll", StringComparison.Ordinal)
                    ? new PBAApiFollowProfileAllResp
                    {
                        RespHeader = header,
                        ProfileInfoList =
                        {
                            new ProfileInfo { PlayerId = 5, FavoInfo = new FavoInfo { FavoPoint = 50 } },
                            new ProfileInfo { PlayerId = 6, FavoInfo = new FavoInfo { FavoPoint = 60 } },
                        },
                    }
                    : new PBAApiFollowListResp { RespHeader = header };
        // The byte 0x10 is the protobuf tag for field 2 as a varint. Fields may be appended to a
        // serialized message, and a type without such a field keeps it as unknown.
        return Task.FromResult<byte[]>([.. answer.ToByteArray(), .. SuccessInFieldTwo]);
    }

    private static void Finish(Task task) => RunFrames.UntilEnded(task, seconds: 0.5);
}
