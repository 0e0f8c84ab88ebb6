namespace Tempolane.Engine;

/// <summary>Shows what a whole-picture material draws. It is drawn again when one of the material's values changes.</summary>
public class MaterialImage : RawImage
{
    private RenderTarget? _picture;
    private (Material?, int) _drawn;

    /// <summary>Set it to a copy before changing values that other users of the asset must not see.</summary>
    [FromScene(Optional = true)] public Material? Material { get; set; }

    /// <summary>Pixels a unit of the rectangle.</summary>
    [FromScene(Optional = true)] public float Resolution { get; set; } = 0.5f;

    protected internal override void OnLateUpdate()
    {
        if (Material is not { } material || GraphicsDevice.Current is not { } device)
        {
            return;
        }

        var (width, height) = (Math.Max(1, (int)(Rect.Area.Width * Resolution)), Math.Max(1, (int)(Rect.Area.Height * Resolution)));
        _picture ??= new RenderTarget(Name, width, height, depth: false);
        if (_drawn != (material, material.Version) || _picture.Width != width || _picture.Height != height)
        {
            _drawn = (material, material.Version);
            _picture.Resize(width, height);
            device.Fill(_picture, material);
            Texture = _picture;
            Redraw();
        }
    }

    protected override void OnDestroy() => _picture?.Dispose();
}
