using System.Numerics;

namespace Tempolane.Engine;

/// <summary>Splits samples into frequencies. It keeps its working space, so reading allocates nothing.</summary>
internal sealed class Spectrum
{
    private const int Size = 1024;
    private readonly Complex[] _work = new Complex[Size];
    private readonly float[] _window = new float[Size];
    private readonly Complex[] _turns = new Complex[Size / 2];

    public Spectrum()
    {
        for (var i = 0; i < Size; i++)
        {
            _window[i] = (float)(0.5 - (0.5 * Math.Cos(2 * Math.PI * i / Size)));
        }
        for (var i = 0; i < Size / 2; i++)
        {
            _turns[i] = Complex.FromPolarCoordinates(1, -2 * Math.PI * i / Size);
        }
    }

    /// <summary>Reads the newest samples. A sine at full scale gives a level of 1 in its band.</summary>
    public void Read(ReadOnlySpan<float> samples, Span<float> levels)
    {
        var newest = samples[^Size..];
        for (var i = 0; i < Size; i++)
        {
            _work[Reverse(i)] = newest[i] * _window[i];
        }
        Transform();
        for (var band = 0; band < levels.Length; band++)
        {
            var from = band * (Size / 2) / levels.Length;
            var to = Math.Max(from + 1, (band + 1) * (Size / 2) / levels.Length);
            var highest = 0.0;
            for (var i = from; i < to; i++)
            {
                highest = Math.Max(highest, _work[i].Magnitude);
            }
            levels[band] = (float)(highest * 4 / Size);
        }
    }

    private void Transform()
    {
        for (var half = 1; half < Size; half *= 2)
        {
            var stride = Size / (2 * half);
            for (var start = 0; start < Size; start += 2 * half)
            {
                for (var i = 0; i < half; i++)
                {
                    var even = _work[start + i];
                    var odd = _work[start + i + half] * _turns[i * stride];
                    _work[start + i] = even + odd;
                    _work[start + i + half] = even - odd;
                }
            }
        }
    }

    private static int Reverse(int index)
    {
        var reversed = 0;
        for (var bit = 1; bit < Size; bit *= 2)
        {
            reversed = (reversed << 1) | (index & 1);
            index >>= 1;
        }
        return reversed;
    }
}
