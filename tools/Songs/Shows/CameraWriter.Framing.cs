using System.Numerics;

namespace Tempolane.Songs.Shows;

// Turns, moves and widens a shot a little where the edge of the picture or the display would cut a head.
internal sealed partial class CameraWriter
{
    /// <summary>What a shot may change by. Each change has a price, so that a good shot stays as it was written.</summary>
    private static readonly Change[] Changes =
    [
        .. from turn in new[] { 0.0, -7, 7, -14, 14, -21, 21 }
           from move in new[] { 0, -0.25f, 0.25f, -0.5f, 0.5f }
           from width in new[] { 1, 0.88, 1.12, 1.25, 1.4 }
           select new Change(turn, move, width),
    ];

    private Shot Framed(Shot shot)
    {
        var feet = Enumerable.Range(0, Looks).Select(look => Enumerable.Range(0, ShowText.Heroes).Select(hero => Foot(shot, ShareOf(look), hero)).ToArray()).ToArray();
        return Changes.Select(change => (Shot: change.Of(shot), change.Price)).MinBy(choice => Blemish(choice.Shot, feet) + choice.Price).Shot;
    }

    /// <summary>How much of the heads is cut or covered on average; large heads count more.</summary>
    private static double Blemish(Shot shot, Vector3[][] feet)
    {
        var sum = 0.0;
        for (var look = 0; look < Looks; look++)
        {
            var lens = new Lens(shot, ShareOf(look));
            for (var hero = 0; hero < ShowText.Heroes; hero++)
            {
                if (lens.Find(feet[look][hero], Head) is not { } head || lens.Find(feet[look][hero], Face) is not { } face)
                {
                    continue;
                }

                var seen = head.ShareIn(Area.Picture);
                var isSubject = hero == shot.Hero;
                sum += isSubject ? 4 * (1 - face.ShareIn(Area.Picture)) : 4 * seen * (1 - seen) * head.Height;
                sum += Covers.Sum(cover => face.ShareIn(cover.Area)) * seen * (isSubject ? 4 : 2 * face.Height);
                sum += !isSubject && shot.Hero >= 0 && seen > 0.05 ? Math.Max(0, face.Height - LargestBystander) * 4 : 0;
            }
        }

        return sum / Looks;
    }

    private static double ShareOf(int look) => (look + 0.5) / Looks;

    private readonly record struct Change(double Turn, float Move, double Width)
    {
        public double Price => Math.Abs(Turn) / 200 + Math.Abs(Move) / 8 + Math.Abs(Math.Log(Width)) / 3;

        public Shot Of(Shot shot) => shot with { From = Of(shot.From), To = Of(shot.To) };

        private View Of(View view) => view with { Target = view.Target + new Vector3(Move, 0, 0), Yaw = view.Yaw + Turn, Height = view.Height * Width };
    }
}
