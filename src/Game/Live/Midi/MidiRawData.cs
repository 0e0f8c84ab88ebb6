/*
 * Holds what a MIDI file says before notes are paired: the header values and, for each track, its
 * channel and meta events apart from its texts. ParsedMidiFile fills it and MidiRawDataProcessor
 * reads it. MidiEvent packs every kind of event into three bytes, and its properties are views of
 * those bytes, so check Type before using one.
 */
namespace Midi;

/// <summary>The events of a MIDI file as they were read.</summary>
public class MidiRawData
{
    public enum MidiEventType : byte
    {
        NoteOff = 0x80,
        NoteOn = 0x90,
        KeyAfterTouch = 0xA0,
        ControlChange = 0xB0,
        ProgramChange = 0xC0,
        ChannelAfterTouch = 0xD0,
        PitchBendChange = 0xE0,
        MetaEvent = 0xFF,
    }

    public enum MetaEventType : byte { Tempo = 0x51, TimeSignature = 0x58, KeySignature = 0x59 }

    /// <summary>
    /// The parser casts any type from 1 to 15, so values without a name here, such as 2, can occur.
    /// </summary>
    public enum TextEventType : byte { Text = 0x01, TrackName = 0x03, Lyric = 0x05 }

    public enum ControlChangeType : byte { BankSelect = 0x00, Modulation = 0x01, Volume = 0x07, Balance = 0x08, Pan = 0x0A, Sustain = 0x40 }

    public int Format { get; set; }

    public int TicksPerQuarterNote { get; set; }

    public MidiRawTrack[] Tracks { get; set; } = [];

    public int TracksCount { get; set; }

    /// <summary>An event at a time in ticks. What its arguments mean depends on its type.</summary>
    public readonly record struct MidiEvent(int Time, MidiEventType Type, byte Arg1, byte Arg2, byte Arg3)
    {
        public MidiEventType MidiEventType => Type;

        /// <summary>
        /// Only has meaning when Type is MetaEvent; in channel events the same byte is the channel.
        /// </summary>
        public MetaEventType MetaEventType => (MetaEventType)Arg1;

        /// <summary>From 1 to 16.</summary>
        public int Channel => Arg1;

        public int Note => Arg2;

        public int Velocity => Arg3;

        public ControlChangeType ControlChangeType => (ControlChangeType)Arg2;

        public int Value => Arg3;

        /// <summary>
        /// Meta events have no channel, so a dash stands there and the type comes from Arg1.
        /// </summary>
        public override string ToString() => Type == MidiEventType.MetaEvent
            ? $"event type: {MetaEventType}, channel: -, time: {Time}, note: {Arg2}, velocity: {Arg3}"
            : $"event type: {Type}, channel: {Arg1}, time: {Time}, note: {Arg2}, velocity: {Arg3}";
    }

    public readonly record struct TextEvent(int Time, TextEventType Type, string Value)
    {
        public TextEventType TextEventType => Type;
    }

    public sealed class MidiRawTrack
    {
        /// <summary>
        /// Equals the track's place in Tracks; the processor uses it to find the matching output
        /// track.
        /// </summary>
        public int Index { get; init; }

        public List<MidiEvent> MidiEvents { get; } = [];

        public List<TextEvent> TextEvents { get; } = [];
    }
}
