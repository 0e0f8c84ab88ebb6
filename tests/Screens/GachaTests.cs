/*
 * Runs the gacha screen against the test server, from the choice of a draw through payment,
 * staging and result to drawing again, trading points and browsing costumes. OpenGacha reaches the
 * screen through the home menu, PlayToResult starts the staging at its prompt, and FinishDraw
 * skips through the reveal to the result. The checks compare the client's models with the server's
 * Account and with the requests the server has received. A test that needs a special answer or
 * stock has to arrange it before the tap that depends on it.
 */
using System.Globalization;
using System.Text.RegularExpressions;
using PBAApiGachaPlay;
using PBAApiGachaPlayRelot;
using Tempolane.Engine;
using Vay;
using Vay.Network;

namespace Tempolane.Tests.Screens;

public sealed class GachaTests : OnlineScreenFixture
{
    /// <summary>
    /// The performance lies over the gacha as a sub-scene, so its absence tells that the player is
    /// back on the gacha screen.
    /// </summary>
    private static bool IsPerforming => SceneSystem.Instance!.IsSubSceneExist(SceneKeyDef.GachaPerformance);

    [Fact]
    public void Ten_cards_are_paid_staged_revealed_and_can_be_drawn_again()
    {
        OpenGacha(1);
        var (coins, cards) = (Account.MoneyFree, OwnedCards());
        Picture("Gacha");
        Tap("Row/Ten1");
        // The confirmation already shows the balance after payment, here 2,500 less, before
        // OkButton is tapped.
        Assert.Equal(CountText.Of(coins - 2500), Text("Row1/After"));
        Picture("GachaConfirm");
        Tap("OkButton");
        PlayToResult();
        Tap("CloseButton");
        Picture("GachaResult");
        Assert.Equal((coins - 2500, cards + 10), (PlayerInfoModel.Get().MoneyFree, OwnedCards()));
        // Compared with the account instead of a fixed number, so the check holds whatever amount
        // of this item the draw changed.
        Assert.Equal(Account.Items[9000], ItemModel.Get(9000).count);

        // Drawing again costs coins here, so it asks for confirmation like the first draw.
        Tap("ResultRelot");
        Tap("OkButton");
        PlayToResult();
        Tap("CloseButton");
        Back();
        Assert.False(IsPerforming);
        // Twenty cards have been drawn by now, and the points read 20.
        Assert.Equal("20 pt", Text("PointValue"));
        Assert.Equal("Draws to go: 30", Text("CapValue"));
        Assert.True(CanTap("BackButton"));

        Tap("PointTradeButton");
        Picture("GachaExchange");
        // With 20 points the first offer is out of reach, while the fourth can be had and leaves
        // 10 of them.
        Assert.False(Find<UIButton>("ExchangeButton", Row("List", 0)).Interactable);
        Tap(Find<UIButton>("ExchangeButton", Row("List", 3)).Object);
        Picture("GachaExchangeConfirm");
        Tap("OkButton");
        Assert.Equal(Account.Items[30010], ItemModel.Get(30010).count);
        Assert.Equal(10, GachaModel.Get(1).GachaPoint);
    }

    [Fact]
    public void Redrawn_cards_are_owned_only_when_kept_which_passes_the_tutorial_and_ends_the_gacha()
    {
        var screen = OpenGacha(0);
        // Asking for gacha 0 lands on gacha 1000, the one the tutorial draws from.
        Assert.Equal(1000, screen.CurrentGachaId);
        var cards = OwnedCards();
        Tap("Row/Ten1");
        PlayToResult();
        Tap("ResultRelot");
        PlayToResult();
        // Two draws have been played, yet nothing is owned: the cards stay provisional until the
        // player keeps them.
        Assert.Equal(cards, OwnedCards());

        Tap("ResultClose");
        Tap("Buttons/Ok");
        Until(() => !IsPerforming, "the gacha screen");
        // Ten more and not twenty, since only the last draw is kept and the first was replaced by
        // it.
        Assert.Equal(cards + 10, OwnedCards());
        Assert.True(TutorialModel.Get(TutorialID.Gacha).Passed);
        // The screen is the same instance as before. Once the tutorial has passed, it has moved on
        // to gacha 1 by itself.
        Assert.Equal(1, screen.CurrentGachaId);
    }

    [Fact]
    public void A_refused_draw_says_why_takes_nothing_and_leaves_the_screen_usable()
    {
        OpenGacha(1);
        var coins = PlayerInfoModel.Get().Money;
        Server.Replace<PBAApiGachaPlayReq>(_ => new PBAApiGachaPlayResp { GachaPlayResult = GachaPlayResult.ErrCostShort }, 1);
        Tap("Row/One1");
        Tap("OkButton");
        // Texts holds what is on the screen, so the key is turned into its text first.
        Until(() => Texts().Contains(MasterManager.GetText("TXT_GEN@GachaPlayResult_ErrCostShort")), "the refusal");
        Seconds(0.5);
        TapText("TXT_UI@General_CloseButton");
        Assert.Equal(coins, PlayerInfoModel.Get().Money);
        Assert.False(IsPerforming);
        Assert.True(CanTap("Row/One1"));
    }

    [Theory]
    [InlineData(GachaPlayResult.ErrDtSpan, false)]
    [InlineData(GachaPlayResult.ErrCostShort, true)]
    public void Drawing_again_may_be_refused_and_leaves_the_result_usable(GachaPlayResult refusal, bool canTryAgain)
    {
        OpenGacha(1);
        Tap("Row/One1");
        Tap("OkButton");
        PlayToResult();
        var (coins, cards) = (PlayerInfoModel.Get().Money, OwnedCards());
        // Put in only after the first draw has succeeded, so that the refusal meets the second
        // one.
        Server.Replace<PBAApiGachaPlayReq>(_ => new PBAApiGachaPlayResp { GachaPlayResult = refusal }, 1);
        Tap("ResultRelot");
        Tap("OkButton");
        TapText("TXT_ERR@Button_Ok");
        Assert.Equal((coins, cards, canTryAgain), (PlayerInfoModel.Get().Money, OwnedCards(), IsShown("ResultRelot")));
        Tap("ResultClose");
        Assert.False(IsPerforming);
    }

    [Theory]
    [InlineData(1, "OkButton")]
    [InlineData(3, "Row/One1")]
    public void A_double_press_sends_one_draw(int gachaId, string button)
    {
        OpenGacha(gachaId);
        // Gacha 1 asks before it draws, so the button that sends is OkButton and the dialog must
        // be opened first. Gacha 3 draws straight from Row/One1.
        if (button == "OkButton")
        {
            Tap("Row/One1");
            Seconds(0.5);
        }

        TapTwice(button);
        // The requests are counted only when the performance has begun, not right after the
        // presses.
        Until(() => IsShown("TapScreenMessage"), "the prompt to tap");
        Assert.Single(Server.Received<PBAApiGachaPlayReq>());
    }

    /// <summary>The pages of a draw invite to press Enter, and more presses come than there are pages.</summary>
    [Theory]
    [InlineData(0, 0)]
    [InlineData(1, 1)]
    public void Enter_alone_neither_draws_again_nor_keeps_what_may_be_redrawn(int gachaId, int draws)
    {
        OpenGacha(gachaId);
        Tap("Row/Ten1");
        if (gachaId > 0)
        {
            Seconds(1);
            // Return on the confirmation must not pay. The draw buttons have to be usable again
            // afterwards, and a draw made here would raise the count below to two.
            Press(Key.Return);
            Seconds(1);
            Tap("Row/Ten1");
            Tap("OkButton");
        }

        // 120 presses half a second apart make a minute of Enter, through the staging, the cards
        // and the result.
        for (var i = 0; i < 120; i++)
        {
            Player.Key(Key.Return);
            Seconds(0.5);
        }

        // Gacha 0 expects (0, 1), its one draw going out as a PBAApiGachaPlayRelotReq, and gacha 1
        // expects (1, 0). One more draw in either case would break the pair.
        Assert.Equal((draws, 1 - draws), (Server.Received<PBAApiGachaPlayReq>().Count, Server.Received<PBAApiGachaPlayRelotReq>().Count));
    }

    [Fact]
    public void A_player_short_of_coins_sees_the_shortage_and_is_led_to_the_store_and_back()
    {
        OpenGacha(1);
        (PlayerInfoModel.Get().MoneyFree, PlayerInfoModel.Get().MoneyStore) = (30, 50);
        Settle();
        Tap("Row/One1");
        // The draw costs 250. The 30 free coins go first and leave 0, and the other 220 exceed the
        // 50 store coins by 170.
        Assert.Equal(("0", "-170"), (Text("Row1/After"), Text("Row2/After")));
        Tap("OkButton");
        TapText("TXT_UI@LackOfBM_Button01");
        Assert.Equal(SceneKeyDef.Store, TopScene);
        Back();
        // The shortage is found on the client, so no draw is sent to be refused.
        Assert.Empty(Server.Received<PBAApiGachaPlayReq>());
        Assert.True(CanTap("BackButton"));
    }

    [Fact]
    public void The_details_list_the_rates_of_both_draws_and_the_costumes_can_be_browsed()
    {
        OpenGacha(1);
        Tap("GachaInfoButton");
        Picture("GachaDetails");
        Assert.Equal(("4.00%", "-"), (Text("RarityRatio5/Normal"), Text("RarityRatio3/Guarantee")));
        var rows = RowCount("List");
        Tap("Tab2");
        // The second tab lists ten rows fewer than the first, which shows that the list was
        // rebuilt and not merely scrolled.
        Assert.Equal(rows - 10, RowCount("List"));
        Wheel("List", -5);
        Picture("GachaDetailsCards");
        Back();

        Tap("CardCostumeButton");
        Seconds(1);
        Picture("GachaCostumes");
        Assert.False(Find<Graphic>("HeroImage").IsFaded);
        var first = Text("HeroNameText");
        Tap("ArrowL");
        Assert.NotEqual(first, Text("HeroNameText"));
        Tap("ArrowR");
        Assert.Equal(first, Text("HeroNameText"));
        Press(Key.Up);
        Assert.Equal("ZoomOutButton", KeyboardFocus.Current?.Name);
        Picture("GachaCostumesZoomFocused");
        Press(Key.Up);
        // Stops as soon as the focus is on BackButton. After five steps it gives up, so a broken
        // path fails in the check below and does not hang.
        for (var steps = 0; steps < 5 && KeyboardFocus.Current?.Name != "BackButton"; steps++)
        {
            Press(Key.Left);
        }

        Assert.Equal("BackButton", KeyboardFocus.Current?.Name);

        // The settings close over the store, which keeps the header: that of the costumes could open a second store.
        Tap("BuyForDraws");
        // Read while the store is open, to tell later whether closing the settings gave the header
        // back to the store or to the costumes.
        var storeTitle = Text("OutgameHeader/TitleText");
        Tap("ConfigButton");
        Back();
        Assert.Equal((storeTitle, false), (Text("OutgameHeader/TitleText"), CanTap("BuyForDraws")));
        Back();
        AssertHeaderOfCostumes();
        Tap("ConfigButton");
        Back();
        AssertHeaderOfCostumes();
        Back();
        Back();
        // The first Back left the costumes and the second the gacha itself, so its buttons are
        // gone.
        Assert.False(IsShown("DrawButtons"));

        // This gacha takes no tickets, which the store had shown in their place.
        void AssertHeaderOfCostumes() => Assert.Equal(
            ("Costumes", true, false, false), (Text("OutgameHeader/TitleText"), CanTap("BuyForDraws"), IsShown("DrawTicket"), IsShown("ShopTicket")));
    }

    [Fact]
    public void The_featured_cards_follow_the_downloaded_video_through_its_loop()
    {
        OpenGacha(1);
        // Caption1 can be on show from the start, so waiting for it proves a loop only after
        // Caption2 has been seen.
        Until(() => IsShown("Caption2"), "the second set of cards");
        Until(() => IsShown("Caption1"), "the first set again");
    }

    [Fact]
    public void The_daily_cost_can_be_used_once_and_a_drawn_card_opens_its_details()
    {
        OpenGacha(1);
        Tap("Row/PaidOne1");
        Tap("OkButton");
        PlayToResult();
        // A cost that can be paid once a day can't pay for a second draw, so the result does not
        // offer one.
        Assert.False(IsShown("ResultRelot"));
        Tap("ResultCardSingle/Card");
        Assert.Equal(SceneKeyDef.CardDetail, TopScene);
        Seconds(1);
        Back();
        Seconds(1);
        // The card details bring a header with a back button, which must not stay behind over the
        // result.
        Assert.False(IsShown("BackButton"));
        Tap("ResultClose");
        Assert.False(Find<UIButton>("Row/PaidOne1").Interactable);
    }

    [Fact]
    public void Tickets_are_offered_before_coins_and_an_offered_card_opens_over_the_exchange()
    {
        OpenGacha(1);
        // Only the client's count is set, which is enough because this test never confirms a draw.
        ItemModel.Get(30010).count = 10;
        Tap(Row("Gachas", 2));
        Seconds(1);
        Assert.Equal(("1", "10"), (Text("Row/One1/Amount"), Text("Row/Ten1/Amount")));
        Tap("Row/Ten1");
        Seconds(0.5);
        Assert.True(CanTap("OkButton"), "the last ten tickets can be spent");
        Back();
        Seconds(0.5);
        // Nine tickets still pay for a single draw but not for ten, so the ten fall back to 2,500
        // coins. Leaving the gacha and coming back shows the new prices.
        ItemModel.Get(30010).count = 9;
        Tap(Row("Gachas", 1));
        Tap(Row("Gachas", 2));
        Seconds(1);
        Assert.Equal(("1", "2,500"), (Text("Row/One1/Amount"), Text("Row/Ten1/Amount")));

        Tap("PointTradeButton");
        Tap("CardDetailButton", Row("List", 0));
        Seconds(1);
        // The dialog is still open under the card details but can't be reached until they are
        // closed.
        Assert.False(CanTap("GachaExchangeDialog/CloseButton"));
        Back();
        Seconds(1);
        Assert.True(CanTap("GachaExchangeDialog/CloseButton"));
    }

    [Fact]
    public void The_last_ticket_is_followed_by_coins_and_new_tickets_count_at_once()
    {
        // Client and server get the same count, since this draw is really sent and paid with the
        // ticket.
        ItemModel.Get(30010).count = Account.Items[30010] = 1;
        OpenGacha(2);
        Assert.Equal("1", Text("Row/One1/Amount"));
        Tap("Row/One1");
        Tap("OkButton");

        // A staging that is cut short in its flash must not light up the next one.
        Until(() => IsShown("TapScreenMessage"), "the prompt to tap");
        // The setting itself is kept and not its value, so the same object can be read during this
        // flash and again in the next staging.
        var light = DeveloperTools.FindAll<PostVolume>().Single(volume => volume.Object.Name == "Blaze").UsedProfile!.Find<ColorGrading>()!.postExposure;
        Press(Key.Return);
        Until(() => light.Value > 0.5f, "the flash");
        // Pressed while the exposure is above 0.5, so the staging ends at a moment when the light
        // is still up.
        Press(Key.Return);
        FinishDraw();
        var coins = PlayerInfoModel.Get().Money;
        Tap("ResultRelot");
        Picture("GachaAgainForCoins");
        Tap("OkButton");
        Until(() => IsShown("TapScreenMessage"), "the prompt to tap");
        Picture("GachaAfterFlash");
        // The next staging has to start at exposure 0. The 250 coins are gone because the first
        // draw used the last ticket.
        Assert.Equal((0, coins - 250), (light.Value, PlayerInfoModel.Get().Money));
        PlayToResult();
        Tap("ResultClose");
        Assert.Equal("250", Text("Row/One1/Amount"));

        // As the store or a present brings them.
        ItemModel.Get(30010).count = Account.Items[30010] = 10;
        // The page stays open while the count changes, so the prices must follow without a tap.
        Seconds(1);
        Assert.Equal(("1", "10"), (Text("Row/One1/Amount"), Text("Row/Ten1/Amount")));
        Tap("Row/Ten1");
        Tap("OkButton");
        PlayToResult();
        Assert.Equal(0, ItemModel.Get(30010).count);
    }

    [Fact]
    public void The_daily_draw_comes_back_at_midnight_while_its_page_is_open()
    {
        OpenGacha(3);
        Tap("Row/One1");
        PlayToResult();
        Tap("ResultClose");
        Assert.False(CanTap("Row/One1"));
        // Moves the server's clock on by a day and tells the client the same new time, so both
        // agree that midnight has passed.
        GameHttp.I.UpdateServerTime(Server.Now += TimeSpan.SecondsPerDay);
        Seconds(1);
        Tap("Row/One1");
        PlayToResult();
        Assert.Equal(2, Server.Received<PBAApiGachaPlayReq>().Count);
    }

    [Fact]
    public void Points_that_are_left_can_be_traded_for_a_while_after_the_draw_has_ended()
    {
        OpenGacha(1);
        // Sent without the screen, only to earn the points that are traded below.
        Assert.True(Finish(GameHttp.I.Send(new PBAApiGachaPlayReq { GachaInfoId = 1, GachaCostNum = 3 })).Succeeded);
        var end = ServerDateTime.AppNow.AddHours(-2).ToString("yyyy-MM-dd HH:mm:ss", CultureInfo.InvariantCulture);
        // Replaces all that follows the second comma in the row beginning with 140001:
        // "140001,a,b" becomes "140001,a," and the end two hours ago. Multiline makes the anchors
        // work on each row.
        Server.Tables.Publish("DatetimeInfoTable", Regex.Replace(Server.Tables.Csv("DatetimeInfoTable"), "(?<=^140001,[^,]*,).*$", end, RegexOptions.Multiline));
        Restart();
        // OpenGacha can't be used here, as it waits for the cost row, which an ended draw no
        // longer shows.
        Open<ZRNHomeMenuController>("ZRNGacha?gacha=1");
        Until(() => IsShown("EndedSign"), "the ended draw");
        Seconds(1);
        Picture("GachaEnded");
        Assert.False(IsShown("DrawButtons/Row/Cost"));
        Tap("PointTradeButton");
        Tap(Find<UIButton>("ExchangeButton", Row("List", 4)).Object);
        Tap("OkButton");
        Assert.Equal(5, GachaModel.Get(1).GachaPoint);
    }

    /// <summary>
    /// Adds up copies and not kinds, so a card drawn twice counts twice.
    /// </summary>
    private static int OwnedCards() => CardModel.GetAllModels().Sum(card => card.count);

    private ZRNGachaSceneController OpenGacha(int gachaId)
    {
        Open<ZRNHomeMenuController>($"ZRNGacha?gacha={gachaId}");
        Until(() => IsShown("DrawButtons/Row/Cost"), "the draw buttons");
        Seconds(1);
        // Open returns the home menu that lies below, so the gacha's controller is looked up from
        // its draw buttons.
        return Find<ZRNGachaPurchaseButtonManager>("DrawButtons").Object.GetInParents<ZRNGachaSceneController>()!;
    }

    /// <summary>
    /// Needs a draw that has already been confirmed. It waits for the prompt, because a press
    /// before it would not start the staging.
    /// </summary>
    private void PlayToResult()
    {
        Until(() => IsShown("TapScreenMessage"), "the prompt to tap");
        Press(Key.Return);
        FinishDraw();
    }

    private void FinishDraw()
    {
        Until(() => IsShown("Reveal"), "the reveal");
        // At most 40 rounds of half a second, about 20 seconds. Running out raises no error here,
        // so a result that never comes shows in the caller's next step.
        for (var round = 0; round < 40 && !IsShown("ResultRoot"); round++)
        {
            if (IsShown("SkipButton") && CanTap("SkipButton"))
            {
                Tap("SkipButton");
            }

            Seconds(0.5);
        }

        Seconds(1);
    }
}
