namespace Tempolane.Engine;

/// <summary>One waiting task or routine: asked once a frame whether its wait is over.</summary>
internal abstract class FrameWait
{
    /// <summary>The wait is over or was given up: the list drops it.</summary>
    public bool IsDone { get; protected set; }

    /// <summary>Checks the condition and resumes the waiter when it holds.</summary>
    public abstract void Look();
}

/// <summary>All waits of one step, resumed in the order in which they began. Each lasts at least until the next frame.</summary>
internal sealed class FrameWaits
{
    private readonly List<FrameWait> _waits = [];

    public void Add(FrameWait wait) => _waits.Add(wait);

    public void Resume()
    {
        // What begins to wait during this pass is first looked at in the next frame.
        var count = _waits.Count;
        for (var i = 0; i < count; i++)
        {
            if (!_waits[i].IsDone)
            {
                _waits[i].Look();
            }
        }

        _waits.RemoveAll(static wait => wait.IsDone);
    }
}
