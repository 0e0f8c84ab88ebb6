/*
 * Switches between two texts by playing animations, with the parity of a counter as the only
 * record of which one is up. ResetToInitialState comes first, because it supplies the token that
 * the later waits use. After it, either SetLoopModeChangeTime plays a timetable that
 * OnVideoLoopPointReached repeats, or SetLoopModeInfinityAsync keeps a fixed beat.
 */
using Tempolane.Engine;

namespace Vay;

/// <summary>Two labels above a draw button that take turns, by a timetable or every three seconds.</summary>
public sealed partial class ZRNGachaPurchasePopChanger : Component
{
    public const int DefaultPopChangeTimeMs = 3000;

    private static readonly int AnimHashStartup = Animator.Hash("Startup");
    private static readonly int AnimHashAtoB = Animator.Hash("AtoB");
    private static readonly int AnimHashBtoA = Animator.Hash("BtoA");

    [FromScene] private Animator _animator;
    [FromScene] private UITextPro _popText1;
    [FromScene] private UITextPro _popText2;

    /// <summary>
    /// Even while the first label is up, odd while the second is.
    /// </summary>
    private int _popIndex;
    private List<int> _changeTimeList = [];
    /// <summary>
    /// Until a reset this is the default token, which can never be cancelled.
    /// </summary>
    private CancellationToken _promotionEnd;

    public UITextPro PopText1 => _popText1;

    public UITextPro PopText2 => _popText2;

    public void SetActive(bool isActive) => Object.SetActive(isActive);

    public void SetPop1Text(string text) => _popText1.Text = text;

    public void SetPop2Text(string text) => _popText2.Text = text;

    public void ResetToInitialState(CancellationToken cancellationToken)
    {
        _promotionEnd = cancellationToken;
        // From the second label it plays the way back to the first; otherwise it plays the start
        // animation.
        _animator.Play(_popIndex % 2 == 0 ? AnimHashStartup : AnimHashBtoA);
        _popIndex = 0;
    }

    /// <summary>
    /// The index is read before it grows: 0 plays AtoB and becomes 1, then 1 plays BtoA and becomes
    /// 2.
    /// </summary>
    public void ChangePop() => _animator.Play(_popIndex++ % 2 == 0 ? AnimHashAtoB : AnimHashBtoA);

    public async Task DelayChangePop(int delayMs)
    {
        await Wait.Milliseconds(delayMs, _promotionEnd);
        ChangePop();
    }

    /// <summary>
    /// All waits count from this call, not from one another.
    /// </summary>
    public void RegisterDelayChangePop() => _changeTimeList.ForEach(time => DelayChangePop(time).Forget(Object.Path));

    public void OnVideoLoopPointReached()
    {
        // The loop itself is a change too. With times 4000 and 8000 the first round plays AtoB and
        // BtoA, the loop plays AtoB, and the next two times play BtoA and AtoB.
        ChangePop();
        RegisterDelayChangePop();
    }

    public async Task SetLoopModeInfinityAsync()
    {
        while (!_promotionEnd.IsCancellationRequested)
        {
            await DelayChangePop(DefaultPopChangeTimeMs);
        }
    }

    public void SetLoopModeChangeTime(List<int> changeTimeList)
    {
        _changeTimeList = changeTimeList;
        RegisterDelayChangePop();
    }
}
