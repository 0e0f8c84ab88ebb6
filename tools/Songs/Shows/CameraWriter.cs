using System.Globalization;
using System.Numerics;
using System.Xml.Linq;
using static Tempolane.Songs.Shows.ShowXml;

namespace Tempolane.Songs.Shows;

/// <summary>Writes the camera timeline. The camera hangs on its target, so a shot is a point to look at, a direction and a distance.</summary>
internal sealed partial class CameraWriter(ShowText show)
{
    /// <summary>The live widens every view by this much in a window of 16:9.</summary>
    private const double Widening = 1.15;

    /// <summary>Share of the picture's height by which the target stands above the middle, clear of the lane.</summary>
    private const double Lift = 0.08;

    /// <summary>Heroes turn their heads to a camera that shows less than this height.</summary>
    private const double CloseHeight = 3.5;

    /// <summary>Degrees a unit by which a shot around a hero at the side turns inwards, to keep the monitor behind them.</summary>
    private const double InwardTurn = 7;

    /// <summary>Seconds between two keys of a shot that follows no straight line.</summary>
    private const double FollowStep = 0.2;

    /// <summary>Seconds over which the monitor's camera averages the way of the lead, so that it does not nod with every step.</summary>
    private const double CalmSeconds = 0.8;

    /// <summary>Between chest and face, so that a hat still fits on the monitor.</summary>
    private const double HeightOnMonitor = 1.4;

    private readonly DancingHeads _heads = new(show);
    private readonly StagePieces _pieces = new(int.Parse(show.Score.VersionOf ?? show.Score.Name, CultureInfo.InvariantCulture));
    private List<Shot>? _shots;

    public XElement Write()
    {
        var shots = Shots();
        return Timeline(show.Length,
        [
            ShotTrack("CameraTarget", shots, shot => [shot.Curve("Position", view => [view.Target.X, view.Target.Y, view.Target.Z]), shot.Curve("Rotation", view => [view.Pitch, view.Yaw, view.Roll])]),
            ShotTrack("MainCamera", shots, shot => [shot.Curve("Position", view => [0, -Lift * view.Height, -view.Distance(shot.Lens)]), Curve("", "Camera.FieldOfView", [Key(0, shot.Lens)]), Curve("", "LaneApron._strength", [Key(0, WantsApron(shot) ? 1 : 0)])]),
            CurvesTrack("ScreenCharaCameraTarget", Curve("", "Position", WayOfLead())),
            ShotTrack("ScreenCharaCamera", shots, shot => [Curve("", "Position", [Key(0, 0, 0, -3.8), Key(shot.Cue.Duration, 0, 0, -3.5)])]),
            Track("SharedPostProcessingAnimationTrack", shots.Select(Focus), Set("name", "DofTrack"), Set("type", "DepthOfField")),
            .. Enumerable.Range(1, ShowText.Heroes).Select(hero => CurvesTrack($"CharaLookAt{hero}", Curve("", "LookAtIKController._headWeight",
                shots.SelectMany(shot => new[] { shot.Cue.Start, shot.Cue.End - 0.01 }.Select(second => Key(second, shot.To.Height < CloseHeight ? 0.4 : 0.08)))))),
        ]);
    }

    private List<Shot> Shots() => _shots ??= [.. show.Cues("shots").AsParallel().AsOrdered().Select(cue => Framed(Read(cue)))];

    private static XElement ShotTrack(string name, List<Shot> shots, Func<Shot, XElement[]> curves) => Track("AnimationTrack",
        shots.Select(shot => Clip("AnimationTrackClip", shot.Cue.Start, shot.Cue.End, new XElement("Animation", new XElement("Tracks", curves(shot))))), Set("name", name));

    /// <summary>Keeps the lead in the middle of the monitor, as long as it shows them. Curves need a point, also in a show that never does.</summary>
    private IEnumerable<string> WayOfLead()
    {
        const int samples = 8;
        return show.ScreenCues("lead").SelectMany(cue => Enumerable.Range(0, (int)Math.Ceiling(cue.Duration / FollowStep) + 1).Select(step =>
        {
            var second = cue.Start + step * FollowStep;
            var middle = Enumerable.Range(0, samples).Aggregate(Vector3.Zero, (sum, sample) => sum + _heads.FootAt(second + ((sample + 0.5) / samples - 0.5) * CalmSeconds, 0)) / samples;
            return Key(second, middle.X, middle.Y + HeightOnMonitor, middle.Z);
        })).DefaultIfEmpty(Key(0, 0, HeightOnMonitor, 0));
    }

    private static XElement Focus(Shot shot) => Clip("SharedPostProcessingAnimation", shot.Cue.Start, shot.Cue.End, new XElement("depthOfField",
        Set("focusDistance", (shot.From.Distance(shot.Lens) + shot.To.Distance(shot.Lens)) / 2), Set("aperture", shot.To.Height < CloseHeight ? 2.4 : 11)));

    /// <summary>The name of a shot, and the number of the hero whom it is about, if there is one.</summary>
    public static string[] PartsOf(string shot) => shot.TrimEnd('\'').Split(':');

    /// <summary>"close:2" takes the shot around hero 2 and follows it to its next place; "left'" takes it from the other side.</summary>
    private Shot Read(Cue cue)
    {
        var parts = PartsOf(cue.Word);
        var numbers = show.Stage("shots").Numbers(parts[0]);
        var side = cue.Word.EndsWith('\'') ? -1 : 1;
        var hero = parts is [_, var number] ? int.Parse(number, CultureInfo.InvariantCulture) - 1 : -1;
        var places = new Dictionary<double, Vector2>();
        return numbers.Length == 15 ? new Shot(cue, numbers[0], ViewAt(1), ViewAt(8), hero, second => hero < 0 ? default : PlaceAt(second))
            : throw new FormatException($"the shot {parts[0]} needs a lens and two views of seven numbers");

        // The search for the best views asks for the same few seconds again and again.
        Vector2 PlaceAt(double second) => places.TryGetValue(second, out var place) ? place : places[second] = DanceWriter.PlaceAt(show, second, hero);

        View ViewAt(int at) => new(new Vector3(numbers[at] * side, numbers[at + 1], numbers[at + 2]), numbers[at + 3] * side, numbers[at + 4], numbers[at + 5] * side, numbers[at + 6]);
    }

    /// <param name="Height">How much of the stage fits from the bottom to the top of the picture, at the target.</param>
    private readonly record struct View(Vector3 Target, double Yaw, double Pitch, double Roll, double Height)
    {
        public double Distance(double lens) => Height / (2 * Widening * Math.Tan(double.DegreesToRadians(lens / 2)));

        public double EyeHeight(double lens) => Target.Y - Lift * Height + Distance(lens) * Math.Sin(double.DegreesToRadians(Pitch));
    }

    /// <param name="Hero">The hero whom the shot is about, or -1.</param>
    /// <param name="Origin">Where the shot's own middle is at a second of the song.</param>
    private sealed record Shot(Cue Cue, double Lens, View From, View To, int Hero, Func<double, Vector2> Origin)
    {
        /// <summary>By what the views between the first and the last one leave the straight way, at most in its middle.</summary>
        public Change Detour { get; init; } = Change.None;

        /// <summary>The view at a share of the shot.</summary>
        public View At(double share)
        {
            var (eased, origin) = (Math.Sin(share * Math.PI / 2), Origin(double.Lerp(Cue.Start, Cue.End, share)));
            var view = new View(Vector3.Lerp(From.Target, To.Target, (float)eased) + new Vector3(origin.X, 0, origin.Y), double.Lerp(From.Yaw, To.Yaw, eased) - origin.X * InwardTurn,
                double.Lerp(From.Pitch, To.Pitch, eased), double.Lerp(From.Roll, To.Roll, eased), double.Lerp(From.Height, To.Height, eased));
            return Detour == Change.None ? view : Detour.Times(4 * eased * (1 - eased)).Of(view);
        }

        /// <summary>Two keys are enough unless the hero travels meanwhile or the camera makes a detour.</summary>
        public XElement Curve(string value, Func<View, double[]> read)
        {
            var steps = (int)Math.Ceiling(Cue.Duration / FollowStep);
            var bends = Detour != Change.None || Hero >= 0 && Enumerable.Range(1, steps).Any(step => Origin(double.Lerp(Cue.Start, Cue.End, (double)step / steps)) != Origin(Cue.Start));
            return ShowXml.Curve("", value, bends
                ? Enumerable.Range(0, steps + 1).Select(step => Key(Cue.Duration * step / steps, read(At((double)step / steps))))
                : [Key(0, read(At(0))), Key(Cue.Duration, read(At(1))) + ":OutSine"]);
        }
    }
}
