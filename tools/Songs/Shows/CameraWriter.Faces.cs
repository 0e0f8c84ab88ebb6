using System.Globalization;
using System.Numerics;

namespace Tempolane.Songs.Shows;

// Says in which shots the display, the lane or the edge of the picture covers a face.
internal sealed partial class CameraWriter
{
    private const float Aspect = 16 / 9f;
    private const int Looks = 8;

    /// <summary>From the chin to the brow, and with all hair.</summary>
    private static readonly Part Face = new(1.08f, 1.62f, 0.5f), Head = new(1, 1.9f, 0.85f);

    /// <summary>Share of a face that may be covered.</summary>
    private const float Bearable = 0.3f;

    /// <summary>Share of the picture's height that the face of somebody may fill who only stands by.</summary>
    private const float LargestBystander = 0.4f;

    /// <summary>What stands before the stage in a live, as shares of the picture from its upper left corner.</summary>
    private static readonly (string Name, Area Area)[] Covers =
    [
        ("the combo", new(0.865f, 0.12f, 0.985f, 0.235f)),
        ("the score", new(0, 0, 0.32f, 0.11f)),
        ("a skill's card", new(0, 0.125f, 0.175f, 0.28f)),
        ("the lane", new(0, 0.745f, 1, 1)),
    ];

    public IEnumerable<string> Faults()
    {
        foreach (var shot in Shots())
        {
            var worst = new Dictionary<string, float>();
            for (var look = 0; look < Looks; look++)
            {
                foreach (var (fault, share) in At(shot, ShareOf(look)))
                {
                    worst[fault] = Math.Max(worst.GetValueOrDefault(fault), share);
                }
            }

            foreach (var (fault, share) in worst.Where(pair => pair.Value > Bearable))
            {
                yield return string.Create(CultureInfo.InvariantCulture, $"{show.Score.Name} {shot.Cue.Section.Music.Name}, {shot.Cue.Word} at {shot.Cue.Start:0.0} s: {fault} ({share:0%})");
            }
        }
    }

    private IEnumerable<(string Fault, float Share)> At(Shot shot, double share)
    {
        var lens = new Lens(shot, share);
        for (var hero = 0; hero < ShowText.Heroes; hero++)
        {
            if (lens.LooksBack || lens.Find(Foot(shot, share, hero), Face) is not { } face)
            {
                continue;
            }

            foreach (var (name, cover) in Covers)
            {
                // A face that is out of the picture anyway is covered by nothing.
                if (face.ShareIn(cover) is > 0 and var covered && (hero == shot.Hero || face.ShareIn(Area.Picture) > 0.6f))
                {
                    yield return ($"{name} covers the face of hero {hero + 1}", covered);
                }
            }

            if (shot.Hero >= 0 && hero != shot.Hero && face.Height > LargestBystander && face.ShareIn(Area.Picture) > 0.1f)
            {
                yield return ($"hero {hero + 1} stands right before the camera", 1);
            }

            if (hero == shot.Hero)
            {
                yield return ($"the picture cuts hero {hero + 1}", 1 - face.ShareIn(Area.Picture));
            }
        }
    }

    private Vector3 Foot(Shot shot, double share, int hero) =>
        DanceWriter.PlaceAt(show, double.Lerp(shot.Cue.Start, shot.Cue.End, share), hero) is var place ? new Vector3(place.X, 0, place.Y) : default;

    private static float Radians(double degrees) => (float)double.DegreesToRadians(degrees);

    private readonly record struct Area(float Left, float Top, float Right, float Bottom)
    {
        public static Area Picture { get; } = new(0, 0, 1, 1);

        public float Height => Bottom - Top;

        public float ShareIn(Area other) =>
            Math.Max(Math.Min(Right, other.Right) - Math.Max(Left, other.Left), 0) * Math.Max(Math.Min(Bottom, other.Bottom) - Math.Max(Top, other.Top), 0) / ((Right - Left) * (Bottom - Top));
    }

    /// <summary>What a shot shows at one moment, with shares of the picture to the right and down.</summary>
    private readonly struct Lens(Shot shot, double share)
    {
        private readonly View _view = shot.At(share);
        private readonly float _distance = (float)shot.At(share).Distance(shot.Lens);
        private readonly Quaternion _turn = TurnOf(shot.At(share));

        public bool LooksBack => Math.Cos(Radians(_view.Yaw)) < 0.3;

        /// <summary>Where a part of the hero is who stands there; null right before or behind the camera.</summary>
        public Area? Find(Vector3 foot, Part part)
        {
            var (low, high) = (Seen(foot + new Vector3(0, part.Low, 0)), Seen(foot + new Vector3(0, part.High, 0)));
            if (low.Z < 0.5f || high.Z < 0.5f)
            {
                return null;
            }

            var half = Math.Abs(low.Y - high.Y) * part.Width / (part.High - part.Low) / 2 / Aspect;
            return new Area(Math.Min(low.X, high.X) - half, Math.Min(low.Y, high.Y), Math.Max(low.X, high.X) + half, Math.Max(low.Y, high.Y));
        }

        private static Quaternion TurnOf(View view) => Quaternion.Inverse(Quaternion.CreateFromYawPitchRoll(Radians(view.Yaw), Radians(view.Pitch), Radians(view.Roll)));

        private Vector3 Seen(Vector3 point)
        {
            var local = Vector3.Transform(point - _view.Target, _turn) + new Vector3(0, (float)(Lift * _view.Height), _distance);
            var half = local.Z * (float)_view.Height / (2 * _distance);
            return new Vector3(0.5f + local.X / half / Aspect / 2, 0.5f - local.Y / half / 2, local.Z);
        }
    }

    /// <summary>A part of a hero by its heights above the floor.</summary>
    private readonly record struct Part(float Low, float High, float Width);
}
