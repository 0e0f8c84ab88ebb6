namespace Tempolane.Engine;

/// <summary>Tracks what changed during a frame, so that only that is laid out and redrawn.</summary>
internal static class UiChanges
{
    private static readonly List<RectTransform> Queue = [];
    private static Loop? _loop;

    /// <summary>Grows when rectangles change parents or canvases come and go.</summary>
    public static int TreeStamp { get; set; }

    public static void Moved(RectTransform rect)
    {
        rect.Canvas?.Redraw();
        if (!rect.IsQueued)
        {
            rect.IsQueued = true;
            Queue.Add(rect);
        }
    }

    /// <summary>Registers layout and drawing preparation with the running loop.</summary>
    public static void Attach()
    {
        if (_loop == Loop.Current)
        {
            return;
        }

        _loop = Loop.Current;
        Queue.Clear();
        LayoutPass.Forget();
        ScriptedDriver.Locate = UiRay.Locate;
        _loop.On(FrameStep.Input, static () => EventSystem.Deliver(Input.Events));
        _loop.On(FrameStep.Layout, Canvas.FitAll, order: 99);
        _loop.On(FrameStep.Layout, LayoutPass.Run, order: 100);
        _loop.On(FrameStep.Animation, Motion.StepAll, order: 100);
    }

    /// <summary>Tells the components of rectangles whose size changed. Their hooks may move others, which follow in the same pass.</summary>
    public static bool ReportSizes()
    {
        if (Queue.Count == 0)
        {
            return false;
        }

        for (var i = 0; i < Queue.Count; i++)
        {
            var rect = Queue[i];
            rect.IsQueued = false;
            if (rect.Object.IsActive)
            {
                rect.ReportSize();
            }
        }

        Queue.Clear();
        return true;
    }
}
