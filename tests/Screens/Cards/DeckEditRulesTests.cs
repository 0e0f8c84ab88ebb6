/*
 * Checks how a card is placed in a deck and how bonuses add to a value.
 */
using Vay;

namespace Tempolane.Tests.Screens;

public sealed class DeckEditRulesTests
{
    /// <summary>
    /// In the last case slot 2 takes card 5 from slot 4, which gets the 0 in exchange.
    /// </summary>
    [Theory]
    [InlineData(0, 9, new[] { 9, 2, 0, 4, 5 })]
    [InlineData(0, 4, new[] { 4, 2, 0, 1, 5 })]
    [InlineData(2, 5, new[] { 1, 2, 5, 4, 0 })]
    public void A_deck_never_holds_a_card_twice(int slot, int cardId, int[] expected)
    {
        int[] deck = [1, 2, 0, 4, 5];
        DeckEditRules.Place(deck, slot, cardId);
        Assert.Equal(expected, deck);
    }

    /// <summary>
    /// A quarter of 1003 is 250.75, so each bonus adds 250; rounded together they would add 501.
    /// </summary>
    [Fact]
    public void Each_bonus_is_rounded_down_on_its_own() => Assert.Equal((1003 + 250 + 250, 1.5f), DeckEditRules.Rate(1003, 0.25f, 0.25f));
}
