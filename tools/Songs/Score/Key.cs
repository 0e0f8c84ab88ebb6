namespace Tempolane.Songs.Score;

/// <summary>The scale that the degrees 1 to 7 of a melody stand for.</summary>
public readonly record struct Key(int Tonic, bool Minor)
{
    private static readonly int[] MajorSteps = [0, 2, 4, 5, 7, 9, 11];
    private static readonly int[] MinorSteps = [0, 2, 3, 5, 7, 8, 10];

    /// <summary>The octave in which a melody without marks is sung.</summary>
    private const int MiddleOctave = 60;

    public double Pitch(int degree) =>
        MiddleOctave + (Tonic > 7 ? Tonic - 12 : Tonic) + (Minor ? MinorSteps : MajorSteps)[degree - 1];

    public static Key Parse(string[] words) => new(NoteName(words[0], out _), words.Length > 1 && words[1] == "minor");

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
