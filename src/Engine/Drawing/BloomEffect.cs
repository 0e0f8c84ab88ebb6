using System.Numerics;

namespace Tempolane.Engine;

/// <summary>Bright parts shine beyond their edges.</summary>
public sealed class BloomEffect : ScreenEffect
{
    private readonly Material _pick = new("BloomPick");
    private readonly Material _blur = new("Blur");
    private readonly Material _mix = new("BloomMix");

    public float Intensity { get; set; } = 0.8f;

    /// <summary>How bright a part must be to shine.</summary>
    public float Threshold { get; set; } = 0.7f;

    public Color Tint { get; set; } = Color.White;

    public override bool IsActive => Enabled && Intensity > 0;

    public override void Apply(GraphicsDevice device, RenderTarget source, RenderTarget destination)
    {
        var (width, height) = (Math.Max(1, source.Width / 4), Math.Max(1, source.Height / 4));
        var light = device.Rent(width, height, depth: false);
        var blurred = device.Rent(width, height, depth: false);
        _pick.SetFloat("_Threshold", Threshold);
        device.Copy(source, light, _pick);
        for (var spread = 1; spread <= 2; spread++)
        {
            _blur.SetVector("_Step", new Vector4((float)spread / width, 0, 0, 0));
            device.Copy(light, blurred, _blur);
            _blur.SetVector("_Step", new Vector4(0, (float)spread / height, 0, 0));
            device.Copy(blurred, light, _blur);
        }

        _mix.Color = new Color(Tint.R * Intensity, Tint.G * Intensity, Tint.B * Intensity);
        _mix.SetTexture("_Light", light);
        device.Copy(source, destination, _mix);
        device.Return(light);
        device.Return(blurred);
    }
}
