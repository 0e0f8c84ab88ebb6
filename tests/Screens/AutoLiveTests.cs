/*
 * Tests runs of lives that the game plays by itself, from the settings dialog to the return home.
 * Most tests begin with ConfirmRun, which opens the settings, gives the server a replay to hand
 * out and stops at the last confirmation. Break or LoseCharts then spoils one step, and the final
 * tap on "OkButton" starts the run. AssertEndsAtHome closes what the run leaves on the screen and
 * checks that it is over. Faults are planted in the server's answers, in the run's settings or in
 * the chart tables, so they have to come after the dialogs and before the step that they spoil.
 */
using LSRoomReconnect;
using PBAApiDeckRecommend;
using PBAApiLiveAutoCountGet;
using PBAApiMatchingPrep;
using PBAApiReplaySongDataGet;
using Tempolane.Engine;
using Tempolane.StandIn;
using Tempolane.Tests.Live;
using Vay;
using Vay.Ingame;
using Xunit;

namespace Tempolane.Tests.Screens;

/// <summary>
/// The number of MSWSJoinReq that the server received tells how many lives were entered: none if a
/// step fails beforehand, one if the run ends after its first live, two if another follows.
/// </summary>
public sealed class AutoLiveTests : OnlineScreenFixture
{
    [Fact]
    public void The_settings_survive_a_declined_confirmation_and_a_run_without_a_replay_is_told()
    {
        OpenSettings();
        // No song is a favourite yet, so this choice is answered with a message, which Back
        // closes.
        Tap("IsFavoriteOnly");
        Assert.Contains(MasterManager.GetText("TXT_UI@AutoLive_Pop07_Desc01"), Texts());
        Back();
        // The count starts at 1, so two taps make 3 lives. At 3 points for a live they need 9,
        // which is checked after the confirmation was declined.
        Tap("PlaySongCountUp");
        Tap("PlaySongCountUp");
        Tap("UseBPOnceSlider");
        Tap("DeckTypeLuck");
        Picture("auto settings");
        Tap("DetailButton");
        Tap("FpsButton/Low");
        Picture("auto details");
        Tap("DecideButton");
        Assert.Equal(AutoLiveDetailEntity.AutoLiveFPS.Low, AutoLiveDetailModel.Get().AutoLiveFPS);

        Tap("OkButton");
        WaitFor<AutoLiveConsumeConfirmDialog>();
        Assert.Equal("1", Text("BoostPoints/After"));
        Picture("auto confirm");
        Back();
        WaitFor<AutoLiveSettingDialog>();
        Assert.Equal(("3", "9"), (Text("PlaySongCount"), Text("NeedBP")));

        // The second time it is confirmed. Song 100100 counts as played, but this test gives the
        // server no replay for it, so the run ends with a message.
        Tap("OkButton");
        WaitFor<AutoLiveConsumeConfirmDialog>();
        Tap("OkButton");
        WaitFor<ResizableCommonDialog>();
        Assert.Contains(MasterManager.GetText("TXT_UI@AutoLive_GetPlayableSongError_NoValidData"), Texts());
        Back();
        Seconds(0.5);
        Assert.True(CanTap("ToSongSelect") && !AutoLiveManager.IsAutoLivePlaying);
    }

    [Fact]
    public void A_run_that_cannot_be_paid_offers_the_shop_and_does_not_start()
    {
        OpenSettings();
        (PlayerInfoModel.Get().MoneyFree, PlayerInfoModel.Get().MoneyStore, ItemModel.Get(AutoLiveManager.Item_Stamina).count) = (0, 0, 0);
        // Both kinds of money and the stamina item are at zero by now, so the points that this
        // choice needs can neither be paid nor refilled, and the shop is offered.
        Tap("PlaySongSlider");
        Tap("OkButton");
        Assert.Contains(MasterManager.GetText("TXT_UI@LackOfBB_Desc01"), Texts());
        Back();
        WaitFor<AutoLiveSettingDialog>();
    }

    [Theory]
    [InlineData("favourites")]
    [InlineData("deck")]
    [InlineData("count")]
    [InlineData("boost")]
    [InlineData("song")]
    public void A_step_that_fails_ends_the_run_with_a_message_and_frees_the_home(string step)
    {
        // The confirmation comes first, so that the dialogs pass undisturbed and only the started
        // run meets the fault.
        ConfirmRun();
        Break(step);
        Tap("OkButton");
        AssertEndsAtHome();
        Assert.Empty(Server.Received<MSJoin.MSWSJoinReq>());
    }

    [Fact]
    public void A_run_of_favourites_asks_for_no_other_song()
    {
        ConfirmRun();
        // Both songs count as played, but only 100100 is a favourite, so 100200 would be the wrong
        // choice that the run could make.
        SongModel.Get(100200).SetPlayData(ChartPlayer.Difficulty.Easy, 1000, 1, SongModel.ClearState.Played);
        SongModel.SetFavorite(100100, true);
        Break("favourites");
        // With no replay for any song, a run that ignored the setting would go on to ask for
        // 100200. The single request for 100100 shows that it does not.
        Server.Replace<PBAApiReplaySongDataGetReq>(_ => new PBAApiReplaySongDataGetResp { ReplaySongDataGetResult = ReplaySongDataGetResult.ErrNotFound });
        Tap("OkButton");
        AssertEndsAtHome();
        Assert.Equal(100100, Assert.Single(Server.Received<PBAApiReplaySongDataGetReq>()).SongInfoId);
    }

    [Fact]
    public void After_its_last_live_a_run_ends_at_the_home()
    {
        ConfirmRun();
        // Three of three lives are done, so there is nothing left to play.
        Server.Replace<PBAApiLiveAutoCountGetReq>(_ => new PBAApiLiveAutoCountGetResp { LiveAutoCountGetResult = LiveAutoCountGetResult.Success, AutoLiveCount = 3, AutoLiveExeCount = 3 });
        Tap("OkButton");
        Until(() => Server.Received<PBAApiLiveAutoCountGetReq>().Count > 0, "the question for the next live");
        // The run gets a second to react to the answer. This end brings no message, so
        // AssertEndsAtHome, which waits for one, would not fit.
        Seconds(1);
        Until(() => CanTap("ToSongSelect"), "the home");
        Assert.Empty(Server.Received<MSJoin.MSWSJoinReq>());
    }

    [Fact]
    public void Missing_boost_points_between_two_lives_end_the_run_too()
    {
        ConfirmRun();
        Tap("OkButton");
        Until(() => IsShown("SubGuard/Matching"), "the sign that others are waited for");
        Until(() => MainScene is IngameControllerBase { State: IngameControllerBase.PlayState.Playing }, "the first live");

        // It plays itself so that the player can do something else.
        var second = BeatSyncManager.Instance!.CurrentMusicTime.Second;
        // Without the focus the music has to go on: from second 5.0, two seconds of game time must
        // lead to between 6.9 and 7.1.
        Loop.Current.ReportFocus(false);
        Seconds(2);
        Assert.InRange(BeatSyncManager.Instance.CurrentMusicTime.Second, second + 1.9f, second + 2.1f);
        // The first live is already paid for and runs to its end; the refusal meets the
        // preparation of the second.
        Break("boost");
        AssertEndsAtHome();
        Assert.Single(Server.Received<MSJoin.MSWSJoinReq>());
    }

    [Fact]
    public void A_lost_connection_can_end_the_run_and_otherwise_goes_on_by_itself()
    {
        ConfirmRun();
        Tap("OkButton");
        Until(() => MainScene is IngameControllerBase { State: IngameControllerBase.PlayState.Playing }, "the first live");
        var answers = new List<string>();
        // Back chooses the end where there is one, and otherwise trying again. The third dialog is
        // left alone and presses "again" itself, which gives the order end, again, again.
        Ask(() => answers.Add("end"));
        Back();
        Ask(null);
        Back();
        Ask(() => answers.Add("end"));
        Until(() => TopDialog == null, "the press of the game itself");
        Assert.Equal(["end", "again", "again"], answers);

        // What cannot be undone waits for the player.
        Ask(null, isDestructive: true);
        // Long enough for a dialog that presses itself to have done so. This one must still be
        // open, with the answers still at three.
        Seconds(8);
        Assert.Equal((true, 3), (TopDialog is ResizableCommonDialog, answers.Count));

        void Ask(Action? end, bool isDestructive = false)
        {
            ErrorDialogs.Open(null, 5, 3000, 999, null, () => answers.Add("again"), end, okCloseDialog: true, isDestructive);
            WaitFor<ResizableCommonDialog>();
            // The button is there even when no action for the end was given.
            Assert.Contains("End", Texts());
        }
    }

    [Fact]
    public void A_live_that_loses_its_server_gives_way_to_the_next_one()
    {
        var lost = LoseServerInTheFirstLive();
        // The broken live may still count as playing, so the scene must also be another one than
        // before.
        Until(() => MainScene != lost && MainScene is IngameControllerBase { State: IngameControllerBase.PlayState.Playing }, "the next live");
        // Terms are compared as a whole, so anything left from the values that ConfirmRun put
        // there would fail the test.
        Assert.Equal(new LiveTerms { SongId = 100100, Is2D = true, Boost = 1, IsAutomatic = true }, VolatileContext.Instance.Terms);
        Assert.Equal((true, null, 2), (AutoLiveManager.IsAutoLivePlaying, TopDialog, Server.Received<MSJoin.MSWSJoinReq>().Count));
    }

    /// <summary>The run that is given up must not lead home a second time, over what the player does there.</summary>
    [Theory]
    [InlineData("deck")]
    [InlineData("favourites")]
    public void Where_the_next_live_fails_as_well_the_player_returns_home_once(string step)
    {
        LoseServerInTheFirstLive(step);
        // Kept so that the message about the lost server is not taken for the one that gives the
        // reason for the end.
        var loss = TopDialog;
        Until(() => TopDialog is { } reason && reason != loss, "the reason why the run ends");
        AssertEndsAtHome();
        // A second return to the home would fall into these seconds and take the button away.
        Seconds(3);
        Assert.True(CanTap("ToSongSelect"));
    }

    [Fact]
    public void A_live_that_cannot_be_set_up_ends_the_run()
    {
        ConfirmRun();
        // The Easy chart is the one the run plays. The replay is still found, so the fault shows
        // only when the live is set up.
        LoseCharts(chart => chart.Difficulty == ChartPlayer.Difficulty.Easy);
        ExpectError("NoSuchChart");
        Tap("OkButton");
        WaitFor<ResizableCommonDialog>();
        Assert.Contains(MasterManager.GetText("TXT_SYS@Ingame_CannotPlay"), Texts());
        // Checked while the message is still open: the run has to be over before the player
        // answers.
        Assert.False(AutoLiveManager.IsAutoLivePlaying);
        AssertEndsAtHome();
    }

    /// <summary>Goes as far as the confirmation of two lives. The server's replay has none of a record's lists.</summary>
    private void ConfirmRun()
    {
        OpenSettings();

        // The home has ended the tutorial.
        VolatileContext.Instance.Terms = LiveTermsTests.Leftovers with { IsReplay = false, IsTutorial = false, IsFirstLive = false, IsFirstChosenLive = false };
        // The replay names only the song, the vocal and the 2D mode. It is written and compressed
        // in the game's own format, so the run reads it like a real one.
        var replay = new ReplayDataManager.ReplayData { songInfoId = 100100, vocalIndex = SongSoundMaster.DefaultVocalIndex, is2DMode = true };
        var bytes = Google.Protobuf.ByteString.CopyFrom(ReplayDataManager.Compress(ReplayRecordWriter.Write(replay)));
        Server.Replace<PBAApiReplaySongDataGetReq>(_ => new PBAApiReplaySongDataGetResp { ReplaySongDataGetResult = ReplaySongDataGetResult.Success, ReplayData = bytes });
        Tap("DeckTypeLuck");
        // One step up from 1 makes the two lives, so that there is a next one for tests that break
        // the run in between.
        Tap("PlaySongCountUp");
        Tap("OkButton");
        WaitFor<AutoLiveConsumeConfirmDialog>();
    }

    /// <returns>The live, whose message stands on the screen and presses itself.</returns>
    private Gpf.SceneBase? LoseServerInTheFirstLive(string? broken = null)
    {
        ConfirmRun();
        Tap("OkButton");
        Until(() => MainScene is IngameControllerBase { State: IngameControllerBase.PlayState.Playing }, "the first live");
        if (broken != null)
        {
            Finish(TutorialModel.Get(TutorialID.Ingame).Pass());
            Break(broken);
        }

        // Replaced before the cut, since the game could otherwise reconnect at once and carry on
        // with the same live.
        Server.Replace<LSWSRoomReconnectReq>(_ => new LSWSRoomReconnectResp { RoomReconnectResult = RoomReconnectResult.ErrTimeout });
        Server.Connections(SocketProtocol.Live).Single().Cut();
        WaitFor<ResizableCommonDialog>();
        return MainScene;
    }

    private void Break(string step)
    {
        switch (step)
        {
            case "favourites":
                // Overwrites what the dialogs have set. Unless the test marks a favourite, no song
                // is left to choose.
                AutoLiveManager.Instance!.SetAutoLiveConfig(isPlayFavoriteOnly: true, default, requirePlayCount: 1, useBPOnce: 1);
                break;
            case "deck":
                // An answer without any field set does not count as a success, which is enough to
                // fail this step and the count below.
                Server.Replace<PBAApiDeckRecommendReq>(_ => new PBAApiDeckRecommendResp());
                break;
            case "count":
                Server.Replace<PBAApiLiveAutoCountGetReq>(_ => new PBAApiLiveAutoCountGetResp());
                break;
            case "song":
                LoseCharts(_ => true);
                break;
            // Serves "boost", but also takes any unknown name, so a new step needs a case of its
            // own above.
            default:
                Server.Replace<PBAApiMatchingPrepReq>(_ => new PBAApiMatchingPrepResp { MatchingPrepResult = MatchingPrepResult.ErrBpShort });
                break;
        }
    }

    private static void LoseCharts(Func<SongChartMasterRecord, bool> isLost)
    {
        foreach (var chart in MasterManager.SongChart2DMaster.Records[100100].Values.Where(isLost))
        {
            // Changes the loaded record itself, so later lookups in the table meet a name that has
            // no file. The entry stays, and the song is still listed.
            chart.Edit(nameof(chart.ChartDataAsset), "NoSuchChart");
        }
    }

    private void AssertEndsAtHome()
    {
        WaitFor<ResizableCommonDialog>();
        // The condition acts as well as checks: a pass closes at most one dialog or level-up
        // screen, and further ones are met by later passes. It holds only when no dialog is open
        // and the home can be tapped.
        Until(() =>
        {
            if (TopDialog != null)
            {
                Back();
            }
            else if (TopScene == SceneKeyDef.PlayerLevelUp && CanTap("Window/CloseButton"))
            {
                Tap("Window/CloseButton");
            }

            return TopDialog == null && CanTap("ToSongSelect");
        }, "the home");
        Assert.False(AutoLiveManager.IsAutoLivePlaying);
    }

    private void OpenSettings()
    {
        Open<ZRNHomeMenuController>(SceneKeyDef.HomeMenu);
        // A run chooses among songs that were played, so one is marked before the settings open.
        SongModel.Get(100100).SetPlayData(ChartPlayer.Difficulty.Easy, 1000, 1, SongModel.ClearState.Played);
        // The tutorial for these runs is passed beforehand, so that it does not come between the
        // tap and the dialog.
        Finish(TutorialModel.Get(TutorialID.AutoLive).Pass());
        Tap("AutoPlay");
        WaitFor<AutoLiveSettingDialog>();
    }

    private void WaitFor<T>() where T : BaseDialog
    {
        Until(() => TopDialog is T, typeof(T).Name);
        // The dialog is on top before it has settled, so taps wait a moment longer.
        Seconds(0.4);
    }
}
