/*
 * Reads chord names and turns them into pitches for the lines that play them. Root and Bass are
 * semitones above C without an octave, and Steps are semitones above the root. Tone picks one note
 * and Voicing a whole hand position; both leave the choice of octave to Above. Parsed chords of
 * one kind share the same Steps array, so it must not be changed in place.
 */
namespace Tempolane.Songs.Score;

/// <summary>A chord by its usual name: Am7, G/B, Fmaj7, Esus4.</summary>
public sealed record Chord(int Root, int Bass, int[] Steps)
{
    private static readonly Dictionary<string, int[]> Kinds = new()
    {
        [""] = [0, 4, 7],
        ["m"] = [0, 3, 7],
        ["5"] = [0, 7],
        ["dim"] = [0, 3, 6],
        ["aug"] = [0, 4, 8],
        ["sus4"] = [0, 5, 7],
        ["sus2"] = [0, 2, 7],
        ["6"] = [0, 4, 7, 9],
        ["m6"] = [0, 3, 7, 9],
        ["7"] = [0, 4, 7, 10],
        ["maj7"] = [0, 4, 7, 11],
        ["m7"] = [0, 3, 7, 10],
        ["7sus4"] = [0, 5, 7, 10],
        ["m7b5"] = [0, 3, 6, 10],
        ["dim7"] = [0, 3, 6, 9],
        ["add9"] = [0, 4, 7, 14],
        ["madd9"] = [0, 3, 7, 14],
        ["9"] = [0, 4, 7, 10, 14],
        ["maj9"] = [0, 4, 7, 11, 14],
        ["m9"] = [0, 3, 7, 10, 14],
        ["7b9"] = [0, 4, 7, 10, 13],
    };

    public static Chord Parse(string name)
    {
        var parts = name.Split('/');
        // The note's length shows where the kind begins: "Am7" gives root 9 and kind "m7", "G/B"
        // root 7, a major chord and bass 11.
        var root = Key.NoteName(parts[0], out var length);
        if (!Kinds.TryGetValue(parts[0][length..], out var steps))
        {
            throw new FormatException($"\"{name}\" is no chord that the tool knows");
        }

        return new Chord(root, parts.Length > 1 ? Key.NoteName(parts[1], out _) : root, steps);
    }

    /// <summary>
    /// Adding 12 keeps the result from 0 to 11 for shifts down to -12: 2 shifted by -3 becomes 11.
    /// </summary>
    public Chord Shifted(int semitones) => this with { Root = (Root + semitones + 12) % 12, Bass = (Bass + semitones + 12) % 12 };

    /// <summary>A single tone of the chord: 1 the bass, 3, 5 and 7 its parts, 8 the bass an octave up.</summary>
    public double Tone(int number, int low)
    {
        // The bass is the first fitting pitch from low upwards, and the other tones are sought
        // from the bass up. G/B from 40 has its bass at 47 and its 5 at 50.
        var bass = Above(Bass, low);
        return number switch
        {
            1 => bass,
            8 => bass + 12,
            2 or 9 => Above(Root + 2, bass),
            3 => Above(Root + Steps[Math.Min(1, Steps.Length - 1)], bass),
            5 => Above(Root + Steps[Math.Min(2, Steps.Length - 1)], bass),
            6 => Above(Root + 9, bass),
            7 => Above(Root + (Steps.Length > 3 ? Steps[3] : 12), bass),
            _ => throw new FormatException($"a chord has no tone {number}"),
        };
    }

    /// <summary>The whole chord in the position that lies nearest to the one before it, as a pianist would play it.</summary>
    public double[] Voicing(double[]? before, double middle)
    {
        double[]? best = null;
        var bestWay = double.MaxValue;
        // Tries every inversion in three octaves and keeps the cheapest; on a tie the earlier one
        // stays. For C around 60 with nothing before it, 55, 60, 64 wins: its average is only a
        // third of a semitone off.
        for (var first = 0; first < Steps.Length; first++)
        {
            for (var octave = -1; octave <= 1; octave++)
            {
                var tones = new double[Steps.Length];
                var low = Above(Root + Steps[first], (int)middle - 7) + 12 * octave;
                for (var i = 0; i < tones.Length; i++)
                {
                    // Each tone is sought at least a semitone above the last, so the tones always
                    // rise.
                    tones[i] = i == 0 ? low : Above(Root + Steps[(first + i) % Steps.Length], tones[i - 1] + 1);
                }

                var way = Math.Abs(tones.Average() - middle) * 1.2;
                if (before != null)
                {
                    // Adds each tone's way to the nearest old tone, so shared tones cost nothing.
                    way += tones.Sum(tone => before.Min(old => Math.Abs(old - tone)));
                }

                if (way < bestWay)
                {
                    (best, bestWay) = (tones, way);
                }
            }
        }

        return best!;
    }

    /// <summary>
    /// The first pitch of this tone's class at or above low, less than an octave up. The second
    /// modulo is needed because C# keeps the sign: tone 0 from 62 gives -2, then 10, hence 72.
    /// </summary>
    private static double Above(int tone, double low) => low + ((tone - (int)low) % 12 + 12) % 12;
}
