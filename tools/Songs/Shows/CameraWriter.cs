using System.Globalization;
using System.Numerics;
using System.Xml.Linq;
using static Tempolane.Songs.Shows.ShowXml;

namespace Tempolane.Songs.Shows;

/// <summary>Writes the camera timeline. The camera hangs on its target, so a shot is a point to look at, a direction and a distance.</summary>
internal sealed class CameraWriter(ShowText show)
{
    /// <summary>The live widens every view by this much in a window of 16:9.</summary>
    private const double Widening = 1.15;

    /// <summary>Share of the picture's height by which the target stands above the middle, clear of the lane.</summary>
    private const double Lift = 0.08;

    /// <summary>Heroes turn their heads to a camera that shows less than this height.</summary>
    private const double CloseHeight = 3.5;

    /// <summary>Degrees a unit by which a shot around a hero at the side turns inwards, to keep the monitor behind them.</summary>
    private const double InwardTurn = 7;

    public XElement Write()
    {
        var shots = show.Cues("shots").ConvertAll(Read);
        var leadPlaces = show.Cues("formation").SelectMany(cue => DanceWriter.PlaceOf(show, cue.Word, 0) is var place ? new[] { Key(cue.Start, place.X, 1.35, place.Y), Key(cue.End - Fade, place.X, 1.35, place.Y) } : []);
        return Timeline(show.Length,
        [
            ShotTrack("CameraTarget", shots, shot => [shot.Curve("Position", view => [view.Target.X, view.Target.Y, view.Target.Z]), shot.Curve("Rotation", view => [view.Pitch, view.Yaw, view.Roll])]),
            ShotTrack("MainCamera", shots, shot => [shot.Curve("Position", view => [0, -Lift * view.Height, -shot.Distance(view)]), Curve("", "Camera.FieldOfView", [Key(0, shot.Lens)])]),
            CurvesTrack("ScreenCharaCameraTarget", Curve("", "Position", leadPlaces)),
            ShotTrack("ScreenCharaCamera", shots, LeadOnMonitor),
            Track("SharedPostProcessingAnimationTrack", shots.Select(Focus), Set("name", "DofTrack"), Set("type", "DepthOfField")),
            .. Enumerable.Range(1, ShowText.Heroes).Select(hero => CurvesTrack($"CharaLookAt{hero}", Curve("", "LookAtIKController._headWeight",
                shots.SelectMany(shot => new[] { shot.Cue.Start, shot.Cue.End - 0.01 }.Select(second => Key(second, shot.To.Height < CloseHeight ? 0.4 : 0.08)))))),
        ]);
    }

    private static XElement ShotTrack(string name, List<Shot> shots, Func<Shot, XElement[]> curves) => Track("AnimationTrack",
        shots.Select(shot => Clip("AnimationTrackClip", shot.Cue.Start, shot.Cue.End, new XElement("Animation", new XElement("Tracks", curves(shot))))), Set("name", name));

    /// <summary>The monitor shows the lead in the half that the real one does not hide in this shot, slowly coming nearer.</summary>
    private static XElement[] LeadOnMonitor(Shot shot)
    {
        var side = shot.From.Yaw + shot.To.Yaw >= 0 ? 1 : -1;
        return [Curve("", "Position", [Key(0, 0.1 * side, 0, -3.4), Key(shot.Cue.Duration, 0.15 * side, 0, -3)]), Curve("", "Rotation", [Key(0, 0, 10 * side, 0)])];
    }

    private static XElement Focus(Shot shot) => Clip("SharedPostProcessingAnimation", shot.Cue.Start, shot.Cue.End, new XElement("depthOfField",
        Set("focusDistance", (shot.Distance(shot.From) + shot.Distance(shot.To)) / 2), Set("aperture", shot.To.Height < CloseHeight ? 2.4 : 11)));

    /// <summary>"close:2" takes the shot around the place of hero 2; "left'" takes it from the other side.</summary>
    private Shot Read(Cue cue)
    {
        var parts = cue.Word.TrimEnd('\'').Split(':');
        var numbers = show.Stage("shots").Numbers(parts[0]);
        var side = cue.Word.EndsWith('\'') ? -1 : 1;
        return numbers.Length == 15 ? new Shot(cue, numbers[0], ViewAt(1, OriginAt(cue.Start)), ViewAt(8, OriginAt(cue.End))) : throw new FormatException($"the shot {parts[0]} needs a lens and two views of seven numbers");

        Vector2 OriginAt(double second) => parts is [_, var hero]
            ? DanceWriter.PlaceOf(show, show.Cues("formation").FindLast(place => place.Start <= second + 1e-6).Word, int.Parse(hero, CultureInfo.InvariantCulture) - 1)
            : default;

        View ViewAt(int at, Vector2 origin) => new(new Vector3(numbers[at] * side + origin.X, numbers[at + 1], numbers[at + 2] + origin.Y), numbers[at + 3] * side - origin.X * InwardTurn, numbers[at + 4], numbers[at + 5] * side, numbers[at + 6]);
    }

    /// <param name="Height">How much of the stage fits from the bottom to the top of the picture, at the target.</param>
    private sealed record View(Vector3 Target, double Yaw, double Pitch, double Roll, double Height);

    private sealed record Shot(Cue Cue, double Lens, View From, View To)
    {
        public double Distance(View view) => view.Height / (2 * Widening * Math.Tan(double.DegreesToRadians(Lens / 2)));

        public XElement Curve(string value, Func<View, double[]> read) => ShowXml.Curve("", value, [Key(0, read(From)), Key(Cue.Duration, read(To)) + ":OutSine"]);
    }
}
