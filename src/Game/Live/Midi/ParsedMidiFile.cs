/*
 * Reads a whole MIDI file into the fields of MidiRawData. The constructors for a path and a stream
 * load all bytes and pass them to the third, which checks the header and then reads the tracks one
 * after another. ReadTrack walks a track's events, adding up their time steps, and leaves channel
 * and meta events to their own methods. Broken rules go through Require, and cut data is refused
 * by MidiBytes.
 */
namespace Midi;

/// <summary>Parses a Standard MIDI File. Cut or foreign bytes are refused with an <see cref="InvalidDataException"/>.</summary>
public sealed class ParsedMidiFile : MidiRawData
{
    private const int StreamPiece = 16384;
    private const double MicrosecondsPerMinute = 60_000_000;

    public ParsedMidiFile(string path) : this(File.ReadAllBytes(path)) { }

    public ParsedMidiFile(Stream stream) : this(ReadAll(stream)) { }

    public ParsedMidiFile(byte[] data)
    {
        var bytes = new MidiBytes(data);
        // The length is tested first, so very short data is reported as a wrong header and not as
        // a cut chunk.
        Require(data.Length >= 4 && bytes.Text(4) == "MThd", "Invalid file header (expected MThd)");
        Require(bytes.Number(4) == 6, "Invalid header length (expected 6)");
        (Format, TracksCount, TicksPerQuarterNote) = (bytes.Number(2), bytes.Number(2), bytes.Number(2));
        // A set top bit marks SMPTE time, where the value is not ticks per quarter note.
        Require((TicksPerQuarterNote & 0x8000) == 0, "Invalid timing mode (SMPTE timecode not supported)");
        Require(TicksPerQuarterNote > 0, "Invalid timing (0 ticks per quarter note)");
        Tracks = new MidiRawTrack[TracksCount];
        for (var i = 0; i < TracksCount; i++)
        {
            Require(bytes.Text(4) == "MTrk", "Invalid track header (expected MTrk)");
            // Each track gets only its own stretch of bytes, so a faulty event cannot read into
            // the next chunk.
            Tracks[i] = ReadTrack(i, new MidiBytes(bytes.Take(bytes.Number(4))));
        }
    }

    private static byte[] ReadAll(Stream stream)
    {
        using var copy = new MemoryStream();
        stream.CopyTo(copy, StreamPiece);
        return copy.ToArray();
    }

    private static MidiRawTrack ReadTrack(int index, MidiBytes bytes)
    {
        var track = new MidiRawTrack { Index = index };
        // Status 0 means none was read yet.
        var (time, status) = (0, 0);
        while (!bytes.IsEmpty)
        {
            time += bytes.VariableNumber();
            // A single step stays below 2^29, so an overflow of the sum shows as a negative time.
            Require(time >= 0, "Invalid event time (the track is too long)");
            // A byte below 0x80 is already data, so the previous status holds and the byte is left
            // unread: after 90 3C 40, the bytes 00 3E 40 are another note-on.
            status = bytes.Peek() >= 0x80 ? bytes.Byte() : status;
            switch (status)
            {
                case < 0xF0:
                    track.MidiEvents.Add(ReadChannelEvent(ref bytes, time, status));
                    break;
                // System exclusive data carries its length in front and is skipped whole.
                case 0xF0 or 0xF7:
                    bytes.Take(bytes.VariableNumber());
                    break;
                case 0xFF:
                    ReadMetaEvent(ref bytes, time, track);
                    break;
                default:
                    bytes.Byte();
                    break;
            }
        }

        return track;
    }

    private static MidiEvent ReadChannelEvent(ref MidiBytes bytes, int time, int status)
    {
        var type = (MidiEventType)(status & 0xF0);
        var first = bytes.Byte();
        // These two types have a single data byte; taking another would eat the next event's time.
        var second = type is MidiEventType.ProgramChange or MidiEventType.ChannelAfterTouch ? (byte)0 : bytes.Byte();
        // A note-on with velocity 0 means note-off in MIDI. The low four bits are the channel
        // counted from 0, so status 0x93 gives channel 4.
        return new(time, type == MidiEventType.NoteOn && second == 0 ? MidiEventType.NoteOff : type, (byte)((status & 0x0F) + 1), first, second);
    }

    private static void ReadMetaEvent(ref MidiBytes bytes, int time, MidiRawTrack track)
    {
        var type = bytes.Byte();
        switch (type)
        {
            case >= 1 and <= 15:
                track.TextEvents.Add(new(time, (TextEventType)type, bytes.Text(bytes.VariableNumber())));
                break;
            case (byte)MetaEventType.Tempo:
                // Steps over the length byte before the three bytes of the tempo.
                bytes.Byte();
                var microseconds = bytes.Number(3);
                Require(microseconds > 0, "Invalid tempo (0 microseconds per quarter note)");
                // Fractions are cut off: 500000 microseconds give 120, and 450000 give 133.
                Add((int)(MicrosecondsPerMinute / microseconds), 0);
                break;
            case (byte)MetaEventType.TimeSignature:
                var signature = bytes.Take(5);
                // Byte 0 is the length and byte 2 a power of two: 4, 6, 3 means 6/8. From 8
                // upwards the result would not fit a byte, so 0 is stored.
                Add(signature[1], signature[2] < 8 ? 1 << signature[2] : 0);
                break;
            case (byte)MetaEventType.KeySignature:
                var key = bytes.Take(3);
                Add(key[1], key[2]);
                break;
            default:
                bytes.Take(bytes.VariableNumber());
                break;
        }

        void Add(int first, int second) => track.MidiEvents.Add(new(time, MidiEventType.MetaEvent, type, (byte)first, (byte)second));
    }

    private static void Require(bool holds, string fault)
    {
        if (!holds)
        {
            throw new InvalidDataException(fault);
        }
    }
}
