using System.Numerics;
using Tempolane.Engine;

namespace Vay;

/// <summary>A wide soft blur in two passes, at half the size of its source.</summary>
internal sealed class GaussianBlur : IDisposable
{
    private const int Taps = 10;
    private readonly Material _material = new("Gauss");
    private readonly float[] _weights = new float[Taps];
    private readonly RenderTarget _rt1 = new("Blur", 1, 1, depth: false);
    private readonly RenderTarget _rt2 = new("Blur, first pass", 1, 1, depth: false);
    private float _computedFor = float.NaN;

    /// <summary>Blurs a picture.</summary>
    /// <param name="source">What is blurred.</param>
    /// <param name="offset">Distance between the samples, in texels of the half size.</param>
    /// <param name="blur">Width, from 10 (as it was) to 1000 (nearly even).</param>
    /// <returns>The blurred picture, which stays until the next call.</returns>
    public RenderTarget Apply(GraphicsDevice device, Texture source, float offset, float blur)
    {
        var (width, height) = (Math.Max(1, source.Width / 2), Math.Max(1, source.Height / 2));
        _rt1.Resize(width, height);
        _rt2.Resize(width, height);
        if (_computedFor != blur)
        {
            _computedFor = blur;
            UpdateWeights(blur, _weights);
            _material.SetFloatArray("_Weights", _weights);
        }

        device.Copy(source, _rt1);
        _material.SetVector("_Offsets", new Vector4(offset / width, 0, 0, 0));
        device.Copy(_rt1, _rt2, _material, smooth: true);
        _material.SetVector("_Offsets", new Vector4(0, offset / height, 0, 0));
        device.Copy(_rt2, _rt1, _material, smooth: true);
        return _rt1;
    }

    public void Dispose()
    {
        _rt1.Dispose();
        _rt2.Dispose();
    }

    /// <summary>The centre's weight and those of the samples on either side; all together they make 1.</summary>
    internal static void UpdateWeights(float blur, Span<float> weights)
    {
        var width = blur * blur * 0.001f;
        var sum = 0f;
        for (var i = 0; i < weights.Length; i++)
        {
            weights[i] = MathF.Exp(-0.5f * (2 * i) * (2 * i) / width);
            sum += i == 0 ? weights[i] : 2 * weights[i];
        }

        foreach (ref var weight in weights)
        {
            weight /= sum;
        }
    }
}
