using R3;

namespace Tempolane.Engine;

/// <summary>A control with a value. Setting it reports a change only when it changed; <see cref="SetSilently"/> reports nothing.</summary>
public abstract class ValueControl<T> : Control
{
    /// <summary>Every change, by a finger or by code.</summary>
    [FromScene(Optional = true)]
    public ControlEvent<T> Changed { get; } = new();

    /// <summary>The current value on subscription, then the changes; ends with the control.</summary>
    public Observable<T> Values() => Observable.Defer(() => Changed.AsObservable().Prepend(Current));

    public abstract void SetSilently(T value);

    protected abstract T Current { get; }

    protected override void OnDestroy()
    {
        base.OnDestroy();
        Changed.End();
    }
}
