/*
 * Turns the weights of a draw's tables into one flat list of cards with their final chances. Of
 * builds the lots of a gacha, the constructor multiplies rarity and card shares, and both Draw and
 * Describe read the same list, so the rates shown are those drawn with.
 */
using System.Globalization;
using ExcelAsset;
using PBCommonGacha;

namespace Tempolane.StandIn;

/// <summary>The chances of one kind of draw: first a rarity by its weight, then a card of that rarity by its own.</summary>
internal sealed class GachaLot
{
    private readonly List<(int Stars, int CardId, double Chance)> _cards = [];

    private GachaLot(Tables tables, GachaLotTableRecord lot)
    {
        Number = lot.lotNumber;
        var (cards, rarities) = (tables.Get<CardInfoMaster>().Records, tables.Get<CardRarityMaster>().Records);
        var pool = tables.Rows<GachaLotCardRateTableRecord>("GachaLotCardRateTable")
            .Where(row => row.gachaLotCardId == lot.gachaLotCardId && tables.Has(ComIdType.Card, row.cardInfoId))
            .ToLookup(row => rarities[cards[row.cardInfoId].CardRarityId].StarNum);
        // Rarities without a card are left out before the weights are summed, so the chances of
        // the others still add up to 1.
        var stars = tables.Rows<GachaLotRarityRateTableRecord>("GachaLotRarityRateTable").Where(row => row.gachaLotRarityId == lot.gachaLotRarityId && pool.Contains(row.starNum)).ToList();
        foreach (var star in stars)
        {
            // With a rarity weight of 10 out of 100 and cards weighing 1 and 3, the share is 0.1 /
            // 4 = 0.025, and the cards get 0.025 and 0.075.
            var share = (double)star.rate / stars.Sum(row => row.rate) / pool[star.starNum].Sum(row => row.rate);
            _cards.AddRange(pool[star.starNum].Select(card => (star.starNum, card.cardInfoId, share * card.rate)));
        }
    }

    public int Number { get; }

    public static IEnumerable<GachaLot> Of(Tables tables, int gachaId) =>
        tables.Rows<GachaLotTableRecord>("GachaLotTable").Where(lot => lot.gachaInfoId == gachaId).Select(lot => new GachaLot(tables, lot));

    public int Draw(Random random)
    {
        var left = random.NextDouble();
        // Subtracts chances until the number falls below zero: 0.05 passes a card of 0.025 and
        // stops at the next of 0.075. The last card catches a remainder from rounding; an empty
        // list throws.
        return _cards.FirstOrDefault(card => (left -= card.Chance) < 0, _cards[^1]).CardId;
    }

    public GachaRateInfo Describe() => new()
    {
        LotNumber = Number,
        StarRateInfoList = { _cards.GroupBy(card => card.Stars).Select(star => new GachaStarRateInfo { StarNum = star.Key, ViewRateStr = Percent(star.Sum(card => card.Chance)) }) },
        CardRateInfoList = { _cards.Select(card => new GachaCardRateInfo { StarNum = card.Stars, CardInfoId = card.CardId, ViewRateStr = Percent(card.Chance) }) },
    };

    private static string Percent(double chance) => (chance * 100).ToString("0.00", CultureInfo.InvariantCulture);
}
