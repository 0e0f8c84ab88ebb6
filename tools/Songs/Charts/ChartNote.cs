/*
 * Turns one sign of the chart notation into a note placed in beats of the whole song, and
 * lengthens it when a later line holds it on. From refuses held flicks and accents on held notes,
 * and gives whatever is not held a length of 0 while keeping the written length in Written. HeldOn
 * needs that value, because ChartNotes.Add calls it on a note that is already built.
 */
using Tempolane.Songs.Score;
using Vay;

namespace Tempolane.Songs.Charts;

/// <summary>A note of a chart in beats of the song.</summary>
public sealed record ChartNote(double Beat, double Length, NoteData.Type Type, InputType Side, NoteData.FlickRotate Direction, bool Skill, string Place)
{
    public double End => Beat + Length;

    public bool IsPoint => Length == 0;

    /// <summary>A tap that is held becomes a hold.</summary>
    public static ChartNote From(Notation.Sign sign, Section section, double start)
    {
        var (type, side, direction) = sign.Letter switch
        {
            'x' => (NoteData.Type.Tap, InputType.Either, NoteData.FlickRotate.Up),
            'l' => (NoteData.Type.Tap, InputType.Left, NoteData.FlickRotate.Up),
            'r' => (NoteData.Type.Tap, InputType.Right, NoteData.FlickRotate.Up),
            'X' => (NoteData.Type.Tap, InputType.Both, NoteData.FlickRotate.Up),
            '^' => (NoteData.Type.Flick, InputType.Either, NoteData.FlickRotate.Up),
            'v' => (NoteData.Type.Flick, InputType.Either, NoteData.FlickRotate.Down),
            '<' => (NoteData.Type.Flick, InputType.Left, NoteData.FlickRotate.Left),
            '>' => (NoteData.Type.Flick, InputType.Right, NoteData.FlickRotate.Right),
            'h' => (NoteData.Type.HoldFlick, InputType.Either, NoteData.FlickRotate.Up),
            'm' => (NoteData.Type.Repeatedly, InputType.Either, NoteData.FlickRotate.Up),
            'a' or 'A' => (NoteData.Type.Tap, InputType.Either, NoteData.FlickRotate.Up),
            _ => throw new FormatException($"\"{sign.Letter}\" is no note"),
        };
        var beat = start + sign.Beat;
        // Counts from one within the section: start 4 and a sign at 1.5 give "beat 6.5".
        var bar = $"{section.Name}, beat {beat + 1:0.##}";
        // The letters h and m last for their whole sign even without a hold mark, so the accent
        // check below refuses them too.
        var held = sign.Held || type is NoteData.Type.HoldFlick or NoteData.Type.Repeatedly;
        if (held && type == NoteData.Type.Flick)
        {
            throw new FormatException($"{bar}: a flick cannot be held; write h for a hold that ends in a flick");
        }

        if (sign.Accent && held)
        {
            throw new FormatException($"{bar}: only taps and flicks call skills");
        }

        // Only here does the beat become one of the song. A held x of 2 beats gives a Hold of
        // length 2, an unheld one a Tap of length 0.
        return new ChartNote(
            section.StartBeat + beat, held ? sign.Length : 0, held && type == NoteData.Type.Tap ? NoteData.Type.Hold : type,
            side, direction, sign.Accent, bar)
        {
            AdLib = sign.Letter is 'a' or 'A',
            Lucky = sign.Letter == 'A',
            Written = sign.Length,
        };
    }

    /// <summary>
    /// A point has no length yet, so its written room counts first: a tap written for 1 beat and
    /// held on for 2 becomes a Hold of 3. A further call adds to that length.
    /// </summary>
    public ChartNote HeldOn(double beats) => this with
    {
        Length = (IsPoint ? Written : Length) + beats,
        Type = Type == NoteData.Type.Tap ? NoteData.Type.Hold : Type,
    };

    /// <summary>A hidden extra that costs nothing when it is missed.</summary>
    public bool AdLib { get; init; }

    /// <summary>An extra that says "LUCKY!" on the display.</summary>
    public bool Lucky { get; init; }

    /// <summary>The room that its sign takes.</summary>
    private double Written { get; init; }
}
