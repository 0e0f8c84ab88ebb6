/*
 * Plays one song from start to result, then finds it in the replay list and watches it, once in 2D
 * and once in 3D. The models on the stage and the score are noted during the live and compared
 * with those of the replay. Between the two, the test changes the costume, mode and score that the
 * shared context and song model hold, so that the replay has to rely on its own record. Both ways
 * out of a replay, the dialog at its end and Escape, must lead to the list.
 */
using MSLeave;
using PBAApiFollowerCount;
using Tempolane.Engine;
using Tempolane.Tests.Live;
using Vay;
using Vay.Ingame;

namespace Tempolane.Tests.Net;

public sealed class ReplayRoadTests : OnlineGame
{
    [Theory]
    [InlineData(true)]
    [InlineData(false)]
    public void A_played_live_is_listed_replays_to_the_same_score_and_leads_back_to_the_list(bool is2D) => Play(device =>
    {
        WaitForHome();
        var context = VolatileContext.Instance;
        var debug = PlayerController.Player.DebugGameConfigUseCase.Model!;
        // Kept so that the automatic play can be switched off after the live; otherwise the replay
        // might reach the same score by playing automatically.
        var normalMode = debug.IngamePlayMode;
        context.SetSongSelectedInfoForLetsPlay(100200, SongSoundMaster.DefaultVocalIndex);
        (context.Is2DMode, context.SelectedDifficulty, debug.IngamePlayMode) = (is2D, ChartPlayer.Difficulty.Normal, ChartPlayer.PlayMode.APAuto);
        Dress(costume: 2);
        Assert.True(Await(GameInstance.Instance!.StartLiveMatchingAsync(consumeBoost: 0, isBuyBoostPoint: false, isAutoLive: false, default)));
        GameInstance.Instance.GotoLiveSceneAsync(null);
        Until(() => MainScene is IngameControllerBase { State: IngameControllerBase.PlayState.DifficultySelect } && IsFree, "the choice of the difficulty");
        Player.Seconds(1);
        var cast = Cast();
        // In 2D there are no models to compare. In 3D there are five, and just one ends in _2, the
        // costume that Dress gave to a single hero.
        Assert.Equal(is2D ? (0, 0) : (5, 1), (cast.Count, cast.Count(model => model.EndsWith("_2", StringComparison.Ordinal))));
        Player.Tap("Decide");
        Until(() => MainScene is IngameControllerBase { State: IngameControllerBase.PlayState.Playing }, "the song");
        // Has to happen while the song is playing, when the replay manager exists and is still
        // recording.
        WearTheSameInFever();
        Until(() => context.ResultInfo != null && SceneSystem.Instance!.IsSubSceneExist(SceneKeyDef.Result) && IsFree, "the result");
        var score = context.ResultScore;
        debug.IngamePlayMode = normalMode;
        LeaveResult(() => MainScene is ZRNHomeMenuController);
        CloseLevelUp();
        WaitForHome();
        CloseGreetings();
        Player.Tap("Community");
        Until(() => Server.Received<PBAApiFollowerCountReq>().Count > 0, "the hub");
        Player.Seconds(1);
        Player.Tap("ToReplayMenu");
        Until(IsListed, "the list");
        Player.Seconds(1);
        Show(device, "replay list");
        (context.ResultScore, context.Terms) = (0, LiveTermsTests.Leftovers with { Is2D = !is2D });
        // The context has just got a score of 0 and the opposite mode, and here the costume
        // changes as well. Equal values further down can therefore not be leftovers of the live.
        Dress(costume: 1);
        Player.Tap("PlayButton");
        Until(() => MainScene is IngameControllerBase { State: IngameControllerBase.PlayState.Playing }, "the replay");
        Player.Seconds(8);
        PressByKeys("ReplayPause");
        Player.Seconds(1);

        // A look at another window does not start it again.
        Loop.Current.ReportFocus(false);
        Loop.Current.ReportFocus(true);
        // Losing and regaining the focus may pause and resume the music by itself, but a pause
        // chosen by the player must outlast it.
        Assert.True(BeatSyncManager.Instance!.IsPaused);
        Show(device, is2D ? "replay paused" : "replay paused in 3D");
        PressByKeys("ReplayPlay");
        Assert.Equal(cast, Cast());
        Until(() => NewDialogManager.I.AnyShowingDialog, "the end of the replay");
        Assert.Equal(score, context.ResultScore);
        Player.Seconds(3);
        // The button is found by its text, because the dialog offers more than one.
        EventSystemUtility.Click(NewDialogManager.I.CurrentShowingDialog!.Object.GetAllInChildren<UIButton>().Find(button => button.Label == MasterManager.GetText("TXT_UI@Replay_EndPop_Button02")));
        Until(IsListed, "the list again");
        Assert.False(context.IsReplayMode);

        // Escape leads back as the stop button does.
        Player.Seconds(1);
        Player.Tap("PlayButton");
        Until(() => MainScene is IngameControllerBase { State: IngameControllerBase.PlayState.Playing }, "the replay once more");
        Player.Seconds(1);
        Player.Back();
        Until(IsListed, "the list after Escape");
    });

    /// <summary>
    /// Goes back once a second until the hub's button can be reached, however many greetings lie
    /// over the home. The check comes before the step back, so nothing is closed once the way is
    /// free.
    /// </summary>
    private void CloseGreetings() => Until(() =>
    {
        Player.Seconds(1);
        var isReached = UiRay.Locate("Community") != null;
        if (!isReached)
        {
            Player.Back();
        }

        return isReached;
    }, "the way to the hub");

    private static void Dress(int costume)
    {
        // Only the hero with the lowest key changes, which is why one model out of five shows it.
        var costumes = SongModel.Get(100200).CostumeInfoIds;
        costumes[costumes.Keys.Min()] = costume;
    }

    /// <summary>As if the room's best player had chosen the same costumes: the replay must not load them twice.</summary>
    private static void WearTheSameInFever()
    {
        var replay = MainScene!.Object.GetInChildren<IngameReplayManager>()!;
        foreach (var (hero, costume) in SongModel.Get(100200).CostumeInfoIds)
        {
            replay.RecordFeverCostumeInfoIds(hero, costume);
        }
    }

    /// <summary>
    /// Heroes without a model are left out, so the list is empty in 2D rather than full of nulls.
    /// </summary>
    private static List<string> Cast() => [.. ((IngameControllerBase)MainScene!).Stage!.CharacterList.Select(hero => hero.modelObj?.Name).OfType<string>()];

    private static bool IsListed() => SceneSystem.Instance!.GetExistingScene(SceneKeyDef.ReplayMenu)?.Object.GetInChildren<ZRNReplayListItem>() != null;

    /// <summary>
    /// Tries at most eight pages and stops early once the result has been left. The buttons are
    /// looked up again on each page, and a page without a usable one is simply waited out.
    /// </summary>
    private void LeaveResult(Func<bool> hasLeft)
    {
        for (var page = 0; page < 8 && !hasLeft(); page++)
        {
            Player.Seconds(8);
            var buttons = SceneSystem.Instance!.GetExistingScene(SceneKeyDef.Result)?.Object.GetAllInChildren<UIButton>();
            EventSystemUtility.ClickIfUsable(buttons?.Find(button => button.Name.StartsWith("Next", StringComparison.Ordinal)));
        }
    }
}
