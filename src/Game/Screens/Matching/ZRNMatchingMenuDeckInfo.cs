/*
 * Fills the deck panel once, on the first frame: the cards of the current deck, then its power,
 * bonus and luck, where power and bonus depend on the selected song.
 */
using Tempolane.Engine;
using Vay.Utils;

namespace Vay;

/// <summary>The deck that the player takes onto the stage, and what it is worth for the song.</summary>
public sealed class ZRNMatchingMenuDeckInfo : Component
{
    [FromScene] private List<ZRNCardImageView> _deckCards;
    [FromScene] private RichText _deckPower;
    [FromScene] private RichText _deckBonus;
    [FromScene] private RichText _deckLuck;

    protected override void OnFirstFrame()
    {
        var deck = DeckDataModel.Get().GetDeck();
        foreach (var (place, card) in _deckCards.Index())
        {
            // A deck with fewer cards than places passes null for the rest; the first place gets
            // the leader's frame.
            card.SetCard(deck.ElementAtOrDefault(place), isThumbnail: true, place == 0 ? ZRNCardImageView.FrameState.Leader : ZRNCardImageView.FrameState.Normal);
        }

        CardUtils.CalcDeckPowerWithBonus(deck, VolatileContext.Instance.SelectedSongInfoId, out var power, out var bonus);
        _deckPower.SetCount(power);
        _deckBonus.Text = $"(+{CountText.Of(bonus)})";
        _deckLuck.SetCount(CardUtils.CalcDeckLuck(deck));
    }
}
