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
    private const int PerBeat = Accents.PerBeat;

    /// <summary>Quick songs run faster along their lane, so that their notes do not lie on top of each other.</summary>
    private const double BeatsPerLength = 40;

    private static readonly Style[] Styles =
    [
        new(Difficulty.Easy, 1, PerSecond: 0.85, Grid: 4, HoldSeconds: 1, [7, 1, 5, 1]),
        new(Difficulty.Normal, 4, PerSecond: 1.6, Grid: 2, HoldSeconds: 0.75, [3, 2, 3, 2, 3, 2, 4, 1]) { Flicks = true, Mashes = true },
        new(Difficulty.Hard, 8, PerSecond: 2.7, Grid: 2, HoldSeconds: 0.75, [3, 3, 3, 2, 3, 4, 4, 2, 3, 3, 3, 2, 4, 4, 5, 3]) { Flicks = true, Mashes = true, Both = true },
        new(Difficulty.VeryHard, 12, PerSecond: 4.1, Grid: 1, HoldSeconds: 1, [3, 3, 2, 3, 3, 4, 6, 1, 3, 3, 2, 3, 4, 3, 7, 3]) { Flicks = true, Mashes = true, Both = true, Sides = true },
        new(Difficulty.Extra, 15, PerSecond: 5.7, Grid: 1, HoldSeconds: 1.5, [4, 3, 5, 3, 3, 5, 7, 1, 4, 3, 5, 3, 5, 4, 7, 6]) { Flicks = true, Both = true, Sides = true },
    ];

    private readonly Accents _accents = new(score);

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

        foreach (var style in Styles)
        {
            text.AppendLine().AppendLine($"chart {style.Difficulty} level {style.Level}");
            var signs = Compose(style);
            foreach (var section in score.Sections)
            {
                WriteSection(text, section, signs);
            }
        }

        return text.ToString();
    }

    /// <summary>Wide sweeps where the song opens up, a climb where it builds, calm in between. Every way ends as it began: ahead.</summary>
    private static string Way(string section) => section.TrimEnd("0123456789".ToCharArray()) switch
    {
        "chorus" => "left 55 0.5 right 110 -0.5 left 110 0.5 right 55 -0.5",
        "verse" => "right 35 left 70 right 35",
        "build" => "right 25 0.6 left 50 0.6 right 25 0.6",
        "solo" or "wake" => "left 45 right 90 left 45",
        "drift" or "dream" or "hush" => "ahead -0.6 ahead -0.6",
        _ => "ahead",
    };

    /// <summary>One sign for every sixteenth of the song.</summary>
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

        if (style.Difficulty == Difficulty.VeryHard)
        {
            ThinAfterRests(score, signs);
        }

        if (style.Sides)
        {
            AddSides(signs);
        }

        AddSkills(signs);
        if (style.Both)
        {
            AddExtras(signs);
        }

        return signs;
    }

    private sealed record Style(Difficulty Difficulty, int Level, double PerSecond, int Grid, double HoldSeconds, int[] Wave)
    {
        public bool Flicks { get; init; }
        public bool Mashes { get; init; }
        public bool Both { get; init; }

        /// <summary>Tells the hands apart, for the difficulties that honour it.</summary>
        public bool Sides { get; init; }
    }
}
