/*
 * Waits in the loop's list until game time reaches its end, then runs the action once under the
 * owner's guard.
 */
namespace Tempolane.Engine;

/// <summary>A delayed call that is cancelled by disposing it or by its component's destruction.</summary>
internal sealed class DelayedCall : FrameWait, IDisposable
{
    private readonly Component _owner;
    private readonly Action _action;
    private readonly double _end;

    public DelayedCall(Component owner, double seconds, Action action)
    {
        _owner = owner;
        _action = action;
        // The small allowance keeps a rounding error from costing one more frame.
        _end = GameTime.Now + seconds - 1e-9;
        owner.Own(this);
        Loop.Current.Waits.Add(this);
    }

    public override void Look()
    {
        if (GameTime.Now >= _end)
        {
            // Marked done before the action runs, so a failing action is not repeated.
            Dispose();
            _owner.Guarded(_action, "a delayed call");
        }
    }

    public void Dispose()
    {
        if (!IsDone)
        {
            IsDone = true;
            _owner.Disown(this);
        }
    }
}
