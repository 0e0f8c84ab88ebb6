using PBCommonNotice;
using Tempolane.Engine;
using NewsTab = Vay.ZRNHighlightScreenController.Tab;

namespace Vay;

// What opens by itself when the home comes to the front.
public sealed partial class ZRNHomeMenuController
{
    [FromScene] private PrimeNoticeDialog _primeNoticeDialogTemplate;

    private HomeNews News => field ??= new HomeNews(this, _highlightScreen);

    private HomePopUps PopUps => field ??= new HomePopUps(
        this, _bannerManager, News, new HomeReminders(this, News, _primeNoticeDialogTemplate), NoticeActions, () => Front.AdmitsPopUps);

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
            _tutorialController.UpdateAsync(_isTutorial).Forget("The home's tutorial");
            return;
        }

        if (AutoLiveManager.Instance.Alive() is { HasAutoLiveResult: true } autoLive)
        {
            SetSceneSequenceToIdle();
            autoLive.OpenAutoLiveResult(() =>
            {
                autoLive.SetAutoLiveResultInfo(null);
                OpenSubScenesAsync().Forget("The home's pop-ups");
            });
            return;
        }

        await OpenSubScenesAsync();
        SetSceneSequenceToIdle();
        ReviewRequest.CheckStoreReviewManager();
    }
}
