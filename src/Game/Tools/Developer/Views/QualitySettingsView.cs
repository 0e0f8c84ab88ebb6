using R3;
using Tempolane.Engine;

namespace Vay;

/// <summary>Chooses the quality level of the drawing, and follows changes made elsewhere.</summary>
public sealed class QualitySettingsView : DebugPanelView
{
    [FromScene] private ToggleGroup _toggleGroup;
    [FromScene] private Toggle _togglePrefab;
    [FromScene] private Transform _togglesContainer;
    private readonly List<Toggle> _toggles = [];
    private int _preCurrentLevel = -1;

    public enum QualityLevel { VeryLow, Low, Medium, High, VeryHigh, Ultra }

    protected override void OnFirstFrame()
    {
        base.OnFirstFrame();
        foreach (var level in Enum.GetValues<QualityLevel>())
        {
            var toggle = _togglePrefab.Copy(_togglesContainer);
            toggle.Object.GetInChildren<RichText>(includeInactive: true)!.Text = level.ToString();
            toggle.Group = _toggleGroup;
            toggle.Changed.AsObservable().Where(isOn => isOn && QualityLevels.Current != (int)level).Subscribe(_ => QualityLevels.Choose((int)level)).AddTo(this);
            _toggles.Add(toggle);
        }
    }

    protected override void OnUpdate()
    {
        if (_togglesContainer.Object.IsActive && QualityLevels.Current != _preCurrentLevel)
        {
            _preCurrentLevel = QualityLevels.Current;
            _toggles[_preCurrentLevel].IsOn = true;

            // Only now: a group that may not be all off would choose its first toggle, and with it the lowest level.
            _toggleGroup.MayAllBeOff = false;
        }
    }

    protected override void OnShowButtonClicked()
    {
        base.OnShowButtonClicked();
        OnUpdate();
    }
}
