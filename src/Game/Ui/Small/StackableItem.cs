using Tempolane.Engine;

namespace Vay;

/// <summary>An item's icon with an amount.</summary>
public sealed class StackableItem : Component
{
    [FromScene] private UIImage _icon;
    [FromScene(Optional = true)] private ZRNCallItemDialog? _callItemDialog;
    [FromScene] private UITextPro _amount;
    private string _iconImageAsset = "";

    public UIImage icon => _icon;

    public UITextPro amount => _amount;

    public void SetIconImageAssset(string assetName) => _icon.LoadIfChanged(ref _iconImageAsset, assetName);

    public void SetAmount(int value) => _amount.RichText.SetText(value);

    public void SetActive(bool value) => Object.SetActive(value);

    /// <summary>Lets a long press on the icon explain the item with this name.</summary>
    public void CallItemDialogInit(string itemTextId)
    {
        _callItemDialog?.itemId = itemTextId;
        _callItemDialog?.Init();
    }

    protected override void OnWake()
    {
        // A stack that was filled while it was switched off already has its picture.
        if (_iconImageAsset.Length == 0)
        {
            _icon.Enabled = false;
        }
    }
}
