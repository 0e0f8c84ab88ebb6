/*
 * Takes a reward clip from a frozen start to its final state, for subclasses that supply the
 * state's name and ShowFinalState. The skip button, the clip's end and CloseView all go through
 * SkipOrFinishAnimation, which acts only once; CloseView then hides the view and calls OnClosed.
 */
using Tempolane.Engine;

namespace Vay;

/// <summary>A view whose rewards appear with an animation that can be skipped. Closing always passes through its final state.</summary>
public abstract class ResultRewardViewBase : Component
{
    private const double LookAtRewardsSeconds = 1;

    [FromScene] private Animator _scoreRewardAnim;
    [FromScene] private ResultRewardStrip _strip;
    [FromScene] private SceneObject _myInputGuard;
    [FromScene] private Button _skipButton;

    private bool _isSkipped;
    private bool _isClose;

    public Action? OnClosed { get; set; }

    protected ResultRewardStrip Strip => _strip;

    /// <summary>
    /// Also true once the clip has ended by itself.
    /// </summary>
    protected bool IsSkipped => _isSkipped;

    protected abstract string RewardState { get; }

    public void Open() => Object.SetActive(true);

    public void CloseView()
    {
        if (_isClose)
        {
            return;
        }

        _isClose = true;
        // Read before SkipOrFinishAnimation sets the flag: closing in the middle of the animation
        // leaves one second to see the rewards, closing after it none.
        var wait = _isSkipped ? 0 : LookAtRewardsSeconds;
        SkipOrFinishAnimation();
        // Comes after the call above, which may switch the guard off.
        _myInputGuard.SetActive(true);
        After(wait, () =>
        {
            Object.SetActive(false);
            OnClosed?.Invoke();
        });
    }

    /// <summary>Called by the reward clip.</summary>
    public void OnRewardAnimationEnd() => SkipOrFinishAnimation();

    protected abstract void ShowFinalState();

    protected void PlayRewards(float from = 0)
    {
        _scoreRewardAnim.Speed = 1;
        _scoreRewardAnim.Play(RewardState, normalizedTime: from);
    }

    protected override void OnWake()
    {
        _myInputGuard.SetActive(true);
        // Holds the animator still until PlayRewards sets the speed back to 1.
        _scoreRewardAnim.Speed = 0;
        _skipButton.Clicked.Add(SkipOrFinishAnimation);
    }

    private void SkipOrFinishAnimation()
    {
        if (_isSkipped)
        {
            return;
        }

        // Set before the rest, so that a call coming back from the jump to the clip's end does
        // nothing.
        _isSkipped = true;
        ShowFinalState();
        PlayRewards(from: 1);
        _myInputGuard.SetActive(false);
        _skipButton.Object.SetActive(false);
    }
}
