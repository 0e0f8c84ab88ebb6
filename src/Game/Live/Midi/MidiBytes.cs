using System.Text;

namespace Midi;

/// <summary>Reads big-endian values from a stretch of a MIDI file, and never past its end.</summary>
internal ref struct MidiBytes(ReadOnlySpan<byte> bytes)
{
    private ReadOnlySpan<byte> _left = bytes;

    public readonly bool IsEmpty => _left.IsEmpty;

    public readonly byte Peek() => _left.IsEmpty ? throw Cut() : _left[0];

    public byte Byte() => Take(1)[0];

    public ReadOnlySpan<byte> Take(int count)
    {
        if (count < 0 || count > _left.Length)
        {
            throw Cut();
        }

        var taken = _left[..count];
        _left = _left[count..];
        return taken;
    }

    public int Number(int size)
    {
        var number = 0;
        foreach (var part in Take(size))
        {
            number = (number << 8) | part;
        }

        return number;
    }

    /// <summary>Seven bits a byte while the top bit is set; a fourth byte counts whole.</summary>
    public int VariableNumber()
    {
        var number = 0;
        for (var i = 0; i < 3; i++)
        {
            var part = Byte();
            number = (number << 7) | (part & 0x7F);
            if (part < 0x80)
            {
                return number;
            }
        }

        return (number << 7) + Byte();
    }

    public string Text(int length) => Encoding.ASCII.GetString(Take(length));

    private static InvalidDataException Cut() => new("Invalid MIDI data (it ends inside a chunk)");
}
