using R3;
using Tempolane.Engine;

namespace Vay;

/// <summary>The area behind the story's buttons. A click on it, Enter or Space is a tap.</summary>
public sealed class ZRNStoryTouchDetector : Button
{
    protected override void OnFirstFrame()
    {
        base.OnFirstFrame();
        Clicked.AsObservable().Subscribe(_ => ZRNStoryMessageBroker.Tap()).AddTo(this);
    }

    protected override void OnUpdate()
    {
        base.OnUpdate();

        // Space works wherever the keyboard focus is, but not through a dialog or the log.
        if (Input.WentDown(Key.Space) && EventSystem.Keyboard == null && UiRay.Cast(Canvas.ScreenSize * 0.1f) == Object)
        {
            ZRNStoryMessageBroker.Tap();
        }
    }
}
