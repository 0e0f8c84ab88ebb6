/*
 * Draws one store entry from its master record and the player's purchase counts, and hands out the
 * clicks on its button. SetupPurchaseGoods runs the steps: picture and name, then price, bonus
 * balloon and sale state. ShowState decides whether the button reacts and leaves _isPurchased
 * behind for OnPurchaseButtonClickedAsObservable, so setup has to come before that call. Buying
 * itself is left to whoever listens.
 */
using PBCommonStore;
using R3;
using Tempolane.Engine;

namespace Vay;

public enum StoreItemType { Invalid, PurchaseGoods, Goods }

/// <summary>One goods of the store: picture, name, price, and whether it can still be bought.</summary>
public sealed partial class ZRNStoreItem : Component
{
    [FromScene] private UIImage _itemImage;
    [FromScene(Optional = true)] private ZRNCallItemDialog? _bmCallItemDialog;
    [FromScene] private SceneObject _normalPanel;
    [FromScene] private SceneObject _discontinued;
    [FromScene] private SceneObject _featuredObject;
    [FromScene] private UITextPro _nameText;
    [FromScene] private UITextPro _descriptionText;
    [FromScene] private UITextPro _description2Text;
    [FromScene] private UIButton _purchaseButton;
    [FromScene] private UITextPro _priceText;
    [FromScene] private SceneObject _RMIcon;
    [FromScene] private SceneObject _TicketIcon;
    [FromScene] private SceneObject _finalTicketIcon;
    [FromScene] private SceneObject _blackScreen;
    [FromScene] private SceneObject _purchaseLimitObject;
    [FromScene] private UITextPro _purchaseLimitText;
    [FromScene] private SceneObject _balloonObject;
    [FromScene] private SceneObject _purchasedObject;
    [FromScene] private UITextPro _purchasedText;
    [FromScene(Optional = true)] private ZRNCallItemDialog? _bbCallItemDialog;
    [FromScene(Optional = true)] private UITextPro? _bbNum;
    [FromScene(Optional = true)] private SceneObject? _bbPanel;
    [FromScene] private UITextPro _contentsText;

    private bool _isPurchased;

    public StoreItemType StoreItemType { get; set; }

    public int Id { get; set; }

    /// <summary>
    /// Keeps the id as well; SetupPurchaseGoods called directly draws the goods but leaves Id as it
    /// was.
    /// </summary>
    public void Setup(int id) => SetupPurchaseGoods(Id = id);

    public void SetupPurchaseGoods(int id)
    {
        // An id without a record falls back to Empty, so the steps below need no null checks.
        var record = MasterManager.StorePurchaseGoodsMaster.GetRecord(id) ?? StorePurchaseGoodsMasterRecord.Empty;
        var money = record.MoneyStore + record.MoneyFree;
        _normalPanel.SetActive(true);
        _itemImage.LoadHidden(record.MoneyImageAsset);
        _bmCallItemDialog?.itemId = record.GoodsNameTextId;
        _bmCallItemDialog?.changeValue = CountText.Of(money);
        _bmCallItemDialog?.explainId = record.PurchaseCategory == GoodsCategory.GoodsSet ? record.GoodsDescTextId : "";
        _bmCallItemDialog?.Init();
        _nameText.Text = TextFormat.Of(record.GoodsNameTextId, money);
        // Goods with free coins are described by ShowBonus, so the contents line stays empty for
        // them.
        _contentsText.TextId = record.MoneyFree > 0 ? "" : record.GoodsDescTextId;
        _featuredObject.SetActive(record.Featured);
        ShowPrice(record);
        ShowBonus(record);
        ShowState(record);
    }

    /// <summary>
    /// The flag is a snapshot: a later setup changes _isPurchased but not a pair already handed
    /// out.
    /// </summary>
    public (Observable<Unit> Clicks, bool IsPurchased) OnPurchaseButtonClickedAsObservable() => (_purchaseButton.OnAcceptedClickAsObservable(), _isPurchased);

    public string GetItemName() => _nameText.Text;

    /// <summary>No platform store quotes prices here.</summary>
    public string? GetPriceFromStore(StorePurchaseGoodsMasterRecord record) => null;

    private void ShowPrice(StorePurchaseGoodsMasterRecord record)
    {
        var (textId, icon) = record.GoodsCostType switch
        {
            GoodsCostType.MoneyStore => ("TXT_UI@Shop_StoreRM", _RMIcon),
            GoodsCostType.Money => ("TXT_UI@Shop_RM", _RMIcon),
            GoodsCostType.Currency => ("TXT_UI@Shop_Yen", null),
            GoodsCostType.RareTicket => ("TXT_UI@Shop_RareTicket", _TicketIcon),
            GoodsCostType.RareFinal => ("TXT_UI@Shop_RareTicket", _finalTicketIcon),
            _ => ((string?)null, (SceneObject?)null),
        };
        // Switches the matching icon on and the others off, so nothing is left from an earlier
        // setup; a null icon, as for Currency, hides all three.
        Array.ForEach([_RMIcon, _TicketIcon, _finalTicketIcon], candidate => candidate.SetActive(candidate == icon));
        // Both coin prices share one icon object, so its picture is chosen here: bought coins for
        // MoneyStore, the general coins otherwise.
        var coins = record.GoodsCostType == GoodsCostType.MoneyStore ? GachaUtil.BoughtCoinsConfigId : GachaUtil.CoinsConfigId;
        _RMIcon.Get<UIImage>()?.LoadHidden(MasterManager.ConfigImageAssetMaster.Get(coins).ImageAsset);
        if (textId != null)
        {
            _priceText.Text = TextFormat.Of(textId, record.GoodsCostParam1);
        }
    }

    private void ShowBonus(StorePurchaseGoodsMasterRecord record)
    {
        _balloonObject.SetActive(record.MoneyFree > 0);
        if (record.MoneyFree <= 0)
        {
            return;
        }

        _descriptionText.Text = TextFormat.Of("TXT_UI@Shop_Desc01", record.MoneyStore, record.MoneyFree);
        // The limit line needs both a period and a count: goods with the infinite period, or with
        // BuyCntMax 0, show none.
        var isLimited = record.DatetimeInfoId != DatetimeInfoMaster.Id_Infinity && record.BuyCntMax != 0;
        // A period missing from the table gives null here and "-" in the text.
        var end = MasterManager.DatetimeInfoMaster.Records.GetValueOrDefault(record.DatetimeInfoId)?.EndDt.ToUnixTimeSeconds();
        _description2Text.Object.SetActive(isLimited);
        _description2Text.Text = isLimited
            ? TextFormat.Of("TXT_UI@Shop_Desc02", record.BuyCntMax, end == null ? "-" : ServerDateTime.ToLocalDateTimeStringDayMonthYearHourMinute(end.Value))
            : "";
    }

    private void ShowState(StorePurchaseGoodsMasterRecord record)
    {
        var model = PurchaseGoodsModel.Get(record.PurchaseGoodsId);
        // Contains gives null for a period that the table lacks; comparing with false lets that
        // count as on sale.
        var isOnSale = StorePeriod.Contains(record.SellDatetimeInfoId) != false;
        var isMonthly = record.BuyPeriod == GoodsBuyPeriod.Month;
        // BuyCntMax 0 stands for no limit. With 3 allowed and 1 bought, 2 remain; with 0 allowed
        // and 1 bought the result is -1, which means nothing, so the tests below check BuyCntMax
        // too.
        var remaining = record.BuyCntMax - (isMonthly ? model.MonthBuyCount : model.BuyCount);
        _purchaseLimitObject.SetActive(record.BuyCntMax >= 1 && remaining >= 1 && isOnSale);
        _purchaseLimitText.Text = TextFormat.Of(isMonthly ? "TXT_UI@Shop_Desc03_M" : "TXT_UI@Shop_Desc03", remaining);

        _isPurchased = record.BuyCntMax > 0 && remaining < 1;
        var isUnavailable = _isPurchased || !model.Purchasable;
        _blackScreen.SetActive(isUnavailable || !isOnSale);
        // Being off sale wins over being sold out: the entry then shows _discontinued, and the two
        // labels are never on together.
        _purchasedObject.SetActive(isUnavailable && isOnSale);
        _discontinued.SetActive(!isOnSale);
        _purchaseButton.Interactable = !isUnavailable && isOnSale;
        if (!isOnSale)
        {
            _purchaseButton.SetSE(SystemSe.None);
        }

        if (isUnavailable)
        {
            _purchasedText.TextId = _isPurchased ? "TXT_UI@Shop_Purchased" : "TXT_UI@Shop_PurchasableFalse";
        }
    }
}
