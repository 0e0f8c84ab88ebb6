/*
 * Ties a toggle to one parts category: switching the toggle on reports that category through
 * OnSelected, and the handler is looked up at that moment, so it may be assigned after the first
 * frame.
 */
using ExcelAsset;
using Tempolane.Engine;

namespace Vay;

/// <summary>The tab of one category of parts.</summary>
public sealed class ZRNAvatarEditPartsTab : Component
{
    [FromScene] private AvPartsCategory _targetCategory;

    public Action<AvPartsCategory>? OnSelected { get; set; }

    public AvPartsCategory TargetCategory => _targetCategory;

    public Toggle Toggle => Get<Toggle>()!;

    public bool IsOn => Toggle.IsOn;

    public void SetIsOn() => Toggle.IsOn = true;

    public void SetInteractable(bool active) => Toggle.Interactable = active;

    protected override void OnFirstFrame() => Toggle.WhenOn(this, () => OnSelected?.Invoke(_targetCategory));
}
