namespace Tempolane.Engine;

/// <summary>Something that moves by itself, frame by frame.</summary>
internal interface IAnimated
{
    /// <summary>Advances by one frame, or only applies what was set since the last one. False when it has come to rest.</summary>
    bool Advance();

    /// <summary>Applies what was set after this frame's animation step, without advancing.</summary>
    void CatchUp();

    /// <summary>Stops after a failure, until it is started again.</summary>
    void GiveUp();
}

/// <summary>The update order within the animation step: a timeline overrides an animator.</summary>
internal enum AnimationOrder { Tween, Animator, Timeline }

/// <summary>
/// Runs all that is animated in the frame's animation step. It holds only what moves, so a still screen costs nothing.
/// </summary>
internal sealed class AnimationStep
{
    private static AnimationStep? _current;
    private readonly Loop _loop;
    private readonly List<IAnimated>[] _moving = [new(64), new(128), new(16)];
    private readonly List<IAnimated> _late = new(128);

    private AnimationStep(Loop loop)
    {
        _loop = loop;
        loop.On(FrameStep.Animation, Run);
        // What was set by late updates and first frames must be seen by layout and drawing of the same frame.
        loop.On(FrameStep.Layout, CatchUp, order: -1000);
    }

    public static AnimationStep Current
    {
        get
        {
            var loop = Loop.Current;
            return _current?._loop == loop ? _current : _current = new AnimationStep(loop);
        }
    }

    public IReadOnlyList<IAnimated> Moving(AnimationOrder order) => _moving[(int)order];

    public void Add(IAnimated animated, AnimationOrder order) => _moving[(int)order].Add(animated);

    /// <summary>Schedules a value that was set from code to be applied in this frame, however late it was set.</summary>
    public void ShowThisFrame(IAnimated animated)
    {
        if (_loop.Step is >= FrameStep.Animation and <= FrameStep.Layout && !_late.Contains(animated))
        {
            _late.Add(animated);
        }
    }

    private void Run()
    {
        foreach (var moving in _moving)
        {
            // What joins during the pass is shown at once; it moves from the next frame on.
            var kept = 0;
            for (var i = 0; i < moving.Count; i++)
            {
                var animated = moving[i];
                if (Guarded(animated))
                {
                    moving[kept++] = animated;
                }
            }

            moving.RemoveRange(kept, moving.Count - kept);
        }
    }

    private void CatchUp()
    {
        for (var i = 0; i < _late.Count; i++)
        {
            try
            {
                _late[i].CatchUp();
            }
            catch (Exception failure)
            {
                Log.Error($"{_late[i]} could not be shown", failure);
            }
        }

        _late.Clear();
    }

    private static bool Guarded(IAnimated animated)
    {
        try
        {
            return animated.Advance();
        }
        catch (Exception failure)
        {
            Log.Error($"{animated} failed", failure);
            animated.GiveUp();
            return false;
        }
    }
}
