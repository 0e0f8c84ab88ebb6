/*
 * Links a toggle to one of the lists that share a single scroller. Setup must come first, as it
 * stores the scroller and the callback. Selecting the tab tells the screen, then reloads the
 * scroller at the tab's own position; while the tab is on, OnUpdate keeps recording that position.
 */
using Tempolane.Engine;

namespace Vay;

/// <summary>A tab of the mission screen; it remembers how far its list was scrolled.</summary>
public partial class ZRNMissionScreenTab : Component
{
    [FromScene(Optional = true)] private MissionModel.TabType _tabType;

    private Toggle? _tab;
    private ListScroller? _scroller;
    private float _scroll;
    private SystemSe tapSe;
    private Action<MissionModel.TabType>? tapAction;

    public float Scroll => _scroll;

    public void Setup(ListScroller scroller, SystemSe se, Action<MissionModel.TabType> setCurrentTab)
    {
        (_scroll, _scroller, tapSe, tapAction) = (0, scroller, se, setCurrentTab);
        _tab = Get<Toggle>()!;
        // Removed before it is added, so a repeated Setup doesn't make one tap count twice.
        _tab.Changed.Remove(OnValueChanged);
        _tab.Changed.Add(OnValueChanged);
    }

    /// <summary>Selects or deselects the tab without sound; -1 leaves it as it is.</summary>
    public void InitIsOn(int tabType)
    {
        if (tabType == -1 || _tab == null)
        {
            return;
        }

        var isOn = tabType == (int)_tabType;
        // The handler is off while the toggle is set, and the change is applied by hand. The list
        // thus reloads exactly once and without sound, even if the tab was already on.
        _tab.Changed.Remove(OnValueChanged);
        _tab.SetSilently(isOn);
        OnValueChangedInternal(isOn, SystemSe.None, tapAction);
        _tab.Changed.Add(OnValueChanged);
    }

    public void OnValueChanged(bool isOn) => OnValueChangedInternal(isOn, tapSe, tapAction);

    protected override void OnUpdate()
    {
        if (_tab is { IsOn: true })
        {
            _scroll = _scroller!.NormalizedScrollPosition;
        }
    }

    private void OnValueChangedInternal(bool isOn, SystemSe se, Action<MissionModel.TabType>? action)
    {
        if (isOn)
        {
            // The screen must switch tabs before the reload, or the scroller would read the rows
            // of the old one.
            action?.Invoke(_tabType);
            _scroller!.ReloadData(_scroll);
            UIButton.PlaySE(se);
        }
    }
}

public sealed class ZRNMissionScreenEventTab : ZRNMissionScreenTab;
