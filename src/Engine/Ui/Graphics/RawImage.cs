using SkiaSharp;

namespace Tempolane.Engine;

/// <summary>Shows a texture as it is, above all what a camera draws into a render target.</summary>
public class RawImage : Graphic
{
    private Texture? _texture;
    private bool _keepAspect;
    private Tint _tint;

    [FromScene(Optional = true)]
    public Texture? Texture
    {
        get => _texture;
        set
        {
            if (_texture != value)
            {
                _texture = value;
                Redraw();
            }
        }
    }

    [FromScene(Optional = true)]
    public bool KeepAspect
    {
        get => _keepAspect;
        set
        {
            _keepAspect = value;
            Redraw();
        }
    }

    protected internal override void Draw(Painter painter)
    {
        if (_texture == null || _texture.IsDisposed)
        {
            return;
        }

        var area = Painter.ToSkia(Rect.Area);
        if (_keepAspect)
        {
            area = Image.FitInto(area, new(_texture.Width, _texture.Height));
        }

        _tint.Apply(painter, Color);
        painter.Target.DrawImage(_texture.Image, area, new SKSamplingOptions(SKFilterMode.Linear), painter.Paint);
        painter.Paint.ColorFilter = null;
    }
}
