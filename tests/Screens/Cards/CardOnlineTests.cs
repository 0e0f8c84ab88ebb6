/*
 * Grows one card against the test server and checks that the account, the client's CardModel and
 * the screen agree, also when the server refuses. OpenCard brings the account and the model to the
 * same starting state, and Confirm presses a button and answers its question. Refusals are set up
 * with Server.Replace for a single request, so a second try gets the regular answer.
 */
using PBAApiCardLevelUp;
using PBAApiCardLimitBreak;
using PBCommonObject;
using Vay;

namespace Tempolane.Tests.Screens;

public sealed class CardOnlineTests : OnlineScreenFixture
{
    private const int CardId = 1001;

    /// <summary>
    /// Looked up on each use, so an assertion reads the model as it is at that moment.
    /// </summary>
    private static CardModel Card => CardModel.Get(CardId);

    [Fact]
    public void A_card_grows_to_its_limit_and_beyond_and_brings_a_costume()
    {
        OpenCard(level: 1);
        Confirm("MaxLevelButton");
        Until(() => Account.Cards[CardId].CardLevel == 30, "the levels to arrive");
        Settle();
        // From level 1 to 30 makes 29 levels, which must arrive in one request and not level by
        // level.
        Assert.Equal(29, Assert.Single(Server.Received<PBAApiCardLevelUpReq>()).UpCardLevel);

        // The voice bank has to be there before the luck is raised, or the cue awaited below could
        // not play.
        Until(() => SoundManager.Instance!.IsBankLoaded(Card.CurrentCardImageVoice.MemberVoiceId), "the voices");
        Confirm("LuckButton");
        Assert.Equal((2, "2"), (Account.Cards[CardId].CardLuck, Text("LuckValue")));
        Until(() => SoundManager.Instance!.IsCuePlaying("V_Member_LuckEnpower"), "the card's voice");

        Tap("LimitBreakButton");
        // The button is tapped twice on purpose: a single request may reach the server all the
        // same.
        TapTwice("Buttons/Ok");
        Until(() => TopDialog is CostumeGetDialog, "the costume");
        Assert.Single(Server.Received<PBAApiCardLimitBreakReq>());
        Picture("CardLimitBreak");
        Seconds(0.4);
        Back();
        // One break lifts the limit from the 30 reached above to 40.
        Assert.Equal(("1", "40"), (Text("BreakCount/Current"), Text("LevelCount/Limit")));

        Tap("CardSide/CostumeButton");
        var first = Text("CostumeName");
        Tap("ColorButton");
        Assert.NotEqual(first, Text("CostumeName"));
        Back();
        Assert.True(CanTap("LevelUpButton"));
    }

    [Fact]
    public void An_item_replaces_a_missing_copy_and_the_second_picture_can_be_switched()
    {
        OpenCard(level: 40, limitBreaks: 1);
        var items = Card.LimitBreakItem.count;
        Tap("LimitBreakButton");
        Assert.IsType<ItemUseDialog>(TopDialog);
        TapText("OK");
        Until(() => CanTap("CardSide/PictureButton"), "the second picture");
        // One item is spent, and the account switches to picture 2 by itself. The button below
        // then leads back to picture 1.
        Assert.Equal((items - 1, 2), (Card.LimitBreakItem.count, Account.Cards[CardId].Index));

        // What the item stood in for is not asked for again.
        Assert.Equal(1, Card.LimitBreakItemUseCount);
        Seconds(1.5);
        Tap("CardSide/PictureButton");
        Assert.Equal(1, Account.Cards[CardId].Index);
    }

    [Fact]
    public void A_refused_limit_break_celebrates_nothing_and_can_be_tried_again()
    {
        OpenCard(level: 30);
        Server.Replace<PBAApiCardLimitBreakReq>(_ => new PBAApiCardLimitBreakResp { CardLimitBreakResult = CardLimitBreakResult.ErrCardCountShort }, times: 1);
        Confirm("LimitBreakButton");
        Seconds(3);
        // Level and banner are checked while the error is shown and again after it is closed,
        // because a celebration could start at either moment.
        Assert.Equal((0, false), (Card.limitBreakLevel, IsShown("CardSide/Banner")));
        TapText("TXT_ERR@Button_Ok");
        Assert.Equal((0, false), (Card.limitBreakLevel, IsShown("CardSide/Banner")));
        Confirm("LimitBreakButton");
        Until(() => TopDialog is CostumeGetDialog, "the costume");
        Assert.Equal((1, true), (Card.limitBreakLevel, IsShown("CardSide/Banner")));
    }

    [Fact]
    public void Refused_levels_and_what_they_took_are_given_back()
    {
        OpenCard(level: 5);
        Server.Replace<PBAApiCardLevelUpReq>(_ => new PBAApiCardLevelUpResp { CardLevelUpResult = CardLevelUpResult.ErrItemCountShort }, times: 1);
        LongPress("LevelUpButton", 1);
        // The model runs ahead of the server while the button is held, so the refusal has
        // something to take back: the level returns to 5 and the items to the 5000 set by
        // OpenCard.
        Assert.True(Card.cardLevel > 5);
        TapText("TXT_ERR@Button_Ok");
        Assert.Equal((5, "5", 5000), (Card.cardLevel, Text("LevelCount/Current"), Card.LevelUpItem.count));
        Assert.True(CanTap("LevelUpButton"));
    }

    private void OpenCard(int level, int limitBreaks = 0)
    {
        var detail = Open<ZRNCardDetailSceneController>("ZRNCardDetail?card=1001");
        // The grant comes before the lookup, which needs the card to be in the account. The level
        // and breaks are then set there and copied into the model.
        Account.Grant(ComIdType.Card, CardId, 2);
        var card = Account.Cards[CardId];
        (card.CardLevel, card.LimitBreakLevel) = (level, limitBreaks);
        Card.SetServerData(card, setId: false, isFromGacha: false);
        // Account and model get the same number of items, since a difference would upset the
        // comparisons after a request.
        Card.LevelUpItem.count = Account.Items[Card.LevelUpItem.id] = 5000;
        // The screen was opened before the values changed and has to be redrawn from them.
        detail.UpdateViewState();
        Seconds(0.4);
    }

    private void Confirm(string button)
    {
        Tap(button);
        TapText("Yes");
    }
}
