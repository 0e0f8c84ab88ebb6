/*
 * Reads the three header packets at the front of an Ogg Vorbis stream into the values and tables
 * needed to decode the rest. The constructor takes them in stream order: identification, a second
 * packet it skips, then the tables. Codebooks come first there because floors and residues refer
 * to them, and mappings and modes refer to those in turn. ReadSampleRate takes the short way and
 * consumes just the first packet.
 */
namespace Tempolane.Engine;

/// <summary>What the headers of an Ogg Vorbis file say about its packets.</summary>
internal sealed class VorbisSetup
{
    private const int Identification = 1;
    private const int Tables = 5;
    private const int MostChannels = 8;

    public const int LongestBlock = 8192;

    public VorbisSetup(OggPackets packets)
    {
        var bits = Next(packets, Identification);
        Codebook.Check(bits.Read(32) == 0);
        (Channels, SampleRate) = ((int)bits.Read(8), (int)bits.Read(32));
        for (var unused = 0; unused < 3; unused++)
        {
            bits.Read(32);
        }

        (ShortBlock, LongBlock) = (1 << (int)bits.Read(4), 1 << (int)bits.Read(4));
        // The two exponents have four bits each, so 8 and 11 give blocks of 256 and 2048, while 15
        // would give 32768 and is refused.
        Codebook.Check(Channels is > 0 and <= MostChannels && SampleRate > 0 && ShortBlock is >= 64 && LongBlock >= ShortBlock && LongBlock <= LongestBlock);
        // The second header is stepped over without a look at its contents.
        Codebook.Check(packets.Next());
        bits = Next(packets, Tables);
        try
        {
            // Counts are stored less one, so a stored 0 means one table and the array is never
            // empty.
            var books = new Codebook[bits.Read(8) + 1];
            for (var i = 0; i < books.Length; i++)
            {
                books[i] = new Codebook(ref bits);
            }

            for (var unused = bits.Read(6) + 1; unused > 0; unused--)
            {
                bits.Read(16);
            }

            var floors = new FloorCurve[bits.Read(6) + 1];
            for (var i = 0; i < floors.Length; i++)
            {
                floors[i] = new FloorCurve(ref bits, books);
            }

            var residues = new Residue[bits.Read(6) + 1];
            for (var i = 0; i < residues.Length; i++)
            {
                residues[i] = new Residue(ref bits, books);
            }

            var mappings = new ChannelMapping[bits.Read(6) + 1];
            for (var i = 0; i < mappings.Length; i++)
            {
                mappings[i] = new ChannelMapping(ref bits, Channels, floors, residues);
            }

            Modes = new (bool, ChannelMapping)[bits.Read(6) + 1];
            for (var i = 0; i < Modes.Length; i++)
            {
                var isLong = bits.ReadFlag();
                bits.Read(32);
                Modes[i] = (isLong, mappings[bits.Read(8)]);
            }
        }
        catch (IndexOutOfRangeException)
        {
            // A number that names a table which is not there.
            Codebook.Check(false);
        }

        // One test after all the tables covers the reads that ran past the packet's end.
        Codebook.Check(bits.ReadFlag() && !bits.IsPastEnd);
    }

    public int Channels { get; }

    public int SampleRate { get; }

    public int ShortBlock { get; }

    public int LongBlock { get; }

    /// <summary>Every packet chooses one.</summary>
    public (bool IsLong, ChannelMapping Mapping)[] Modes { get; } = [];

    public static int ReadSampleRate(OggPackets packets)
    {
        var bits = Next(packets, Identification);
        bits.Read(32);
        bits.Read(8);
        var rate = (int)bits.Read(32);
        Codebook.Check(rate > 0);
        return rate;
    }

    private static BitReader Next(OggPackets packets, int kind)
    {
        var isThere = packets.Next() && packets.Packet[0] == kind && packets.Packet.AsSpan(1).StartsWith("vorbis"u8);
        if (!isThere)
        {
            throw new InvalidDataException("it is no Ogg Vorbis file");
        }

        var bits = new BitReader(packets.Packet, packets.Length);
        // Skips the kind byte and the six letters checked above: 24 + 32 bits are seven bytes.
        bits.Read(24);
        bits.Read(32);
        return bits;
    }
}
