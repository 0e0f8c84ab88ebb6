namespace Tempolane.Engine;

/// <summary>Reads a packet bit by bit, the lowest bit of each byte first. After the end it gives zeros.</summary>
internal struct BitReader(byte[] data, int length)
{
    private ulong _bits;
    private int _count;
    private int _next;

    /// <summary>More was asked for than the packet holds.</summary>
    public bool IsPastEnd { get; private set; }

    public uint Read(int bits)
    {
        var value = (uint)(Peek() & ((1UL << bits) - 1));
        Skip(bits);
        return value;
    }

    public bool ReadFlag() => Read(1) != 0;

    /// <summary>At least the next 32 bits.</summary>
    public ulong Peek()
    {
        while (_count <= 56 && _next < length)
        {
            _bits |= (ulong)data[_next++] << _count;
            _count += 8;
        }

        return _bits;
    }

    /// <summary>Goes past bits that were looked at.</summary>
    public void Skip(int bits)
    {
        IsPastEnd |= bits > _count;
        _bits >>= bits;
        _count = Math.Max(0, _count - bits);
    }
}
