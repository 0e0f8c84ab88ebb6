namespace Tempolane.Engine;

/// <summary>Shows a value again whenever it has changed, until it is disposed or its component is destroyed.</summary>
internal sealed class FollowedValue<T> : FrameWait, IDisposable
{
    private readonly Component _owner;
    private readonly Func<T> _read;
    private readonly Action<T> _show;

    /// <summary>Cached, because a new delegate would be garbage in every frame.</summary>
    private readonly Action<Component> _look;

    private T _shown;

    public FollowedValue(Component owner, Func<T> read, Action<T> show)
    {
        (_owner, _read, _show, _look) = (owner, read, show, _ => ShowIfChanged());
        _shown = read();
        owner.Own(this);
        Loop.Current.FollowedValues.Add(this);
        show(_shown);
    }

    public override void Look()
    {
        if (_owner.IsActiveAndEnabled)
        {
            _owner.Guarded(_look, "a followed value");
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

    private void ShowIfChanged()
    {
        var value = _read();
        if (!EqualityComparer<T>.Default.Equals(value, _shown))
        {
            _shown = value;
            _show(value);
        }
    }
}
