/*
 * Ties a toggle to two pictures and to a stream of its changes. A change swaps the pictures, then
 * tells the subscribers, then plays the sound; SetIsOnWithoutNotify swaps the pictures alone.
 */
using R3;
using Tempolane.Engine;

namespace Vay;

/// <summary>A switch that reports only what the user changes.</summary>
public sealed class ZRNConfigOnOffButton : Component
{
    [FromScene] private Toggle _toggle;
    [FromScene] private SceneObject _on;
    [FromScene] private SceneObject _off;
    private readonly Subject<bool> _onValueChangedSubject = new();

    public Observable<bool> OnValueChangedAsObservable() => _onValueChangedSubject;

    public void Initialize() => InitializeToggle();

    /// <summary>
    /// To be called once: each call subscribes again, and a second would report each change twice.
    /// </summary>
    public void InitializeToggle() => _toggle.Changed.AsObservable().Subscribe(isOn =>
    {
        SwichOnOffButton(isOn);
        _onValueChangedSubject.OnNext(isOn);
        UIButton.PlaySE(SystemSe.Select);
    }).AddTo(this);

    public void SetIsOnWithoutNotify(bool isOn)
    {
        _toggle.SetSilently(isOn);
        SwichOnOffButton(isOn);
    }

    public void SwichOnOffButton(bool isOn)
    {
        _on.SetActive(isOn);
        _off.SetActive(!isOn);
    }

    protected override void OnDestroy() => _onValueChangedSubject.Dispose();
}
