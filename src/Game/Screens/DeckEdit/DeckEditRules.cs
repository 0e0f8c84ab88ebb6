namespace Vay;

/// <summary>The deck editor's arithmetic.</summary>
internal static class DeckEditRules
{
    /// <summary>A card's power for a song, each bonus rounded down on its own, and its bonus factor.</summary>
    public static (int Power, float Bonus) Rate(int cardPower, float colorBonus, float motifBonus) =>
        (cardPower + (int)MathF.Floor(colorBonus * cardPower) + (int)MathF.Floor(motifBonus * cardPower), colorBonus + 1 + motifBonus);

    /// <summary>Puts a card into a slot. One that is in the deck already swaps places with the slot's card.</summary>
    public static void Place(int[] deck, int slot, int cardId)
    {
        if (Array.IndexOf(deck, cardId) is >= 0 and var oldSlot)
        {
            deck[oldSlot] = deck[slot];
        }

        deck[slot] = cardId;
    }
}
