/*
 * Carries one draw into the performance and decides who performs it. Setup narrows the cards by
 * stars, then by event rate, then to those of the hero found on the fewest of them, and picks one
 * of the rest by chance.
 */
using PBCommonObject;
using Tempolane.Engine;

namespace Vay;

public sealed partial class ZRNGachaPerformanceSceneController
{
    public sealed class Param : Gpf.SceneEntryParamBase
    {
        public int GachaId;
        public GachaCostMasterRecord? CostInfo;
        public int HighestRarity = 3;
        public string HeroModelName = "HeroModel_01_1";
        public CardModel[] Cards = [];
        public List<CommonObject>? Items;

        /// <summary>Takes over a draw, and picks the card whose hero performs it.</summary>
        public void Setup(IEnumerable<int> cardIds, IEnumerable<CommonObject>? items)
        {
            Cards = [.. cardIds.Select(CardModel.Get)];
            Items = items?.ToList();
            // An empty draw leaves the rarity and the hero as they were.
            if (Cards.Length == 0)
            {
                return;
            }

            var current = EventModel.GetCurrent();
            var candidates = Best(Best(Cards, card => card.StarNum), card => card.GetEventSlayerRate(current, alltime: true));
            candidates = OfRarestHero(candidates) ?? candidates;
            var picked = candidates[Chance.Shared.Next(candidates.Count)];
            HighestRarity = picked.StarNum;

            // With one motif the roll can only be 1, which gives the first hero; with two it is 1
            // or 2.
            var heroId = Chance.Shared.Next(1, picked.GetMotifCount() + 1) == 2 ? picked.Motif.HeroInfoId2 : picked.Motif.HeroInfoId1;
            if (HeroModel.Get(heroId).GetDefaultCostume().ModelDataAsset is { Length: > 0 } model)
            {
                HeroModelName = model;
            }
        }

        /// <summary>
        /// Ties stay together: stars 5, 5 and 3 leave both fives. The cards must not be empty,
        /// which Setup's early return ensures.
        /// </summary>
        private static List<CardModel> Best(IEnumerable<CardModel> cards, Func<CardModel, float> score) => [.. cards.GroupBy(score).MaxBy(group => group.Key)!];

        /// <summary>
        /// A card counts for both its heroes. If one card has heroes 1 and 2 and another only hero
        /// 1, hero 2 is rarer and the first card is left. Null when no card names a hero.
        /// </summary>
        private static List<CardModel>? OfRarestHero(List<CardModel> cards) => cards
            .SelectMany(card => new[] { card.Motif.HeroInfoId1, card.Motif.HeroInfoId2 }, (card, heroId) => (card, heroId))
            .Where(entry => entry.heroId != 0)
            .GroupBy(entry => entry.heroId, entry => entry.card)
            .MinBy(group => group.Count())?.ToList();
    }
}
