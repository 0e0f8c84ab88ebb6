/*
 * Turns each animation of a loaded glTF file into an AnimationClip. The outer Read hands each
 * channel to the inner one, which picks the sampler for what the channel moves and lets Track
 * check and gather the keys. The lists order and nodes must run in parallel, because an index
 * found in one is used in the other. The nodes must be read first, as the tracks take their paths
 * and shape names from them.
 */
using System.Numerics;
using SharpGLTF.Schema2;

namespace Tempolane.Engine;

/// <summary>Reads the animations of a model file as clips that move its nodes and shapes by their names.</summary>
internal static class ModelClips
{
    /// <summary>
    /// The file counts a weight of 1 as full, while SkinnedMesh divides by 100, so a key of 0.5
    /// becomes 50.
    /// </summary>
    private const float FullWeight = 100;

    /// <summary>
    /// A channel whose node is not in the collected scene is dropped; IndexOf would give -1 for it.
    /// A clip loops only if the animation's extras say so.
    /// </summary>
    public static List<AnimationClip> Read(ModelRoot file, List<Node> order, List<ModelNode> nodes) =>
    [
        .. file.LogicalAnimations.Select(animation => new AnimationClip
        {
            Name = animation.Name ?? $"Animation{animation.LogicalIndex}",
            Length = animation.Duration,
            Loop = animation.Extras?["loop"]?.GetValue<bool>() ?? false,
            Tracks = [.. animation.Channels.Where(channel => order.Contains(channel.TargetNode)).SelectMany(channel => Read(channel, nodes, order.IndexOf(channel.TargetNode)))],
        }),
    ];

    private static IEnumerable<ClipTrack> Read(AnimationChannel channel, List<ModelNode> nodes, int node)
    {
        var path = PathOf(nodes, node);
        switch (channel.TargetNodePath)
        {
            case PropertyPath.translation:
                return [Track(path, "Position", channel.GetTranslationSampler().GetLinearKeys().Select(key => (key.Key, new Vector4(ModelReader.Flip(key.Value), 0))))];
            case PropertyPath.rotation:
                return [Track(path, AnimatedKind.Turn, channel.GetRotationSampler().GetLinearKeys().Select(key => (key.Key, ModelReader.Flip(key.Value).AsVector4())))];
            case PropertyPath.scale:
                return [Track(path, "Scale", channel.GetScaleSampler().GetLinearKeys().Select(key => (key.Key, new Vector4(key.Value, 0))))];
            // One channel holds the weights of all shapes, so it is split into a track for each.
            // The keys are put in a list first because each track runs through them again. Without
            // a mesh there are no shape names, and the channel gives no tracks.
            case PropertyPath.weights when nodes[node].Mesh is { } mesh:
                var keys = channel.GetMorphSampler().GetLinearKeys().Select(key => (key.Key, Weights: key.Value.ToArray())).ToList();
                return mesh.Shapes.Select((shape, i) => Track(path, AnimatedKind.Shape + shape.Name, keys.Select(key => (key.Key, new Vector4(key.Weights[i] * FullWeight)))));
            default:
                return [];
        }
    }

    private static SampledTrack Track(string path, string value, IEnumerable<(float Time, Vector4 Value)> keys)
    {
        var all = keys.ToList();
        // One sum tests five numbers at once, since a NaN or an infinity in any of them leaves the
        // result not finite.
        all.ForEach(key => ModelReader.RequireFinite(key.Time + key.Value.LengthSquared()));
        return new SampledTrack([.. all.Select(key => key.Time)], [.. all.Select(key => key.Value)]) { Target = path, Value = value };
    }

    /// <summary>
    /// Joins the names from the topmost node down, without the model's own root: Spine below Hips
    /// gives "Hips/Spine".
    /// </summary>
    private static string PathOf(List<ModelNode> nodes, int node) => nodes[node].Parent < 0 ? nodes[node].Name : PathOf(nodes, nodes[node].Parent) + "/" + nodes[node].Name;
}
