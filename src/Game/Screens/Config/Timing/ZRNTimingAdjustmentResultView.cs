/*
 * Holds the proposed correction in a value control and turns the rating of a run into a hint and a
 * choice of main button. Initialize sets the range before any value arrives. After each run the
 * scene controller passes in the mean and the rating, and AdjustmentValue then follows whatever
 * the player makes of it.
 */
using R3;
using Tempolane.Engine;

namespace Vay;

/// <summary>Proposes the measured value, which the player may still change.</summary>
public sealed class ZRNTimingAdjustmentResultView : Component
{
    [FromScene] private UIButton _cancel;
    [FromScene] private UIButton _onceAgain;
    [FromScene] private UIButton _decide;
    [FromScene] private ZRNConfigValueChangeButton _timing;
    [FromScene] private UITextPro _hint;
    [FromScene] private UIButton _mainLook;
    [FromScene] private UIButton _quietLook;
    [FromScene] private Color _mainColor;
    [FromScene] private Color _quietColor;

    public UIButton CancelButton => _cancel;

    public int AdjustmentValue => _timing.Value;

    /// <summary>
    /// The range is the one that single taps are clamped to, so their mean fits in it.
    /// </summary>
    public void Initialize() => _timing.Initialize(0, -ZRNTimingAdjustmentTapView.TimingAdjustRange, ZRNTimingAdjustmentTapView.TimingAdjustRange);

    public void ChangeAdjustmentValue(int value) => _timing.ChangeValue(value);

    /// <summary>Says what the measurement is worth, and makes the better next step the main button.</summary>
    internal void ShowTrust(TimingTrust trust)
    {
        _hint.TextId = trust switch
        {
            TimingTrust.LateSound => "TXT_UI@Timing_Result_Late",
            TimingTrust.TooFewTaps => "TXT_UI@Timing_Result_Few",
            TimingTrust.Scattered => "TXT_UI@Timing_Result_Scattered",
            TimingTrust.FarOff => "TXT_UI@Timing_Result_FarOff",
            _ => "TXT_UI@Timing_Result_Desc",
        };
        // A late but steady result is still worth accepting, so Decide leads there too. Few,
        // scattered or far-off taps put another run first.
        var (main, other) = trust is TimingTrust.Good or TimingTrust.LateSound ? (_decide, _onceAgain) : (_onceAgain, _decide);
        main.LookLike(_mainLook, _mainColor);
        other.LookLike(_quietLook, _quietColor);
        // Order, look and focus are set for both buttons on every call, since an earlier run may
        // have left their roles the other way round.
        main.Transform.SetAsLastSibling();
        (main.Get<DefaultFocus>()!.Enabled, other.Get<DefaultFocus>()!.Enabled) = (true, false);
    }

    public Observable<Unit> OnClickCancelButtonAsObservable() => _cancel.OnAcceptedClickAsObservable();

    public Observable<Unit> OnClickOnceAgainButtonAsObservable() => _onceAgain.OnAcceptedClickAsObservable();

    public Observable<Unit> OnClickDecideButtonAsObservable() => _decide.OnAcceptedClickAsObservable();
}
