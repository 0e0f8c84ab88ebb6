namespace Tempolane.Engine;

/// <summary>Reads pitch names such as C4 or DSharp2 as semitones.</summary>
public static class MusicalPitch
{
    private const string Notes = "C D EF G A B";
    private const string Sharp = "Sharp";

    public static int? Parse(string name)
    {
        if (name.Length < 2 || !char.IsAsciiDigit(name[^1]))
        {
            return null;
        }
        var note = Notes.IndexOf(name[0]);
        var rest = name.AsSpan(1..^1);
        if (note < 0 || name[0] == ' ' || (!rest.IsEmpty && !rest.SequenceEqual(Sharp)))
        {
            return null;
        }
        return ((name[^1] - '0') * 12) + note + (rest.IsEmpty ? 0 : 1);
    }

    /// <summary>How much faster a sound runs when it is raised by some semitones.</summary>
    public static double Ratio(double semitones) => Math.Pow(2, semitones / 12);
}
