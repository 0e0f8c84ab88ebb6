using R3;
using Tempolane.Engine;

namespace Vay;

/// <summary>A toggle of the filter or sort dialog that reports its changes as <typeparamref name="T"/>.</summary>
public abstract class CardFilterToggle<T> : Component
{
    [FromScene] protected Toggle _toggle;

    protected Subject<T> Changes { get; } = new();

    protected abstract void OnToggled(bool isOn);

    protected override void OnFirstFrame() => _toggle.Changed.AsObservable().Subscribe(OnToggled).AddTo(this);

    protected override void OnDestroy() => Changes.Dispose();
}
