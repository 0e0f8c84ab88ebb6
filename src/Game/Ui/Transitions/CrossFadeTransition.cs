/*
 * Covers a change with a picture of the frame before it. Out waits for a capture and passes it to
 * Show; In then runs the curve over Duration and gives each value to Step, which lowers the alpha.
 * Derived transitions can replace Show and Step and keep the timing.
 */
using System.Collections;
using R3;
using Tempolane.Engine;

namespace Vay;

/// <summary>Holds the last frame over the change and lets it fade.</summary>
public partial class CrossFadeTransition : Transition
{
    [FromScene] private RawImage _image;
    [FromScene(Optional = true)] private Curve _curve = Curve.Linear;
    [FromScene(Optional = true)] private float _defaultDuration = 2;
    [FromScene(Optional = true)] private ZRNUIScreenCapture? _screenCapture;

    public float DefaultDuration => _defaultDuration;

    /// <summary>Seconds that the next step takes.</summary>
    public float Duration { get; set; }

    private protected RawImage Image => _image;

    private protected ZRNUIScreenCapture? ScreenCapture => _screenCapture.Alive() ?? ZRNUIScreenCapture.Instance;

    public override IEnumerator Out()
    {
        if (ScreenCapture is { } capture)
        {
            var captured = capture.CaptureAsObservable().LastOrDefaultAsync();
            // An iterator cannot await, so it looks at the task once a frame and reads the texture
            // only after the capture has completed.
            while (!captured.IsCompleted)
            {
                yield return null;
            }

            Show(capture.CaptureRT);
        }
    }

    public override IEnumerator In()
    {
        IsDoing = true;
        for (var elapsed = 0f; IsDoing; elapsed += GameTime.Delta)
        {
            // A duration of 0 or less jumps to the end without dividing by it. Stepping before the
            // end test draws the final state too: with Duration 0.5 and frames of 0.2, steps fall
            // at 0, 0.2, 0.4 and 0.6.
            Step(Duration <= 0 ? 1 : _curve.Evaluate(elapsed / Duration));
            if (elapsed >= Duration)
            {
                break;
            }

            yield return null;
        }

        IsDoing = false;
    }

    public override void Abort()
    {
        IsDoing = false;
        _image.Alpha = 0;
    }

    private protected virtual void Show(Texture lastFrame)
    {
        _image.Texture = lastFrame;
        _image.Alpha = 1;
    }

    /// <summary>Shows how far the change has come, 0 to 1.</summary>
    private protected virtual void Step(float part) => _image.Alpha = Math.Clamp(1 - part, 0, 1);
}
