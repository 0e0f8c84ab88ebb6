/*
 * Raises a card's level, limit break and luck, changes its picture, and fills up a short card
 * collection at login. Each growth request follows the same path: Find fetches the card with its
 * table rows, the limits are checked, the items are paid, and just then is the card changed. The
 * card is the player's own object, so changing it in place is what stores the growth.
 */
using PBAApiCardInfoChange;
using PBAApiCardLevelUp;
using PBAApiCardLimitBreak;
using PBAApiCardLuckGrow;
using PBCommonCard;
using PBCommonItem;
using PBCommonObject;
using Vay;

namespace Tempolane.StandIn;

/// <summary>The growth of cards.</summary>
public sealed class CardEndpoints : EndpointGroup
{
    public PBAApiCardLevelUpResp LevelUp(ServerPlayer player, PBAApiCardLevelUpReq request)
    {
        // Find returns a nullable tuple; the pattern fails on null and otherwise unpacks it, so
        // the three names are usable after this block.
        if (Find(player, request.CardInfoId) is not var (card, info, rarity))
        {
            return new() { CardLevelUpResult = CardLevelUpResult.ErrCardNotHave };
        }

        if (request.UpCardLevel < 1)
        {
            return new() { CardLevelUpResult = CardLevelUpResult.ErrUpLevelInvalid };
        }

        // The limit depends on the current limit break. At level 38 with a maximum of 40, a
        // request for 2 levels passes and one for 3 is refused.
        if (request.UpCardLevel > LimitOf(rarity, card.LimitBreakLevel)?.CardLevelMax - card.CardLevel)
        {
            return new() { CardLevelUpResult = CardLevelUpResult.ErrLevelMax };
        }

        var itemId = ItemFor(ItemType.CardLevel, info.AttributeColorId).ItemInfoId;
        // Each row holds the price of leaving its level, so the target level is not included: from
        // level 5, a rise by 3 adds up the rows for 5, 6 and 7. A level without a row costs
        // nothing.
        var cost = Enumerable.Range(card.CardLevel, request.UpCardLevel).Sum(level => Tables.Get<CardLevelUpMaster>().GetRecord(rarity.CardLevelUpId, level)?.ItemCount ?? 0);
        if (!player.TrySpendItem(itemId, cost))
        {
            return new() { CardLevelUpResult = CardLevelUpResult.ErrItemCountShort };
        }

        card.CardLevel += request.UpCardLevel;
        return new() { CardLevelUpResult = CardLevelUpResult.Success, CardInfo = card, ItemInfo = player.Item(itemId) };
    }

    /// <summary>Copies are counted, not spent. Items stand in for the missing ones and count as copies from then on.</summary>
    public PBAApiCardLimitBreakResp LimitBreak(ServerPlayer player, PBAApiCardLimitBreakReq request)
    {
        if (Find(player, request.CardInfoId) is not var (card, _, rarity))
        {
            return new() { CardLimitBreakResult = CardLimitBreakResult.ErrCardNotHave };
        }

        // The highest limit break is not a constant: it is reached when the table has no row for
        // the next level.
        if (LimitOf(rarity, card.LimitBreakLevel + 1) == null)
        {
            return new() { CardLimitBreakResult = CardLimitBreakResult.ErrCardLimitBreakMax };
        }

        if (card.CardLevel < LimitOf(rarity, card.LimitBreakLevel)?.CardLevelMax)
        {
            return new() { CardLimitBreakResult = CardLimitBreakResult.ErrCardLevelShort };
        }

        // The table gives copies per step, while the card's count is a running total, so all steps
        // up to this one are added. If steps 0 and 1 need 1 and 2 copies, a card at limit break 1
        // needs 3; with 2 copies, 1 is missing. Max keeps surplus copies from giving a negative
        // number.
        var missing = Math.Max(0, Enumerable.Range(0, card.LimitBreakLevel + 1).Sum(level => LimitOf(rarity, level)?.LimitBreakCardCount ?? 0) - card.CardCount);
        var item = ItemFor(ItemType.Limitbreak, rarity.StarNum);
        // Evaluation stops early, so items are spent just when copies are missing and the request
        // permits it. The price is the missing copies times the item's Value2.
        if (missing > 0 && !(request.IsUseItem && player.TrySpendItem(item.ItemInfoId, missing * item.Value2)))
        {
            return new() { CardLimitBreakResult = request.IsUseItem ? CardLimitBreakResult.ErrItemCountShort : CardLimitBreakResult.ErrCardCountShort };
        }

        // Raises the total to what this step required; without it the next step's sum would charge
        // for the same missing copies again.
        card.CardCount += missing;
        card.LimitBreakLevel++;
        // Runs after the increment, so it picks the costumes that belong to the level just
        // reached.
        var costumes = Tables.Get<CardCostumeMaster>().Records.GetValueOrDefault(card.CardInfoId, CardCostumeMasterRecord.Empties).Values
            .Where(costume => costume.CardLimitBreakLevel == card.LimitBreakLevel);
        // The costume query is lazy: the costumes are granted while RewardCostumeCOList is being
        // filled. Enumerating it a second time would grant them again.
        return new()
        {
            CardLimitBreakResult = CardLimitBreakResult.Success,
            CardInfo = card,
            ItemInfo = player.Item(item.ItemInfoId),
            RewardCostumeCOList = { costumes.Select(costume => player.Grant(ComIdType.HeroCostume, costume.HeroInfoId, costume.CostumeInfoId)) },
        };
    }

    public PBAApiCardLuckGrowResp GrowLuck(ServerPlayer player, PBAApiCardLuckGrowReq request)
    {
        if (Find(player, request.CardInfoId) is not var (card, _, rarity))
        {
            return new() { CardLuckGrowResult = CardLuckGrowResult.ErrCardNotHave };
        }

        // Growth ends at the fixed maximum or where the table has no step for this star number and
        // current luck, whichever comes first.
        if (card.CardLuck >= CardModel.CardLuckMax || Tables.Get<CardLuckGrowMaster>().Records.GetValueOrDefault(rarity.StarNum)?.GetValueOrDefault(card.CardLuck) is not { } step)
        {
            return new() { CardLuckGrowResult = CardLuckGrowResult.ErrLucklMax };
        }

        var itemId = ItemFor(ItemType.LuckGrow, rarity.StarNum).ItemInfoId;
        if (!player.TrySpendItem(itemId, step.ItemCount))
        {
            return new() { CardLuckGrowResult = CardLuckGrowResult.ErrItemCountShort };
        }

        card.CardLuck++;
        return new() { CardLuckGrowResult = CardLuckGrowResult.Success, CardInfo = card, ItemInfoList = { player.Item(itemId) } };
    }

    public PBAApiCardInfoChangeResp ChangePicture(ServerPlayer player, PBAApiCardInfoChangeReq request)
    {
        if (Find(player, request.CardInfoId) is not var (card, _, _))
        {
            return new() { CardInfoChangeResult = CardInfoChangeResult.ErrCardNotHave };
        }

        card.Index = request.Index;
        return new() { CardInfoChangeResult = CardInfoChangeResult.Success };
    }

    /// <summary>Whose cards have gone with the tables gets others: without a full deck nobody can play.</summary>
    protected internal override void OnLogin(ServerPlayer player) =>
        Tables.Get<CardInfoMaster>().Records.Keys.Except(player.Cards.Keys).Where(id => Tables.Has(ComIdType.Card, id)).Take(DeckDataEntity.DeckSize - player.Cards.Count).ToList().ForEach(id => player.Grant(ComIdType.Card, id, 1));

    /// <summary>
    /// Gives null unless the player owns the card and the tables still know it, so callers report
    /// both cases as a card not owned. The rarity row is expected to exist for each known card.
    /// </summary>
    private (CardInfo Card, CardInfoMasterRecord Info, CardRarityMasterRecord Rarity)? Find(ServerPlayer player, int cardId) =>
        player.Cards.TryGetValue(cardId, out var card) && Tables.Get<CardInfoMaster>().Records.TryGetValue(cardId, out var info)
            ? (card, info, Tables.Get<CardRarityMaster>().Records[info.CardRarityId])
            : null;

    private CardLimitBreakLevelMasterRecord? LimitOf(CardRarityMasterRecord rarity, int level) => Tables.Get<CardLimitBreakLevelMaster>().GetRecord(rarity.CardLimitBreakLevelId, level);

    /// <summary>
    /// What Value1 is matched against depends on the type: the attribute colour for level items,
    /// the star number for limit break and luck items. The first match wins, and without one the
    /// result is the Empty record.
    /// </summary>
    private ItemInfoMasterRecord ItemFor(ItemType type, int value) =>
        Tables.Get<ItemInfoMaster>().Records.Values.FirstOrDefault(item => item.ItemType == type && item.Value1 == value, ItemInfoMasterRecord.Empty);
}
