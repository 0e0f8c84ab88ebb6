/*
 * Reports its index when its toggle goes on, for the segmented control to decide whether the
 * choice is new. Initialize stores the index and listens to the toggle; SetActiveWithoutNotify
 * sets toggle and pictures without a report.
 */
using R3;
using Tempolane.Engine;

namespace Vay;

/// <summary>One choice of a segmented control.</summary>
public sealed partial class ZRNConfigSegmentedControlUnit : Component
{
    [FromScene] private Toggle _toggle;
    [FromScene] private SceneObject _on;
    [FromScene] private SceneObject _off;
    private readonly Subject<int> _onSelectChangedSubject = new();
    private int _index;

    public Observable<int> OnSelectChangedAsObservable() => _onSelectChangedSubject;

    public void Initialize(int index)
    {
        _index = index;
        InitializeToggle();
    }

    public void InitializeToggle()
    {
        // A group that is already set is kept; otherwise one is looked for among the parents.
        _toggle.Group ??= Object.GetInParents<ToggleGroup>();
        _toggle.Changed.AsObservable().Subscribe(OnToggled).AddTo(this);
    }

    public void SetActiveWithoutNotify(bool isOn)
    {
        _toggle.SetSilently(isOn);
        SwichOnOffButton(isOn);
    }

    public void SwichOnOffButton(bool isOn)
    {
        _on.SetActive(isOn);
        _off.SetActive(!isOn);
    }

    protected override void OnDestroy() => _onSelectChangedSubject.Dispose();

    private void OnToggled(bool isOn)
    {
        SwichOnOffButton(isOn);
        // Going off only swaps the pictures, so moving from one unit to another reports just the
        // new index.
        if (isOn)
        {
            _onSelectChangedSubject.OnNext(_index);
            UIButton.PlaySE(SystemSe.Select);
        }
    }
}
