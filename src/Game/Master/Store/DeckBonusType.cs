namespace Vay;

/// <summary>What a card can have in common with a song: its colour, or a hero.</summary>
public enum DeckBonusType
{
    AttributeBonus = 1,
    MotifBonus,
}
