namespace Tempolane.Engine;

/// <summary>One call in the future that its component's end or a dispose takes back.</summary>
internal sealed class DelayedCall : FrameWait, IDisposable
{
    private readonly Component _owner;
    private readonly Action _action;
    private readonly double _end;

    public DelayedCall(Component owner, double seconds, Action action)
    {
        _owner = owner;
        _action = action;
        _end = GameTime.Now + seconds - 1e-9;
        owner.Own(this);
        Loop.Current.Waits.Add(this);
    }

    public override void Look()
    {
        if (GameTime.Now >= _end)
        {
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
