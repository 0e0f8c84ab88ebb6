using R3;
using Tempolane.Engine;

namespace Vay;

/// <summary>A row of choices of which one is selected.</summary>
public sealed partial class ZRNConfigSegmentedControl : Component
{
    /// <summary>Where the file names none: all units below, in order.</summary>
    [FromScene(Optional = true)] private ZRNConfigSegmentedControlUnit[] _units = [];
    private readonly Subject<int> _onSelectChangedSubject = new();
    private bool _isWired;

    public int currentIndex { get; private set; }

    private ZRNConfigSegmentedControlUnit[] Units => _units.Length > 0 ? _units : _units = [.. Object.GetAllInChildren<ZRNConfigSegmentedControlUnit>(includeInactive: true)];

    /// <summary>The index that the user chose, when it differs from the current one.</summary>
    public Observable<int> OnSelectChangedAsObservable() => _onSelectChangedSubject;

    public void Initialize()
    {
        InitializeToggles();
        SetSelectWithoutNotify(0);
    }

    public void InitializeToggles()
    {
        if (_isWired)
        {
            return;
        }

        _isWired = true;
        foreach (var (index, unit) in Units.Index())
        {
            unit.OnSelectChangedAsObservable().Subscribe(OnUnitSelected).AddTo(this);
            unit.Initialize(index);
        }
    }

    /// <summary>An index outside the units is ignored.</summary>
    public void SetSelectWithoutNotify(int index)
    {
        if (index < 0 || index >= Units.Length)
        {
            return;
        }

        currentIndex = index;
        foreach (var (position, unit) in Units.Index())
        {
            unit.SetActiveWithoutNotify(position == index);
        }
    }

    protected override void OnDestroy() => _onSelectChangedSubject.Dispose();

    private void OnUnitSelected(int index)
    {
        if (index != currentIndex)
        {
            SetSelectWithoutNotify(index);
            _onSelectChangedSubject.OnNext(index);
        }
    }
}
