/*
 * Takes a purchase from the confirmation dialog to the server and back into the player's data.
 * ConfirmRewardList shows the balances from CalcAfterBG; OK passes coin and ticket goods to
 * StoreGoodsBuy, while goods priced in Currency lead to the age question and send no buy request.
 * BuyAsync waits for the answer, applies a success or explains a refusal, reloads the player and
 * the store counts, and only then raises OnPurchaseSuccess. The balances worked out beforehand are
 * for display; those stored come from the server.
 */
using System.Globalization;
using PBAApiStoreGoodsBuy;
using PBCommonObject;
using PBCommonPurchase;
using PBCommonStore;
using R3;
using Tempolane.Engine;
using Vay.Initialize;
using Vay.Network;

namespace Vay;

// Confirming and buying goods.
public sealed partial class ZRNStoreMenuController
{
    private const int PrimeAlertAfterPurchase = 2;

    [FromScene] private ZRNStoreAgeCheckDialog _ageCheckDialog;
    [FromScene] private ZRNStorePermissionDialog _permissionDialog;
    [FromScene] private ZRNStoreBillingCheckDialog _billingCheckDialog;
    [FromScene] private ZRNStorePrimeErrorDialog _primeErrorDialog;
    [FromScene] private ZRNStoreToBuyCheckDialog _toBuyCheckDialog;

    /// <summary>The player's balances are fresh: after a purchase, and after one that was refused because they had changed.</summary>
    public event Action? OnPurchaseSuccess;

    /// <summary>The answer to the last age question.</summary>
    public AgeType AgeType { get; private set; }

    /// <summary>Adds the costumes that a rewarded card brings along to the rewards, and receives them.</summary>
    public static void SetCardCostume(List<CommonObject> rewardList, CommonObject reward)
    {
        // Applies when the player has the card, counting this reward, and its costume 0 is not
        // owned yet. The new entry goes to the end of rewardList, so the caller must not be inside
        // a foreach over that list. For a costume, ComId carries the hero info id and ComCount the
        // costume info id, not a quantity.
        if (reward.ComIdType == ComIdType.Card && CardModel.Get(reward.ComId) is var card && card.count + reward.ComCount > 0
            && card.AllCostumes.GetValueOrDefault(0) is { Inventory.Owned: false } costume)
        {
            rewardList.Add(new CommonObject { ComIdType = ComIdType.HeroCostume, ComId = costume.HeroInfoId, ComCount = costume.CostumeInfoId });
            RewardModel.Create(rewardList[^1]).Receive(ignoreDtCheck: false);
        }
    }

    public void ConfirmRewardList(StorePurchaseGoodsMasterRecord record)
    {
        var player = PlayerInfoModel.Get();
        var (paid, free, ticket) = CalcAfterBG(record.GoodsCostParam1, record.GoodsCostType);
        var dialog = OpenDialogOverlay(_toBuyCheckDialog);
        dialog.SetConfirmDialog(record, player.MoneyFree, free, player.MoneyStore, paid, Ticket.count, ticket);
        // The balances are not compared with the price here; when the server finds them short,
        // BuyAsync shows the message for ErrCostShort.
        dialog.OnSelected.Where(kind => kind == ButtonKind.Ok).Subscribe(_ =>
        {
            if (record.GoodsCostType == GoodsCostType.Currency)
            {
                CheckAgeType(record.PurchaseGoodsId.ToString(CultureInfo.InvariantCulture));
            }
            else
            {
                StoreGoodsBuy(record.PurchaseGoodsId);
            }
        }).AddTo(this);
    }

    /// <summary>The balances after paying. Free coins are spent first; a balance below zero does not cover the price.</summary>
    public (int Paid, int Free, int Ticket) CalcAfterBG(int cost, GoodsCostType costType)
    {
        var (paid, free) = (PlayerInfoModel.Get().MoneyStore, PlayerInfoModel.Get().MoneyFree);
        // Only balances that the cost type uses are filled in; the others are 0, not the player's
        // real figures. With 3000 paid and 30 free coins, a Money cost of 20 leaves 3000 and 10,
        // and a cost of 530 leaves 3000 + 30 - 530 = 2500 paid and 0 free.
        return costType switch
        {
            GoodsCostType.RareTicket or GoodsCostType.RareFinal => (0, 0, Ticket.count - cost),
            GoodsCostType.Money => free >= cost ? (paid, free - cost, 0) : (paid + free - cost, 0, 0),
            GoodsCostType.MoneyStore => (paid - cost, 0, 0),
            _ => default,
        };
    }

    public void CheckAgeType(string productId) => OpenDialogOverlay(_ageCheckDialog).OnSelected.Subscribe(kind => AgeType = kind switch
    {
        ButtonKind.Option1 => AgeType.Child,
        ButtonKind.Option2 => AgeType.Young,
        ButtonKind.Option3 => AgeType.Adult,
        _ => AgeType.Unlimited,
    }).AddTo(this);

    public void StoreGoodsBuy(int goodsId) => BuyAsync(goodsId).Forget("Buying goods");

    /// <summary>
    /// The two codes sent along are the refusals that BuyAsync's switch handles, so both places
    /// have to be kept in step.
    /// </summary>
    public Observable<GameHttpResult<PBAApiStoreGoodsBuyResp>> StoreGoodsBuyFunc(int goodsId) => GameHttp.I
        .Send(new PBAApiStoreGoodsBuyReq { GoodsId = goodsId }, [(int)StoreGoodsBuyResult.ErrCostShort, (int)StoreGoodsBuyResult.ErrPrimeExtendDay])
        .ToObservable();

    public T OpenDialogOverlay<T>(T template) where T : BaseDialog => NewDialogManager.I.OpenDialogOverlay(template).SetDisableLifetimeParent(Object);

    public void UpdateBuyCount(StoreItemType storeItemType, int id)
    {
        // Both counts rise because ZRNStoreItem reads one or the other, depending on the goods'
        // BuyPeriod.
        PurchaseGoodsModel.Get(id).BuyCount++;
        PurchaseGoodsModel.Get(id).MonthBuyCount++;
    }

    // The steps of a purchase with real money, which this game does not make.
    public void CheckPurchasePrice(string productId, AgeType ageType) { }

    public void StartPurchase(string productId, AgeType ageType) { }

    public void PurchaseInFact(long purchaseId, string productId) { }

    public void CancelPurchase(long purchaseId) { }

    public void FinishPurchase(long purchaseId) { }

    public void OpenRewardDialog(int id, bool isRealMoneyPurchase) { }

    private static void ApplyPurchase(StorePurchaseGoodsMasterRecord goods, PBAApiStoreGoodsBuyResp answer)
    {
        var player = PlayerInfoModel.Get();
        // GoodsParam1 is the membership part of the goods; when it is 0, the membership dates in
        // the answer are left aside.
        if (goods.GoodsParam1 != 0)
        {
            (player.PrimeStartDt, player.PrimeEndDt, player.PrimeNextLogboDt) = (answer.PrimeStartDt, answer.PrimeEndDt, answer.PrimeNextLogboDt);
            (player.LastCheckPrimeDate, player.isNeedPrimeMemberAlertRead) = (answer.PrimeEndDt, PrimeAlertAfterPurchase);
        }

        (player.MoneyFree, player.MoneyStore) = (answer.MoneyFree, answer.MoneyStore);
        BoostRecovery.Set(answer.BoostPoint, answer.BoostPointRecoveryDt);
    }

    private static string ShortageMessage(GoodsCostType costType) => costType switch
    {
        GoodsCostType.RareFinal => TextFormat.Of("TXT_GEN@UI_Gacha_PurchaceDialog_NotEnoughCost", MasterManager.GetText("TXT_GEN@GachaCostType_Ticket")),
        GoodsCostType.RareTicket => TextFormat.Of("TXT_GEN@UI_Gacha_PurchaceDialog_NotEnoughCost", MasterManager.GetText("TXT_GEN@Name_Item_9000")),
        _ => MasterManager.GetText("TXT_UI@LackOfBG_Desc02"),
    };

    private async Task BuyAsync(int goodsId)
    {
        GameHttpResult<PBAApiStoreGoodsBuyResp> result;
        // Input is held back only during the request; the guard ends with this block, before a
        // dialog that needs a press can open.
        using (GlobalCanvasManager.Instance!.InputGuard.Auto())
        {
            result = await StoreGoodsBuyFunc(goodsId).FirstAsync(DestroyToken);
        }

        // A failed request or a missing answer ends here, with no refresh and no event.
        if (result is not { Succeeded: true, Resp: { } answer })
        {
            return;
        }

        var goods = MasterManager.StorePurchaseGoodsMaster.GetRecord(goodsId) ?? StorePurchaseGoodsMasterRecord.Empty;
        // Refusals go on to the refresh below just as a success does, since they can mean that the
        // local data is out of date.
        switch (answer.StoreGoodsBuyResult)
        {
            case StoreGoodsBuyResult.Success:
                ApplyPurchase(goods, answer);
                Toast.Show(MasterManager.GetText("TXT_UI@General_Desc_Purchased"));
                break;
            case StoreGoodsBuyResult.ErrCostShort:
                NewDialogManager.I.OpenEmergencyDialog().SetButton1(
                    MasterManager.GetText("TXT_UI@General_Title_Confirm"), ShortageMessage(goods.GoodsCostType), MasterManager.GetText("TXT_UI@General_CloseButton"));
                break;
            case StoreGoodsBuyResult.ErrPrimeExtendDay:
                // This runs before the refresh, so the date shown is the one held locally at that
                // moment.
                OpenDialogOverlay(_primeErrorDialog).Set(PlayerInfoModel.Get().PrimeEndDt);
                break;
        }

        // The event promises fresh balances, so the reload comes first. If the menu is destroyed
        // meanwhile, the cancellation leaves the method here and neither event is raised.
        await RefreshAfterPurchaseAsync();
        OnPurchaseSuccess?.Invoke();

        // Other screens listen on the menu that the common UI keeps, as this one comes and goes with the store.
        CommonUIManager.Instance?.StoreMenu?.OnPurchaseSuccess?.Invoke();
    }

    private async Task RefreshAfterPurchaseAsync()
    {
        // What was bought is the player's, also when the store closes meanwhile.
        await ZRNInitializeSceneController.InitializeNetworkForRegisteredPlayerAsync(CancellationToken.None).WaitAsync(DestroyToken);

        // The player's assets leave out the counts of this month.
        await _storeMenu!.UpdateStoreGoods();
        // UpdateStoreGoods is given no token, so the menu may be gone by now; stopping here keeps
        // the steps below from touching it.
        DestroyToken.ThrowIfCancellationRequested();
        ShowTicketInHeader();
        // The scroll position has to be saved before SetupItemList fills the list again with the
        // new counts.
        _storeMenu.SaveScroll();
        SetupItemList(_currentCategory);
    }
}
