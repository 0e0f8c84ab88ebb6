using System.Numerics;
using SkiaSharp;

namespace Tempolane.Engine;

/// <summary>The characters of a font in one texture, for texts in space. Characters are added when they are first used.</summary>
internal sealed class GlyphAtlas
{
    private const int Width = 1024;
    private const int Height = 512;
    private const int Cell = 64;
    private const float Size = 44;

    private static readonly Dictionary<string, GlyphAtlas> Made = [];
    private readonly Font _font;
    private readonly Dictionary<char, (Vector4 Part, float Advance)> _glyphs = [];
    private readonly SKSurface _surface = SKSurface.Create(new SKImageInfo(Width, Height, SKColorType.Rgba8888, SKAlphaType.Premul));
    private bool _isStale;

    private GlyphAtlas(Font font)
    {
        _font = font;
        _surface.Canvas.Clear();
        for (var character = ' '; character <= '~'; character++)
        {
            Find(character);
        }

        Texture = new Texture($"Characters of {font.Name}", _surface.Snapshot());
        _isStale = false;
    }

    /// <summary>Height of a cell for a text of size 1.</summary>
    public static float CellSize => Cell / Size;

    public Texture Texture { get; }

    public static GlyphAtlas Of(string font)
    {
        if (!Made.TryGetValue(font, out var atlas))
        {
            Made[font] = atlas = new GlyphAtlas(Fonts.Get(font));
        }

        return atlas;
    }

    /// <summary>The part of the texture, from its lower left corner, and how far the next character stands for a size of 1.</summary>
    public (Vector4 Part, float Advance) Find(char character)
    {
        if (_glyphs.TryGetValue(character, out var known))
        {
            return known;
        }

        var place = _glyphs.Count;
        if (place >= Width / Cell * (Height / Cell))
        {
            return _glyphs[' '];
        }

        var (x, y) = (place % (Width / Cell) * Cell, place / (Width / Cell) * Cell);
        var glyph = _font.Find(character);
        if (glyph.Font != null && character > ' ')
        {
            using var paint = new SKPaint { Color = SKColors.White, IsAntialias = true };
            var left = x + (Cell - glyph.Advance * Size) / 2;
            var baseLine = y + Cell / 2f + (_font.Ascent - _font.Descent) / 2 * Size;
            _surface.Canvas.DrawText(glyph.Font.Single(glyph.Id, Size), left, baseLine, paint);
        }

        _isStale = true;
        return _glyphs[character] = (new Vector4((float)x / Width, 1 - (float)(y + Cell) / Height, (float)Cell / Width, (float)Cell / Height), glyph.Advance);
    }

    /// <summary>Takes characters that came in meanwhile into the texture.</summary>
    public void Refresh()
    {
        if (_isStale)
        {
            _isStale = false;
            Texture.Replace(_surface.Snapshot());
        }
    }
}
