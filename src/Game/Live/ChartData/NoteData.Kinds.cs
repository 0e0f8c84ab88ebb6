namespace Vay;

// What the kinds of notes have in common. Who treats them differently asks here first, so that a new kind is decided once.
public partial class NoteData
{
    /// <summary>How notes are played.</summary>
    public enum Play
    {
        /// <summary>Only a mark in the chart: nobody plays it.</summary>
        Mark,

        /// <summary>Hit at one moment.</summary>
        Point,

        /// <summary>Held from its head to its end.</summary>
        Held,

        /// <summary>Tapped as often as possible while it lasts.</summary>
        Mashed,
    }

    public Play Played => type switch
    {
        Type.Tap or Type.Flick => Play.Point,
        Type.Hold or Type.HoldFlick or Type.Scratch => Play.Held,
        Type.Repeatedly => Play.Mashed,
        Type.Meteor or Type.Trace or Type.Mark or Type.LyricsOnly => Play.Mark,
        _ => throw Unknown(type),
    };

    /// <summary>A held note is let go with a flick.</summary>
    public bool EndsWithFlick => type switch
    {
        Type.HoldFlick => true,
        Type.Hold or Type.Scratch => false,
        _ => Played == Play.Held ? throw Unknown(type) : false,
    };

    public bool IsLongNote => Played == Play.Held;

    public bool IsRangeNote => Played is Play.Held or Play.Mashed;

    /// <summary>For every place that decides by kind: one that it does not know must not pass for another.</summary>
    public static NotSupportedException Unknown(Type type, [System.Runtime.CompilerServices.CallerMemberName] string place = "") =>
        new($"{place} does not know notes of the kind {type}");
}
