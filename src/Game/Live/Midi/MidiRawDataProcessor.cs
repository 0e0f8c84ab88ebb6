/*
 * Turns raw events into note blocks, all within the constructor. Each track's events go through
 * Process in file order: a note-on waits in a queue for its note number, and a note-off takes the
 * oldest one waiting and makes a block. Tempo events change Bpm for the events read after them,
 * later tracks included.
 */
using static Midi.MidiData;
using static Midi.MidiRawData;

namespace Midi;

/// <summary>Pairs note-on and note-off events into blocks. There is no tempo map: an event is timed by the last tempo that was read.</summary>
public sealed class MidiRawDataProcessor
{
    /// <summary>
    /// Keyed by note number alone, so the channels of a track share a queue.
    /// </summary>
    private readonly Dictionary<byte, Queue<NoteOnEvent>> _pending = [];
    private readonly int _ticksPerQuarterNote;
    private readonly bool _overridesBpm;

    public MidiRawDataProcessor(MidiRawData rawData, MidiImportSettings settings)
    {
        (_ticksPerQuarterNote, _overridesBpm) = (rawData.TicksPerQuarterNote, settings.OverrideBpm);
        // Must be set before any event is processed, because TimeOf uses it. Without an override
        // the default of 120 holds until a tempo event.
        Bpm = _overridesBpm ? settings.Bpm : Bpm;
        tracks = [.. rawData.Tracks.Select(_ => new MidiTrack())];
        foreach (var raw in rawData.Tracks)
        {
            var track = tracks[raw.Index];
            // Notes left without an end are dropped here, so they cannot pair with a note-off of
            // the next track.
            _pending.Clear();
            raw.MidiEvents.ForEach(midiEvent => Process(midiEvent, track));
            // An empty track still has its minimums at 255, above its maximums of 0, so they are
            // set to 0.
            if (track.Blocks.Count == 0)
            {
                track.MinNote = track.MinVelocity = 0;
            }
        }
    }

    public List<MidiBlock> allBlocks { get; } = [];

    public List<MidiTrack> tracks { get; }

    public byte Bpm { get; private set; } = 120;

    private void Process(MidiEvent midiEvent, MidiTrack track)
    {
        switch (midiEvent.Type)
        {
            case MidiEventType.NoteOn:
                PendingOf(midiEvent.Arg2).Enqueue(new NoteOnEvent(TimeOf(midiEvent), midiEvent.Arg3));
                break;
            case MidiEventType.NoteOff:
                EndNote(midiEvent, track);
                break;
            case MidiEventType.MetaEvent when midiEvent.MetaEventType == MetaEventType.Tempo && !_overridesBpm:
                Bpm = midiEvent.Arg2;
                break;
            // The parser gives type 0 to data bytes that come before any status byte.
            case < MidiEventType.NoteOff:
                throw new ArgumentOutOfRangeException(nameof(midiEvent), "Invalid MIDI event (it has no status byte)");
        }
    }

    private void EndNote(MidiEvent noteOff, MidiTrack track)
    {
        var pending = PendingOf(noteOff.Arg2);
        if (!pending.TryDequeue(out var start))
        {
            throw new InvalidDataException("note off event - could not find matching on event");
        }

        // A block is cut where the next one of the same note begins: starts at 0 and 500 ms with a
        // note-off at 700 give 0 to 500, and the second stays waiting.
        var end = pending.TryPeek(out var next) ? Math.Min(TimeOf(noteOff), next.StartTimeMs) : TimeOf(noteOff);
        var block = new MidiBlock(start.StartTimeMs, end, noteOff.Arg2, start.Velocity);
        track.AddBlock(block);
        allBlocks.Add(block);
    }

    private Queue<NoteOnEvent> PendingOf(byte note) => _pending.TryGetValue(note, out var queue) ? queue : _pending[note] = new();

    /// <summary>
    /// All ticks since the start are scaled by the present Bpm: at 480 ticks a quarter, tick 960 is
    /// 1000 ms at 120 but 2000 ms at 60.
    /// </summary>
    private float TimeOf(MidiEvent midiEvent) =>
        Bpm > 0 ? MidiUtilities.MidiTimeToMs(Bpm, _ticksPerQuarterNote, midiEvent.Time) : throw new InvalidDataException("Invalid tempo (0 beats per minute)");

    /// <summary>A note that has begun. Two are equal when they begin together.</summary>
    public readonly record struct NoteOnEvent(float StartTimeMs, byte Velocity, int Count = 1)
    {
        public bool Equals(NoteOnEvent other) => StartTimeMs.Equals(other.StartTimeMs);

        public override int GetHashCode() => StartTimeMs.GetHashCode();
    }
}
