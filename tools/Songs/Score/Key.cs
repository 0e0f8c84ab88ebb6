namespace Tempolane.Songs.Score;

/// <summary>The scale that the degrees 1 to 7 of a melody stand for.</summary>
public readonly record struct Key(int Tonic, Mode Mode)
{
    private static readonly Dictionary<Mode, int[]> Steps = new()
    {
        [Mode.Major] = [0, 2, 4, 5, 7, 9, 11],
        [Mode.Minor] = [0, 2, 3, 5, 7, 8, 10],
        [Mode.Dorian] = [0, 2, 3, 5, 7, 9, 10],
    };

    /// <summary>The octave in which a melody without marks is sung.</summary>
    private const int MiddleOctave = 60;

    public double Pitch(int degree) =>
        MiddleOctave + (Tonic > 7 ? Tonic - 12 : Tonic) + Steps[Mode][degree - 1];

    public static Key Parse(string[] words)
    {
        var mode = Mode.Major;
        return words.Length == 1 || Enum.TryParse(words[1], true, out mode)
            ? new Key(NoteName(words[0], out _), mode)
            : throw new FormatException($"a key is major, minor or dorian, not {words[1]}");
    }

    /// <summary>Semitones above C, and how many letters the name took.</summary>
    public static int NoteName(string text, out int length)
    {
        var place = "C D EF G A B".IndexOf(text[0]);
        if (place < 0 || text[0] == ' ')
        {
            throw new FormatException($"\"{text}\" does not begin with a note from A to G");
        }

        length = 1;
        if (text.Length > 1 && text[1] is '#' or 'b' && text.Length > 1)
        {
            place += text[1] == '#' ? 1 : 11;
            length = 2;
        }

        return place % 12;
    }
}

public enum Mode
{
    Major,
    Minor,
    Dorian,
}
