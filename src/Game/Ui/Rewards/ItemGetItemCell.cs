using PBCommonObject;
using Tempolane.Engine;

namespace Vay;

/// <summary>One received reward: icon, name and count.</summary>
public sealed partial class ItemGetItemCell : ListScrollerCellView
{
    [FromScene] private UIImage _itemImage;
    [FromScene] private RichText _itemNameText;
    [FromScene] private RichText _itemNumText;
    [FromScene(Optional = true)] private ZRNCallItemDialog? _callItemDialog;
    private string _itemAssetName = "";

    public float CellHeight => Rect.Height;

    public void SetItem(CommonObject? obj, bool isNewLine) => SetItem(obj == null ? null : RewardModel.Create(obj), isNewLine);

    /// <param name="isNewLine">Keeps the line breaks of the reward's name.</param>
    public void SetItem(RewardModel? model, bool isNewLine)
    {
        if (model == null)
        {
            return;
        }

        SetItem(model.IconImageAsset, isNewLine ? model.Name : model.Name.ReplaceLineEndings(""), model.Count);

        // A copy, because a list fills all its rows from one model.
        _callItemDialog?.rewardModel = new RewardModel(model);
        _callItemDialog?.Init();
    }

    public void SetItem(string iconAssetName, string itemName, int itemNum)
    {
        _itemImage.LoadIfChanged(ref _itemAssetName, iconAssetName);
        _itemNameText.Text = itemName;
        _itemNumText.SetText(itemNum);
    }
}
