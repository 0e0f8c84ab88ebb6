/*
 * Shows what a draw would leave of the player's money or tickets, without spending anything. Set
 * stores the draw and must come before Refresh, which reads the current balances and fills the
 * rows. CalculateRows also decides the two flags, from which Refresh sets the OK button and the
 * shortage text. The opener reads the same flags on OK and either draws or offers the shop.
 */
using PBCommonGacha;
using Tempolane.Engine;

namespace Vay;

/// <summary>Confirms a draw: the balances before and after it. The opener reads <see cref="HaveEnoughCost"/> and <see cref="OpenShop"/> on OK.</summary>
public sealed class ZRNGachaPurchaseDialog : BaseDialog2Buttons
{
    [FromScene] private SceneObject _after1Object;
    [FromScene] private UITextPro _costTitleText1;
    [FromScene] private UITextPro _boforeCountText1;
    [FromScene] private UITextPro _afterCountText1;
    [FromScene] private SceneObject _after2Object;
    [FromScene] private UITextPro _costTitleText2;
    [FromScene] private UITextPro _beforeCountText2;
    [FromScene] private UITextPro _afterCountText2;
    [FromScene] private UIImage _costItemImage;
    [FromScene] private UITextPro _notEnoughCostText;
    [FromScene(Optional = true)] private ZRNCallItemDialog? _callItemDialog;
    [FromScene] private Color _normalTextColor;
    [FromScene] private Color _reduceTextColor;
    [FromScene] private Color _shortageTextColor;
    [FromScene] private UITextPro _questionText;

    private int _gachaId;
    private GachaCostMasterRecord _gachaCostInfo = GachaCostMasterRecord.Empty;

    public bool HaveEnoughCost { get; private set; }

    public bool OpenShop { get; private set; }

    public void Set(int gachaId, GachaCostMasterRecord gachaCostInfo) => (_gachaId, _gachaCostInfo) = (gachaId, gachaCostInfo);

    public override void Refresh()
    {
        var cost = GachaUtil.GetCostValue(_gachaCostInfo);
        var nameId = GachaUtil.GetCostNameTextId(_gachaCostInfo);
        // Must run before the OK button and the shortage text are set, since it updates both flags
        // as a side effect.
        var (first, second) = CalculateRows(cost, nameId);
        ShowRow(_boforeCountText1, _afterCountText1, first);
        ShowRow(_beforeCountText2, _afterCountText2, second);
        // OK also stays available to a player who is short, provided the shop can be offered.
        _okButton.Interactable = HaveEnoughCost || OpenShop;

        _costItemImage.LoadHidden(GachaUtil.GetCostImageAssetName(_gachaCostInfo));
        // The explanation gets its text id before Init is called.
        _callItemDialog?.itemId = nameId;
        _callItemDialog?.Init();
        var gachaName = MasterManager.GetText(MasterManager.GachaInfoMaster.GetRecord(_gachaId)?.GachaNameTextId);
        _questionText.Text = TextFormat.Of("TXT_UI@Gacha_Confirm_Question", gachaName, GachaRules.CardCount(_gachaCostInfo), CountText.Of(cost), MasterManager.GetText(nameId));
        // Shown for any shortage, including one where OK leads to the shop.
        _notEnoughCostText.Object.SetActive(!HaveEnoughCost);
        _notEnoughCostText.Text = TextFormat.Of("TXT_GEN@UI_Gacha_PurchaceDialog_NotEnoughCost", MasterManager.GetText(nameId));
    }

    /// <summary>
    /// The guard comes down when the opening has ended; OpenPurchaseDialog lowers it itself only
    /// where no dialog appears.
    /// </summary>
    protected override void OnOpenEndInternal() => LowerInputGuard();

    /// <summary>
    /// Returns the balances for both rows and switches their titles. A default balance belongs to a
    /// row that ShowTitles has hidden.
    /// </summary>
    private (Balance First, Balance Second) CalculateRows(int cost, string nameId)
    {
        var player = PlayerInfoModel.Get();
        switch (_gachaCostInfo.GachaCostType)
        {
            case GachaCostType.MoneyStoreDaily or GachaCostType.MoneyStore:
                // These costs take paid money alone, so the row for free money is hidden. With
                // 1000 paid and a cost of 300 the second row gets 1000 and 700; with 200 it gets
                // 200 and -100, and the flag for enough is false. IsOpen can be null, which counts
                // as closed.
                ShowTitles(null, "TXT_UI@General_BM_Paid");
                (HaveEnoughCost, OpenShop) = (player.MoneyStore >= cost, StorePeriod.IsOpen == true);
                return (default, new(player.MoneyStore, player.MoneyStore - cost));
            case GachaCostType.Money:
                ShowTitles("TXT_UI@General_BM_Free", "TXT_UI@General_BM_Paid");
                (HaveEnoughCost, OpenShop) = (player.CalculateMoneyUse(cost, isChargeOnly: false, out var free, out var paid), StorePeriod.IsOpen == true);
                // CalculateMoneyUse splits the cost: if it returns 200 free and 100 paid for a
                // cost of 300, the first row falls by 200 and the second by 100.
                return (new(player.MoneyFree, player.MoneyFree - free), new(player.MoneyStore, player.MoneyStore - paid));
            case GachaCostType.Ticket:
                ShowTitles(nameId, null);
                // GachaCostParam1 holds the item id of the ticket for this cost type.
                var count = ItemModel.Get(_gachaCostInfo.GachaCostParam1).count;
                (HaveEnoughCost, OpenShop) = (count >= cost, false);
                // Tickets never lead to the shop, so a shortage leaves OK disabled.
                return (new(count, count - cost), default);
            default:
                // Other types leave the titles and both flags as they were.
                return default;
        }
    }

    private void ShowTitles(string? firstId, string? secondId)
    {
        _after1Object.SetActive(firstId != null);
        _after2Object.SetActive(secondId != null);
        // Null hides the row; its title is cleared as well.
        _costTitleText1.TextId = firstId ?? "";
        _costTitleText2.TextId = secondId ?? "";
    }

    private void ShowRow(UITextPro before, UITextPro after, Balance balance) => balance.Show(before, after, SetTextColor(balance.Before, balance.After));

    /// <summary>
    /// Only picks the colour and sets nothing; ShowRow hands the result to Balance.Show.
    /// </summary>
    private Color SetTextColor(int beforeValue, int afterValue) => new Balance(beforeValue, afterValue).Pick(_normalTextColor, _reduceTextColor, _shortageTextColor);
}
