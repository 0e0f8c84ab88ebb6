namespace Tempolane.Engine;

/// <summary>Splits samples into frequencies. It keeps its working space, so reading allocates nothing.</summary>
internal sealed class Spectrum
{
    private const int Size = 1024;
    private readonly FourierTransform _transform = new(Size);
    private readonly float[] _real = new float[Size];
    private readonly float[] _imaginary = new float[Size];
    private readonly float[] _window = new float[Size];

    public Spectrum()
    {
        for (var i = 0; i < Size; i++)
        {
            _window[i] = (float)(0.5 - (0.5 * Math.Cos(2 * Math.PI * i / Size)));
        }
    }

    /// <summary>Reads the newest samples. A sine at full scale gives a level of 1 in its band.</summary>
    public void Read(ReadOnlySpan<float> samples, Span<float> levels)
    {
        var newest = samples[^Size..];
        for (var i = 0; i < Size; i++)
        {
            (_real[i], _imaginary[i]) = (newest[i] * _window[i], 0);
        }
        _transform.Run(_real, _imaginary);
        for (var band = 0; band < levels.Length; band++)
        {
            var from = band * (Size / 2) / levels.Length;
            var to = Math.Max(from + 1, (band + 1) * (Size / 2) / levels.Length);
            var highest = 0f;
            for (var i = from; i < to; i++)
            {
                highest = Math.Max(highest, MathF.Sqrt((_real[i] * _real[i]) + (_imaginary[i] * _imaginary[i])));
            }
            levels[band] = highest * 4 / Size;
        }
    }
}
