/*
 * Walks through the gacha, the store and the hero missions without a server. Draws and purchases
 * must be refused with a notice that leaves cards, tickets and money as they were and the input
 * free for the next tap. The pauses between the steps matter, as the same notice is looked for
 * more than once.
 */
using Vay;

namespace Tempolane.Tests.Screens;

public sealed class OfflineGachaTests : ScreenFixture
{
    [Fact]
    public void The_gacha_and_the_store_open_from_the_home_and_a_draw_gives_nothing()
    {
        Open<ZRNHomeMenuController>("ZRNHomeMenu");
        var cards = CardModel.GetInventoryCardCount();
        Tap("ToGacha");
        Seconds(2);
        Picture("GachaOffline");
        Assert.False(IsShown("Row/Ten1/PopOne"), "Offline no card is promised");
        Tap("Row/Ten1");
        Seconds(1);
        Picture("GachaOfflineNotice");
        Assert.Equal((SceneKeyDef.HomeMenu, cards), (TopScene, CardModel.GetInventoryCardCount()));
        // Checked after the refusal, since a guard that stayed active would hold up the taps that
        // follow.
        Assert.False(GlobalCanvasManager.Instance!.InputGuard.IsActive);
        Seconds(5);

        // The shop could not help a player without coins, so it is not offered.
        Tap(Row("Gachas", 1));
        Seconds(1);
        Tap("PolicyButton");
        Picture("GachaRules");
        Assert.IsType<WebViewDialog>(TopDialog);
        Back();
        Assert.True(Find<UIButton>("Row/One1").IsDimmed);
        Tap("Row/One1");
        Assert.Contains(Texts(), text => text.Contains("needs a server", StringComparison.Ordinal));
        Assert.Null(TopDialog);
        // Gives the notice time to go, or the same words looked for in the store could still be
        // this one.
        Seconds(5);
        Tap("BackButton");
        Seconds(1);

        Tap("ToShop");
        Seconds(1);
        Picture("StoreOffline");
        Assert.Contains("1,250 Coins", Texts());

        // With 30 tickets in hand the refusal below cannot come from a lack of means, and the
        // count shows that none were spent.
        ItemModel.Get(ZRNStoreSceneController.DefaultRareTicketId).count = 30;
        TapText("10");
        Assert.Null(TopDialog);
        Assert.Contains(Texts(), text => text.Contains("needs a server", StringComparison.Ordinal));
        Assert.Equal((30, 0), (ItemModel.Get(ZRNStoreSceneController.DefaultRareTicketId).count, PlayerInfoModel.Get().Money));
        Assert.False(GlobalCanvasManager.Instance!.InputGuard.IsActive);
        Seconds(5);
        Back();
        Seconds(1);
        Assert.True(CanTap("ToGacha"));
        Assert.True(IsShown("ChatButton"));
    }

    [Fact]
    public void Hero_missions_offer_what_their_state_allows()
    {
        Open<ZRNHeroInformationMissionListView>("HeroMissionList");
        Picture("HeroMissions");
        // Just the first mission has reached its goal, so the ReceiveButton tapped next is its
        // own.
        Assert.Equal(["1/1", "1/2", "0/1"], Enumerable.Range(0, 3).Select(index => Text("ProgressValue", Row("List", index))));
        Tap("ReceiveButton");
        Assert.True(IsShown("Received"));
    }
}
