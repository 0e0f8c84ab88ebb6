using System.Globalization;
using System.Text;

namespace Tempolane.Pictures;

/// <summary>Writes an SVG from the back to the front. A piece of a figure can keep the figure's own coordinates.</summary>
/// <param name="shown">Pixels for each unit of the drawing.</param>
internal sealed class Canvas(int width, int height, int left = 0, int top = 0, double shown = 1)
{
    private readonly StringBuilder _definitions = new();
    private readonly StringBuilder _shapes = new();
    private int _ids;

    public int Width => width;

    public int Height => height;

    public void Path(string data, object fill, object? stroke = null, double thickness = 0, double opacity = 1)
        => Shape($"path d=\"{data}\"", fill, stroke, thickness, opacity);

    /// <summary>An open stroke with round ends.</summary>
    public void Line(string data, object stroke, double thickness, double opacity = 1) => Path(data, "none", stroke, thickness, opacity);

    public void Ellipse(double x, double y, double radiusX, double radiusY, object fill, object? stroke = null, double thickness = 0, double opacity = 1)
        => Shape($"ellipse cx=\"{N(x)}\" cy=\"{N(y)}\" rx=\"{N(radiusX)}\" ry=\"{N(radiusY)}\"", fill, stroke, thickness, opacity);

    public void Circle(double x, double y, double radius, object fill, object? stroke = null, double thickness = 0, double opacity = 1)
        => Ellipse(x, y, radius, radius, fill, stroke, thickness, opacity);

    public void Box(double x, double y, double boxWidth, double boxHeight, double round, object fill, object? stroke = null, double thickness = 0, double opacity = 1)
        => Shape($"rect x=\"{N(x)}\" y=\"{N(y)}\" width=\"{N(boxWidth)}\" height=\"{N(boxHeight)}\" rx=\"{N(round)}\"", fill, stroke, thickness, opacity);

    public void Fill(object fill) => Box(left, top, width, height, 0, fill);

    /// <summary>Draws with its own origin, size and angle in degrees.</summary>
    public void At(double x, double y, double scale, Action draw, double angle = 0, double opacity = 1, bool flip = false)
    {
        var turn = angle == 0 ? "" : $" rotate({N(angle)})";
        var faded = opacity < 1 ? $" opacity=\"{N(opacity)}\"" : "";
        _shapes.Append($"<g transform=\"translate({N(x)} {N(y)}){turn} scale({N(flip ? -scale : scale)} {N(scale)})\"{faded}>");
        draw();
        _shapes.Append("</g>");
    }

    /// <summary>Turns what is drawn about a point, by degrees.</summary>
    public void Turn(double x, double y, double angle, Action draw)
    {
        if (angle == 0)
        {
            draw();
            return;
        }

        _shapes.Append($"<g transform=\"rotate({N(angle)} {N(x)} {N(y)})\">");
        draw();
        _shapes.Append("</g>");
    }

    /// <summary>Keeps what is drawn inside a shape.</summary>
    public void Inside(string data, Action draw)
    {
        var id = $"c{_ids++}";
        _definitions.Append($"<clipPath id=\"{id}\"><path d=\"{data}\"/></clipPath>");
        _shapes.Append($"<g clip-path=\"url(#{id})\">");
        draw();
        _shapes.Append("</g>");
    }

    /// <summary>From top to bottom, or along an angle.</summary>
    public string Fade(Tone from, Tone to, double angle = 90, double fromOpacity = 1, double toOpacity = 1)
    {
        var (x, y) = (Math.Cos(angle * Math.PI / 180) / 2, Math.Sin(angle * Math.PI / 180) / 2);
        return Gradient($"linearGradient x1=\"{N(0.5 - x)}\" y1=\"{N(0.5 - y)}\" x2=\"{N(0.5 + x)}\" y2=\"{N(0.5 + y)}\"", "linearGradient", from, to, fromOpacity, toOpacity);
    }

    /// <summary>Several colours from left to right.</summary>
    public string Sweep(params Tone[] tones)
    {
        var id = $"g{_ids++}";
        _definitions.Append($"<linearGradient x1=\"0\" y1=\"0\" x2=\"1\" y2=\"0.12\" id=\"{id}\">");
        foreach (var (place, tone) in tones.Index())
        {
            _definitions.Append($"<stop offset=\"{N(place / (tones.Length - 1.0))}\" stop-color=\"{tone}\"/>");
        }

        _definitions.Append("</linearGradient>");
        return $"url(#{id})";
    }

    /// <summary>From the bottom to the top: dim at the very beginning, then bright, and gone at the end.</summary>
    public string Beam(Tone tone, double opacity)
    {
        var id = $"g{_ids++}";
        _definitions.Append($"<linearGradient x1=\"0\" y1=\"1\" x2=\"0\" y2=\"0\" id=\"{id}\"><stop offset=\"0\" stop-color=\"{tone}\" stop-opacity=\"{N(opacity * 0.6)}\"/><stop offset=\"0.35\" stop-color=\"{tone}\" stop-opacity=\"{N(opacity)}\"/><stop offset=\"1\" stop-color=\"{tone}\" stop-opacity=\"0\"/></linearGradient>");
        return $"url(#{id})";
    }

    /// <summary>From the middle outwards.</summary>
    public string Glow(Tone from, Tone to, double fromOpacity = 1, double toOpacity = 0)
        => Gradient("radialGradient", "radialGradient", from, to, fromOpacity, toOpacity);

    /// <summary>The same drawing, declared at another size: its pixels are as many as a screen shows.</summary>
    public Canvas At(double pixels)
    {
        var copy = new Canvas(width, height, left, top, pixels);
        copy._definitions.Append(_definitions);
        copy._shapes.Append(_shapes);
        return copy;
    }

    public override string ToString()
        => $"<svg xmlns=\"http://www.w3.org/2000/svg\" width=\"{N(width * shown)}\" height=\"{N(height * shown)}\" viewBox=\"{left} {top} {width} {height}\"><defs>{_definitions}</defs>{_shapes}</svg>\n";

    /// <summary>Short numbers keep the files readable.</summary>
    public static string N(double value) => Math.Round(value, 2).ToString(CultureInfo.InvariantCulture);

    private string Gradient(string open, string close, Tone from, Tone to, double fromOpacity, double toOpacity)
    {
        var id = $"g{_ids++}";
        _definitions.Append($"<{open} id=\"{id}\"><stop offset=\"0\" stop-color=\"{from}\" stop-opacity=\"{N(fromOpacity)}\"/><stop offset=\"1\" stop-color=\"{to}\" stop-opacity=\"{N(toOpacity)}\"/></{close}>");
        return $"url(#{id})";
    }

    private void Shape(string shape, object fill, object? stroke, double thickness, double opacity)
    {
        _shapes.Append($"<{shape} fill=\"{fill}\"");
        if (stroke is not null)
        {
            _shapes.Append($" stroke=\"{stroke}\" stroke-width=\"{N(thickness)}\" stroke-linecap=\"round\" stroke-linejoin=\"round\"");
        }

        if (opacity < 1)
        {
            _shapes.Append($" opacity=\"{N(opacity)}\"");
        }

        _shapes.Append("/>");
    }
}
