/*
 * Reads an element's placement attributes and writes them to its transform. Apply sets rotation
 * and scale on either kind of transform, but leaves the position of a RectTransform to
 * PlaceRectangle, which parses the rectangle's attributes, sets the pivot and then calls SetAxis
 * for x and y. SetAxis works out anchors, size and position of one axis and leaves the other as it
 * was. Malformed text ends in a FormatException that names the attribute, and the scene builder
 * records it by running Apply under Guard.
 */
using System.Numerics;
using System.Xml.Linq;

namespace Tempolane.Engine;

/// <summary>
/// The attributes that place an object. In a user interface an axis of which nothing is said fills the parent;
/// left, right, top and bottom are distances from the parent's edges.
/// </summary>
internal static class Placement
{
    private static readonly HashSet<string> ForRectangles = ["anchor", "pivot", "size", "width", "height", "left", "right", "top", "bottom", "margin"];
    /// <summary>
    /// A plain transform has these too, so they do not make NeedsRectangle true.
    /// </summary>
    private static readonly HashSet<string> ForAll = ["position", "rotation", "scale"];

    public static bool IsPlace(string attribute) => ForAll.Contains(attribute) || ForRectangles.Contains(attribute);

    public static bool NeedsRectangle(XElement element) => element.Attributes().Any(attribute => ForRectangles.Contains(attribute.Name.LocalName));

    public static void Apply(XElement element, Transform place, bool isNew)
    {
        if (place is RectTransform rect)
        {
            PlaceRectangle(element, rect, isNew);
        }
        else if (Read(element, "position", SimpleKinds.ToVector3) is { } position)
        {
            place.LocalPosition = position;
        }

        if (Read(element, "rotation", SimpleKinds.ToAngles) is { } angles)
        {
            place.LocalAngles = angles;
        }

        if (Read(element, "scale", SimpleKinds.ToVector3) is { } scale)
        {
            place.LocalScale = scale;
        }
    }

    private static void PlaceRectangle(XElement element, RectTransform rect, bool isNew)
    {
        // One number serves both axes; width and height win over it where they are given.
        var size = Read(element, "size", text => SimpleKinds.Floats(text, 2) is var v && v.Length == 1 ? new Vector2(v[0]) : new Vector2(v[0], v[1]));
        var width = Read(element, "width", SimpleKinds.Float) ?? size?.X;
        var height = Read(element, "height", SimpleKinds.Float) ?? size?.Y;
        var position = Read(element, "position", text => SimpleKinds.Floats(text, text.Trim().Split(' ', StringSplitOptions.RemoveEmptyEntries).Length == 3 ? 3 : 2));
        var margin = Read(element, "margin", text => SimpleKinds.Floats(text, 2));
        var anchor = Read(element, "anchor", ToAnchors);
        var pivot = Read(element, "pivot", text => ToAnchors(text).Min);

        // The pivot must be set before SetAxis, which multiplies by it. Without a pivot of its
        // own, top-left gives (0, 1) and top-stretch gives (0.5, 1).
        if (pivot is { } given)
        {
            rect.Pivot = given;
        }
        else if (anchor is { } hung)
        {
            // What hangs on a corner counts its position from that corner.
            rect.Pivot = (hung.Min + hung.Max) / 2;
        }

        // Only the third number is used here; x and y follow in SetAxis as the anchored position.
        if (position is [_, _, var z])
        {
            rect.LocalPosition = new Vector3(0, 0, z);
        }

        // A named edge wins over margin, whose first number is for left and right and whose last
        // is for bottom and top, so a single number serves all four.
        SetAxis(rect, 0, Read(element, "left", SimpleKinds.Float) ?? margin?[0], Read(element, "right", SimpleKinds.Float) ?? margin?[0], width,
            anchor is { } a ? (a.Min.X, a.Max.X) : null, position?[0], isNew);
        SetAxis(rect, 1, Read(element, "bottom", SimpleKinds.Float) ?? margin?[^1], Read(element, "top", SimpleKinds.Float) ?? margin?[^1], height,
            anchor is { } b ? (b.Min.Y, b.Max.Y) : null, position == null ? null : position[Math.Min(1, position.Length - 1)], isNew);
    }

    private static void SetAxis(RectTransform rect, int axis, float? near, float? far, float? size, (float Min, float Max)? anchor, float? position, bool isNew)
    {
        // An axis without any attribute fills the parent on a new object, but keeps its layout on
        // an included or overridden one.
        var saysNothing = near == null && far == null && size == null && anchor == null && position == null;
        if (saysNothing && !isNew)
        {
            return;
        }

        var min = rect.AnchorMin;
        var max = rect.AnchorMax;
        var delta = rect.SizeDelta;
        var place = rect.AnchoredPosition;
        // An anchor resets the position to 0. At a single point the axis keeps its size; between
        // two points the delta becomes 0, which is exactly the span of the anchors.
        if (anchor is { } given)
        {
            (min[axis], max[axis]) = given;
            place[axis] = 0;
            delta[axis] = given.Min == given.Max ? delta[axis] : 0;
        }
        else if (saysNothing || (near != null && far != null))
        {
            (min[axis], max[axis], delta[axis], place[axis]) = (0, 1, 0, 0);
        }
        else if (near != null || far != null)
        {
            // One edge alone ties both anchors to that side, 0 for near and 1 for far.
            min[axis] = max[axis] = near != null ? 0 : 1;
        }
        else if (size != null && min[axis] != max[axis])
        {
            // An included template that fills its parent is given a size of its own here.
            (min[axis], max[axis], place[axis]) = (0.5f, 0.5f, 0);
        }

        delta[axis] = size ?? delta[axis];
        place[axis] = position ?? place[axis];
        // Edges win over position, and both together also over size. With pivot 0.5, left 10 and
        // width 100 give low 10, high 110 and place 60; right 10 and width 100 give -110, -10 and
        // place -60; left 10 and right 20 stretch the axis and give 10, -20, delta -30 and place
        // -5.
        if (near != null || far != null)
        {
            var isStretched = min[axis] != max[axis];
            // On a stretched axis an edge that is not given lies at 0, right on its anchor.
            var low = near ?? (isStretched ? 0 : -far!.Value - delta[axis]);
            var high = -far ?? (isStretched ? 0 : low + delta[axis]);
            delta[axis] = high - low;
            place[axis] = low + delta[axis] * rect.Pivot[axis];
        }

        rect.AnchorMin = min;
        rect.AnchorMax = max;
        rect.SizeDelta = delta;
        rect.AnchoredPosition = place;
    }

    // "top-left", "center", "stretch", "top-stretch" (along the top), "stretch-x", "0.5 1", or two points "0 0 1 0.5".
    private static (Vector2 Min, Vector2 Max) ToAnchors(string text)
    {
        // Numbers are tested first, because the split at "-" below would tear a negative one
        // apart. Two numbers make one point, used as both Min and Max.
        if (text.Length > 0 && (char.IsDigit(text[0]) || text[0] is '-' or '.'))
        {
            var parts = SimpleKinds.Floats(text, text.Trim().Split(' ', StringSplitOptions.RemoveEmptyEntries).Length == 4 ? 4 : 2);
            return parts.Length == 4 ? (new Vector2(parts[0], parts[1]), new Vector2(parts[2], parts[3])) : (new Vector2(parts[0], parts[^1]), new Vector2(parts[0], parts[^1]));
        }

        var words = text.Split('-');
        if (words.Except(["left", "right", "top", "bottom", "center", "stretch", "x", "y"]).Any())
        {
            throw SimpleKinds.No(text, "an anchor such as stretch, center, top-left or top-stretch");
        }

        // For example, top-stretch gives x 0 to 1 and y 1, stretch-x leaves y at 0.5, and left
        // alone gives x 0 and y 0.5.
        var stretches = words.Contains("stretch");
        var x = Along("left", "right", stretches && !words.Contains("y"));
        var y = Along("bottom", "top", stretches && !words.Contains("x"));
        return (new Vector2(x.Min, y.Min), new Vector2(x.Max, y.Max));

        (float Min, float Max) Along(string low, string high, bool stretched) =>
            words.Contains(low) ? (0, 0) : words.Contains(high) ? (1, 1) : stretched ? (0, 1) : (0.5f, 0.5f);
    }

    /// <summary>
    /// A missing attribute gives null, which the ?? chains and SetAxis take as not said.
    /// </summary>
    private static T? Read<T>(XElement element, string attribute, Func<string, T> parse) where T : struct =>
        element.Attribute(attribute) is { } source ? Named(attribute, source.Value, parse) : null;

    private static float[]? Read(XElement element, string attribute, Func<string, float[]> parse) =>
        element.Attribute(attribute) is { } source ? Named(attribute, source.Value, parse) : null;

    /// <summary>
    /// Guard reports a whole placement under the object's path, so the attribute's name is added to
    /// the message here.
    /// </summary>
    private static T Named<T>(string attribute, string text, Func<string, T> parse)
    {
        try
        {
            return parse(text);
        }
        catch (FormatException fault)
        {
            throw new FormatException($"{attribute}: {fault.Message}");
        }
    }
}
