namespace Vay;

/// <summary>Which picture of a card is shown.</summary>
public enum CardImageDisp
{
    /// <summary>The one that the player has chosen.</summary>
    Current,

    /// <summary>The one before any limit break.</summary>
    First,

    /// <summary>The one that a limit break opens.</summary>
    LimitBreakStep,
}
