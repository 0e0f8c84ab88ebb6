/*
 * Drives the store screen with taps and keys and checks a purchase on both sides: what the dialogs
 * show, and what the account, the client models and the request log hold afterwards. Balances
 * exist twice, in Account and in PlayerInfoModel or ItemModel, so a test either sets both or reads
 * one before buying and compares the other with it. Two tests work on ZRNStoreMenuController more
 * directly, for the costume that comes with a card and for the age question.
 */
using PBAApiStoreGoodsBuy;
using PBCommonObject;
using Tempolane.Engine;
using Vay;

namespace Tempolane.Tests.Screens;

public sealed class StoreTests : OnlineScreenFixture
{
    [Fact]
    public void A_bundle_is_confirmed_paid_received_and_then_sold_out()
    {
        // Three a month, and these were bought in earlier ones.
        PurchaseGoodsModel.Get(203).BuyCount = 3;
        Open<ZRNStoreSceneController>("ZRNStore?page=2");
        Seconds(0.5);
        Assert.False(IsShown("Purchased"));
        // Read before the purchase, because the final check compares the client models with these
        // old values less 500 coins and plus 5 tickets.
        var (coins, tickets) = (Account.MoneyStore, Account.Items[30010]);
        Picture("Store");
        TapText("500 bought coins");
        Picture("StoreConfirm");
        Assert.Equal(CountText.Of(coins - 500), Text("Paid/After"));
        // The second tap on the same button must not buy again; the single received request at the
        // end proves that.
        TapTwice("OkButton");
        Until(() => IsShown("Purchased"), "the sold-out mark");
        Assert.Equal((coins - 500, tickets + 5), (PlayerInfoModel.Get().MoneyStore, ItemModel.Get(30010).count));
        Assert.Single(Server.Received<PBAApiStoreGoodsBuyReq>());
    }

    [Fact]
    public void Enter_alone_buys_nothing()
    {
        Open<ZRNStoreSceneController>("ZRNStore?page=2");
        Seconds(0.5);
        // With nothing focused or tapped beforehand, even three presses must not get as far as the
        // confirmation dialog.
        Press(Key.Return, Key.Return, Key.Return);
        Assert.Null(TopDialog);
    }

    [Fact]
    public void A_card_brings_its_costume_along_once()
    {
        var card = new CommonObject { ComIdType = ComIdType.Card, ComId = 1004, ComCount = 1 };
        // The costume has to count as not owned, or the card would have nothing to bring along.
        CostumeModel.Get(2, 1).Inventory.Count = 0;
        List<CommonObject> rewards = [];
        ZRNStoreMenuController.SetCardCostume(rewards, card);
        // The second call gets the same list, so Assert.Single fails if the costume is added
        // twice.
        ZRNStoreMenuController.SetCardCostume(rewards, card);
        Assert.Equal(ComIdType.HeroCostume, Assert.Single(rewards).ComIdType);
    }

    [Fact]
    public void The_last_tab_pays_with_its_own_ticket_and_a_shortage_refreshes_the_balances()
    {
        Open<ZRNStoreSceneController>("ZRNStore?page=1");
        var refreshes = 0;
        Find<ZRNStoreMenuController>("StoreWindow").OnPurchaseSuccess += () => refreshes++;
        // The chained assignment gives the client and the account the same single ticket. The
        // price is 3, so the dialog shows 1 - 3 = -2, and the refresh after the refusal still
        // finds 1.
        ItemModel.Get(3040).count = Account.Items[3040] = 1;
        Tap("Tab6");
        Seconds(0.5);
        TapText("3");
        Assert.Equal("-2", Text("Tickets/After"));
        Tap("OkButton");
        Seconds(1);
        Assert.Contains("You do not have enough tickets.", Texts());
        Assert.Equal((1, 1), (refreshes, ItemModel.Get(3040).count));
    }

    [Fact]
    public void A_refused_purchase_names_the_reason_takes_nothing_and_leaves_the_store_usable()
    {
        // The refusal is served for one request only.
        Server.Replace<PBAApiStoreGoodsBuyReq>(_ => new PBAApiStoreGoodsBuyResp { StoreGoodsBuyResult = StoreGoodsBuyResult.ErrBuyCnt }, times: 1);
        Open<ZRNStoreSceneController>("ZRNStore?page=2");
        Seconds(0.5);
        var coins = PlayerInfoModel.Get().MoneyStore;
        TapText("500 bought coins");
        Tap("OkButton");
        Until(() => Texts().Exists(text => text.StartsWith(MasterManager.GetText("TXT_ERR@GoodsSoldOut_Text"), StringComparison.Ordinal)), "the reason");
        Picture("StoreRefused");
        Seconds(0.5);
        TapText("TXT_ERR@Button_Ok");
        Assert.Equal(coins, PlayerInfoModel.Get().MoneyStore);
        TapText("500 bought coins");
        Assert.IsType<ZRNStoreToBuyCheckDialog>(TopDialog);
    }

    [Fact]
    public void The_age_question_closes_only_with_an_answer()
    {
        Open<ZRNStoreSceneController>("ZRNStore");
        var menu = Find<ZRNStoreMenuController>("StoreWindow");
        menu.CheckAgeType("1");
        Seconds(1);
        // Back must leave the question open: the next tap needs its button to be there still.
        Back();
        TapText("TXT_UI@Shop_AgeYoung");
        Assert.Equal(PBCommonPurchase.AgeType.Young, menu.AgeType);
    }
}
