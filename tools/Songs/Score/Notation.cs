namespace Tempolane.Songs.Score;

/// <summary>
/// Reads the notation that all lines share: every word is one beat, and the signs in it share the beat.
/// "1-35" is two sixteenths long on 1, then 3 and 5. A dot rests, a dash holds, a bar line is checked.
/// </summary>
public static class Notation
{
    /// <summary>One sign with its place and length in beats; held signs are already joined to it.</summary>
    public readonly record struct Sign(double Beat, double Length, char Letter, int Accidental, int Octave, bool Accent, bool Held = false);

    public static List<Sign> Read(string text, int beatsPerBar, out double beats)
    {
        var signs = new List<Sign>();
        var beat = 0;
        var barStart = 0;
        foreach (var word in text.Split(' ', StringSplitOptions.RemoveEmptyEntries))
        {
            if (word == "|")
            {
                if ((beat - barStart) % beatsPerBar != 0)
                {
                    throw new FormatException($"a bar of {beat - barStart} beats in place of {beatsPerBar} before beat {beat + 1}: {text.Trim()}");
                }

                barStart = beat;
                continue;
            }

            ReadBeat(word, beat++, signs);
        }

        if ((beat - barStart) % beatsPerBar != 0)
        {
            throw new FormatException($"the last bar has {beat - barStart} beats in place of {beatsPerBar}: {text.Trim()}");
        }

        beats = beat;
        return signs.FindAll(sign => sign.Letter != '.');
    }

    private static void ReadBeat(string word, int beat, List<Sign> signs)
    {
        var parts = new List<(char Letter, int Accidental, int Octave, bool Accent)>();
        var accidental = 0;
        foreach (var letter in word)
        {
            switch (letter)
            {
                case '#': accidental = 1; break;
                case 'b': accidental = -1; break;
                case '\'': parts[^1] = parts[^1] with { Octave = parts[^1].Octave + 1 }; break;
                case ',': parts[^1] = parts[^1] with { Octave = parts[^1].Octave - 1 }; break;
                case '!': parts[^1] = parts[^1] with { Accent = true }; break;
                default:
                    parts.Add((letter, accidental, 0, false));
                    accidental = 0;
                    break;
            }
        }

        for (var i = 0; i < parts.Count; i++)
        {
            var length = 1.0 / parts.Count;
            if (parts[i].Letter == '-' && signs.Count > 0)
            {
                signs[^1] = signs[^1] with { Length = signs[^1].Length + length, Held = true };
            }
            else
            {
                signs.Add(new Sign(beat + i * length, length, parts[i].Letter, parts[i].Accidental, parts[i].Octave, parts[i].Accent));
            }
        }
    }
}
