namespace Tempolane.Engine;

/// <summary>Dims, tints or drains the colours of the picture.</summary>
public sealed class ColorFilterEffect : ScreenEffect
{
    private readonly Material _material = new("ColorFilter");

    /// <summary>The picture is multiplied with this.</summary>
    public Color Multiply { get; set; } = Color.White;

    /// <summary>Laid over the picture; its opacity says how much.</summary>
    public Color Blend { get; set; } = Color.Clear;

    /// <summary>0 is grey, 1 as it was.</summary>
    public float Saturation { get; set; } = 1;

    public float Contrast { get; set; } = 1;

    public override bool IsActive =>
        Enabled && (Blend.A > 0 || Saturation != 1 || Contrast != 1 || Multiply.R != 1 || Multiply.G != 1 || Multiply.B != 1);

    public override void Apply(GraphicsDevice device, RenderTarget source, RenderTarget destination)
    {
        _material.Color = Multiply.WithAlpha(1);
        _material.SetColor("_Blend", Blend);
        _material.SetFloat("_Saturation", Saturation);
        _material.SetFloat("_Contrast", Contrast);
        device.Copy(source, destination, _material);
    }
}
