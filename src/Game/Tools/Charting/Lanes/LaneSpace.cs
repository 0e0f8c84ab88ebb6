using System.Numerics;
using Tempolane.Engine;

namespace Vay.ChartBuilder;

/// <summary>Geometry and scene helpers that the lane previews share.</summary>
internal static class LaneSpace
{
    private const float LineWidth = 0.01f;

    public static bool Same(Vector3 a, Vector3 b) => Vector3.DistanceSquared(a, b) < 1e-10f;

    public static Vector3 Direction(Vector3 vector) => vector.Length() <= 1e-5f ? default : Vector3.Normalize(vector);

    public static Vector3 LookAngles(Vector3 vector) => Angles.FromRotation(Angles.Look(Direction(vector), Vector3.UnitY));

    /// <summary>A point of a segment's space, in the space of its parent.</summary>
    public static Vector3 ToParent(this Transform space, Vector3 point) => space.LocalPosition + Vector3.Transform(point * space.LocalScale, space.LocalRotation);

    /// <summary>Keeps an object under its parent, unturned and unscaled. True when it had been moved away.</summary>
    public static bool KeepUnder(this Transform child, Transform? parent)
    {
        var wasMoved = child.Parent != parent;
        child.SetParent(parent);
        (child.LocalRotation, child.LocalScale) = (Quaternion.Identity, Vector3.One);
        return wasMoved;
    }

    /// <summary>The line, or a new one when it is missing, drawn in its parent's space.</summary>
    public static LineRenderer? KeepLine(LineRenderer? line, SceneTemplate? template, Transform parent)
    {
        line = line.Alive() ?? template?.Instantiate<LineRenderer>(parent);
        if (line != null)
        {
            (line.InWorld, line.StartWidth, line.EndWidth) = (false, LineWidth, LineWidth);
            line.Transform.KeepUnder(parent);
            line.Transform.LocalPosition = default;
        }

        return line;
    }

    public static void SortChildrenByName(this Transform parent)
    {
        if (IsSorted(parent.Children))
        {
            return;
        }

        foreach (var (i, child) in parent.Children.OrderBy(child => child.Name, StringComparer.Ordinal).ToList().Index())
        {
            child.SiblingIndex = i;
        }
    }

    public static void DestroyAll<T>(List<T> components) where T : Component
    {
        components.ForEach(component => component.Alive()?.Object.DestroyNow());
        components.Clear();
    }

    /// <summary>Keeps one component for each record, in their order. When there are other records than before, all are made anew.</summary>
    public static void Follow<TComponent, TRecord>(List<TComponent> components, IReadOnlyList<TRecord> records, Func<TComponent, TRecord?> recordOf, Func<TRecord, TComponent> create)
        where TComponent : Component
        where TRecord : class
    {
        if (!components.Select(component => component.IsAlive() ? recordOf(component) : null).SequenceEqual(records))
        {
            DestroyAll(components);
            components.AddRange(records.Select(create));
        }
    }

    /// <summary>Lays the lane sets of a preset end to end, and returns the chain's end and length.</summary>
    public static (Vector3 End, float Length) Chain(List<LaneSet> sets, IReadOnlyList<LaneData> lanes, Func<LaneData, LaneSet> create)
    {
        Follow(sets, lanes, set => set.Lane, create);
        var (end, length) = (Vector3.Zero, 0f);
        foreach (var (i, set) in sets.Index())
        {
            set.UpdateAsset(i, end, 0, 0, drawMovableArea: false);
            if (set.LaneTypeComp is { } lane)
            {
                (end, length) = (lane.MyEndPosition, length + lane.MyLength);
            }
        }

        return (end, length);
    }

    private static bool IsSorted(IReadOnlyList<Transform> children)
    {
        for (var i = 1; i < children.Count; i++)
        {
            if (string.CompareOrdinal(children[i - 1].Name, children[i].Name) > 0)
            {
                return false;
            }
        }

        return true;
    }
}
