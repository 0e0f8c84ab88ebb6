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

    public UIButton CancelButton => _cancel;

    public int AdjustmentValue => _timing.Value;

    public void Initialize() => _timing.Initialize(0, -ZRNTimingAdjustmentTapView.TimingAdjustRange, ZRNTimingAdjustmentTapView.TimingAdjustRange);

    public void ChangeAdjustmentValue(int value) => _timing.ChangeValue(value);

    public Observable<Unit> OnClickCancelButtonAsObservable() => _cancel.OnAcceptedClickAsObservable();

    public Observable<Unit> OnClickOnceAgainButtonAsObservable() => _onceAgain.OnAcceptedClickAsObservable();

    public Observable<Unit> OnClickDecideButtonAsObservable() => _decide.OnAcceptedClickAsObservable();
}
