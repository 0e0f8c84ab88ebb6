namespace Tempolane.Engine;

/// <summary>A table of prefix codes. Each stands for a number, and in most books also for a vector of values.</summary>
internal sealed class Codebook
{
    private const uint Sync = 0x564342;
    private const int FastBits = 10;
    private const int LongestCode = 32;
    private const int MostEntries = 1 << 20;

    /// <summary>For the next bits: the number and the length of its code, or where a longer code goes on in the tree.</summary>
    private readonly (int Value, int Length)[] _fast = new (int, int)[1 << FastBits];

    /// <summary>The root, then two branches a node. Below 0 stand numbers, as their complement; 0 is a code that does not exist.</summary>
    private readonly List<int> _tree = [0];
    private readonly float[] _values = [];

    public Codebook(ref BitReader bits)
    {
        Check(bits.Read(24) == Sync);
        Dimensions = (int)bits.Read(16);
        var entries = (int)bits.Read(24);
        Check(entries <= MostEntries && (long)entries * Dimensions <= 16 * MostEntries);
        var lengths = ReadLengths(ref bits, entries);
        Check(!bits.IsPastEnd);
        Span<int> free = stackalloc int[LongestCode + 1];
        free.Fill(-1);
        free[0] = 0;
        for (var entry = 0; entry < entries; entry++)
        {
            if (lengths[entry] > 0)
            {
                Place(free, lengths[entry], entry);
            }
        }

        if (lengths.Count(length => length > 0) == 1)
        {
            // The only code of a book is found whatever the bit.
            _tree[2] = _tree[1];
        }

        FillFastTable();
        var lookup = bits.Read(4);
        Check(lookup <= 2);
        if (lookup > 0)
        {
            _values = ReadValues(ref bits, entries, isGrid: lookup == 1);
        }
    }

    public int Dimensions { get; }

    public bool HasValues => _values.Length > 0;

    /// <summary>The vector of a number.</summary>
    public ReadOnlySpan<float> this[int entry] => _values.AsSpan(entry * Dimensions, Dimensions);

    /// <summary>Reads the next code; negative when the packet is over or damaged.</summary>
    public int Decode(ref BitReader bits)
    {
        var next = bits.Peek();
        var (value, length) = _fast[next & ((1 << FastBits) - 1)];
        if (length == 0)
        {
            length = FastBits;
            while (value > 0)
            {
                value = _tree[value + (int)(next >> length++ & 1)];
            }

            value = ~value;
        }

        bits.Skip(length);
        return bits.IsPastEnd ? -1 : value;
    }

    internal static void Check(bool holds)
    {
        if (!holds)
        {
            throw new InvalidDataException("the sound's header is damaged");
        }
    }

    private static int[] ReadLengths(ref BitReader bits, int entries)
    {
        var lengths = new int[entries];
        if (bits.ReadFlag())
        {
            var length = (int)bits.Read(5) + 1;
            for (var entry = 0; entry < entries; length++)
            {
                var count = (int)bits.Read(BitsOf(entries - entry));
                Check(count <= entries - entry && length <= LongestCode);
                lengths.AsSpan(entry, count).Fill(length);
                entry += count;
            }

            return lengths;
        }

        var isSparse = bits.ReadFlag();
        for (var entry = 0; entry < entries; entry++)
        {
            lengths[entry] = !isSparse || bits.ReadFlag() ? (int)bits.Read(5) + 1 : 0;
        }

        return lengths;
    }

    /// <summary>How many bits a number takes.</summary>
    internal static int BitsOf(int number) => number <= 0 ? 0 : System.Numerics.BitOperations.Log2((uint)number) + 1;

    /// <summary>Gives an entry the first free code of its length.</summary>
    /// <param name="free">The free branch of each depth, or -1. There is never more than one, and the deepest comes first.</param>
    private void Place(Span<int> free, int length, int entry)
    {
        var depth = length;
        while (free[depth] < 0)
        {
            Check(--depth >= 0);
        }

        var branch = free[depth];
        free[depth] = -1;
        while (depth < length)
        {
            var node = _tree[branch] = _tree.Count;
            _tree.AddRange([0, 0]);
            (branch, free[++depth]) = (node, node + 1);
        }

        _tree[branch] = ~entry;
    }

    private void FillFastTable()
    {
        for (var start = 0; start < _fast.Length; start++)
        {
            var (value, length) = (_tree[0], 0);
            while (value > 0 && length < FastBits)
            {
                value = _tree[value + (start >> length++ & 1)];
            }

            _fast[start] = value < 0 ? (~value, length) : (value, 0);
        }
    }

    private float[] ReadValues(ref BitReader bits, int entries, bool isGrid)
    {
        var (least, step) = (ReadFloat(ref bits), ReadFloat(ref bits));
        var size = (int)bits.Read(4) + 1;
        var isSum = bits.ReadFlag();
        var steps = new uint[isGrid ? SideOfGrid(entries) : entries * Dimensions];
        for (var i = 0; i < steps.Length; i++)
        {
            steps[i] = bits.Read(size);
        }

        var values = new float[entries * Dimensions];
        for (var entry = 0; entry < entries; entry++)
        {
            var (last, rest) = (0f, entry);
            for (var i = 0; i < Dimensions; i++)
            {
                var at = isGrid ? rest % steps.Length : (entry * Dimensions) + i;
                rest = isGrid ? rest / steps.Length : rest;
                var value = (steps[at] * step) + least + last;
                values[(entry * Dimensions) + i] = value;
                last = isSum ? value : 0;
            }
        }

        return values;
    }

    /// <summary>The largest side with which a grid of these dimensions has no more points than entries.</summary>
    private int SideOfGrid(int entries)
    {
        Check(Dimensions > 0);
        var side = 1;
        while (Math.Pow(side + 1, Dimensions) <= entries)
        {
            side++;
        }

        return side;
    }

    private static float ReadFloat(ref BitReader bits)
    {
        var number = bits.Read(32);
        var mantissa = number & 0x1FFFFF;
        return (float)Math.ScaleB((number & 0x80000000) != 0 ? -(double)mantissa : mantissa, (int)(number >> 21 & 0x3FF) - 788);
    }
}
