using PBCommonNotice;
using Tempolane.Engine;
using NewsTab = Vay.ZRNHighlightScreenController.Tab;

namespace Vay;

// What opens by itself when the home comes to the front.
public sealed partial class ZRNHomeMenuController
{
    [FromScene] private PrimeNoticeDialog _primeNoticeDialogTemplate;

    private HomeNews News => field ??= new HomeNews(this, _highlightScreen, _inputGuard);

    private HomePopUps PopUps => field ??= new HomePopUps(this, _bannerManager, News, new HomeReminders(this, News, _primeNoticeDialogTemplate), NoticeActions);

    private bool _isEndOfShowSubScenes { get => PopUps.HasEnded; set => PopUps.HasEnded = value; }

    private Dictionary<PopType, Action> NoticeActions => new()
    {
        [PopType.Scoreranking] = () => OpenNormalSongSelect(new ZRNSongSelectSceneController.OpenParam { IsScoreRanking = true }),
    };

    /// <summary>Runs the chain of pop-ups, or adds a run to the one that is under way.</summary>
    public Task OpenSubScenesAsync() => PopUps.OpenSubScenesAsync();

    /// <summary>Fetches the news and opens them: on the given tab, or by themselves on the first tab that has something new.</summary>
    public Task OpenHighLightScreenAsync(NewsTab tab, bool isHighLightAutoOpen) => News.OpenAsync(tab, isHighLightAutoOpen);

    private void SetSceneSequenceToIdle()
    {
        // A live can start while a run still waits for a dialog.
        if (_homeSequence < HomeSeq.Idle)
        {
            _homeSequence = HomeSeq.Idle;
            _idRoomSongSequence = (IDRoomSongSeq)Math.Max((int)_idRoomSongSequence, (int)IDRoomSongSeq.Idle);
            _letsPlaySongSequence = (LetsPlaySongSeq)Math.Max((int)_letsPlaySongSequence, (int)LetsPlaySongSeq.Idle);
        }
    }

    private async Task OnFinishedTransitionIn()
    {
        GlobalGuard.Deactivate();
        _bannerManager.Enabled = true;
        if (_isTutorial != 0)
        {
            SetSceneSequenceToIdle();
            StartTutorial();
            return;
        }

        if (AutoLiveManager.Instance.Alive() is { HasAutoLiveResult: true } autoLive)
        {
            SetSceneSequenceToIdle();
            autoLive.OpenAutoLiveResult(() => AfterAutoLiveResultAsync(autoLive).Forget("The home's pop-ups"));
            return;
        }

        await OpenSubScenesAsync();
        SetSceneSequenceToIdle();
        ShowInvitesAgain();
        ReviewRequest.CheckStoreReviewManager();
    }

    private async Task AfterAutoLiveResultAsync(AutoLiveManager autoLive)
    {
        autoLive.SetAutoLiveResultInfo(null);
        await OpenPopUpsAndInvitesAsync();
    }

    /// <summary>Invitations wait behind the full screens of the pop-ups.</summary>
    private async Task OpenPopUpsAndInvitesAsync()
    {
        await OpenSubScenesAsync();
        ShowInvitesAgain();
    }

    /// <summary>Opens what has waited for the end of the player's group. A screen that is still open does so when it closes.</summary>
    private async Task OpenWaitingPopUpsAsync()
    {
        // The invitations that come back with the end must be there first, for a full screen to hide them. A dialog would hide the screen.
        await Wait.Frame(_cancellationToken);
        await Wait.While(() => TransitionManager.LastTransition != null || NewDialogManager.I.CurrentShowingDialog != null, _cancellationToken);
        if (PopUps.IsWaiting && MenuState == ZRNGrandMenuEnum.Home && Scenes.GetLatestSceneKey() == SceneKeyDef.HomeMenu)
        {
            await OpenPopUpsAndInvitesAsync();
        }
    }

    private void ShowInvitesAgain()
    {
        if (IsShowInviteNoticeOk && HomeRoom.InviteNotice is { IsVisible: false })
        {
            CheckAndOpenAnyInvites();
        }
    }
}
