/*
 * Reports its scene-assigned sort order through OnSelectionChanged when the toggle on the same
 * component turns on; SetOn switches it from code.
 */
using R3;
using Tempolane.Engine;

namespace Vay;

public sealed class ZRNAvatarEditSortOrderSettingItem : Component
{
    [FromScene] private SortOrderType _sortOrderType;

    public Action<SortOrderType>? OnSelectionChanged { get; set; }

    public void SetOn() => Get<Toggle>()!.IsOn = true;

    protected override void OnFirstFrame() => Get<Toggle>()!.WhenOn(this, () => OnSelectionChanged?.Invoke(_sortOrderType));
}
