using System.Globalization;
using System.Text;
using Tempolane.Songs.Score;

namespace Tempolane.Songs.Charts;

/// <summary>
/// Writes a first chart for every difficulty from the accents of a song. It knows what is felt and what hands can do,
/// not what is fun: a person plays it and rewrites what bores.
/// </summary>
public sealed class ChartDraft(SongScore score)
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
        text.AppendLine($"# {score.Title}: words are beats and their signs share them. docs/authoring.md explains the signs.");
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

    /// <summary>
    /// Every bar follows the melody first, so that the same tune asks for the same hands; where it rests or sings less than
    /// the difficulty wants, the drums and the others join in.
    /// </summary>
    private IEnumerable<int> Choose(Style style)
    {
        const double mostOfTheTune = 1.4;
        var barLength = score.BeatsPerBar * PerBeat;
        foreach (var section in score.Sections)
        {
            var start = (int)(section.StartBeat * PerBeat);
            var length = (int)(section.Beats * PerBeat);
            var energy = Math.Clamp(Enumerable.Range(start, length).Average(place => _accents[place]) / 2.2, 0.7, 1.2);
            for (var bar = start; bar < start + length; bar += barLength)
            {
                var wanted = style.PerSecond * Sixteenth((double)bar / PerBeat) * barLength * energy;
                var places = Enumerable.Range(bar, barLength)
                    .Where(place => place % Grid(place / PerBeat, style) == 0 && _accents[place] > 0.2 && score.Tempo.Seconds((double)place / PerBeat) > 2)
                    .OrderByDescending(place => Felt(place, (place - start) / PerBeat, style))
                    .ToList();
                var tune = places.Where(place => _accents.Melody[place] != null).Take((int)Math.Round(wanted * mostOfTheTune)).ToList();
                foreach (var place in tune.Concat(places.Except(tune).Take((int)Math.Round(wanted) - tune.Count)))
                {
                    yield return place;
                }
            }
        }
    }

    /// <summary>Quick notes gather where the wave of four bars is high, instead of lying everywhere alike.</summary>
    private double Felt(int place, int beat, Style style) =>
        _accents[place] + (place % 2 == 1 ? style.Wave[beat % style.Wave.Length] * 0.35 + place % PerBeat * 0.1 : 0);

    /// <summary>Sixteenths between two notes: more than usual where the tempo would make them too quick for the difficulty.</summary>
    private int Grid(int beat, Style style)
    {
        var grid = style.Grid;
        while (grid < PerBeat && grid * Sixteenth(beat) < ChartCheck.Gap(style.Difficulty))
        {
            grid *= 2;
        }

        return grid;
    }

    private double Sixteenth(double beat) => 60 / score.Tempo.At(beat) / PerBeat;

    /// <summary>Sixteenths that the hands need after a long note.</summary>
    private int Release(int place) => (int)Math.Ceiling(ChartCheck.ReleaseSeconds / Sixteenth((double)place / PerBeat));

    /// <summary>Every second drum roll is mashed; the others stay streams.</summary>
    private HashSet<int> AddMashes(char[] signs)
    {
        var mashed = new HashSet<int>();
        var count = 0;
        for (var place = 0; place < signs.Length; place += PerBeat)
        {
            if (!_accents.Rolls[place] || (place >= PerBeat && _accents.Rolls[place - PerBeat]) || count++ % 2 == 1)
            {
                continue;
            }

            // The roll's beat and the one before it, and a breath before what follows.
            var from = Math.Max(place - PerBeat, 0);
            for (var i = from; i < place + PerBeat; i++)
            {
                signs[i] = i == from ? 'm' : i < place + PerBeat - Release(place) ? '-' : '.';
                mashed.Add(i);
            }
        }

        return mashed;
    }

    private void AddHolds(char[] signs, Style style, HashSet<int> mashed)
    {
        var holds = 0;
        for (var place = 0; place < signs.Length; place++)
        {
            if (signs[place] != 'x' || _accents.Melody[place] is not { } note || note.Length * PerBeat * Sixteenth((double)place / PerBeat) < style.HoldSeconds)
            {
                continue;
            }

            // The easier a chart, the longer the breath after a hold; and a hold never runs into a mash.
            var breath = Math.Max(style.Grid, Release(place));
            var end = place + (int)(Math.Min(note.Length, 4) * PerBeat) - breath;
            end = Math.Min(end, Enumerable.Range(place + 1, signs.Length - place - 1).FirstOrDefault(mashed.Contains, signs.Length) - breath);
            if (end < place + 3)
            {
                continue;
            }

            for (var i = place + 1; i < Math.Min(end + breath, signs.Length); i++)
            {
                signs[i] = i < end ? '-' : '.';
            }

            if (style.Both && holds++ % 3 == 2)
            {
                signs[place] = 'h';
            }
        }
    }

    /// <summary>A flick takes the last note before a breath, once in two bars at most, or in four where they are still new.</summary>
    private void AddFlicks(char[] signs, Style style)
    {
        var last = -100;
        var bars = style.Both ? 2 : 4;
        for (var place = 0; place < signs.Length; place++)
        {
            var isHeld = place + 1 < signs.Length && signs[place + 1] == '-';
            if (signs[place] == 'x' && !isHeld && Next(signs, place) - place >= PerBeat * 1.5 / style.PerSecond * 2 && place - last >= bars * score.BeatsPerBar * PerBeat
                && place % (bars * score.BeatsPerBar * PerBeat) >= (bars - 1) * score.BeatsPerBar * PerBeat)
            {
                signs[place] = style.Sides ? '<' : '^';
                last = place;
            }
        }
    }

    /// <summary>Both hands fall on the crashes, and on every second bar of a full section.</summary>
    private void AddBoth(char[] signs)
    {
        for (var place = 0; place < signs.Length; place++)
        {
            var isHeld = place + 1 < signs.Length && signs[place + 1] == '-';
            var isStrong = _accents.Crash[place] || (place % (2 * score.BeatsPerBar * PerBeat) == 0 && _accents[place] > 7);
            if (signs[place] == 'x' && !isHeld && isStrong && Next(signs, place) - place >= 2 && (place < 2 || (signs[place - 1] is '.' && signs[place - 2] is '.' or 'x')))
            {
                signs[place] = 'X';
            }
        }
    }

    /// <summary>Quick notes go from hand to hand; slow ones follow the melody, high to the right.</summary>
    private void AddSides(char[] signs)
    {
        var hand = 'r';
        var before = -100;
        var pitch = 0.0;
        for (var place = 0; place < signs.Length; place++)
        {
            if (signs[place] is '.' or '-')
            {
                before = signs[place] == '-' ? place : before;
                continue;
            }

            var sung = _accents.Melody[place]?.Pitches[0] ?? pitch;
            var isQuick = place - before <= 2;
            hand = isQuick || sung == pitch ? (hand == 'r' ? 'l' : 'r') : sung > pitch ? 'r' : 'l';
            if (signs[place] == 'x')
            {
                signs[place] = hand;
            }
            else if (signs[place] is '<' or '>')
            {
                signs[place] = hand == 'l' ? '<' : '>';
            }

            (before, pitch) = (place, sung);
        }
    }

    /// <summary>Takes away what the first press after a rest would reach too early.</summary>
    private static void ThinAfterRests(SongScore score, char[] signs)
    {
        var last = -100.0;
        for (var place = 0; place < signs.Length; place++)
        {
            if (signs[place] is '.' or '-')
            {
                continue;
            }

            var end = place + 1;
            while (end < signs.Length && signs[end] == '-')
            {
                end++;
            }

            var endsWithPress = signs[place] == 'h' && Seconds(end) - Seconds(place) >= ChartCheck.RestSeconds;
            if (endsWithPress || Seconds(place) - last >= ChartCheck.RestSeconds)
            {
                var press = endsWithPress ? end : place;
                for (var next = press + 1; next < signs.Length && Seconds(next) - Seconds(press) < ChartCheck.ReachSeconds; next++)
                {
                    signs[next] = signs[next] == '-' ? '-' : '.';
                }
            }

            last = Seconds(signs[place] == 'm' || endsWithPress ? end : place);
        }

        double Seconds(int place) => score.Tempo.Seconds(score.Swung((double)place / PerBeat));
    }

    /// <summary>Taps that call a card's skill, until they are written.</summary>
    private static readonly Dictionary<char, char> SkillTaps = new() { ['x'] = 's', ['l'] = 'L', ['r'] = 'R', ['X'] = 'B' };

    /// <summary>Every card of the deck behind the leader is called once, on the first beat of a bar.</summary>
    private void AddSkills(char[] signs)
    {
        double[] shares = [0.14, 0.33, 0.52, 0.7];
        foreach (var share in shares)
        {
            var bar = score.BeatsPerBar * PerBeat;
            for (var place = (int)(signs.Length * share) / bar * bar; place < signs.Length; place += bar)
            {
                if (SkillTaps.TryGetValue(signs[place], out var called) && signs[place + 1] != '-')
                {
                    signs[place] = called;
                    break;
                }
            }
        }
    }

    /// <summary>Who listens finds something more to tap where the others rest.</summary>
    private void AddExtras(char[] signs)
    {
        const double clearSeconds = 0.24;
        var apart = 6 * score.BeatsPerBar * PerBeat;
        for (int place = PerBeat * score.BeatsPerBar * 4, last = -apart; place < signs.Length; place += 2)
        {
            var clear = (int)Math.Ceiling(clearSeconds / Sixteenth((double)place / PerBeat));
            var around = signs.AsSpan(Math.Max(place - clear, 0), Math.Min(2 * clear + 1, signs.Length - Math.Max(place - clear, 0)));
            if (place - last >= apart && _accents[place] > 1 && around.IndexOfAnyExcept('.') < 0)
            {
                (signs[place], last) = ('a', place);
            }
        }
    }

    /// <summary>The place of the next note.</summary>
    private static int Next(char[] signs, int place)
    {
        do
        {
            place++;
        }
        while (place < signs.Length && (signs[place] is '.' or '-'));

        return place;
    }

    private void WriteSection(StringBuilder text, Section section, char[] signs)
    {
        const int barsInLine = 4;
        for (var beat = 0; beat < section.Beats; beat++)
        {
            if (beat % (score.BeatsPerBar * barsInLine) == 0)
            {
                text.Append(beat > 0 ? "\n" : "").Append($"  {section.Name,-9}");
            }
            else if (beat % score.BeatsPerBar == 0)
            {
                text.Append(" |");
            }

            text.Append(' ').Append(Word(signs.AsSpan((int)(section.StartBeat + beat) * PerBeat, PerBeat)));
        }

        text.AppendLine();
    }

    /// <summary>The shortest word that says the same.</summary>
    private static string Word(ReadOnlySpan<char> signs)
    {
        var word = signs.ToString();
        while (word.Length > 1 && Enumerable.Range(0, word.Length / 2).All(i => word[2 * i + 1] == '.' || (word[2 * i] == '-' && word[2 * i + 1] == '-')))
        {
            // A hold that ends between two signs needs both.
            if (Enumerable.Range(0, word.Length / 2).Any(i => word[2 * i] == '-' && word[2 * i + 1] == '.'))
            {
                break;
            }

            word = string.Concat(Enumerable.Range(0, word.Length / 2).Select(i => word[2 * i]));
        }

        return SkillTaps.Aggregate(word, (text, tap) => text.Replace(tap.Value.ToString(), tap.Key + "!", StringComparison.Ordinal));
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
