namespace Tempolane.Engine;

/// <summary>Turns the spectrum of a block into its samples, twice as many. Blocks overlap, and their errors cancel each other out.</summary>
internal sealed class BlockTransform
{
    private readonly int _half;
    private readonly FourierTransform _fourier;
    private readonly float[] _cos;
    private readonly float[] _sin;
    private readonly float[] _real;
    private readonly float[] _imaginary;
    private readonly float[] _wave;

    public BlockTransform(int size)
    {
        _half = size / 2;
        var quarter = size / 4;
        _fourier = new FourierTransform(quarter);
        (_cos, _sin, _real, _imaginary) = (new float[quarter], new float[quarter], new float[quarter], new float[quarter]);
        _wave = new float[_half];
        Slope = new float[_half];
        for (var i = 0; i < quarter; i++)
        {
            var (sin, cos) = Math.SinCos(-Math.PI * (i + 0.125) / _half);
            (_cos[i], _sin[i]) = ((float)cos, (float)sin);
        }

        for (var i = 0; i < _half; i++)
        {
            var sin = Math.Sin(Math.PI * (i + 0.5) / size);
            Slope[i] = (float)Math.Sin(Math.PI / 2 * sin * sin);
        }
    }

    /// <summary>How a block fades in over another one of this size; it fades out the same way.</summary>
    public float[] Slope { get; }

    public void Run(ReadOnlySpan<float> spectrum, Span<float> samples)
    {
        // A cosine transform of the fourth type by one of a quarter of the size.
        for (var i = 0; i < _real.Length; i++)
        {
            var (a, b) = (spectrum[2 * i], spectrum[_half - 1 - (2 * i)]);
            _real[i] = (a * _cos[i]) - (b * _sin[i]);
            _imaginary[i] = (a * _sin[i]) + (b * _cos[i]);
        }

        _fourier.Run(_real, _imaginary);
        for (var i = 0; i < _real.Length; i++)
        {
            _wave[2 * i] = (_real[i] * _cos[i]) - (_imaginary[i] * _sin[i]);
            _wave[_half - 1 - (2 * i)] = -((_real[i] * _sin[i]) + (_imaginary[i] * _cos[i]));
        }

        var quarter = _half / 2;
        for (var i = 0; i < quarter; i++)
        {
            samples[i] = _wave[quarter + i];
            samples[_half - 1 - i] = -_wave[quarter + i];
            samples[_half + i] = -_wave[quarter - 1 - i];
            samples[(2 * _half) - 1 - i] = -_wave[quarter - 1 - i];
        }
    }
}
