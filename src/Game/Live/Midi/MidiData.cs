namespace Midi;

/// <summary>The notes of a MIDI file as blocks with a start and an end.</summary>
public sealed class MidiData
{
    public List<MidiTrack> Tracks { get; init; } = [];

    public byte Bpm { get; init; }

    public sealed record MidiBlock(float StartTimeMs, float EndTimeMs, byte Note, byte Velocity)
    {
        public float StartTimeSec => StartTimeMs / 1000;

        public float EndTimeSec => EndTimeMs / 1000;

        public float LengthSec => EndTimeSec - StartTimeSec;
    }

    public sealed class MidiTrack
    {
        /// <summary>In the order in which the notes end.</summary>
        public List<MidiBlock> Blocks { get; } = [];

        public byte MinNote { get; set; } = byte.MaxValue;

        public byte MaxNote { get; set; }

        public byte MinVelocity { get; set; } = byte.MaxValue;

        public byte MaxVelocity { get; set; }

        public void AddBlock(MidiBlock block)
        {
            Blocks.Add(block);
            (MinNote, MaxNote) = (Math.Min(MinNote, block.Note), Math.Max(MaxNote, block.Note));
            (MinVelocity, MaxVelocity) = (Math.Min(MinVelocity, block.Velocity), Math.Max(MaxVelocity, block.Velocity));
        }
    }
}
