/*
 * Fills the purchase confirmation from a goods record and from balances that the caller has
 * already worked out; nothing is charged here. SetConfirmDialog first shows the balance rows that
 * the cost type touches, then the ticket picture, then the goods. Several rewards go to the list,
 * a single one to the cell, and goods without any fall back to ShowPlainGoods, which reads the
 * record itself. Cell and list take turns, so just one of them is active.
 */
using PBCommonObject;
using PBCommonStore;
using Tempolane.Engine;

namespace Vay;

/// <summary>Confirms a purchase: what the goods grants, and the balances before and after.</summary>
public sealed partial class ZRNStoreToBuyCheckDialog : BaseDialog2Buttons
{
    [FromScene] private ItemGetItemCell _itemCell;
    [FromScene] private ItemGetListController _itemList;
    [FromScene(Optional = true)] private UITextPro? _remarkText;
    [FromScene] private SceneObject _paidBMObject;
    [FromScene] private UITextPro _paidBMBeforeText;
    [FromScene] private UITextPro _paidBMAfterText;
    [FromScene] private SceneObject _freeBMObject;
    [FromScene] private UITextPro _freeBMBeforeText;
    [FromScene] private UITextPro _freeBMAfterText;
    [FromScene] private SceneObject _rareTicketObject;
    [FromScene] private SceneObject _rareTicketCallItemObj;
    [FromScene] private UIImage _rareTicketImage;
    [FromScene] private UITextPro _rareTicketBeforeText;
    [FromScene] private UITextPro _rareTicketAfterText;
    [FromScene(Optional = true)] private SceneObject? _ticketLimitObject;
    [FromScene(Optional = true)] private UITextPro? _ticketLimitDateText;
    [FromScene(Optional = true)] private SceneObject? _ticketCautionObject;
    [FromScene] private Color _normalTextColor;
    [FromScene] private Color _reduceTextColor;
    [FromScene] private Color _shortageTextColor;

    public void SetConfirmDialog(StorePurchaseGoodsMasterRecord record, int freeBefore, int freeAfter, int paidBefore, int paidAfter, int ticketBefore, int ticketAfter)
    {
        var type = record.GoodsCostType;
        // A Money price can draw on free and paid coins, so both rows show; MoneyStore takes paid
        // coins alone.
        ShowBalance(_paidBMObject, type is GoodsCostType.MoneyStore or GoodsCostType.Money, _paidBMBeforeText, _paidBMAfterText, new(paidBefore, paidAfter));
        ShowBalance(_freeBMObject, type is GoodsCostType.Money, _freeBMBeforeText, _freeBMAfterText, new(freeBefore, freeAfter));
        ShowBalance(_rareTicketObject, type is GoodsCostType.RareTicket or GoodsCostType.RareFinal, _rareTicketBeforeText, _rareTicketAfterText, new(ticketBefore, ticketAfter));
        // ShowBalance has just set this flag, so the test must stay after it.
        if (_rareTicketObject.ActiveSelf)
        {
            SetTicketUIImage(type == GoodsCostType.RareTicket ? ZRNStoreSceneController.DefaultRareTicketId : ZRNStoreSceneController.DefaultFinareTicketId);
        }

        // Group id 0 means no rewards, even when the record holds coins; ShowPlainGoods draws
        // those goods.
        var rewards = record.GoodsGroupId == 0 ? [] : RewardsOf(record);
        _itemCell.Object.SetActive(rewards.Count <= 1);
        _itemList.Object.SetActive(rewards.Count > 1);
        if (rewards.Count > 1)
        {
            _itemList.Init();
            _itemList.SetData(rewards);
        }
        else if (rewards.Count == 1)
        {
            _itemCell.SetItem(rewards[0], isNewLine: false);
        }
        else
        {
            ShowPlainGoods(record);
        }
    }

    public void SetTicketUIImage(int itemId)
    {
        var item = ItemModel.Get(itemId);
        _rareTicketCallItemObj.Get<ZRNCallItemDialog>()?.itemId = MasterManager.ItemInfoMaster.Records.GetValueOrDefault(itemId)?.ItemNameTextId ?? "";
        // A picture already in place is kept when its name matches; otherwise image and item
        // object stay off until loading ends, so that the former ticket is not seen.
        var isShown = _rareTicketImage.Sprite?.Name == item.ImageAsset;
        _rareTicketImage.Enabled = isShown;
        _rareTicketCallItemObj.SetActive(isShown);
        if (!isShown)
        {
            _rareTicketImage.LoadHidden(item.ImageAsset, () => _rareTicketCallItemObj.SetActive(true));
        }
    }

    protected override void OnOpenEndInternal()
    {
        LowerInputGuard();
        SetOkButtonSE();
    }

    [Sample("StoreToBuyCheckDialog")]
    private static async Task Sample(Preview preview) => (await preview.DialogAsync<ZRNStoreToBuyCheckDialog>())
        .SetConfirmDialog(MasterManager.StorePurchaseGoodsMaster.Records[preview.Get("goods", 201)], 30, 0, 3000, 2500, 12, 2);

    /// <summary>
    /// Lists the record's own amounts first, then the rows of its group. Amounts of zero drop out,
    /// and paid and free coins merge: MoneyStore 100 and MoneyFree 20 give a single MoneyFree
    /// reward of 120. An unknown group adds nothing, so the result can be empty.
    /// </summary>
    private static List<CommonObject> RewardsOf(StorePurchaseGoodsMasterRecord record)
    {
        (ComIdType Type, int Count)[] parts = [(ComIdType.MoneyFree, record.MoneyStore + record.MoneyFree), (ComIdType.PrimeTicket, record.GoodsParam1), (ComIdType.BoostPoint, record.GoodsParam2)];
        var group = MasterManager.StoreGetItemMaster.Records.GetValueOrDefault(record.GoodsGroupId)?.Values.ToList() ?? [];
        return
        [
            .. parts.Where(part => part.Count > 0).Select(part => new CommonObject { ComIdType = part.Type, ComCount = part.Count }),
            .. group.Select(reward => new CommonObject { ComIdType = reward.rewardComIdType, ComId = reward.rewardComId, ComCount = reward.rewardComCount }),
        ];
    }

    private void ShowPlainGoods(StorePurchaseGoodsMasterRecord record)
    {
        // Categories outside these three yield a null name, and the cell then keeps what it held.
        var (nameId, count) = record.PurchaseCategory switch
        {
            GoodsCategory.GoodsBb => ("TXT_GEN@GoodsName_5001", record.GoodsParam2),
            GoodsCategory.GoodsPrime => (record.GoodsNameTextId, 1),
            GoodsCategory.GoodsRm => ("TXT_UI@General_ComIdTypeMoneyFree", record.MoneyStore + record.MoneyFree),
            _ => (null, 0),
        };
        if (nameId != null)
        {
            _itemCell.SetItem(record.MoneyImageAsset, MasterManager.GetText(nameId), count);
        }
    }

    /// <summary>
    /// Texts are written even into a hidden row. In the sample, free coins going from 30 to 0 take
    /// the reduced colour, since zero still covers the price; only a value below zero takes the
    /// shortage colour.
    /// </summary>
    private void ShowBalance(SceneObject block, bool isShown, UITextPro before, UITextPro after, Balance balance)
    {
        block.SetActive(isShown);
        balance.Show(before, after, balance.Pick(_normalTextColor, _reduceTextColor, _shortageTextColor));
    }
}
