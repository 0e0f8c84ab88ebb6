/*
 * Runs what follows the home's opening transition: the tutorial, the result of an auto live, or
 * the chain of pop-ups, in that order of precedence. OnFinishedTransitionIn picks the branch, and
 * each one brings the sequences to Idle, without which the back key stays dead.
 */
using PBCommonNotice;
using Tempolane.Engine;

namespace Vay;

// What opens by itself when the home comes to the front.
public sealed partial class ZRNHomeMenuController
{
    [FromScene] private PrimeNoticeDialog _primeNoticeDialogTemplate;

    internal HomeNews News => field ??= new HomeNews(this, _highlightScreen);

    /// <summary>
    /// Front is a snapshot, so it is passed as a function: the chain can ask again before each step
    /// and gets the state of that moment.
    /// </summary>
    internal HomePopUps PopUps => field ??= new HomePopUps(
        this, _bannerManager, News, new HomeReminders(this, News, _primeNoticeDialogTemplate), NoticeActions, () => Front.AdmitsPopUps);

    private bool _isEndOfShowSubScenes { get => PopUps.HasEnded; set => PopUps.HasEnded = value; }

    private Dictionary<PopType, Action> NoticeActions => new()
    {
        [PopType.Scoreranking] = () => OpenNormalSongSelect(new ZRNSongSelectSceneController.OpenParam { IsScoreRanking = true }),
    };

    private void SetSceneSequenceToIdle()
    {
        // A live can start while a run still waits for a dialog.
        if (_homeSequence < HomeSeq.Idle)
        {
            _homeSequence = HomeSeq.Idle;
            // Max only ever raises: a sequence below Idle comes up to it, one already further on
            // keeps its place.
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
            // The pop-ups wait for this callback. The result is cleared first, so that it is not
            // found again at the next return.
            autoLive.OpenAutoLiveResult(() =>
            {
                autoLive.SetAutoLiveResultInfo(null);
                PopUps.OpenSubScenesAsync().Forget("The home's pop-ups");
            });
            return;
        }

        // The home becomes idle only after the pop-ups have run, unlike in the two branches above,
        // which do not wait.
        await PopUps.OpenSubScenesAsync();
        SetSceneSequenceToIdle();
        ReviewRequest.CheckStoreReviewManager();
    }
}
