/*
 * Adds up the bonuses of the deck's event cards once, on the first frame, and hides itself in
 * score ranking mode.
 */
using Tempolane.Engine;

namespace Vay;

/// <summary>How much the event's cards in the deck added to the event points.</summary>
public sealed class ResultEventCardRatio : Component
{
    [FromScene] private RichText _ratioText;

    protected override void OnFirstFrame()
    {
        var context = VolatileContext.Instance;
        Object.SetActive(!context.IsScoreRankingMode);
        if (context is { IsScoreRankingMode: false, ResultInfo: { } result } && MasterManager.EventCardMaster.Records.TryGetValue(result.EventId, out var cards))
        {
            // A rate of 1 adds nothing, so only the part above it counts: 1.2 and 1.15 give 0.35,
            // shown as 35%.
            var bonus = DeckDataModel.Get().GetDeck().Where(id => cards.Values.Any(card => card.CardInfoId == id)).Sum(id => CardModel.Get(id).GetEventSlayerRate(result.EventId) - 1);
            _ratioText.Text = CountText.Of((long)MathF.Round(bonus * 100)) + "%";
        }
    }
}
