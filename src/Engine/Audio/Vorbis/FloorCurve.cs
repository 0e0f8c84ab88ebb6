/*
 * Builds a curve from the header, where the horizontal places of its points are fixed, and shapes
 * spectra with it packet by packet. Read takes only the stored heights, into a buffer of the
 * caller, so one curve can serve several channels before any of them is drawn. Apply later unfolds
 * those heights and multiplies the spectrum by the lines between the used points. The unfolded
 * heights and used flags are scratch space that each Apply overwrites.
 */
namespace Tempolane.Engine;

/// <summary>The rough shape of a spectrum: lines between some points, in decibels.</summary>
internal sealed class FloorCurve
{
    public const int MostPoints = 65;
    /// <summary>
    /// How many heights there are for each factor. Height times factor then spans about the 256
    /// steps of Loudness, as in 85 * 3 = 255.
    /// </summary>
    private static readonly int[] Ranges = [256, 128, 86, 64];
    /// <summary>
    /// Step 255 is a factor of 1, and each step below it is about 0.55 decibels quieter.
    /// </summary>
    private static readonly float[] Loudness = [.. Enumerable.Range(0, 256).Select(step => MathF.Pow(10, 7 * (step - 255) / 256f))];

    private readonly PointClass[] _classOf;
    private readonly int _factor;
    private readonly int[] _x;

    /// <summary>The points from left to right, and for each the nearest earlier ones to both sides.</summary>
    private readonly int[] _sorted;
    private readonly (int Low, int High)[] _neighbours;
    private readonly int[] _y;
    private readonly bool[] _isUsed;

    public FloorCurve(ref BitReader bits, Codebook[] books)
    {
        Codebook.Check(bits.Read(16) == 1);
        var parts = new int[bits.Read(5)];
        for (var i = 0; i < parts.Length; i++)
        {
            parts[i] = (int)bits.Read(4);
        }

        // The header holds a class for every number up to the highest, so one that no part uses
        // must still be read.
        var classes = new PointClass[parts.Length == 0 ? 0 : parts.Max() + 1];
        for (var i = 0; i < classes.Length; i++)
        {
            classes[i] = new PointClass(ref bits, books);
        }

        _classOf = [.. parts.Select(part => classes[part])];
        _factor = (int)bits.Read(2) + 1;
        var size = (int)bits.Read(4);
        var x = new List<int> { 0, 1 << size };
        foreach (var part in _classOf)
        {
            for (var i = 0; i < part.Size; i++)
            {
                x.Add((int)bits.Read(size));
            }
        }

        // Different places keep the divisor in HeightAt from being 0. The read ones are also below
        // 1 << size, so points 0 and 1 enclose all others.
        Codebook.Check(x.Count <= MostPoints && x.Distinct().Count() == x.Count);
        _x = [.. x];
        _sorted = [.. Enumerable.Range(0, _x.Length).OrderBy(point => _x[point])];
        _neighbours = [.. _x.Select((_, point) => Neighbours(point))];
        (_y, _isUsed) = (new int[_x.Length], new bool[_x.Length]);
    }

    /// <summary>Reads the heights of a packet; false when the channel is silent. They hold until the next call.</summary>
    public bool Read(ref BitReader bits, Span<int> heights)
    {
        if (!bits.ReadFlag())
        {
            return false;
        }

        var size = Codebook.BitsOf(Ranges[_factor - 1] - 1);
        (heights[0], heights[1]) = ((int)bits.Read(size), (int)bits.Read(size));
        var point = 2;
        foreach (var part in _classOf)
        {
            var choice = part.Master?.Decode(ref bits) ?? 0;
            for (var i = 0; i < part.Size; i++)
            {
                // The low bits of the choice pick the book, the next bits that of the next point:
                // with two bits, 9 picks book 1, then 2, then 0. The length is a power of two, so
                // the mask keeps even a negative code in range.
                var book = part.Books[choice & (part.Books.Length - 1)];
                choice >>= part.ChoiceBits;
                heights[point++] = book?.Decode(ref bits) ?? 0;
            }
        }

        // A packet that ends within the curve leaves the channel silent.
        return !bits.IsPastEnd;
    }

    /// <summary>Multiplies a spectrum by the curve.</summary>
    public void Apply(ReadOnlySpan<int> heights, Span<float> spectrum)
    {
        Unfold(heights);
        var (x, y) = (0, _y[0] * _factor);
        foreach (var point in _sorted.AsSpan(1))
        {
            if (_isUsed[point])
            {
                var (nextX, nextY) = (_x[point], _y[point] * _factor);
                Draw(spectrum, x, y, nextX, nextY);
                (x, y) = (nextX, nextY);
            }
        }

        // From the last point on, the height stays level to the end of the spectrum.
        Draw(spectrum, x, y, spectrum.Length, y);
    }

    /// <summary>Each height is stored as its distance from the line between its neighbours.</summary>
    private void Unfold(ReadOnlySpan<int> heights)
    {
        var range = Ranges[_factor - 1];
        (_y[0], _y[1], _isUsed[0], _isUsed[1]) = (heights[0], heights[1], true, true);
        for (var i = 2; i < _y.Length; i++)
        {
            var (low, high) = _neighbours[i];
            var line = HeightAt(_x[low], _y[low], _x[high], _y[high], _x[i]);
            var (above, below, stored) = (range - line, line, heights[i]);
            _isUsed[i] = stored != 0;
            if (stored == 0)
            {
                // An unused point still gets its height, as later points may have it as a
                // neighbour.
                _y[i] = line;
                continue;
            }

            // Neighbours have lower numbers, so their own turn is over and cannot reset this.
            _isUsed[low] = _isUsed[high] = true;
            _y[i] = stored >= 2 * Math.Min(above, below) ? (above > below ? stored : range - 1 - stored)
                : stored % 2 == 1 ? line - ((stored + 1) / 2)
                : line + (stored / 2);
        }
    }

    private static int HeightAt(int x0, int y0, int x1, int y1, int x)
    {
        var off = Math.Abs(y1 - y0) * (x - x0) / (x1 - x0);
        return y1 < y0 ? y0 - off : y0 + off;
    }

    private static void Draw(Span<float> spectrum, int x0, int y0, int x1, int y1)
    {
        // Not positive when the last point lies at or past the end of the spectrum.
        var width = x1 - x0;
        if (width <= 0)
        {
            return;
        }

        var slope = (y1 - y0) / width;
        var rest = Math.Abs(y1 - y0) - (Math.Abs(slope) * width);
        var extra = y1 < y0 ? -1 : 1;
        var (y, error) = (y0, 0);
        // Whole steps only, with the remainder gathered in error: from 10 to 4 over four values
        // the heights are 10, 9, 7, 6. The end is left out because the next line begins there, and
        // no value may be multiplied twice.
        for (var x = x0; x < Math.Min(x1, spectrum.Length); x++)
        {
            spectrum[x] *= Loudness[Math.Clamp(y, 0, Loudness.Length - 1)];
            y += slope;
            error += rest;
            if (error >= width)
            {
                error -= width;
                y += extra;
            }
        }
    }

    private (int Low, int High) Neighbours(int point)
    {
        var (low, high) = (0, 1);
        for (var other = 0; other < point; other++)
        {
            low = _x[other] < _x[point] && _x[other] > _x[low] ? other : low;
            high = _x[other] > _x[point] && _x[other] < _x[high] ? other : high;
        }

        return (low, high);
    }

    /// <summary>How the heights of some neighbouring points are stored.</summary>
    private sealed class PointClass
    {
        public PointClass(ref BitReader bits, Codebook[] books)
        {
            Size = (int)bits.Read(3) + 1;
            ChoiceBits = (int)bits.Read(2);
            Master = ChoiceBits > 0 ? books[bits.Read(8)] : null;
            Books = new Codebook?[1 << ChoiceBits];
            for (var i = 0; i < Books.Length; i++)
            {
                // Stored one higher, so that 0 can mean no book: such points read no bits and get
                // height 0.
                var book = (int)bits.Read(8) - 1;
                Books[i] = book < 0 ? null : books[book];
            }
        }

        public int Size { get; }

        public int ChoiceBits { get; }

        public Codebook? Master { get; }

        public Codebook?[] Books { get; }
    }
}
