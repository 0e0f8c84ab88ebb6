using MSLeave;
using PBAApiFollowerCount;
using Vay;
using Vay.Ingame;

namespace Tempolane.Tests.Net;

public sealed class ReplayRoadTests : OnlineGame
{
    [Fact]
    public void A_played_live_is_listed_replays_to_the_same_score_and_leads_back_to_the_list() => Play(device =>
    {
        WaitForHome();
        var context = VolatileContext.Instance;
        var debug = PlayerController.Player.DebugGameConfigUseCase.Model!;
        var normalMode = debug.IngamePlayMode;
        context.SetSongSelectedInfoForLetsPlay(100200, SongSoundMaster.DefaultVocalIndex);
        (context.Is2DMode, context.SelectedDifficulty, debug.IngamePlayMode) = (true, ChartPlayer.Difficulty.Normal, ChartPlayer.PlayMode.APAuto);
        Assert.True(Await(GameInstance.Instance!.StartLiveMatchingAsync(consumeBoost: 0, isBuyBoostPoint: false, isAutoLive: false, default)));
        GameInstance.Instance.GotoLiveSceneAsync(null, default);
        Until(() => MainScene is IngameControllerBase { State: IngameControllerBase.PlayState.DifficultySelect } && IsFree, "the choice of the difficulty");
        Player.Seconds(1);
        Player.Tap("Decide");
        Until(() => context.ResultInfo != null && SceneSystem.Instance!.IsSubSceneExist(SceneKeyDef.Result) && IsFree, "the result");
        var score = context.ResultScore;
        debug.IngamePlayMode = normalMode;
        LeaveResult(() => MainScene is ZRNHomeMenuController);
        CloseLevelUp();
        WaitForHome();
        Await(SceneSystem.Instance!.LoadSubSceneAsync<ZRNFriendSceneController>(SceneKeyDef.FriendMenu, new VaySceneEntryParamBase(), MainScene));
        Until(() => Server.Received<PBAApiFollowerCountReq>().Count > 0, "the hub");
        Player.Seconds(1);
        Player.Tap("ToReplayMenu");
        Until(IsListed, "the list");
        Player.Seconds(1);
        Show(device, "replay list");
        context.ResultScore = 0;
        Player.Tap("PlayButton");
        Until(() => MainScene is IngameControllerBase { State: IngameControllerBase.PlayState.Playing }, "the replay");
        Player.Seconds(8);
        PressByKeys("ReplayPause");
        Player.Seconds(1);
        Show(device, "replay paused");
        PressByKeys("ReplayPlay");
        Until(() => NewDialogManager.I.AnyShowingDialog, "the end of the replay");
        Assert.Equal(score, context.ResultScore);
        Player.Seconds(3);
        EventSystemUtility.Click(NewDialogManager.I.CurrentShowingDialog!.Object.GetAllInChildren<UIButton>().Find(button => button.Label == MasterManager.GetText("TXT_UI@Replay_EndPop_Button02")));
        Until(IsListed, "the list again");
        Assert.False(context.IsReplayMode);
    });

    private static bool IsListed() => SceneSystem.Instance!.GetExistingScene(SceneKeyDef.ReplayMenu)?.Object.GetInChildren<ZRNReplayListItem>() != null;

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
