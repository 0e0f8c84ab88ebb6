/*
 * Maps the value names used in clip tracks to accessors that carry every value as a Vector4, so
 * that blending code needs no knowledge of types. Named picks a kind from the built-in table, from
 * mesh shapes or from component fields, and splits off a part suffix if the whole name is unknown.
 * Find then turns an object into the target that Read and Write expect; a target from another kind
 * would fail in their casts. Pose uses the target and the kind together as a key, so kinds are
 * cached and compared by reference.
 */
using System.Numerics;

namespace Tempolane.Engine;

/// <summary>A kind of value that clips can move: how to find it on an object, read it and write it.</summary>
internal sealed class AnimatedKind(int width, Func<SceneObject, object?> find, Func<object, Vector4> read, Action<object, Vector4> write)
{
    /// <summary>A rotation as a quaternion, as models have it.</summary>
    public const string Turn = "Turn";

    /// <summary>The prefix of a blend shape's name.</summary>
    public const string Shape = "Shape.";

    /// <summary>
    /// Shared by all objects; ShapeNamed adds an entry for each new shape name.
    /// </summary>
    private static readonly Dictionary<string, AnimatedKind> Kinds = new()
    {
        ["Position"] = OfTransform(3, static t => new Vector4(t.LocalPosition, 0), static (t, v) => t.LocalPosition = v.AsVector3()),
        ["Rotation"] = OfTransform(3, static t => new Vector4(t.LocalAngles, 0), static (t, v) => t.LocalAngles = v.AsVector3(), isAngles: true),
        ["Scale"] = OfTransform(3, static t => new Vector4(t.LocalScale, 0), static (t, v) => t.LocalScale = v.AsVector3()),
        [Turn] = OfTransform(4, static t => t.LocalRotation.AsVector4(), static (t, v) => t.LocalRotation = Quaternion.Normalize(v.AsQuaternion()), isTurn: true),
        ["Place"] = OfRect(static r => r.AnchoredPosition, static (r, v) => r.AnchoredPosition = v),
        ["Size"] = OfRect(static r => r.SizeDelta, static (r, v) => r.SizeDelta = v),
        ["AnchorMin"] = OfRect(static r => r.AnchorMin, static (r, v) => r.AnchorMin = v),
        ["AnchorMax"] = OfRect(static r => r.AnchorMax, static (r, v) => r.AnchorMax = v),
        ["Pivot"] = OfRect(static r => r.Pivot, static (r, v) => r.Pivot = v),
        ["Alpha"] = new(1, static o => o.Get<AlphaGroup>() ?? o.Get<IFaded>(), static o => new Vector4(((IFaded)o).Alpha), static (o, v) => ((IFaded)o).Alpha = v.X),
        ["Color"] = new(4, static o => o.Get<ITinted>(), static o => ((ITinted)o).Color.ToVector(), static (o, v) => ((ITinted)o).Color = new Color(v)),
        ["Active"] = new(1, static o => o, static o => new Vector4(((SceneObject)o).ActiveSelf ? 1 : 0), static (o, v) => ((SceneObject)o).SetActive(v.X >= 0.5f)),
    };

    /// <summary>
    /// How many parts of the Vector4 count. Pose builds its mask of parts from this: 3 gives binary
    /// 111, so W is left out.
    /// </summary>
    public int Width => width;

    public bool IsTurn { get; private init; }

    /// <summary>Degrees, which read back between 0 and 360 whatever was written.</summary>
    public bool IsAngles { get; private init; }

    /// <summary>A discrete value that cannot be interpolated.</summary>
    public bool IsChoice { get; init; }

    public object? Find(SceneObject on) => find(on);

    public Vector4 Read(object target) => read(target);

    public void Write(object target, Vector4 value) => write(target, value);

    /// <summary>Finds the kind that a track names, and which of its parts: -1 for all.</summary>
    public static AnimatedKind? Named(string name, SceneObject on, out int part)
    {
        part = -1;
        // The whole name goes first, so "Shape.X" means a shape called X and not a part of
        // something.
        if (Kinds.TryGetValue(name, out var kind) || (kind = ShapeNamed(name)) != null || (kind = ComponentFields.KindOf(name, on)) != null)
        {
            return kind;
        }

        var dot = name.LastIndexOf('.');
        // Both sets of letters share the indices 0 to 3: "Position.Y" gives 1, and "Color.A" gives
        // 7 % 4 = 3. An unknown letter gives -1 and so no kind.
        part = dot == name.Length - 2 ? "XYZWRGBA".IndexOf(name[^1]) % 4 : -1;
        return part < 0 ? null : Named(name[..dot], on, out _);
    }

    private static AnimatedKind? ShapeNamed(string name)
    {
        if (!name.StartsWith(Shape, StringComparison.Ordinal))
        {
            return null;
        }

        var shape = name[Shape.Length..];
        // Stored even if this object has no such shape, as the mesh is only looked up in find,
        // which then returns null. One kind thus serves all meshes with that shape name.
        return Kinds[name] = new AnimatedKind(1, on => on.Get<SkinnedMesh>() is { } mesh && mesh.FindShape(shape) is >= 0 and var index ? new ShapeWeight(mesh, index) : null,
            static o => new Vector4(((ShapeWeight)o).Mesh.GetWeight(((ShapeWeight)o).Index)), static (o, v) => ((ShapeWeight)o).Mesh.SetWeight(((ShapeWeight)o).Index, v.X));
    }

    /// <summary>Interpolates two rotations along the shorter arc.</summary>
    public static Vector4 MixTurns(Vector4 from, Vector4 to, float share) => Quaternion.Slerp(from.AsQuaternion(), to.AsQuaternion(), share).AsVector4();

    private static AnimatedKind OfTransform(int width, Func<Transform, Vector4> read, Action<Transform, Vector4> write, bool isTurn = false, bool isAngles = false) =>
        new(width, static o => o.Transform, o => read((Transform)o), (o, v) => write((Transform)o, v)) { IsTurn = isTurn, IsAngles = isAngles };

    /// <summary>
    /// Null for an object without a rectangle makes Pose.Bind log a warning and skip the track.
    /// </summary>
    private static AnimatedKind OfRect(Func<RectTransform, Vector2> read, Action<RectTransform, Vector2> write) =>
        new(2, static o => o.HasRect ? o.Rect : null, o => new Vector4(read((RectTransform)o), 0, 0), (o, v) => write((RectTransform)o, v.AsVector2()));

    /// <summary>
    /// A record for its equality by value: find creates a new one each time, yet two tracks on the
    /// same shape must meet in one entry of Pose.
    /// </summary>
    private sealed record ShapeWeight(SkinnedMesh Mesh, int Index);
}
