/*
 * Lists the rewards of the result that AutoLiveManager holds, one cell for each. The dialog picks
 * the rewards in Init and binds them to the scroller, which has the cell's Init fill in icon, name
 * and count. The result must be set before the dialog opens.
 */
using Tempolane.Engine;

namespace Vay;

/// <summary>The items of a run as a plain list, in the order in which they came.</summary>
public sealed class AutoLiveResultItemDialog : BaseDialog
{
    [FromScene] private AutoLiveResultItemCell _cellPrefab;
    [FromScene] private ListScroller _scroller;

    public override void Init()
    {
        base.Init();
        // Rewards whose id has no row in the item table are left out, and a missing result gives
        // an empty list.
        var items = AutoLiveManager.Instance!.ResultInfo?.RewardCOList.Where(reward => MasterManager.ItemInfoMaster.Records.ContainsKey(reward.ComId)).ToList() ?? [];
        _scroller.Bind(items, _cellPrefab, (cell, reward) => cell.Init(reward.ComId, reward.ComCount));
    }

    [Sample("AutoLiveResultItemDialog")]
    private static async Task Sample(Preview preview)
    {
        await preview.HomeAsync();
        AutoLiveManager.Instance!.SetAutoLiveResultInfo(new() { RewardCOList = { new PBCommonObject.CommonObject { ComId = 1010, ComCount = 1200 } } });
        NewDialogManager.I.OpenAutoLiveResultItemDialog();
    }
}

public sealed class AutoLiveResultItemCell : ListScrollerCellView
{
    [FromScene] private UIImage _icon;
    [FromScene] private RichText _itemName;
    [FromScene] private RichText _count;
    [FromScene] private ZRNCallItemDialog _callItemDialog;

    public void Init(int itemInfoId, int count)
    {
        // An unknown id falls back to the empty record instead of throwing.
        var item = MasterManager.ItemInfoMaster.Records.GetValueOrDefault(itemInfoId, ItemInfoMasterRecord.Empty);
        _icon.LoadImage(item.ImageAsset);
        _itemName.Text = MasterManager.GetText(item.ItemNameTextId);
        _count.Text = "×" + CountText.Of(count);
        _callItemDialog.itemId = item.ItemNameTextId;
        _callItemDialog.Init();
    }
}
