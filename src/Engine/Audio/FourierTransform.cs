/*
 * Works out a bit-reversed order and a table of turns once for a size, so that Run only reads them
 * and allocates nothing. Run first reorders both spans, then merges transforms of length 1 into 2,
 * 4 and so on up to the full size. The result is not divided by the size.
 */
namespace Tempolane.Engine;

/// <summary>Turns a row of complex numbers into its frequencies, in place. The length is a power of two.</summary>
internal sealed class FourierTransform
{
    private readonly int _size;
    private readonly int[] _reversed;
    private readonly float[] _cos;
    private readonly float[] _sin;

    public FourierTransform(int size)
    {
        _size = size;
        _reversed = new int[size];
        (_cos, _sin) = (new float[size / 2], new float[size / 2]);
        for (var i = 1; i < size; i++)
        {
            // Reverses the bits of i from an earlier entry: with size 8, entry 3 is 4 / 2 + 4 = 6,
            // so 011 becomes 110.
            _reversed[i] = (_reversed[i / 2] / 2) + (i % 2 * size / 2);
        }

        for (var i = 0; i < size / 2; i++)
        {
            var (sin, cos) = Math.SinCos(-2 * Math.PI * i / size);
            (_cos[i], _sin[i]) = ((float)cos, (float)sin);
        }
    }

    public void Run(Span<float> real, Span<float> imaginary)
    {
        for (var i = 0; i < _size; i++)
        {
            var other = _reversed[i];
            // Swapping only from the lower index keeps the second visit to a pair from undoing the
            // first.
            if (other > i)
            {
                (real[i], real[other]) = (real[other], real[i]);
                (imaginary[i], imaginary[other]) = (imaginary[other], imaginary[i]);
            }
        }

        for (var half = 1; half < _size; half *= 2)
        {
            // Shorter merges skip through the table: with size 8 and half 2, stride 2 takes
            // entries 0 and 2, which are 0 and -90 degrees.
            var stride = _size / (2 * half);
            for (var start = 0; start < _size; start += 2 * half)
            {
                for (var i = 0; i < half; i++)
                {
                    var (even, odd) = (start + i, start + i + half);
                    var (cos, sin) = (_cos[i * stride], _sin[i * stride]);
                    var turnedReal = (real[odd] * cos) - (imaginary[odd] * sin);
                    var turnedImaginary = (real[odd] * sin) + (imaginary[odd] * cos);
                    (real[odd], imaginary[odd]) = (real[even] - turnedReal, imaginary[even] - turnedImaginary);
                    (real[even], imaginary[even]) = (real[even] + turnedReal, imaginary[even] + turnedImaginary);
                }
            }
        }
    }
}
