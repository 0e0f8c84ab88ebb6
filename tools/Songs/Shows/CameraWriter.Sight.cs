using System.Globalization;
using System.Numerics;

namespace Tempolane.Songs.Shows;

// Whom the viewers see whole, whom the edge of the picture cuts, and whose face is hidden behind another head.
internal sealed partial class CameraWriter
{
    /// <summary>From the chest to the brow: whoever is in the picture shows at least this.</summary>
    private static readonly Part Bust = new(0.85f, 1.7f, 0.96f);

    /// <summary>The same with some air around it.</summary>
    private static readonly Part Room = new(0.85f, 1.75f, 1.25f);

    private const float FaceHeight = 1.35f;

    /// <summary>What hides somebody behind it.</summary>
    private static readonly Part Skull = new(1, 1.8f, 0.74f), Trunk = new(0.5f, 1, 0.5f);

    /// <summary>A bust of which less is seen is outside of the picture, and one of which more is seen is whole.</summary>
    private const float Outside = 0.05f, Whole = 0.92f;

    /// <summary>Share of a face that another head may hide.</summary>
    private const float HardlyHidden = 0.35f;

    /// <summary>Seconds for which somebody may pass the edge of the picture or the head of another.</summary>
    private const double Passing = 0.6;

    private const double MomentLength = 0.1;

    /// <summary>What the viewers see of a hero at one moment.</summary>
    private enum Sight { Outside, Whole, Cut, Hidden, BehindSet }

    /// <summary>Counts how the heroes are seen, ten times a second through the whole song.</summary>
    public string Count()
    {
        var parts = Window.All.Select(window =>
        {
            var sights = Shots().SelectMany(shot => Moments(shot).SelectMany(moment => Sights(shot, moment, window))).Where(sight => sight != Sight.Outside).ToList();
            return string.Create(CultureInfo.InvariantCulture, $"{ShareOf(Sight.Cut):0.0%} cut and {ShareOf(Sight.Hidden):0.0%} hidden in {window.Name}");

            double ShareOf(Sight sight) => sights.Count(one => one == sight) / (double)sights.Count;
        });
        return $"{show.Score.Name}: of the heroes in the picture are {string.Join(", ", parts)}";
    }

    /// <summary>Who is cut or hidden for longer than somebody who only passes.</summary>
    private IEnumerable<string> Lasting(Shot shot, Window window)
    {
        var moments = Moments(shot).Select(moment => Sights(shot, moment, window)).ToArray();
        return from hero in Enumerable.Range(0, ShowText.Heroes)
               from sight in (Sight[])[Sight.Cut, Sight.Hidden, Sight.BehindSet]
               let seconds = moments.Count(moment => moment[hero] == sight) * shot.Cue.Duration / moments.Length
               where seconds > Passing
               select string.Create(CultureInfo.InvariantCulture, $"hero {hero + 1} is {sight switch { Sight.Cut => "cut by the picture", Sight.Hidden => "hidden behind others", _ => "hidden behind the set" }} for {seconds:0.0} of {shot.Cue.Duration:0.0} s");
    }

    private bool IsBehindSet(Lens lens, Vector3 foot) => _pieces.Part(lens.Eye, foot + new Vector3(0, FaceHeight, 0));

    private static IEnumerable<double> Moments(Shot shot) =>
        Math.Max(1, (int)(shot.Cue.Duration / MomentLength)) is var count ? Enumerable.Range(0, count).Select(moment => (moment + 0.5) / count) : [];

    private Sight[] Sights(Shot shot, double share, Window window)
    {
        var lens = new Lens(shot, share);
        var feet = Enumerable.Range(0, ShowText.Heroes).Select(hero => HeadFoot(shot, share, hero)).ToArray();
        var figures = feet.Select(foot => Figure.Find(lens, foot)).ToArray();
        var found = figures.OfType<Figure>().ToArray();
        return [.. figures.Select((figure, hero) => figure is not { } one ? Sight.Outside : window.Place(one.Bust).ShareIn(Area.AboveLane) switch
        {
            < Outside => Sight.Outside,
            _ when IsBehindSet(lens, feet[hero]) => Sight.BehindSet,
            < Whole => Sight.Cut,
            _ => !lens.LooksBack && one.ShareBehind(found) > HardlyHidden ? Sight.Hidden : Sight.Whole,
        })];
    }

    /// <summary>Where the parts of a hero are in the usual picture.</summary>
    private readonly record struct Figure(Area Head, Area Room, Area Bust, Area Face, Area Skull, Area Trunk)
    {
        public static Figure? Find(Lens lens, Vector3 foot) =>
            lens.Find(foot, CameraWriter.Head) is { } head && lens.Find(foot, CameraWriter.Room) is { } room && lens.Find(foot, CameraWriter.Bust) is { } bust && lens.Find(foot, CameraWriter.Face) is { } face
            && lens.Find(foot, CameraWriter.Skull) is { } skull && lens.Find(foot, CameraWriter.Trunk) is { } trunk ? new Figure(head, room, bust, face, skull, trunk) : null;

        /// <summary>How much of the face is behind the heads and bodies of others.</summary>
        public float ShareBehind(ReadOnlySpan<Figure> others)
        {
            var hidden = 0f;
            foreach (var other in others)
            {
                // The nearer one is larger.
                hidden += other.Face.Height > Face.Height ? Face.ShareIn(other.Skull) + Face.ShareIn(other.Trunk) : 0;
            }

            return Math.Min(hidden, 1);
        }
    }
}
