using System.Collections.Concurrent;
using System.Numerics;
using SharpGLTF.Schema2;
using SharpGLTF.Validation;

namespace Tempolane.Songs.Shows;

/// <summary>Knows where the heads of the heroes are while they dance: a move can carry one half a step to the side.</summary>
internal sealed class DancingHeads(ShowText show)
{
    private const int StepsPerBeat = 8;

    /// <summary>From the joint of the head to its middle, and the height of that at rest.</summary>
    private const float MiddleAboveJoint = 0.2f, RestHeight = 1.366f;

    private static readonly Lazy<ModelRoot> Motions = new(() => ModelRoot.Load(Path.Combine(Folders.Assets("models"), "Dances.glb"), ValidationMode.Skip));
    private static readonly ConcurrentDictionary<string, Vector3[]> Ways = new();

    private readonly List<Cue>[] _moves = [.. Enumerable.Range(0, ShowText.Heroes).Select(hero => DanceWriter.Moves(show, hero))];

    /// <summary>The point of the stage, to the audience's right, up and away from it, above which the hero's head is as if it stood there.</summary>
    public Vector3 FootAt(double second, int hero)
    {
        var (place, move) = (DanceWriter.PlaceAt(show, second, hero), _moves[hero][Math.Max(_moves[hero].FindLastIndex(cue => cue.Start <= second + 1e-6), 0)]);
        var way = Ways.GetOrAdd(DanceWriter.ClipOf(move.Word), WayOf);
        return new Vector3(place.X, 0, place.Y) + way[(int)(Math.Max(DanceWriter.BeatAt(show, move, hero, second), 0) * StepsPerBeat) % way.Length];
    }

    public static bool CanDance(string clip)
    {
        lock (Motions)
        {
            return Motions.Value.LogicalAnimations.Any(animation => animation.Name == clip);
        }
    }

    private static Vector3[] WayOf(string clip)
    {
        lock (Motions)
        {
            var motion = Motions.Value.LogicalAnimations.First(animation => animation.Name == clip);
            var head = Motions.Value.LogicalNodes.First(node => node.Name == "Head");
            return [.. Enumerable.Range(0, (int)Math.Round(motion.Duration * StepsPerBeat)).Select(step =>
            {
                var middle = Vector3.Transform(new Vector3(0, MiddleAboveJoint, 0), head.GetWorldMatrix(motion, (float)step / StepsPerBeat));
                return new Vector3(middle.X, middle.Y - RestHeight, -middle.Z);
            })];
        }
    }
}
