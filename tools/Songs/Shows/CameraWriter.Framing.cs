using System.Numerics;

namespace Tempolane.Songs.Shows;

// Turns, moves and widens a shot a little where the edge of the picture, the display or the lane would cut a hero or the song's name.
internal sealed partial class CameraWriter
{
    /// <summary>What the whole shot may change by at first. Each change has a price, so that a good shot stays as it was written.</summary>
    private static readonly Change[] Changes =
    [
        .. from turn in new[] { 0.0, -7, 7, -14, 14, -21, 21 }
           from move in new[] { 0, -0.25f, 0.25f, -0.5f, 0.5f }
           from width in new[] { 1, 0.88, 1.12, 1.25, 1.4 }
           select new Change(turn, move, 0, width),
    ];

    /// <summary>By what the first view, the last one and the way between them then change, each for itself, as long as the shot gains by it.</summary>
    private static readonly Change[] Steps = [new(-3.5, 0, 0, 1), new(3.5, 0, 0, 1), new(0, -0.125f, 0, 1), new(0, 0.125f, 0, 1), new(0, 0, -0.02f, 1), new(0, 0, 0.02f, 1), new(0, 0, 0, 0.94), new(0, 0, 0, 1 / 0.94)];

    /// <summary>
    /// By what the lens may change: a wide one, close to its hero, draws the others into the picture, and a long one leaves them out.
    /// They are tried only for a shot that costs more than the flawless.
    /// </summary>
    private static readonly double[] Lenses = [1, 1.3, 0.75, 1.6, 0.6];
    private const double Flawless = 0.06;

    /// <summary>What it costs when somebody is half cut by the edge of the picture, hidden, or right before the camera.</summary>
    private const double CutWeight = 6, HiddenWeight = 4, LastingWeight = 2, BlockedWeight = 10;

    /// <summary>Legs that go on below the lane look cut off.</summary>
    private static readonly (Part Part, Area Area) LegsBelowLane = (new(-0.05f, 0.5f, 0.5f), new(0, 0.87f, 1, 1));

    /// <summary>How much larger than the face of the hero whom a shot is about another one may be.</summary>
    private const float Outdone = 1.1f;

    /// <summary>Share of the picture's width by which the hero of a shot may be beside its middle.</summary>
    private const float Aside = 0.14f;

    /// <summary>A camera that comes lower than this above the stage's floor stands among the audience and would see only dark backs below the lane.</summary>
    private const double EyesInThePit = 0.5;

    /// <summary>A camera far out and low sees the pen lights of the first row as a bright hedge above the lane.</summary>
    private const float CrowdRadius = 6.4f, PenHeight = 0.6f, LaneTop = 0.73f;

    /// <summary>Heights at which a body may show below the lane.</summary>
    private static readonly float[] Legs = [-0.03f, 0.15f, 0.3f, 0.45f];

    /// <summary>The song's name on the monitor, where it begins beside the jacket. A long one is written smaller.</summary>
    private readonly (Vector3 Foot, Part Part) _name = Math.Min(show.Score.Title.Length * 0.17f, 3.1f) is var width ? (new Vector3(width / 2 - 0.7f, 0, 4.9f), new Part(3.53f, 3.93f, width)) : default;

    private Shot Framed(Shot shot)
    {
        var feet = Enumerable.Range(0, Looks).Select(look => Enumerable.Range(0, ShowText.Heroes).Select(hero => HeadFoot(shot, ShareOf(look), hero)).ToArray()).ToArray();
        var best = (Framing: default(Framing), Cost: double.MaxValue);
        foreach (var lens in Lenses)
        {
            if (best.Cost > Flawless && Improved(Best(Changes.Select(change => new Framing(change, Change.None, change, lens)), double.MaxValue)) is var found && found.Cost < best.Cost)
            {
                best = found;
            }
        }

        return best.Framing.Of(shot);

        (Framing Framing, double Cost) Improved((Framing Framing, double Cost) best)
        {
            while (true)
            {
                var next = Best(Steps.SelectMany(step => new Framing[]
                {
                    best.Framing with { From = best.Framing.From + step }, best.Framing with { To = best.Framing.To + step }, best.Framing with { Detour = best.Framing.Detour + step },
                    best.Framing with { From = best.Framing.From + step, To = best.Framing.To + step },
                }).Where(framing => framing.IsSmall), best.Cost);
                if (next.Cost > best.Cost - 1e-4)
                {
                    return best;
                }

                best = next;
            }
        }

        // The cheapest one below a limit. Each has to be counted only until it costs more than the best so far.
        (Framing Framing, double Cost) Best(IEnumerable<Framing> framings, double limit)
        {
            var best = (Framing: default(Framing), Cost: limit);
            foreach (var framing in framings)
            {
                var price = framing.Price(shot);
                if (price + Blemish(framing.Of(shot), feet, best.Cost - price) is var cost && cost < best.Cost)
                {
                    best = (framing, cost);
                }
            }

            return best;
        }
    }

    /// <summary>How much of the heroes and of the song's name is cut or covered on average; large heads count more. What goes beyond the limit is not counted to the end.</summary>
    private double Blemish(Shot shot, Vector3[][] feet, double limit)
    {
        var sum = 0.0;
        Span<Figure> seen = stackalloc Figure[ShowText.Heroes];
        Span<int> heroes = stackalloc int[ShowText.Heroes], cut = stackalloc int[ShowText.Heroes * Window.All.Length], hidden = stackalloc int[ShowText.Heroes];
        for (var look = 0; look < Looks; look++)
        {
            if (sum / Looks > limit)
            {
                return double.MaxValue;
            }

            var count = 0;
            var lens = new Lens(shot, ShareOf(look));
            if (!lens.LooksBack && lens.Find(_name.Foot, _name.Part) is { } name)
            {
                sum += Window.All.Sum(window => window.Weight * BlemishOfName(window, window.Place(name)));
            }

            var largest = shot.Hero < 0 ? 1 : Math.Min(LargestBystander, Outdone * lens.Find(feet[look][shot.Hero], Face)?.Height ?? 1);
            sum += 4 * Math.Max(0, LaneTop - lens.FrontRow(CrowdRadius, PenHeight));
            for (var hero = 0; hero < ShowText.Heroes; hero++)
            {
                sum += hero != shot.Hero && lens.IsBlockedBy(feet[look][hero]) ? BlockedWeight : 0;
                if (Figure.Find(lens, feet[look][hero]) is { } figure)
                {
                    var (isSubject, legs) = (hero == shot.Hero, shot.Hero < 0 ? lens.Find(feet[look][hero], LegsBelowLane.Part) : null);
                    sum += Window.All.Sum(window => window.Weight * BlemishOf(window, figure, isSubject));
                    sum += isSubject && lens.Find(feet[look][hero], Chest) is { } chest ? 2 * Window.All.Sum(window => window.Weight * window.Place(chest).ShareIn(Window.Lane)) : 0;
                    sum += (legs?.ShareIn(LegsBelowLane.Area) ?? 0) * 0.5;
                    sum += !isSubject && figure.Head.ShareIn(Area.Picture) > 0.05 ? Math.Max(0, figure.Face.Height - largest) * 6 : 0;
                    for (var window = 0; window < Window.All.Length; window++)
                    {
                        cut[window * ShowText.Heroes + hero] += Window.All[window].Place(figure.Bust).ShareIn(Area.AboveLane) is > Outside and < Whole ? 1 : 0;
                    }

                    (seen[count], heroes[count++]) = (figure, hero);
                }
            }

            for (var hero = 0; hero < count; hero++)
            {
                var behind = IsBehindSet(lens, feet[look][heroes[hero]]) ? 1 : lens.LooksBack ? 0 : seen[hero].ShareBehind(seen[..count]);
                var shown = seen[hero].Face.ShareIn(Area.AboveLane);
                sum += behind * shown * HiddenWeight * (0.3 + seen[hero].Face.Height);
                hidden[heroes[hero]] += behind > HardlyHidden && shown > Outside ? 1 : 0;
            }
        }

        // Whoever only passes the edge or another head may do so.
        var passing = Passing / 2 / shot.Cue.Duration * Looks;
        for (var i = 0; i < cut.Length; i++)
        {
            sum += LastingWeight * Window.All[i / ShowText.Heroes].Weight * Math.Max(0, cut[i] - passing);
            sum += i < hidden.Length ? LastingWeight * Math.Max(0, hidden[i] - passing) : 0;
        }

        return sum / Looks;
    }

    private static double BlemishOfName(Window window, Area name) =>
        name.ShareIn(Area.Picture) is var seen ? 2.5 * seen * (1 - seen) + 2.5 * seen * window.Covers.Sum(cover => name.ShareIn(cover.Area)) : 0;

    private static double BlemishOf(Window window, Figure figure, bool isSubject)
    {
        var (head, face, covered) = (window.Place(figure.Head), window.Place(figure.Face), 0f);
        var (seen, whole) = (head.ShareIn(Area.Picture), window.Place(figure.Room).ShareIn(Area.AboveLane));
        foreach (var (_, cover) in window.Covers)
        {
            covered += face.ShareIn(cover) + head.ShareIn(cover) / 2;
        }

        // The hero whom the shot is about belongs into its middle.
        var aside = Math.Max(0, Math.Abs(face.Left + face.Right - 1) / 2 - Aside);
        return (isSubject ? 4 * (2 - face.ShareIn(Area.Picture) - seen + aside) : CutWeight * MathF.Sqrt(whole * (1 - whole)) * (0.3 + head.Height)) + covered * seen * (isSubject ? 4 : 0.3 + 2 * face.Height);
    }

    /// <summary>
    /// The cloth below the lane hides what a window of any shape would show of heroes whom the lane cuts, and the dark of the pit.
    /// It hangs there for the whole shot: nothing may come and go beside the notes.
    /// </summary>
    private bool WantsApron(Shot shot)
    {
        return Enumerable.Range(0, Looks).Select(ShareOf).Any(share => shot.At(share).EyeHeight(shot.Lens) < EyesInThePit || Enumerable.Range(0, ShowText.Heroes).Any(hero => IsCut(new Lens(shot, share), Foot(shot, share, hero))));

        static bool IsCut(Lens lens, Vector3 foot) => Legs.Any(height => lens.Find(foot, new Part(height, height + 0.1f, 0.3f)) is { } part
            && Window.All.Any(window => window.Place(part).ShareIn(LegsBelowLane.Area) > 0));
    }

    private static double ShareOf(int look) => (look + 0.5) / Looks;

    /// <summary>By what a shot differs from how it was written.</summary>
    private readonly record struct Framing(Change From, Change Detour, Change To, double Lens)
    {
        public bool IsSmall => From.IsSmall && Detour.IsSmall && To.IsSmall;

        public double Price(Shot shot) => (From.Price(shot) + Detour.Price(shot) + To.Price(shot)) / 2 + Math.Abs(Math.Log(Lens)) / 12;

        public Shot Of(Shot shot) => shot with { From = From.Of(shot.From), To = To.Of(shot.To), Detour = Detour, Lens = shot.Lens * Lens };
    }

    /// <param name="Rise">Share of the picture's height by which everything moves down in it.</param>
    private readonly record struct Change(double Turn, float Move, float Rise, double Width)
    {
        public static Change None { get; } = new(0, 0, 0, 1);

        public bool IsSmall => Math.Abs(Turn) < 25 && Math.Abs(Move) < 0.7f && Math.Abs(Rise) < 0.11f && Width is > 0.8 and < 1.5;

        public static Change operator +(Change one, Change other) => new(one.Turn + other.Turn, one.Move + other.Move, one.Rise + other.Rise, one.Width * other.Width);

        /// <summary>A shot about one hero has to stay a close one.</summary>
        public double Price(Shot shot) => Math.Abs(Turn) / 200 + Math.Abs(Move) / 8 + Math.Abs(Rise) / 2 + Math.Abs(Math.Log(Width)) / (shot.Hero < 0 ? 3 : 0.7);

        public Change Times(double share) => new(Turn * share, (float)(Move * share), (float)(Rise * share), Math.Pow(Width, share));

        public View Of(View view) => view with { Target = view.Target + new Vector3(Move, (float)(Rise * view.Height), 0), Yaw = view.Yaw + Turn, Height = view.Height * Width };
    }
}
