using System.Globalization;
using System.Numerics;

namespace Tempolane.Songs.Shows;

// Says in which shots the display, the lane or the edge of the picture covers a face.
internal sealed partial class CameraWriter
{
    private const float Aspect = 16 / 9f;
    private const int Looks = 16;

    /// <summary>From the chin to the brow, and with all hair.</summary>
    private static readonly Part Face = new(1.08f, 1.62f, 0.56f), Head = new(1, 2.08f, 1);

    /// <summary>What the hero wears or combs up: a close shot that cuts it looks like a mistake.</summary>
    private static readonly Part Hat = new(1.62f, 2, 0.56f);

    /// <summary>From the waist to the chin: what a close shot shows of its hero besides the face.</summary>
    private static readonly Part Chest = new(0.62f, 1.08f, 0.5f);

    /// <summary>Share of a face that may be covered.</summary>
    private const float Bearable = 0.3f;

    /// <summary>Share of the picture's height that the face of somebody may fill who only stands by.</summary>
    private const float LargestBystander = 0.4f;

    /// <summary>Points of the picture, across and down, at which the set is looked for, and how near it is in the way: a share of the distance to what the shot shows.</summary>
    private const int Across = 8, Down = 5;
    private const float InTheWay = 0.5f;

    public IEnumerable<string> Faults()
    {
        foreach (var (shot, window) in Shots().SelectMany(shot => Window.All.Select(window => (shot, window))))
        {
            var covered = Enumerable.Range(0, Looks).SelectMany(look => At(shot, ShareOf(look), window)).Where(fault => fault.Share > Bearable).GroupBy(fault => fault.Name)
                .Select(fault => string.Create(CultureInfo.InvariantCulture, $"{fault.Key} ({fault.Max(one => one.Share):0%})"));
            foreach (var fault in covered.Concat(Lasting(shot, window)))
            {
                yield return string.Create(CultureInfo.InvariantCulture, $"{show.Score.Name} {shot.Cue.Section.Music.Name}, {shot.Cue.Word} at {shot.Cue.Start:0.0} s in {window.Name}: {fault}");
            }
        }
    }

    private IEnumerable<(string Name, float Share)> At(Shot shot, double share, Window window)
    {
        var lens = new Lens(shot, share);
        yield return ("the set stands right before the camera", SetBefore(lens));
        for (var hero = 0; hero < ShowText.Heroes; hero++)
        {
            var foot = HeadFoot(shot, share, hero);
            if (hero != shot.Hero && lens.IsBlockedBy(foot))
            {
                yield return ($"hero {hero + 1} stands right before the camera", 1);
            }

            if (lens.LooksBack || lens.Find(foot, Face) is not { } usual)
            {
                continue;
            }

            var face = window.Place(usual);
            var seen = face.ShareIn(Area.Picture);
            foreach (var (name, cover) in window.Covers)
            {
                // A face that is out of the picture anyway is covered by nothing.
                if (face.ShareIn(cover) is > 0 and var covered && (hero == shot.Hero || seen > 0.6f))
                {
                    yield return ($"{name} covers the face of hero {hero + 1}", covered);
                }
            }

            if (shot.Hero >= 0 && hero != shot.Hero && face.Height > LargestBystander && seen > 0.1f)
            {
                yield return ($"hero {hero + 1} stands right before the camera", 1);
            }

            if (hero == shot.Hero && lens.Find(foot, Chest) is { } chest && window.Place(chest).ShareIn(Window.Lane) is > 0 and var hidden)
            {
                yield return ($"the lane cuts hero {hero + 1} above the waist", hidden);
            }

            if (hero == shot.Hero)
            {
                yield return ($"the picture cuts hero {hero + 1}", 1 - seen);
                yield return ($"the picture cuts the hat of hero {hero + 1}", lens.Find(foot, Hat) is { } hat ? 1 - window.Place(hat).ShareIn(Area.Picture) : 0);
            }
        }
    }

    /// <summary>The share of the picture that is full of pieces near the camera.</summary>
    private float SetBefore(Lens lens)
    {
        var points = from x in Enumerable.Range(0, Across) from y in Enumerable.Range(0, Down) select lens.PointAt((x + 0.5f) / Across, Area.AboveLane.Bottom * (y + 0.5f) / Down, InTheWay);
        return points.Count(point => _pieces.Part(lens.Eye, point)) / (float)(Across * Down);
    }

    private Vector3 Foot(Shot shot, double share, int hero) =>
        DanceWriter.PlaceAt(show, double.Lerp(shot.Cue.Start, shot.Cue.End, share), hero) is var place ? new Vector3(place.X, 0, place.Y) : default;

    /// <summary>The point below a hero's head, which a dance carries away from its place.</summary>
    private Vector3 HeadFoot(Shot shot, double share, int hero) => _heads.FootAt(double.Lerp(shot.Cue.Start, shot.Cue.End, share), hero);

    private static float Radians(double degrees) => (float)double.DegreesToRadians(degrees);

    private readonly record struct Area(float Left, float Top, float Right, float Bottom)
    {
        public static Area Picture { get; } = new(0, 0, 1, 1);

        public static Area AboveLane { get; } = new(0, 0, 1, 0.745f);

        public float Height => Bottom - Top;

        public float ShareIn(Area other) =>
            Math.Max(Math.Min(Right, other.Right) - Math.Max(Left, other.Left), 0) * Math.Max(Math.Min(Bottom, other.Bottom) - Math.Max(Top, other.Top), 0) / ((Right - Left) * (Bottom - Top));
    }

    /// <summary>A shape of the game's window. Each shows what 16:9 does and, if it is wider or higher, more around it.</summary>
    private sealed class Window(string name, float width, float height, double weight)
    {
        private readonly Vector2 _usual = new(Math.Min(1, Aspect * height / width), Math.Min(1, width / height / Aspect));

        /// <summary>Stands before the windows, which are made with it.</summary>
        public static Area Lane { get; } = new(0, Area.AboveLane.Bottom, 1, 1);

        public static Window[] All { get; } = [new("16:9", 16, 9, 1), new("4:3", 4, 3, 0.35), new("21:9", 21, 9, 0.8)];

        public string Name => name;

        /// <summary>How much its pictures count, as more or fewer players see them.</summary>
        public double Weight => weight;

        /// <summary>What stands before the stage in a live, in the units of the display's layout.</summary>
        public (string Name, Area Area)[] Covers { get; } =
        [
            .. new (string Name, Area Area)[]
            {
                ("the combo", new(-293, 146, -32, 287)), ("the score", new(0, 0, 706, 195)), ("a hit's points", new(406, 195, 690, 256)),
                ("a skill's card", new(0, 153, 380, 342)), ("a button", new(-364, 36, -44, 147)),
            }.Select(cover => (cover.Name, OnPicture(cover.Area, width, height))),
            ("the lane", Lane),
        ];

        /// <summary>Where something of the usual picture is in this one.</summary>
        public Area Place(Area area) => new(0.5f + (area.Left - 0.5f) * _usual.X, 0.5f + (area.Top - 0.5f) * _usual.Y, 0.5f + (area.Right - 0.5f) * _usual.X, 0.5f + (area.Bottom - 0.5f) * _usual.Y);

        /// <summary>The layout is fitted into the window; what is left of 0 belongs to the right edge.</summary>
        private static Area OnPicture(Area area, float width, float height)
        {
            var unit = Math.Min(width / 2172, height / 1062);
            var edge = area.Left < 0 ? 1 : 0;
            return new(edge + area.Left * unit / width, area.Top * unit / height, edge + area.Right * unit / width, area.Bottom * unit / height);
        }
    }

    /// <summary>What a shot shows at one moment, with shares of the picture to the right and down.</summary>
    private readonly struct Lens(View view, double angle)
    {
        /// <summary>The depth around which the crowd stands.</summary>
        private const float StageMiddle = 2.3f;
        private const float ArmLength = 0.6f, Nearest = 1.7f;

        private readonly View _view = view;
        private readonly float _distance = (float)view.Distance(angle);
        private readonly Quaternion _turn = TurnOf(view);

        public Lens(Shot shot, double share)
            : this(shot.At(share), shot.Lens)
        {
        }

        public Vector3 Eye { get; } = view.Target + Vector3.Transform(new Vector3(0, (float)(-Lift * view.Height), -(float)view.Distance(angle)), Quaternion.Inverse(TurnOf(view)));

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

        /// <summary>Whether somebody there is so near that an arm would fill the picture.</summary>
        public bool IsBlockedBy(Vector3 foot)
        {
            var local = Vector3.Transform(foot + Vector3.UnitY - _view.Target, _turn) + new Vector3(0, 0, _distance);
            return local.Z is > -ArmLength and < Nearest && Math.Abs(local.X) - ArmLength < Math.Max(local.Z, 0) * _view.Height / (2 * _distance) * Aspect;
        }

        /// <summary>How far down in the picture something of this height stands between the stage and the camera; 1 if nothing can.</summary>
        public float FrontRow(float radius, float height)
        {
            var eye = Eye;
            var way = new Vector2(eye.X, eye.Z - StageMiddle);
            var place = Vector2.Normalize(way) * radius;
            return way.Length() > radius + 0.5f && Seen(new Vector3(place.X, height, place.Y + StageMiddle)) is { Z: > 0.5f } seen ? seen.Y : 1;
        }

        /// <summary>The point that lies behind one of the picture, at a share of the distance to the target.</summary>
        public Vector3 PointAt(float x, float y, float reach)
        {
            var half = (float)_view.Height / 2;
            return Eye + Vector3.Transform(new Vector3((x - 0.5f) * 2 * Aspect * half, (0.5f - y) * 2 * half, _distance), Quaternion.Inverse(_turn)) * reach;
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
