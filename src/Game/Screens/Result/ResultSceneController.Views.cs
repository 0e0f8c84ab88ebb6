/*
 * Runs the views that follow the combo banner. ChainViews links them by their OnClosed actions. A
 * live with others goes through rewards, likes, score and event; a ranking live through score,
 * ranking rewards and event; a local live shows the score alone, and a tutorial with a server the
 * rewards alone. Each Start method calls ShowOnly, which sets what the next button and the back
 * key do, and then fills its view.
 */
using Tempolane.Engine;

namespace Vay;

// The views after the combo banner. Each one that closes opens the next; an automatic live moves on by itself.
public sealed partial class ResultSceneController
{
    private const double _autoLiveWait = 3.0;

    [FromScene] private ResultRewardView _rewardView;
    [FromScene] private ResultSendingFavo _favoView;
    [FromScene] private ResultScoreRankingRewardView _scoreRankingRewardView;
    [FromScene] private ResultEventView _eventView;
    [FromScene(Optional = true)] private string _toNextButtonTextId = "TXT_GEN@UI_Result_ButtonText3";
    [FromScene(Optional = true)] private string _toHomeButtonTextId = "TXT_GEN@UI_Result_ButtonText4";

    private static bool IsLocal => VolatileContext.Instance.isSoloMode || DebugSettingsAsset.IsOffline;

    private static bool IsTutorial => VolatileContext.Instance is { IsIngameTutorial: true } or { IsIngameTutorialRetry: true };

    /// <summary>
    /// An unknown stage, or a hero without a place on it, gives 0. A hero with several places
    /// counts with the first.
    /// </summary>
    private static int GetHeroPriority(int heroId) => MasterManager.SongStageMaster.Records.GetValueOrDefault(VolatileContext.Instance.SelectedSongInfoId)
        ?.Places.Where(place => place.HeroInfoId == heroId).Select(place => place.StagePriority).FirstOrDefault() ?? 0;

    private void ChainViews()
    {
        _comboStatusView.OnClosed = IsLocal ? StartScoreView : () => WaitLiveFinish().Forget("The live's result");
        // Added after the assignment above, which would overwrite it. The next step therefore
        // starts first and the phrases appear after it.
        _comboStatusView.OnClosed += ShowPhrases;
        _rewardView.OnClosed = IsTutorial ? GoHome : StartFavoView;
        _favoView.OnClosed = StartScoreView;
        // The mode is read here once, not when the view closes, so VolatileContext must be settled
        // before the views are chained.
        _scoreView.OnClosed = IsLocal ? GoHome : VolatileContext.Instance.IsScoreRankingMode ? StartScoreRankingRewardView : StartEventView;
        _scoreRankingRewardView.OnClosed = StartEventView;
        _eventView.OnClosed = AutoLiveManager.IsAutoLivePlaying ? () => ProgressAutoLive().Forget("The next automatic live") : GoHome;

        void GoHome() => ReturnToHomeAsync().Forget("The way home from the result");
    }

    /// <summary>Shows one view alone, and lets the next button close it.</summary>
    private void ShowOnly(Component view, Action close, bool isLast = false, Action? closeByItself = null)
    {
        foreach (var other in (Component[])[_rewardView, _favoView, _scoreView, _scoreRankingRewardView, _eventView])
        {
            other.Object.SetActive(other == view);
        }

        _toNext.SetActive(!AutoLiveManager.IsAutoLivePlaying);
        _toNext.SetButtonTextById(isLast ? _toHomeButtonTextId : _toNextButtonTextId);
        _onTapNext = close;
        // Removed before it is pushed, so that the handler is registered once and lies on top
        // again for each view.
        PlatformEvent.RemoveBackKeyHandler(this);
        PlatformEvent.PushBackKeyHandler(this);
        if (AutoLiveManager.IsAutoLivePlaying)
        {
            // An automatic live closes the view after 3 seconds. The event view passes its own way
            // of closing for this; the others use the button's.
            After(_autoLiveWait, closeByItself ?? close);
        }
    }

    private void RunTutorialIfDue() => Get<ZRNTutorialIngameResultController>()?.RunIfDueAsync().Forget("The result's tutorial");

    private void StartRewardView()
    {
        ShowOnly(_rewardView, _rewardView.CloseView);
        RunTutorialIfDue();
        _rewardView.SetScoreData(_scoreData!.Value);
        var likes = VolatileContext.Instance.ResultInfo?.HeroLiveFavoList ?? [];
        // Of the likes, those for this player are queued, highest stage priority first: 1, 3 and 2
        // are told as 3, 2, 1. The order also decides who speaks, as the first hero notice has the
        // voice.
        foreach (var like in likes.Where(like => like.TargetPlayerId == PlayerController.PlayerId).OrderByDescending(like => GetHeroPriority(like.HeroInfoId)))
        {
            _receiveFavoView.ReceiveHeroFavo(like.HeroInfoId);
        }

        // The phrases of the live are held back until now and go the same way as new ones.
        _chatsOfLive.ForEach(ChatEvent);
        if (AutoLiveManager.IsAutoLivePlaying)
        {
            AutoLiveManager.Instance!.SendCommentAtResult();
        }
    }

    private void StartFavoView()
    {
        DeactivateAvatar();
        ShowOnly(_favoView, _favoView.Close);
        _favoView.SetPlayerData();
        _favoView.SetFollowGoodAllButton();
        (_favoView.OnSendFavo, _favoView.OnSendFollow) = (SendFavo, SendFollow);
        if (AutoLiveManager.IsAutoLivePlaying && AutoLiveDetailModel.Get().Favo)
        {
            SendFavo([.. VolatileContext.Instance.PlayerIds]).Forget("Liking everybody");
        }

        // Not awaited, so stored likes go on being told while the player moves on to the score.
        StackFavoView().Forget("The likes of the live");
    }

    private void StartScoreView()
    {
        // A view may close after a way out has been taken. Opening the score then would push the
        // back key handler that BeginToLeave has removed.
        if (IsLeaving)
        {
            return;
        }

        ShowOnly(_scoreView, _scoreView.CloseView, isLast: IsLocal && !IsTutorial);
        RunTutorialIfDue();
        _toRetrySolo.SetActive(IsLocal && VolatileContext.Instance is { IsFirstDRD: false, IsFirstRMK: false } && !isStartInIdRoom);
        _scoreView.SetScoreData(_scoreData!.Value, _receiveFavoView);
    }

    private void StartScoreRankingRewardView()
    {
        ShowOnly(_scoreRankingRewardView, _scoreRankingRewardView.CloseView);
        _scoreRankingRewardView.SetScoreData(_scoreData!.Value);
    }

    private void StartEventView()
    {
        var context = VolatileContext.Instance;
        ShowOnly(_eventView, _eventView.CloseView, isLast: true, _eventView.ForceCloseView);
        // A locked song, a numbered room, an automatic live or a closed ranking each hide the
        // button. The ranking can still end later, so RetryGameAsync checks it again.
        _toRetry.SetActive(!SongSelect.Utils.CheckIsLocked(context.SelectedSongInfoId, context.SelectedVocalIndex) && !isStartInIdRoom && !AutoLiveManager.IsAutoLivePlaying && !IsRankingOver);
        if (context.IsScoreRankingMode)
        {
            _eventView.SetScoreRankingEventData();
        }
        else
        {
            _eventView.SetEventData();
        }
    }
}
