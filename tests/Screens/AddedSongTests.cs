using System.Net;
using System.Net.Sockets;
using HSTfLiveGroupCreate;
using HSTfLiveGroupOfferEnd;
using PBApiAccessPoint;
using Tempolane.Engine;
using Tempolane.StandIn;
using Tempolane.Tests.Net;
using Vay;
using Vay.Ingame;

namespace Tempolane.Tests.Screens;

/// <summary>A song that comes from the server: its rows with the tables, its files when they are needed.</summary>
public sealed class AddedSongTests : PlayingFixture
{
    /// <summary>
    /// A field initializer runs before the base constructor, so the session exists however early
    /// the base calls BeforeStart.
    /// </summary>
    private readonly OnlineSession _online = new();

    private StandInServer Server => _online.Server;

    /// <summary>
    /// Counts the notes over the tracks of the running live. It throws on other screens, where the
    /// main scene has no ChartPlayer, so read it before EndSong.
    /// </summary>
    private static int NoteCount => MainScene!.Get<ChartPlayer>()!.TrackData!.Sum(track => track.notes.Count);

    /// <summary>
    /// Zero bytes left to download means that the whole package is on the disk; a half that has
    /// come does not count.
    /// </summary>
    private static bool IsHere => ResourceManager.Content.SizeToDownload([AddedSong.PackageKey]) == 0;

    public override void Dispose()
    {
        // The base goes first, so that the session and its server are still there while the game
        // is torn down.
        base.Dispose();
        _online.Dispose();
    }

    [Fact]
    public void It_is_played_from_the_list_to_its_result_and_comes_again_after_its_space_was_freed()
    {
        GoHome();
        ChooseAddedSong();
        Picture("added-song-list");
        Assert.False(IsHere);
        Play();
        Assert.True(IsHere);
        Picture("added-song-live");
        PlayOn();
        WaitForRewards();
        Picture("added-song-result");
        Assert.True(_online.Player.Records.ContainsKey((AddedSong.Id, (int)Context.SelectedDifficulty)));
        LeaveResult();

        // Clearing brings up the download prompt again. Accepting it does not fetch the added
        // song, as the next assertion shows; only the way to the live does.
        ZRNConfigOtherView.DoCacheClear();
        AcceptDownload();
        Assert.False(IsHere);
        ChooseAddedSong();
        Play();
        Assert.True(IsHere);
    }

    [Fact]
    public void A_download_that_stops_on_the_way_to_the_stage_goes_on_or_leads_home()
    {
        ExpectError("Downloading content");
        GoHome();
        // Without this option, SetResult could run the server's waiting code on the test's thread,
        // which has to run the frames.
        var rest = new TaskCompletionSource(TaskCreationOptions.RunContinuationsAsynchronously);
        Server.SecondHalfOfPackages = rest.Task;
        // The second half never comes in this part, so a tenth of a second of silence is enough to
        // make the download fail.
        WebLimits.Silence = TimeSpan.FromSeconds(0.1);
        ChooseAddedSong();
        Tap("SelectButton");
        WaitFor(() => CanTap("ToLiveOrPrimeButton"), "the preparation");

        // The whole server goes at the moment of the press. Nobody was looked for, so nobody could be missing.
        TapInHaste("ToLiveOrPrimeButton");
        // Single also checks that the game holds exactly one home connection before it is cut.
        Server.Connections(SocketProtocol.Home).Single().Cut();
        WaitForText("TXT_ERR@Download_Title");
        Picture("added-song-stopped");
        Assert.DoesNotContain(MasterManager.GetText("TXT_SYS@D05-MatchingFailed"), Texts());
        TapText("TXT_SYS@Button_ToHome");
        WaitFor(() => IsHomeIdle, "the home");
        Assert.Equal(TeamType.Free, TeamManager.I.TeamType);

        // The package is still held back, but without a limit on silence the same stall now has to
        // be waited out instead of ending in an error.
        WebLimits.Silence = Timeout.InfiniteTimeSpan;
        ReturnHome();
        ChooseAddedSong();
        StartLive();
        // A bar that merely appears may still say "0.0 %", so this waits until the first half
        // shows in it.
        WaitFor(() => IsShown("Percent") && Text("Percent") != "0.0 %", "the bar");
        Picture("added-song-download");

        // Nobody is kept waiting, however long it takes, and the live needs no home server.
        Server.Connections(SocketProtocol.Home).Single().Cut();
        Seconds(60);
        Assert.Null(TopDialog);
        // The download comes before the search for other players: while it is unfinished, no
        // matching request may have reached the server.
        Assert.Empty(Server.Received<PBAApiMatchingPrep.PBAApiMatchingPrepReq>());
        rest.SetResult();
        StartSong();
        EndSong();
        // The result arrives although the home connection was cut before the song began.
        Assert.NotEmpty(Server.Received<LSLiveResult.LSWSLiveResultReq>());
    }

    /// <summary>The others of a group wait only seconds for who still fetches the song when the live begins.</summary>
    [Fact]
    public void A_groups_guest_fetches_it_while_preparing()
    {
        GoHome();
        var rest = new TaskCompletionSource(TaskCreationOptions.RunContinuationsAsynchronously);
        Server.SecondHalfOfPackages = rest.Task;
        // The guest's download stands still for as long as the test wants, and must not fail
        // meanwhile.
        WebLimits.Silence = Timeout.InfiniteTimeSpan;
        using var owner = new SocketPlayer(Server);
        // The owner's account gets the song's default vocal first, since the group is created with
        // it.
        Server.Edit(() => owner.Account.Vocals.Add((AddedSong.Id, SongSoundMaster.DefaultVocalIndex)));
        owner.Send(new HSWSTfLiveGroupCreateReq { SongInfoId = AddedSong.Id, VocalIndex = SongSoundMaster.DefaultVocalIndex });
        TapWhenReady("JoinButton");
        WaitFor(() => CanTap("ToLiveOrPrimeButton"), "the preparation");
        // The pattern ends in a wildcard, so a file of an unfinished download counts too. It
        // proves that fetching began before the guest pressed anything on this screen.
        WaitFor(() => Directory.GetFiles(Path.Combine(DataFolder.Path, "Content"), AddedSong.PackageKey + "*").Length > 0, "the first half");

        Tap("ToLiveOrPrimeButton");
        owner.Send(new HSWSTfLiveGroupOfferEndReq { LiveGroupIndex = TeamManager.I.LetsPlayGroupIndex });
        // Half of the package came during the preparation, so the bar has to begin at 50 and not
        // at 0.
        WaitFor(() => IsShown("Percent") && Text("Percent").StartsWith("50", StringComparison.Ordinal), "the bar with what has come by then");
        Assert.False(IsShown("ChatButton"));
        rest.SetResult();
        WaitFor(() => CanTap("Decide"), "the live");
        Assert.True(IsHere);
    }

    [Fact]
    public void A_groups_host_fetches_it_while_the_others_come()
    {
        GoHome();
        ChooseAddedSong();
        Tap("SelectButton");
        TapWhenReady("ToLetsPlayButton");
        // The button for the live is not pressed here: opening the group is enough to start the
        // download.
        WaitFor(() => IsHere, "the song");
        Assert.True(TeamManager.I.IsSelfInLetsPlayGroup);
    }

    [Fact]
    public void Without_its_jacket_it_looks_like_a_surprise_and_not_like_the_song_before()
    {
        GoHome();
        // This removes the jacket along with the other content, so the list has no picture of its
        // own for the song.
        ResourceManager.Content.ClearAll();
        ChooseAddedSong();
        var surprise = Assets.Get<Sprite>("Jacket_Random", MainScene!);
        // Same compares references, so a leftover picture of the song before would fail, as would
        // a copy.
        Assert.Same(surprise, Find<UIImage>("Jacket/Picture").Sprite);
        Tap("SelectButton");
        WaitFor(() => CanTap("ToLiveOrPrimeButton"), "the preparation");
        var jacket = Find<UIImage>("SongDetail/Jacket/Picture");
        Assert.Same(surprise, jacket.Sprite);

        // As in the lists of replays and in rooms.
        jacket.ShowJacket(AddedSong.Id);
        // Leaves time for a late load to replace or hide the picture before both are checked.
        Seconds(0.5);
        Assert.Equal((surprise, true), (jacket.Sprite, jacket.Enabled));
    }

    [Fact]
    public void A_game_that_starts_over_while_it_starts_over_still_arrives()
    {
        GoHome();
        GameInstance.GotoInitializeScene(isCacheClear: false);
        Until(() => MainScene is ZRNLoadingController, "the loading screen");
        // The second call comes while the loading screen of the first is still up.
        GameInstance.GotoInitializeScene(isCacheClear: false);
        WaitFor(() => IsHomeIdle, "the home");
    }

    [Fact]
    public void Who_has_all_they_need_does_not_wait_for_a_host_that_takes_a_request_and_says_nothing()
    {
        GoHome();
        // The listener never accepts. The system still completes connections to a listening port,
        // so a request goes out and stays unanswered. Port 0 lets the system choose a free one.
        using var silent = new TcpListener(IPAddress.Loopback, 0);
        silent.Start();
        // LocalEndpoint gives address and port, so the game is sent to the silent listener for its
        // content.
        Server.Replace<PBApiAccessPointReq>(_ => new PBApiAccessPointResp { ApResult = AccessPointResult.Success, AssetBundleUrl = $"http://{silent.LocalEndpoint}/" });
        using var log = new LogRecorder(LogLevel.Warning);
        Restart();
        GameInstance.Instance!.GotoHomeMenuScene(NeedCheckDownload: true, isTutorialEnd: false);
        WaitFor(() => IsHomeIdle, "the home");
        Assert.DoesNotContain(log.Lines, static line => line.Contains("did not come: The host", StringComparison.Ordinal));
    }

    /// <summary>What the host has now is asked for with every change of screens, and counts from the next one on.</summary>
    [Fact]
    public void A_changed_package_replaces_the_old_one_and_a_withdrawn_one_takes_its_song_along()
    {
        GoHome();
        ChooseAddedSong();
        Play();
        // Kept for comparison, since the next live replaces the ChartPlayer.
        var before = NoteCount;
        var files = AddedSong.Files(isInList: false).ToList();
        var hardest = files.Find(file => file.Name.EndsWith("_Extra.notes", StringComparison.Ordinal)).Bytes;
        // The files keep their names, but every chart gets the bytes of the hardest one. The
        // difficulty that is played therefore has more notes, provided that it was not the hardest
        // already.
        Server.PublishPackage(AddedSong.PackageKey, AddedSong.PackageKey, files.Select(file => file.Name.EndsWith(".notes", StringComparison.Ordinal) ? (file.Name, hardest) : file));
        EndSong();
        ChooseAddedSong();
        Play();
        Assert.InRange(NoteCount, before + 1, int.MaxValue);
        // Exactly one entry may carry the package's key, so the old version must be gone from the
        // disk.
        Assert.Single(Directory.GetFileSystemEntries(Path.Combine(DataFolder.Path, "Content"), AddedSong.PackageKey + "*"));

        // Withdrawn while the live runs, the song can still be chosen once more and is refused at
        // the start. Only after another visit to the home is it missing from the list.
        Server.WithdrawPackage(AddedSong.PackageKey);
        EndSong();
        ChooseAddedSong();
        StartLive();
        WaitForText("TXT_UI@SongSelect_CannotStart");
        Picture("added-song-withdrawn");
        ReturnHome();
        TapWhenReady("ToSongSelect");
        WaitFor(() => CanTap("SelectButton"), "the songs");
        // Several scenes can be loaded at once, so the song list is looked for in all of them and
        // the first hit is taken.
        Assert.DoesNotContain(AddedSong.Id, Scene.All.Select(scene => scene.Find<ZRNSongSelectSceneController>()).First(songs => songs != null)!.ShownSongs);
    }

    [Fact]
    public void Download_all_brings_it_and_a_restart_finds_it()
    {
        GoHome();
        Assert.False(IsHere);
        Open<ZRNConfigSceneController>("ZRNConfig?tab=Other");
        Tap("DownloadCache");
        Player.Tap("Ok");
        WaitFor(() => IsHere, "the song");
        ReturnHome();
        // The new start has to find the song on the disk. GoHome would not do afterwards, because
        // it waits for a download prompt and nothing is left to fetch.
        Restart();
        GameInstance.Instance!.GotoHomeMenuScene(NeedCheckDownload: true, isTutorialEnd: false);
        WaitFor(() => IsHomeIdle, "the home");
        ChooseAddedSong();
        Play();
    }

    protected override void BeforeStart()
    {
        // The song is published before the session connects, so that it is known to the server
        // from the first request on.
        Server.PublishAddedSong();
        _online.Connect();
    }

    private void EndSong()
    {
        ((IngameControllerBase)MainScene!).isGameRetired = true;
        WaitForRewards();
        LeaveResult();
        ReturnHome();
    }

    /// <summary>
    /// Only for a game that still lacks content: AcceptDownload waits for the "Download" button and
    /// fails if it never appears.
    /// </summary>
    private void GoHome()
    {
        GameInstance.Instance!.GotoHomeMenuScene(NeedCheckDownload: true, isTutorialEnd: false);
        AcceptDownload();
    }

    private void AcceptDownload()
    {
        TapWhenReady("Download");
        WaitFor(() => IsHomeIdle, "the home");
    }

    private void ChooseAddedSong()
    {
        TapWhenReady("ToSongSelect");
        WaitFor(() => CanTap("SelectButton"), "the songs");
        // The title is compared before a key is pressed, so a song that is already selected needs
        // no turn. With 20 presses and still another title, turns is 20 and the test fails instead
        // of circling forever.
        for (var turns = 0; Text("SelectedSong/SongName") != AddedSong.Title; turns++)
        {
            Assert.True(turns < 20, "The song is not on the wheel");
            Press(Key.Down);
        }
    }

    /// <summary>
    /// Stops at the press, for tests in which a download or a refusal comes before the stage. Play
    /// also waits for the song.
    /// </summary>
    private void StartLive()
    {
        Tap("SelectButton");
        TapWhenReady("ToLiveOrPrimeButton");
    }

    private void Play()
    {
        StartLive();
        StartSong();
        Assert.Equal(AddedSong.Id, Context.SelectedSongInfoId);
    }
}
