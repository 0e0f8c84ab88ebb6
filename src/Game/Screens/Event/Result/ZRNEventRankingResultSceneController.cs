/*
 * Shows one of two result views, depending on the kind of model passed to Setup, and leaves the
 * scene again. Each view has its own animator, so opening and closing come in pairs of methods.
 * The views call back into this controller: their close step starts the "Close" animation, and the
 * animation events they pass on lift the input guard and return to the previous scene.
 */
using Tempolane.Engine;

namespace Vay;

/// <summary>Shows the settled result of an event or of a score ranking, once.</summary>
public sealed class ZRNEventRankingResultSceneController : UIMenuControllerBase
{
    [FromScene] private ZRNEventRankingResultMainView _mainView;
    [FromScene] private ZRNScoreRankingResultMainView _scoreRankingView;
    [FromScene] private Animator _animator;
    [FromScene] private Animator _scoreRankingAnimator;

    public void Setup(EventModel model)
    {
        ShowView(isScoreRanking: false);
        _animator.Play("Open");
        // The view's task lasts for the whole count or reveal, so it is started and not awaited.
        _mainView.Setup(model).Forget("Showing the event's result");
    }

    public void Setup(ScoreRankingEventModel model)
    {
        ShowView(isScoreRanking: true);
        _scoreRankingAnimator.Play("Open");
        _scoreRankingView.Setup(model).Forget("Showing the score ranking's result");
    }

    public void CloseScene() => Close(_animator);

    public void CloseScoreRankingScene() => Close(_scoreRankingAnimator);

    /// <summary>
    /// Besides the animation event, the score ranking view calls this itself at the end of its
    /// count.
    /// </summary>
    public void AnimatorEvent_Opened() => GlobalCanvasManager.Instance!.InputGuard.Deactivate();

    public void AnimatorEvent_Closed() => BackToPreviousScene(dontpop: false, changeInputGuard: false);

    public override void OnPressBackKey()
    {
        // The buttons of a hidden view are not usable.
        _mainView.OnPressBackKeyMethod();
        _scoreRankingView.OnPressBackKeyMethod();
    }

    [Sample("ZRNEventRankingResult")]
    private static async Task Sample(Preview preview)
    {
        var rank = preview.Get("rank", 2);
        var screen = await preview.OverHomeAsync<ZRNEventRankingResultSceneController>();
        var model = EventModel.GetCurrent();
        var rewards = model.RankingRewards.Where(band => band.StartRank <= rank && rank <= band.EndRank).Select(band => band.Reward).ToList();
        // Pads the list by repeating its own rewards. With 2 matching rewards and a count of 5,
        // three are added, taken from indexes 0, 1 and 0. The inner ToList finishes reading the
        // list before AddRange changes it.
        rewards.AddRange(Enumerable.Range(0, Math.Max(0, preview.Get("count", 0) - rewards.Count)).Select(i => rewards[i % rewards.Count]).ToList());
        if (preview.Get("score", false))
        {
            var ranking = ScoreRankingEventModel.GetAll().Values.FirstOrDefault() ?? ScoreRankingEventModel.Empty;
            // Goes in at the front because the view takes the first entry with a matching id, so
            // this one wins over an older one.
            ScoreRankingEventModel.HighScoreRankingDataList.Insert(0, new() { ScoreRankingId = ranking.Id, Rank = rank, Score = 48_210 });
            ranking.DeliveredRankingRewards.Value = rewards;
            screen.Setup(ranking);
        }
        else
        {
            model.SetRank(rank, 12_480);
            model.DeliveredRankingRewards.Value = rewards;
            screen.Setup(model);
        }
    }

    private void ShowView(bool isScoreRanking)
    {
        _mainView.Object.SetActive(!isScoreRanking);
        _scoreRankingView.Object.SetActive(isScoreRanking);
    }

    private void Close(Animator animator)
    {
        // When leaving is refused, no animation starts and the scene stays as it is.
        if (TryLeave())
        {
            animator.Play("Close");
        }
    }
}
