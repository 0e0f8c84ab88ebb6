/*
 * Shows one item in a dialog that its caller fills piece by piece, with texts given by id or as
 * they are; the input guard is lowered when opening ends.
 */
using Tempolane.Engine;

namespace Vay;

/// <summary>An item's icon, name, explanation and effect.</summary>
public sealed partial class ItemExplainDialog : BaseDialog
{
    [FromScene] private UIImage _iconImage;
    [FromScene] private UIText _nameText;
    [FromScene] private UIText _explainText;
    [FromScene] private UIText _effectText;
    private string _itemAssetName = "";

    /// <summary>
    /// The field remembers the last asset name, so that the same icon is not loaded again.
    /// </summary>
    public void SetIconImage(string iconAssetName) => _iconImage.LoadIfChanged(ref _itemAssetName, iconAssetName);

    public void SetIconImageForSprite(Sprite? sprite) => _iconImage.Sprite = sprite;

    /// <summary>
    /// Line breaks go without a space in their place.
    /// </summary>
    public void SetName(string itemName) => _nameText.Text = itemName.ReplaceLineEndings("");

    public void SetExplainById(string explainId) => _explainText.TextId = explainId;

    public void SetExplain(string explain) => _explainText.Text = explain;

    public void SetEffectById(string effectId) => _effectText.TextId = effectId;

    protected override void OnOpenEndInternal() => LowerInputGuard();
}
