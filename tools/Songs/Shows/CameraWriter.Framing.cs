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

    /// <summary>By what the first and the last view then change, each for itself, as long as the shot gains by it.</summary>
    private static readonly Change[] Steps = [new(-3.5, 0, 0, 1), new(3.5, 0, 0, 1), new(0, -0.125f, 0, 1), new(0, 0.125f, 0, 1), new(0, 0, -0.02f, 1), new(0, 0, 0.02f, 1), new(0, 0, 0, 0.94), new(0, 0, 0, 1 / 0.94)];

    /// <summary>The song's name on the monitor, from its first letters to the end of a short one.</summary>
    private static readonly (Vector3 Foot, Part Part) SongName = (new Vector3(0.2f, 0, 4.9f), new Part(3.53f, 3.93f, 1.8f));

    /// <summary>A face and the room below it into which it bobs in a dance.</summary>
    private static readonly Part DancingFace = new(0.97f, 1.62f, 0.5f);

    /// <summary>Legs that go on below the lane look cut off.</summary>
    private static readonly (Part Part, Area Area) LegsBelowLane = (new(0, 0.6f, 0.4f), new(0, 0.87f, 1, 1));

    private Shot Framed(Shot shot)
    {
        var feet = Enumerable.Range(0, Looks).Select(look => Enumerable.Range(0, ShowText.Heroes).Select(hero => Foot(shot, ShareOf(look), hero)).ToArray()).ToArray();
        var best = Changes.Select(change => Judged(change, change)).MinBy(choice => choice.Cost);
        while (true)
        {
            var next = Steps.Where(step => (best.From + step).IsSmall && (best.To + step).IsSmall)
                .SelectMany(step => new[] { Judged(best.From + step, best.To), Judged(best.From, best.To + step), Judged(best.From + step, best.To + step) }).MinBy(choice => choice.Cost);
            if (next.Cost > best.Cost - 1e-4)
            {
                return Changed(best.From, best.To);
            }

            best = next;
        }

        Shot Changed(Change from, Change to) => shot with { From = from.Of(shot.From), To = to.Of(shot.To) };

        (Change From, Change To, double Cost) Judged(Change from, Change to) => (from, to, Blemish(Changed(from, to), feet) + (from.Price(shot) + to.Price(shot)) / 2);
    }

    /// <summary>How much of the heroes and of the song's name is cut or covered on average; large heads count more.</summary>
    private static double Blemish(Shot shot, Vector3[][] feet)
    {
        var sum = 0.0;
        for (var look = 0; look < Looks; look++)
        {
            var lens = new Lens(shot, ShareOf(look));
            if (!lens.LooksBack && lens.Find(SongName.Foot, SongName.Part) is { } name)
            {
                var seen = name.ShareIn(Area.Picture);
                sum += 2 * seen * (1 - seen);
            }

            for (var hero = 0; hero < ShowText.Heroes; hero++)
            {
                if (lens.Find(feet[look][hero], Head) is not { } head || lens.Find(feet[look][hero], DancingFace) is not { } face)
                {
                    continue;
                }

                var seen = head.ShareIn(Area.Picture);
                var isSubject = hero == shot.Hero;
                sum += isSubject ? 4 * (1 - face.ShareIn(Area.Picture)) : 4 * seen * (1 - seen) * head.Height;
                sum += lens.Find(feet[look][hero], LegsBelowLane.Part) is { } legs ? legs.ShareIn(LegsBelowLane.Area) * legs.Height : 0;
                sum += Covers.Sum(cover => face.ShareIn(cover.Area)) * seen * (isSubject ? 4 : 2 * face.Height);
                sum += !isSubject && shot.Hero >= 0 && seen > 0.05 ? Math.Max(0, face.Height - LargestBystander) * 4 : 0;
            }
        }

        return sum / Looks;
    }

    private static double ShareOf(int look) => (look + 0.5) / Looks;

    /// <param name="Rise">Share of the picture's height by which everything moves down in it.</param>
    private readonly record struct Change(double Turn, float Move, float Rise, double Width)
    {
        /// <summary>A shot about one hero has to stay a close one.</summary>
        public double Price(Shot shot) => Math.Abs(Turn) / 200 + Math.Abs(Move) / 8 + Math.Abs(Rise) / 2 + Math.Abs(Math.Log(Width)) / (shot.Hero < 0 ? 3 : 0.7);

        public bool IsSmall => Math.Abs(Turn) < 25 && Math.Abs(Move) < 0.7f && Math.Abs(Rise) < 0.11f && Width is > 0.8 and < 1.5;

        public static Change operator +(Change one, Change other) => new(one.Turn + other.Turn, one.Move + other.Move, one.Rise + other.Rise, one.Width * other.Width);

        public View Of(View view) => view with { Target = view.Target + new Vector3(Move, (float)(Rise * view.Height), 0), Yaw = view.Yaw + Turn, Height = view.Height * Width };
    }
}
