using SkiaSharp;

namespace Tempolane.Engine;

/// <summary>Shows a texture as it is, above all what a camera draws into a render target.</summary>
public class RawImage : Graphic
{
    private Texture? _texture;
    private bool _keepAspect;
    private Area _part = new(0, 0, 1, 1);
    private Tint _tint;

    [FromScene(Optional = true)]
    public Texture? Texture { get => _texture; set => Change(ref _texture, value); }

    [FromScene(Optional = true)]
    public bool KeepAspect { get => _keepAspect; set => Change(ref _keepAspect, value); }

    /// <summary>What of the texture is shown, from its lower left corner, in shares of its size.</summary>
    [FromScene(Optional = true)]
    public Area Part { get => _part; set => Change(ref _part, value); }

    protected internal override void Draw(Painter painter)
    {
        if (_texture == null || _texture.IsDisposed)
        {
            return;
        }

        var area = Painter.ToSkia(Rect.Area);
        if (_keepAspect)
        {
            area = Image.FitInto(area, new(_texture.Width * _part.Width, _texture.Height * _part.Height));
        }

        _tint.Apply(painter, Color, area);
        var part = SKRect.Create(_part.X * _texture.Width, (1 - _part.Top) * _texture.Height, _part.Width * _texture.Width, _part.Height * _texture.Height);
        painter.Target.DrawImage(_texture.Image, part, area, new SKSamplingOptions(SKFilterMode.Linear), painter.Paint);
        painter.Paint.ColorFilter = null;
    }
}
