namespace Vay.Ingame;

/// <summary>What of a note makes a sound of its own.</summary>
public enum NotePart
{
    Head,

    /// <summary>A point of a long note, or a tap on one that wants many.</summary>
    Inside,
    End,
}
