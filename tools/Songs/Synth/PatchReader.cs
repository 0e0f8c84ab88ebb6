/*
 * Turns a text file of patches into a dictionary keyed by name. Read gives TextBlocks.Read a
 * callback for head lines, which stores a new patch and returns a second callback that sends the
 * patch's own lines to Set. Set chooses what to change by the first word and fills values that are
 * left out with fallbacks. Named is the lookup that throws instead of returning null.
 */
using Tempolane.Songs.Score;

namespace Tempolane.Songs.Synth;

/// <summary>Reads patches.txt: a line "patch NAME", then indented lines that say how it sounds.</summary>
public static class PatchReader
{
    public static Dictionary<string, Patch> Read(string path)
    {
        var patches = new Dictionary<string, Patch>();
        TextBlocks.Read(path, head =>
        {
            var patch = new Patch { Name = head[1] };
            // Add throws on a name that is already there, so a second patch cannot silently
            // replace the first.
            patches.Add(patch.Name, patch);
            return words => Set(patch, words[0], words[1..]);
        });
        return patches;
    }

    public static Patch Named(this Dictionary<string, Patch> patches, string name) =>
        patches.GetValueOrDefault(name) ?? throw new FormatException($"there is no patch \"{name}\"");

    private static void Set(Patch patch, string what, string[] values)
    {
        switch (what)
        {
            case "wave":
                // A further wave or fm line adds a layer, while a repeated amp or glide line
                // replaces the earlier one.
                patch.Waves.Add(new WaveLayer(TextBlocks.Word<WaveKind>(values[0]), (float)Number(values, 1, 1), Number(values, 2, 0)));
                break;
            case "fm":
                // The word itself gives the kind, so the values begin one place earlier than for a
                // wave.
                patch.Waves.Add(new WaveLayer(WaveKind.Fm, (float)Number(values, 0, 1), Number(values, 1, 0))
                {
                    Ratio = Number(values, 2, 1),
                    Index = Number(values, 3, 1),
                    IndexDecay = Number(values, 4, 0.4),
                });
                break;
            case "unison":
                (patch.Unison, patch.Detune, patch.Width) = ((int)Number(values, 0, 1), Number(values, 1, 8), Number(values, 2, 0.7));
                break;
            case "amp":
                patch.Amp = Shape(values);
                break;
            // "steep" may stand where the resonance would: after a kind, "800 steep" sets the
            // cutoff to 800 and leaves the resonance at 0.7.
            case "filter":
                (patch.FilterKind, patch.Cutoff) = (TextBlocks.Word<FilterKind>(values[0]), Number(values, 1, 1000));
                (patch.Resonance, patch.Steep) = (Number(values, 2, 0.7), values.Contains("steep"));
                break;
            // Needs at least the depth, because slicing an empty array from 1 throws; the rest is
            // read like amp.
            case "sweep":
                (patch.FilterSweep, patch.FilterShape) = (Number(values, 0, 1), Shape(values[1..]));
                break;
            case "follow":
                patch.KeyFollow = Number(values, 0, 0.3);
                break;
            case "vibrato":
                (patch.VibratoCents, patch.VibratoHertz, patch.VibratoDelay) = (Number(values, 0, 10), Number(values, 1, 5.3), Number(values, 2, 0.25));
                break;
            case "glide":
                patch.Glide = Number(values, 0, 0.03);
                break;
            case "drive":
                patch.Drive = Number(values, 0, 1);
                break;
            case "sings":
                (patch.Sings, patch.Formant) = (true, Number(values, 0, 1));
                break;
            default:
                throw new FormatException($"\"{what}\" is nothing that a patch has");
        }
    }

    private static Envelope Shape(string[] values) =>
        new(Number(values, 0, 0.005), Number(values, 1, 0.2), Number(values, 2, 0.7), Number(values, 3, 0.15));

    private static double Number(string[] values, int index, double fallback) =>
        index < values.Length && values[index] != "steep" ? TextBlocks.Number(values[index]) : fallback;
}
