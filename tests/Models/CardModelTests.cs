/*
 * Checks the card model against small tables written as JSON rows: power, appearances, limit
 * breaks, level ups, storage, song bonuses, and the filter and sort of card lists. The constructor
 * puts the tables that the growth tests calculate with, and single tests add the rows they need
 * before reading the model. Models are fetched by id through static Get methods, so a value set on
 * CardModel.Get(1001) is seen by the filters, which receive ids only. No fake server is installed,
 * so requests such as SendServerLevelUp end without a confirmation.
 */
using PBCommonCard;
using PBCommonItem;
using Vay;

namespace Tempolane.Tests.Models;

public sealed class CardModelTests : ModelsFixture
{
    private const int CardId = 1001;

    public CardModelTests()
    {
        // Limit breaks 0 to 3 cap the card level at 4, 8, 9 and 9. Appearance 2 opens at limit
        // break 2.
        Put("CardLimitBreakLevelTable", """
            {"cardLimitBreakLevelId":5,"cardLimitBreakLevel":0,"cardLevelMax":4,"cardImageVoiceIndex":1,"limitBreakCardCount":1},
            {"cardLimitBreakLevelId":5,"cardLimitBreakLevel":1,"cardLevelMax":8,"cardImageVoiceIndex":1,"limitBreakCardCount":2},
            {"cardLimitBreakLevelId":5,"cardLimitBreakLevel":2,"cardLevelMax":9,"cardImageVoiceIndex":2,"limitBreakCardCount":2},
            {"cardLimitBreakLevelId":5,"cardLimitBreakLevel":3,"cardLevelMax":9,"cardImageVoiceIndex":2,"limitBreakCardCount":2}
            """);
        Put("CardParameterSetTable", """{"cardParameterSetId":52,"baseCardPower":1000,"cardPowerRateId":7}""");
        Put("CardParameterRateTable", """{"cardParameterRateId":7,"cardLevel":3,"value":2.5},{"cardParameterRateId":7,"cardLevel":70,"value":1.0019}""");
        // Items 1 and 4 share type and value; the card's LevelUpItem is item 1, as the last test
        // shows.
        Put("ItemInfoTable", """
            {"itemInfoId":1,"itemType":2,"value1":1},{"itemInfoId":2,"itemType":8,"value1":5,"value2":10},{"itemInfoId":3,"itemType":7,"value1":5},
            {"itemInfoId":4,"itemType":2,"value1":1}
            """);
        Put("CardLevelUpTable", """{"cardLevelUpId":5,"cardLevel":1,"itemCount":2},{"cardLevelUpId":5,"cardLevel":2,"itemCount":3},{"cardLevelUpId":5,"cardLevel":3,"itemCount":4},{"cardLevelUpId":5,"cardLevel":4,"itemCount":5}""");
    }

    [Fact]
    public void A_card_grows_in_power_and_opens_appearances()
    {
        var card = CardModel.Get(CardId);
        Assert.Equal((1, 1, 0, 1), (card.cardLevel, card.luck, card.count, card.CurrentCardImageVoice.Index));
        // Level 1 has no rate row and gives the base of 1000. The maximum uses the row of level
        // 70: 1000 * 1.0019 = 1001.9, cut to 1001 and not rounded.
        Assert.Equal((1000, 1001), (card.CardPower, card.CardMaxPower));
        card.cardLevel = 3;
        Assert.Equal(2500, card.CardPower);

        // Levels that share an appearance make one entry under the lowest of them: 0 and 1 give
        // key 0, 2 and 3 give key 2.
        Assert.Equal([0, 2], card.AllCardImageVoices.Keys);
        Assert.Equal([2, 1, 1], new[] { 3, 1, 0 }.Select(level => card.GetCardImageVoiceModelMatchLimitBreakLevel(level).Index));
        card.limitBreakLevel = 1;
        // The sum runs from level 0 through the current one: 1 + 2 = 3 here, and 1 + 2 + 2 = 5 at
        // level 2.
        Assert.Equal((1, 3), (card.GetOwnedCardImageVoicesCount(), card.LimitBreakCardCountSum));
        card.limitBreakLevel = 2;
        Assert.Equal(5, card.LimitBreakCardCountSum);
        card.limitBreakLevel = 3;
        // At the last level nothing is left to break, so the sum is 0 and not 7.
        Assert.Equal((2, 0, 0), (card.GetOwnedCardImageVoicesCount(), card.LimitBreakCardCountSum, card.LimitBreakItemUseCount));

        // IsEmpty is false even for a card with no power and no costumes, so it does not tell
        // whether a card has data.
        var nobody = CardModel.Get(77);
        Assert.Equal((false, 0, 0), (nobody.IsEmpty, nobody.CardPower, nobody.AllCostumes.Count));
        Assert.True(nobody.GetCardImageVoiceModelMatchLimitBreakLevel(0).IsEmpty);
    }

    /// <summary>
    /// A break at level 1 uses 2 copies and the card itself must remain, so 3 copies are enough.
    /// With 2 copies one is missing, which costs 10 items; 9 are too few.
    /// </summary>
    [Theory]
    [InlineData(2, 10, 10, true, false)]
    [InlineData(2, 9, 10, false, false)]
    [InlineData(3, 0, 0, true, true)]
    [InlineData(4, 0, 0, true, true)]
    public void Items_stand_in_for_missing_copies(int copies, int items, int price, bool canBreak, bool canBreakWithout)
    {
        var card = CardModel.Get(CardId);
        (card.count, card.cardLevel, card.limitBreakLevel) = (copies, 8, 1);
        card.LimitBreakItem.count = items;
        Assert.Equal((price, canBreak, canBreakWithout), (card.LimitBreakItemUseCount, card.CanLimitBreak(), card.CanLimitBreakWithoutUsingItem()));
        // Limit break 1 caps the level at 8, and a card below its cap cannot break however many
        // copies there are.
        card.cardLevel = 7;
        Assert.False(card.CanLimitBreak());
    }

    [Fact]
    public void Levels_that_no_server_confirms_are_taken_back_with_their_price()
    {
        var card = CardModel.Get(CardId);
        (card.count, card.LevelUpItem.count) = (1, 10);
        // From level 1 to the cap of 4 the price is 2 + 3 + 4 = 9. The row for level 4 is not
        // counted, since that step lies beyond the cap.
        Assert.Equal(9, card.GetRequiredItemCountToMaxLevel());
        Assert.True(card.LevelUp() && card.LevelUp() && card.LevelUp());
        Assert.False(card.LevelUp());
        Assert.Equal((4, 1), (card.cardLevel, card.LevelUpItem.count));

        // Without an answer the three levels and their 9 items are rolled back together.
        Finish(card.SendServerLevelUp());
        Assert.Equal((1, 10), (card.cardLevel, card.LevelUpItem.count));
        // The pending levels were cleared by the first attempt, so a second one must not take them
        // back again.
        Finish(card.SendServerLevelUp());
        Assert.Equal(1, card.cardLevel);
    }

    [Fact]
    public void Offline_the_cards_and_their_appearance_live_in_the_store()
    {
        var stored = ServerDataSave.Read<JsonCard>("Card");
        stored.cardInfoList = [new JsonCard.CardInfo { cardInfoId = CardId, cardLevel = 4, cardLuck = 2, cardCount = 3, limitBreakLevel = 2, regDt = "5" }];
        ServerDataSave.UpdateCard(stored);
        // The chosen appearance is kept in the local entity, apart from the stored card, and has
        // to be set before the translation reads it.
        CardTopModel.Get().Entity.GetItemData(CardId).cardImageVoiceIndex = 2;
        // Offline the store wins over the argument: card 1002 with its 9 copies does not reach the
        // inventory.
        CardModel.TranslateFromServerData([new CardInfo { CardInfoId = 1002, CardCount = 9 }], isFromGacha: false);
        var card = CardModel.Get(CardId);
        Assert.Equal((3, 4, 2, 5, 2), (card.count, card.cardLevel, card.luck, card.entryDateTime, card.cardImageVoiceIndex));
        Assert.Equal([CardId], CardModel.GetInventoryCardIds());

        // Limit break 2 has opened appearances 1 and 2, so the step after 2 wraps round to 1,
        // which is also written to the store.
        Assert.True(Finish(card.NextCardImageVoice()));
        Assert.Equal((1, 1), (card.cardImageVoiceIndex, ServerDataSave.Read<JsonCard>("Card").cardInfoList[0].index));
        Assert.True(card.OffLineNextCardImageVoice());
        Assert.Equal(2, card.CurrentCardImageVoice.Index);
    }

    [Fact]
    public void New_marks_are_kept_for_the_cards_that_the_player_has()
    {
        var (owned, seen) = (CardModel.Get(CardId), CardModel.Get(1002));
        owned.count = 1;
        // The raw flag is set on both cards, but isNew also requires at least one copy.
        Assert.True(owned.isNew && seen.EntityData.isNew);
        Assert.False(seen.isNew);
        // Saving drops the entry of card 1002, which is still marked new and has no copies.
        Save(Player.CardUseCase);
        Assert.Equal([CardId], CardTopModel.Get().Entity.contents.Select(data => data.id));
        owned.ConfirmNewCard(save: true);
        Restart();
        Assert.False(owned.isNew);
    }

    [Fact]
    public void What_was_seen_stays_seen_when_a_save_comes_before_the_cards()
    {
        // The card has no copies yet. Its entry must survive the save all the same, because it
        // holds a seen mark.
        CardModel.Get(CardId).ConfirmNewCard(save: false);
        Save(Player.CardUseCase);
        Restart();
        // A card without copies is never new, so the count has to be set or the check below would
        // prove nothing.
        CardModel.Get(CardId).count = 1;
        Assert.False(CardModel.Get(CardId).isNew);
    }

    [Fact]
    public void Songs_reward_cards_of_their_colour_and_their_heroes()
    {
        Put("SongInfoTable", """{"songInfoId":1,"attributeColorId":1},{"songInfoId":2,"attributeColorId":6},{"songInfoId":3,"attributeColorId":2}""");
        Put("SongStageTable", """{"songInfoId":1,"heroInfoId1":9,"heroInfoId3":1},{"songInfoId":3,"heroInfoId1":9}""");
        // The rates are in thousandths: 200 gives 0.2 and 100 gives 0.1.
        Put("CommonIntInfoTable", """{"commonIntInfoId":"CARD_POWER_ATTRIBUTE_BONUS_RATE","value":200},{"commonIntInfoId":"CARD_POWER_MOTIF_BONUS_RATE","value":100}""");
        var card = CardModel.Get(CardId);
        // Colours 1 and 6 earn the bonus and colour 2 does not; song 4 has no row and gives 0.
        Assert.Equal([0.2f, 0.2f, 0, 0], new[] { 1, 2, 3, 4 }.Select(card.GetAttributeColorBonus));
        Assert.Equal([0.1f, 0, 0, 0], new[] { 1, 2, 3, 4 }.Select(card.GetMotifBonus));
        // The list has four places, with 0 for the unused ones after the heroes. A song without a
        // stage row gives null, as song 2 shows.
        Assert.Equal([9, 1, 0, 0], card.getMotifBonusIdList(1)!);
        Assert.Null(card.getMotifBonusIdList(2));
    }

    [Theory]
    [InlineData(CardFilterModel.CardSortType.Standard)]
    [InlineData(CardFilterModel.CardSortType.Power)]
    [InlineData(CardFilterModel.CardSortType.Rarity)]
    [InlineData(CardFilterModel.CardSortType.InventoryCount)]
    public void Equal_cards_keep_the_order_of_the_collection(CardFilterModel.CardSortType type)
    {
        Put("CardInfoTable", """{"cardInfoId":1,"sortOrder":3},{"cardInfoId":2,"sortOrder":1},{"cardInfoId":3,"sortOrder":2}""");
        List<int> ids = [1, 2, 3];
        new CardFilterModel { SortType = type }.SortCardIds(ids);
        // Cards that tie are ordered by sortOrder from high to low: 3, 2, 1 belong to cards 1, 3,
        // 2.
        Assert.Equal([1, 3, 2], ids);
    }

    [Fact]
    public void Cards_of_one_draw_are_sorted_as_they_came()
    {
        foreach (var (id, time, place) in new[] { (1001, 50, 2), (1002, 50, 1), (1003, 40, 3) })
        {
            (CardModel.Get(id).entryDateTime, CardModel.Get(id).cardViewSeq) = (time, place);
        }

        List<int> ids = [1001, 1002, 1003];
        new CardFilterModel { SortType = CardFilterModel.CardSortType.Entry }.SortCardIds(ids);
        // The latest time comes first, and within one time the higher cardViewSeq: place 2 before
        // place 1.
        Assert.Equal([1001, 1002, 1003], ids);
    }

    [Fact]
    public void Lists_are_filtered_and_sorted()
    {
        var filter = new CardFilterModel();
        foreach (var (id, power) in new[] { (1001, 1), (1002, 3), (1003, 1) })
        {
            (CardModel.Get(id).count, CardModel.Get(id).cardLevel) = (1, power);
        }

        Put("DatetimeInfoTable", """{"datetimeInfoId":100001,"startDt":"2026-06-01 11:59:59","endDt":"2026-06-01 12:00:00"}""");

        List<int> ids = [1003, 1001, 1002, 1004];
        filter.FilterOut(ids);
        // Card 1004 has no copies and drops out; the others keep their order, since filtering does
        // not sort.
        Assert.Equal([1003, 1001, 1002], ids);
        (filter.SortType, filter.SortOrder) = (CardFilterModel.CardSortType.CardLevel, CardFilterModel.CardSortOrder.Descending);
        filter.SortCardIds(ids);
        Assert.Equal([1002, 1003, 1001], ids);
        filter.Heros.AddRange([8, 1]);
        filter.Rarities.Add(5);
        filter.FilterOut(ids);
        Assert.Equal([1001], ids);
        // One second past the end of the window, card 1001 is removed although it passed the same
        // filter just before.
        SetTime(Noon.AddSeconds(1));
        filter.FilterOut(ids);
        Assert.Empty(ids);
    }

    /// <summary>Its page stays open for half an hour more, and its rewards can be had for two.</summary>
    [Theory]
    [InlineData(119, true)]
    [InlineData(121, false)]
    [InlineData(151, false)]
    [InlineData(300, false)]
    public void Asking_for_an_event_s_bonus_cards_ends_with_them(int minutes, bool isAsked)
    {
        // The second period lasts until 9 June so that the cards' own window does not remove them
        // at the later minutes.
        Put("DatetimeInfoTable", """
            {"datetimeInfoId":1,"startDt":"2026-06-01 12:00:00","endDt":"2026-06-01 14:00:00"},
            {"datetimeInfoId":100001,"startDt":"2026-06-01 11:59:59","endDt":"2026-06-09 12:00:00"}
            """);
        Put("EventTable", """{"eventId":5,"datetimeInfoId":1,"enjoyMin":30,"rewardRecvLimitMin":120}""");
        Put("EventCardTable", """{"eventId":5,"cardInfoId":1001,"enableStartDateTime":"2026-06-01 11:00:00","enableEndDateTime":"2026-06-01 14:00:00","rateValue":1500}""");
        CardModel.Get(1001).count = CardModel.Get(1002).count = 1;
        var filter = CardFilterModel.Get();
        filter.EventSlayer = true;
        SetTime(Noon.AddMinutes(minutes));
        List<int> ids = [1001, 1002];
        filter.FilterOut(ids);
        // The event ends at minute 120. From then on FilterOut switches EventSlayer off on the
        // filter itself and lets both cards through, even at 121 while the page is still open.
        Assert.Equal((isAsked ? 1 : 2, isAsked), (ids.Count, filter.EventSlayer));
    }

    [Fact]
    public void An_item_of_a_response_replaces_the_count()
    {
        ItemModel.Get(1).SetServerData(new ItemInfo { ItemInfoId = 1, ItemCount = 4 }, setId: false);
        Assert.Equal(4, CardModel.Get(CardId).LevelUpItem.count);
    }
}
