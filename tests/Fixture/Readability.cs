/*
 * Checks each shown text for its date format, its script, its height in pixels and its contrast,
 * and returns one line per fault. Faults lists the objects in the order they are drawn; Ground
 * then walks that list up to the text and works out the colour that lies under its middle. The
 * colour is judged at that one point only. All helpers depend on the order from DrawnInOrder,
 * since whatever comes later covers what came before.
 */
using System.Numerics;
using System.Text.RegularExpressions;
using Tempolane.Engine;
using Vay;

namespace Tempolane.Tests;

/// <summary>
/// Finds texts that are too small, or too close in colour to the plates below them, and dates in numbers, which not everybody reads
/// the same way. Over a picture no colour is judged.
/// </summary>
internal static partial class Readability
{
    private const float SmallestPixels = 12;
    private const float WindowWidth = 1280;
    private const float LeastContrast = 3;
    /// <summary>
    /// Slightly below 1, so that rounding in multiplied alphas does not make a solid plate count as
    /// see-through.
    /// </summary>
    private const float Opaque = 0.98f;

    public static List<string> Faults()
    {
        var drawn = DrawnInOrder();
        var faults = new List<string>();
        foreach (var text in ShownUi.Texts(drawn))
        {
            var middle = MiddleOf(text);
            // Skips texts that are fading, belong to an input field, are cut off by a mask at
            // their middle or are partly transparent through their groups.
            if (text.IsFaded || text.Object.GetInParents<TextField>() != null || !IsInside(text.Transform.Parent, middle) || Transparency(text.Object) < Opaque)
            {
                continue;
            }

            if (NumericDate().IsMatch(text.PlainText))
            {
                faults.Add($"{text.Object.Path} \"{text.PlainText}\" is no date as ServerDateTime writes it");
            }

            if (Japanese().IsMatch(text.PlainText))
            {
                faults.Add($"{text.Object.Path} \"{text.PlainText}\" is not in the game's language");
            }

            // Converts the size to a window 1280 wide. On a canvas 1920 wide, size 16 at scale 1
            // gives 16 * 1280 / 1920 = 10.7 pixels, which is a fault; size 18 gives exactly 12 and
            // passes.
            var pixels = text.ShownSize * Scale(text) * WindowWidth / Canvas.ScreenSize.X;
            // The tolerance keeps out sizes such as 11.96, which the message would print as 12.0.
            if (pixels < SmallestPixels - 0.05f)
            {
                faults.Add(FormattableString.Invariant($"{text.Object.Path} \"{text.PlainText}\" is {pixels:0.0} pixels high"));
            }

            // Without a known ground the pattern does not match and no contrast is judged. The
            // text is blended with the ground first, so a half-transparent text counts as the
            // paler colour it shows.
            if (Ground(drawn, text.Object, middle) is { } ground && Contrast(Over(ground, text.Color), ground) is var contrast and < LeastContrast)
            {
                faults.Add(FormattableString.Invariant($"{text.Object.Path} \"{text.PlainText}\" has a contrast of {contrast:0.0}"));
            }
        }

        return faults;
    }

    /// <summary>
    /// The back-references demand the same separator twice: 2001/2/3 and 3.2.2001 match, 2001/2-3
    /// does not.
    /// </summary>
    [GeneratedRegex(@"\b(\d{4}([/.-])\d\d?\2\d\d?|\d\d?([/.-])\d\d?\3\d{4})\b")]
    private static partial Regex NumericDate();

    [GeneratedRegex(@"[\p{IsHiragana}\p{IsKatakana}\p{IsCJKUnifiedIdeographs}]")]
    private static partial Regex Japanese();

    /// <summary>
    /// Returns the objects from the bottom layer to the top. Going through the canvases topmost
    /// first lets seen give an object reached from several of them to the topmost. ToList must
    /// stay: a lazy filter would run only after Reverse and give such objects to the lowest.
    /// </summary>
    private static List<SceneObject> DrawnInOrder()
    {
        var seen = new HashSet<SceneObject>();
        var layers = Canvas.TopmostFirst().ConvertAll(canvas => ShownUi.Below(canvas.Object).Where(seen.Add).ToList());
        layers.Reverse();
        return [.. layers.SelectMany(layer => layer)];
    }

    /// <summary>
    /// Finds the middle of the written text, not of its box: a left-aligned text 100 wide in a box
    /// 400 wide has it at 50, not 200. A text wider than its box is measured as wide as the box.
    /// </summary>
    private static Vector2 MiddleOf(RichText text)
    {
        var area = text.Rect.Area;
        var half = Math.Min(text.PreferredWidth, area.Width) / 2;
        var x = text.Align switch { TextAlign.Left => area.X + half, TextAlign.Right => area.Right - half, _ => (area.X + area.Right) / 2 };
        var place = text.Transform.ToWorldPoint(new Vector3(x, (area.Y + area.Top) / 2, 0));
        return new(place.X, place.Y);
    }

    /// <summary>
    /// Length of the vertical axis after all transforms, so a rotated text keeps its height.
    /// </summary>
    private static float Scale(RichText text) => new Vector2(text.Rect.ToWorld.M21, text.Rect.ToWorld.M22).Length();

    private static bool Contains(RectTransform rect, Vector2 point)
    {
        var local = rect.ToLocalPoint(new Vector3(point, rect.Position.Z));
        return rect.Area.Contains(new(local.X, local.Y));
    }

    /// <summary>Not cut off by a mask.</summary>
    private static bool IsInside(Transform? parent, Vector2 point)
    {
        for (var at = parent; at != null; at = at.Parent)
        {
            if (at is RectTransform rect && at.Object.Get<Mask>() is { IsActiveAndEnabled: true } && !Contains(rect, point))
            {
                return false;
            }
        }

        return true;
    }

    /// <summary>
    /// Multiplies the alphas of all groups from the object up to the root: 0.5 inside 0.5 gives
    /// 0.25, and 1 is fully visible.
    /// </summary>
    private static float Transparency(SceneObject one)
    {
        var alpha = 1f;
        for (var at = one.Transform; at != null; at = at.Parent)
        {
            alpha *= at.Object.Get<AlphaGroup>()?.Alpha ?? 1;
        }

        return alpha;
    }

    /// <summary>The colour below a point; none where a picture shows.</summary>
    private static Color? Ground(List<SceneObject> drawn, SceneObject text, Vector2 point)
    {
        Color? ground = null;
        foreach (var one in drawn.TakeWhile(one => one != text))
        {
            if (one.Get<Graphic>() is not { IsActiveAndEnabled: true } graphic || graphic is RichText or HitArea || !Contains(graphic.Rect, point) || !IsInside(one.Transform.Parent, point))
            {
                continue;
            }

            // A null colour stands for a picture, whose colour at the point is unknown. An image
            // with neither sprite nor plate counts as clear and leaves the ground as it was.
            var color = graphic switch
            {
                Plate plate => PlateColor(plate, point),
                Image { Sprite: null, Plate: true } => graphic.Color,
                Image { Sprite: null } => Color.Clear,
                _ => (Color?)null,
            };
            if (color is { } plain)
            {
                plain = plain with { A = plain.A * Transparency(one) };
                // A solid plate replaces whatever was below, even a picture. A see-through one is
                // blended with a known ground, but over an unknown ground the result stays
                // unknown.
                ground = plain.A >= Opaque ? plain : ground is { } below ? Over(below, plain) : null;
            }
            else if (graphic.Color.A > 0)
            {
                ground = null;
            }
        }

        return ground;
    }

    private static Color PlateColor(Plate plate, Vector2 point)
    {
        var area = plate.Rect.Area;
        var local = plate.Rect.ToLocalPoint(new Vector3(point, plate.Rect.Position.Z));
        // Runs from Below at the lower edge to Color at the upper: 10 above the edge of a plate 40
        // high is a quarter of the way. A clear Below means a single colour.
        var color = plate.Below == Color.Clear ? plate.Color : Color.Lerp(plate.Below, plate.Color, (local.Y - area.Y) / area.Height);
        return color with { A = color.A * plate.Fill };
    }

    /// <summary>
    /// Mixes by the alpha of the upper colour: white at 0.5 over black gives middle grey. Setting
    /// its A to 1 keeps an opaque ground opaque.
    /// </summary>
    private static Color Over(Color ground, Color color) => Color.Lerp(ground, color with { A = 1 }, color.A);

    /// <summary>
    /// Contrast ratio as in WCAG, the same whichever colour comes first: equal colours give 1,
    /// black and white 1.05 / 0.05 = 21.
    /// </summary>
    private static float Contrast(Color a, Color b)
    {
        var (lightA, lightB) = (Light(a), Light(b));
        return (Math.Max(lightA, lightB) + 0.05f) / (Math.Min(lightA, lightB) + 0.05f);
    }

    private static float Light(Color color) => 0.2126f * Linear(color.R) + 0.7152f * Linear(color.G) + 0.0722f * Linear(color.B);

    /// <summary>
    /// Undoes the sRGB curve, because brightness may only be summed in linear light: 0.5 becomes
    /// about 0.21.
    /// </summary>
    private static float Linear(float channel) => channel <= 0.04045f ? channel / 12.92f : MathF.Pow((channel + 0.055f) / 1.055f, 2.4f);
}
