/*
 * Keeps a line as characters in a reusable buffer and draws one textured quad for each. Text and
 * SetNumber both fill the buffer through Write, and only Text keeps a string. Collect measures the
 * line with the font's GlyphAtlas, leaves out what the camera cannot see and then places the quads
 * from left to right.
 */
using System.Numerics;

namespace Tempolane.Engine;

/// <summary>A short line of text in space, its front towards -Z: counts on notes, names over heads. Numbers are shown without making texts of them.</summary>
public sealed class SpaceText : Renderer
{
    private static readonly Material Default = new("Sprite");
    /// <summary>
    /// Only the first _count characters are valid; the buffer grows and never shrinks.
    /// </summary>
    private char[] _characters = new char[16];
    private int _count;
    /// <summary>
    /// Null means that SetNumber wrote the buffer last; reading Text then makes the string once and
    /// keeps it.
    /// </summary>
    private string? _text = "";

    [FromScene(Optional = true)]
    public string Text
    {
        get => _text ??= new string(_characters, 0, _count);
        set
        {
            if (_text != value)
            {
                _text = value;
                Write(value);
            }
        }
    }

    [FromScene(Optional = true)] public string Font { get; set; } = "Bold";

    /// <summary>Height of a line in units of the world.</summary>
    [FromScene(Optional = true)] public float Size { get; set; } = 1;

    /// <summary>The part of the line that lies left of the object: 0.5 puts it in the middle.</summary>
    [FromScene(Optional = true)] public float Align { get; set; } = 0.5f;

    /// <summary>Turns towards the camera, whatever way the object stands.</summary>
    [FromScene(Optional = true)] public bool FacesCamera { get; set; }

    protected override Material DefaultMaterial => Default;

    public void SetNumber(int number, ReadOnlySpan<char> before = default)
    {
        // 48 characters before the number and at most 11 for an int, as in -2147483648, make 59,
        // so the number always fits.
        Span<char> digits = stackalloc char[64];
        before = before[..Math.Min(before.Length, 48)];
        before.CopyTo(digits);
        number.TryFormat(digits[before.Length..], out var length, provider: System.Globalization.CultureInfo.InvariantCulture);
        var all = digits[..(before.Length + length)];
        // An unchanged number leaves the buffer and any string already made from it alone.
        if (!all.SequenceEqual(_characters.AsSpan(0, _count)))
        {
            _text = null;
            Write(all);
        }
    }

    internal override void Prepare(GraphicsDevice device)
    {
        base.Prepare(device);
        GlyphAtlas.Of(Font).Texture.Handle(device);
    }

    protected internal override void Collect(DrawList list)
    {
        if (_count == 0 || Color.A <= 0)
        {
            return;
        }

        var atlas = GlyphAtlas.Of(Font);
        var width = 0f;
        // The whole width must be known before the first character can be placed. Advances are in
        // line heights; Size is applied later.
        for (var i = 0; i < _count; i++)
        {
            width += atlas.Find(_characters[i]).Advance;
        }

        atlas.Refresh();
        var world = FacesCamera ? Towards(list, Transform.ToWorld) : Transform.ToWorld;
        // The line may lie wholly to one side of the object, so the radius takes the full width:
        // width 3 and Size 2 give 8 at scale 1.
        if (!list.CanSee(world.Translation, (width + 1) * Size * DrawList.LongestAxis(world)))
        {
            return;
        }

        var copies = list.AddMany(Shapes.Quad, 0, Used, _count, world.Translation, atlas.Texture, SortingOrder, Transform);
        // With advances 1 and 2 and Align 0.5, x starts at -1.5 and the centres lie at -1 and 0.5,
        // times Size.
        var x = -width * Align;
        var cell = GlyphAtlas.CellSize * Size;
        for (var i = 0; i < _count; i++)
        {
            var (part, advance) = atlas.Find(_characters[i]);
            var place = Matrix4x4.CreateScale(cell, cell, 1);
            // The quad is centred on its origin, hence half an advance to the right of x.
            place.M41 = (x + advance / 2) * Size;
            // Scale and shift within the line come first, then the object's place in the world.
            copies[i] = new InstanceData(place * world, Color, part);
            x += advance;
        }
    }

    /// <summary>
    /// Keeps the position but takes the axes from the camera. The longest axis scales all three, so
    /// uneven scaling is lost.
    /// </summary>
    private static Matrix4x4 Towards(DrawList list, in Matrix4x4 world)
    {
        var (right, up, size) = (list.Right, list.Up, DrawList.LongestAxis(world));
        var (x, y, z, at) = (right * size, up * size, list.Forward * size, world.Translation);
        return new Matrix4x4(x.X, x.Y, x.Z, 0, y.X, y.Y, y.Z, 0, z.X, z.Y, z.Z, 0, at.X, at.Y, at.Z, 1);
    }

    /// <summary>
    /// Leaves _text alone; the caller sets it to match.
    /// </summary>
    private void Write(ReadOnlySpan<char> text)
    {
        if (text.Length > _characters.Length)
        {
            _characters = new char[text.Length];
        }

        text.CopyTo(_characters);
        _count = text.Length;
    }
}
