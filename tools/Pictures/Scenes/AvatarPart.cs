using System.Text;
using SkiaSharp;
using Svg.Skia;

namespace Tempolane.Pictures.Scenes;

/// <summary>
/// One object that an avatar wears: its pictures, cut to what is drawn, and the template that hangs them on a bone
/// in the right order.
/// </summary>
/// <param name="bone">Name of the bone.</param>
/// <param name="pivotY">Where the bone lies in the drawing, below its origin.</param>
internal sealed class AvatarPart(string name, string bone, double pivotY = 0, string controller = "ZRNAvatarPartsController", string settings = "")
{
    public const double Shown = 0.6;
    private const int Reach = 400;

    /// <summary>Keeps pictures of one order in the order in which they were added.</summary>
    private const double Apart = 0.02;
    private const int Step = 5;
    private readonly List<string> _layers = [];
    private readonly List<string> _tinted = [];
    private readonly StringBuilder _objects = new();

    public string Name => name;

    public List<(string Name, Canvas Picture)> Pictures { get; } = [];

    public string Template
    {
        get
        {
            var tinted = _tinted.Count == 0 ? "" : $" _colorTargets=\"{string.Join(", ", _tinted)}\"";
            return $"""
                <{name} layer="Avatar">
                  <{controller} _rootType="{bone}" _parts="{string.Join(", ", _layers)}"{tinted}{settings}/>
                {_objects}</{name}>

                """;
        }
    }

    /// <param name="layer">Name of the object.</param>
    /// <param name="order">Its place between the other pictures of the avatar.</param>
    /// <param name="draw">Draws it. When it draws nothing, nothing is added.</param>
    /// <param name="types">The expressions or the state of hair to which it belongs.</param>
    /// <param name="isTinted">It takes the part's colour.</param>
    /// <param name="mirrors">Shows the other side of a picture that another part has drawn.</param>
    public AvatarPart Add(string layer, string order, Action<Canvas> draw, string types = "", bool isTinted = false, string? mirrors = null)
    {
        var (left, top, width, height) = Measure(draw);
        if (width < 0)
        {
            return this;
        }

        var picture = mirrors ?? $"{name}_{layer}";
        if (mirrors is null)
        {
            var canvas = new Canvas(width, height, left, top, Shown);
            draw(canvas);
            Pictures.Add((picture, canvas));
        }

        var x = (left + width / 2.0) / 100 * (mirrors is null ? 1 : -1);
        var y = (pivotY - top - height / 2.0) / 100;
        var flip = mirrors is null ? "" : " flipX=\"true\"";
        var shownIn = types.Length == 0 ? "" : $" _additionalTypes=\"{types}\"";
        _objects.Append($"  <{layer} position=\"{Canvas.N(x)} {Canvas.N(y)} {Canvas.N(-Apart * _layers.Count)}\"><SpriteRenderer sprite=\"{picture}\" pixelsPerUnit=\"{Canvas.N(Shown * 100)}\"{flip}/><ZRNAvatarPartElement _sortOrderType=\"{order}\"{shownIn}/></{layer}>\n");
        _layers.Add(layer);
        if (isTinted)
        {
            _tinted.Add(layer);
        }

        return this;
    }

    /// <summary>The area that is drawn on, in whole steps.</summary>
    private static (int Left, int Top, int Width, int Height) Measure(Action<Canvas> draw)
    {
        var canvas = new Canvas(Reach * 2, Reach * 2, -Reach, -Reach);
        draw(canvas);
        using var svg = new SKSvg();
        var picture = svg.FromSvg(canvas.ToString())!;
        using var bitmap = new SKBitmap(new SKImageInfo(Reach * 2, Reach * 2, SKColorType.Alpha8));
        using (var target = new SKCanvas(bitmap))
        {
            target.DrawPicture(picture);
        }

        var pixels = bitmap.GetPixelSpan();
        var (left, top, right, bottom) = (Reach * 2, Reach * 2, 0, 0);
        for (var y = 0; y < Reach * 2; y++)
        {
            var row = pixels.Slice(y * bitmap.RowBytes, Reach * 2);
            var first = row.IndexOfAnyExcept((byte)0);
            if (first < 0)
            {
                continue;
            }

            (left, right) = (Math.Min(left, first), Math.Max(right, row.LastIndexOfAnyExcept((byte)0) + 1));
            (top, bottom) = (Math.Min(top, y), y + 1);
        }

        // A clear edge keeps the border smooth when the picture is turned.
        var (x, z) = ((left - 2) / Step * Step, (top - 2) / Step * Step);
        return (x - Reach, z - Reach, (right + 2 - x + Step - 1) / Step * Step, (bottom + 2 - z + Step - 1) / Step * Step);
    }
}
