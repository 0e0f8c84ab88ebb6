using System.Globalization;
using System.Text;
using Tempolane.Songs.Score;

namespace Tempolane.Songs.Charts;

/// <summary>
/// Writes a first chart for every difficulty from the accents of a song. It knows what is felt and what hands can do,
/// not what is fun: a person plays it and rewrites what bores.
/// </summary>
public sealed partial class ChartDraft(SongScore score)
{
    /// <summary>Quick songs run faster along their lane, so that their notes do not lie on top of each other.</summary>
    private const double BeatsPerLength = 40;

    private static readonly Style[] Styles =
    [
        new(Difficulty.Easy, PerSecond: 0.85, Steps: 1, HoldSeconds: 1, [7, 1, 5, 1]),
        new(Difficulty.Normal, PerSecond: 1.6, Steps: 3, HoldSeconds: 0.75, [3, 2, 3, 2, 3, 2, 4, 1]) { Flicks = true, Mashes = true },
        new(Difficulty.Hard, PerSecond: 2.7, Steps: 3, HoldSeconds: 0.75, [3, 3, 3, 2, 3, 4, 4, 2, 3, 3, 3, 2, 4, 4, 5, 3]) { Flicks = true, Mashes = true, Both = true },
        new(Difficulty.VeryHard, PerSecond: 4.1, Steps: 4, HoldSeconds: 1, [3, 3, 2, 3, 3, 4, 6, 1, 3, 3, 2, 3, 4, 3, 7, 3]) { Flicks = true, Mashes = true, Both = true, Sides = true },
        new(Difficulty.Extra, PerSecond: 5.7, Steps: 4, HoldSeconds: 1.5, [4, 3, 5, 3, 3, 5, 7, 1, 4, 3, 5, 3, 5, 4, 7, 6]) { Flicks = true, Both = true, Sides = true },
    ];

    private readonly Accents _accents = new(score);

    private int PerBeat => _accents.PerBeat;

    public string Write()
    {
        var text = new StringBuilder();
        text.AppendLine($"# {score.Title}: words are beats and their signs share them. docs/music.md explains the signs.");
        text.AppendLine($"fever {score.Sections.FindLast(section => section.Name.StartsWith("chorus", StringComparison.Ordinal))?.Name ?? score.Sections[^1].Name}").AppendLine();
        text.AppendLine(CultureInfo.InvariantCulture, $"lanes speed {score.Tempo.First / BeatsPerLength:0.0}");
        foreach (var section in score.Sections)
        {
            text.AppendLine($"  {section.Name,-9} {Way(section.Name)}");
        }

        foreach (var (difficulty, signs) in ComposeAll().Reverse())
        {
            text.AppendLine().AppendLine($"chart {difficulty}");
            foreach (var section in score.Sections)
            {
                WriteSection(text, section, signs);
            }
        }

        return text.ToString();
    }

    /// <summary>
    /// Wide sweeps where the song opens up, a climb where it builds, calm in between. Every way ends as it began: ahead. The
    /// angles are the song's own, so that no two songs move alike.
    /// </summary>
    private string Way(string section)
    {
        var dice = new Synth.Dice(Synth.Dice.Seed(score.Name + section.TrimEnd("0123456789".ToCharArray())));
        var (small, wide, rise) = (20 + (int)(25 * dice.Share()), 45 + (int)(25 * dice.Share()), 0.3 + Math.Round(0.5 * dice.Share(), 1));
        var (first, second) = dice.Share() < 0.5 ? ("left", "right") : ("right", "left");
        return section.TrimEnd("0123456789".ToCharArray()) switch
        {
            "chorus" => string.Create(CultureInfo.InvariantCulture, $"{first} {wide} {rise} {second} {2 * wide} -{rise} {first} {2 * wide} {rise} {second} {wide} -{rise}"),
            "verse" => $"{first} {small} {second} {2 * small} {first} {small}",
            "build" => string.Create(CultureInfo.InvariantCulture, $"{first} {small} {rise} {second} {2 * small} {rise} {first} {small} {rise}"),
            "solo" or "wake" => $"{first} {wide} {second} {2 * wide} {first} {wide}",
            "drift" or "dream" or "hush" => "ahead -0.6 ahead -0.6",
            _ => "ahead",
        };
    }

    /// <summary>The hardest one first: each of the others must be easier than the one before.</summary>
    private IEnumerable<(Difficulty Difficulty, char[] Signs)> ComposeAll()
    {
        var above = double.MaxValue;
        foreach (var style in Styles.Reverse())
        {
            var signs = Compose(style);
            above = Thin(style, signs, above);
            AddSkills(signs);
            yield return (style.Difficulty, signs);
        }
    }

    /// <summary>One sign for every place of the song.</summary>
    private char[] Compose(Style style)
    {
        var signs = new string('.', (int)(score.Beats * PerBeat)).ToCharArray();
        foreach (var place in Choose(style))
        {
            signs[place] = 'x';
        }

        var mashed = style.Mashes ? AddMashes(signs) : [];
        AddHolds(signs, style, mashed);
        if (style.Flicks)
        {
            AddFlicks(signs, style);
        }

        if (style.Both)
        {
            AddBoth(signs);
        }

        if (style.Sides)
        {
            AddSides(signs);
        }

        if (style.Both)
        {
            AddExtras(signs);
        }

        return signs;
    }

    /// <param name="Steps">Into how many notes a beat can be divided at most.</param>
    private sealed record Style(Difficulty Difficulty, double PerSecond, int Steps, double HoldSeconds, int[] Wave)
    {
        public bool Flicks { get; init; }
        public bool Mashes { get; init; }
        public bool Both { get; init; }

        /// <summary>Tells the hands apart, for the difficulties that honour it.</summary>
        public bool Sides { get; init; }
    }
}
