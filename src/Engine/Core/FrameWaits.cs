namespace Tempolane.Engine;

/// <summary>One waiting task or routine: asked once a frame whether its wait is over.</summary>
internal abstract class FrameWait
{
    /// <summary>The wait is over or was given up: the list drops it.</summary>
    public bool IsDone { get; protected set; }

    /// <summary>The frame in which the wait was added.</summary>
    public int BeganInFrame { get; } = GameTime.Frame;

    /// <summary>Checks the condition and resumes the waiter when it holds.</summary>
    public abstract void Look();
}

/// <summary>All waits of one step, resumed in the order in which they began.</summary>
/// <param name="canEndAtOnce">A wait that begins earlier in a frame can end in it; otherwise each lasts at least until the next frame.</param>
internal sealed class FrameWaits(bool canEndAtOnce = false)
{
    private readonly List<FrameWait> _waits = [];

    public void Add(FrameWait wait) => _waits.Add(wait);

    public void Resume()
    {
        // What begins to wait during this pass is first looked at in the next frame.
        var count = _waits.Count;
        for (var i = 0; i < count; i++)
        {
            if (!_waits[i].IsDone && (canEndAtOnce || _waits[i].BeganInFrame != GameTime.Frame))
            {
                _waits[i].Look();
            }
        }

        _waits.RemoveAll(static wait => wait.IsDone);
    }
}
