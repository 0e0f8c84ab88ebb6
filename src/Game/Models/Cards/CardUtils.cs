using ExcelAsset;

namespace Vay.Utils;

/// <summary>Power, luck and bonuses of a deck.</summary>
public static class CardUtils
{
    /// <summary>Every card plays its skill on the first level.</summary>
    public static int GetSkillLevel(int cardId) => 1;

    public static int CalcDeckPower(int[] cards) => cards.Sum(card => CardModel.Get(card).CardPower);

    /// <summary>What each card brings to a song, in the deck's order.</summary>
    public static List<CalcDeckData> CalcDeckPower_Single(int[] cards, int songId)
    {
        var current = EventModel.GetCurrent();
        return [.. cards.Select(CardModel.Get).Select(card => new CalcDeckData
        {
            PowerBase = card.CardPower,
            PowerAttribute = card.GetAttributeColorBonus(songId),
            PowerMotif = card.GetMotifBonus(songId),
            EventPt = current.IsEmpty ? 0 : card.GetEventSlayerRate(current) - 1,
        })];
    }

    /// <summary>Each bonus is cut to a whole number by itself before they are added.</summary>
    public static void CalcDeckPowerWithBonus(int[] cards, int songId, out int totalDeckPower, out int deckBonusPower)
    {
        totalDeckPower = deckBonusPower = 0;
        foreach (var card in CalcDeckPower_Single(cards, songId))
        {
            deckBonusPower += BonusOf(card);
            totalDeckPower += card.PowerBase;
        }

        totalDeckPower += deckBonusPower;
    }

    public static int CalcDeckLuck(int[] cards) => cards.Sum(card => CardModel.Get(card).luck);

    public static int CheckAttributeCardCount(int[] cards, int attributeId) => cards.Count(card => CardModel.Get(card).AttributeColor.Id == attributeId);

    public static int CheckMotifCardCount(int[] cards, int songId) =>
        MasterManager.SongStageMaster.Records.TryGetValue(songId, out var stage) ? cards.Count(card => IsCardApplySongMotifBonus(card, stage)) : 0;

    /// <summary>Whether a hero of the card stands on the song's stage.</summary>
    public static bool IsCardApplySongMotifBonus(int cardId, SongStageMasterRecord songStageRecord)
    {
        var motif = CardModel.Get(cardId).Motif;
        return new[] { motif.HeroInfoId1, motif.HeroInfoId2, motif.HeroInfoId3, motif.HeroInfoId4, motif.HeroInfoId5 }.Any(hero => IsSongHeroBonusContainsHeroId(songStageRecord, hero));
    }

    public static bool IsSongHeroBonusContainsHeroId(SongStageMasterRecord songStageRecord, int heroId) =>
        heroId != 0 && songStageRecord.Places.Any(place => place.HeroInfoId == heroId);

    /// <summary>Both bonus texts, one a line; none when no card fits the song.</summary>
    public static string? GetDeckBonusText(int[] cards, int songId)
    {
        var texts = new[] { GetAttributeColorBonusText(cards, songId), GetMotifBonusText(cards, songId) }.Where(text => !string.IsNullOrEmpty(text)).ToList();
        return texts.Count == 0 ? null : string.Join('\n', texts);
    }

    public static string? GetAttributeColorBonusText(int[] cards, int songId) =>
        MasterManager.SongInfoMaster.Records.TryGetValue(songId, out var song) ? Bonus(DeckBonusType.AttributeBonus)?.BonusText(CheckAttributeCardCount(cards, song.AttributeColorId)) : null;

    public static string? GetMotifBonusText(int[] cards, int songId) => Bonus(DeckBonusType.MotifBonus)?.BonusText(CheckMotifCardCount(cards, songId));

    public static double GetDeckBonusRate(int[] cards, int songId) => !MasterManager.SongInfoMaster.Records.TryGetValue(songId, out var song) ? 1
        : (Bonus(DeckBonusType.AttributeBonus)?.BonusRate(CheckAttributeCardCount(cards, song.AttributeColorId)) ?? 1)
            * (Bonus(DeckBonusType.MotifBonus)?.BonusRate(CheckMotifCardCount(cards, songId)) ?? 1);

    /// <summary>The owned cards that suit a song best, its bonuses counting twice; 0 for a place without a card.</summary>
    public static int[] GetDeckMostPowerCardIds(int songId)
    {
        var cards = CardModel.GetInventoryCardIds();
        var power = cards.Zip(CalcDeckPower_Single([.. cards], songId), (id, card) => (id, Power: card.PowerBase + 2 * BonusOf(card))).ToDictionary(card => card.id, card => card.Power);
        return GetDeckXxxStatusCardIds(cards, id => power[id]);
    }

    public static int[] GetDeckMostLuckCardIds() => GetDeckXxxStatusCardIds(CardModel.GetInventoryCardIds(), id => CardModel.Get(id).luck);

    /// <summary>The five cards of the highest values, the best first. Cards of equal value keep their order; those without any stay out.</summary>
    public static int[] GetDeckXxxStatusCardIds(List<int> cardIds, Func<int, int> selector)
    {
        var best = cardIds.Select(id => (Id: id, Value: selector(id))).Where(card => card.Value > 0).OrderByDescending(card => card.Value).Take(DeckDataEntity.DeckSize).Select(card => card.Id).ToArray();
        Array.Resize(ref best, DeckDataEntity.DeckSize);
        return best;
    }

    // In single precision, as the scores were always counted.
    private static int BonusOf(CalcDeckData card) => (int)MathF.Floor(card.PowerAttribute * card.PowerBase) + (int)MathF.Floor(card.PowerMotif * card.PowerBase);

    private static DeckBonusMasterRecord? Bonus(DeckBonusType type) => MasterManager.DeckBonusMaster.Records.GetValueOrDefault(type);

    /// <summary>What one card brings to a song.</summary>
    public class CalcDeckData
    {
        public int PowerBase;
        public float PowerAttribute;
        public float PowerMotif;

        /// <summary>Rate by which it raises the points of the current event.</summary>
        public float EventPt;
    }
}
