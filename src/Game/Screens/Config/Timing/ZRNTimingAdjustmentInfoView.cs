/*
 * Passes the clicks on its two buttons to the scene controller, which decides what follows, and
 * exposes the cancel button for the back key.
 */
using R3;
using Tempolane.Engine;

namespace Vay;

/// <summary>Explains the measurement.</summary>
public sealed class ZRNTimingAdjustmentInfoView : Component
{
    [FromScene] private UIButton _cancel;
    [FromScene] private UIButton _adjust;

    public UIButton CancelButton => _cancel;

    public Observable<Unit> OnClickCancelButtonAsObservable() => _cancel.OnAcceptedClickAsObservable();

    public Observable<Unit> OnClickAdjustButtonAsObservable() => _adjust.OnAcceptedClickAsObservable();
}
