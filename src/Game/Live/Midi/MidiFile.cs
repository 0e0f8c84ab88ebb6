/*
 * Loads a MIDI file in two passes and keeps both results. Create parses the bytes into raw events,
 * then hands them to a MidiRawDataProcessor that pairs them into timed blocks. Reader offers the
 * same path to the asset system for ".mid" files, and the two print methods log one result each.
 */
using System.Globalization;
using Tempolane.Engine;

namespace Midi;

/// <summary>A MIDI file as an asset: its events, and the note blocks made from them.</summary>
public sealed class MidiFile
{
    public string Name { get; init; } = "";

    public MidiRawData RawData { get; init; } = new();

    public MidiData Data { get; init; } = new();

    public static MidiFile Create(string path, MidiImportSettings settings)
    {
        var parsed = new ParsedMidiFile(path);
        var processor = new MidiRawDataProcessor(parsed, settings);
        // The processor does its work in its constructor, so Bpm is already the last tempo it met,
        // or the override.
        return new() { Name = Path.GetFileNameWithoutExtension(path), RawData = parsed, Data = new() { Tracks = processor.tracks, Bpm = processor.Bpm } };
    }

    public void PrintRawData()
    {
        Log.Info($"Format: {RawData.Format}");
        Log.Info($"TicksPerQuarterNote: {RawData.TicksPerQuarterNote}");
        Log.Info($"TracksCount: {RawData.TracksCount}");
        foreach (var track in RawData.Tracks)
        {
            Log.Info($"\nTrack: {track.Index}\n");
            track.MidiEvents.ForEach(midiEvent => Log.Info(midiEvent.ToString()));
        }
    }

    public void PrintProcessedData()
    {
        Log.Info($"TracksCount: {Data.Tracks.Count}");
        foreach (var (number, track) in Data.Tracks.Index())
        {
            Log.Info($"\nTrack: {number}. note range: {track.MinNote} -> {track.MaxNote}, velocity range: {track.MinVelocity} -> {track.MaxVelocity}\n");
            foreach (var block in track.Blocks)
            {
                // The invariant culture keeps a point as the decimal sign on any machine.
                Log.Info(string.Create(CultureInfo.InvariantCulture, $"note: {block.Note}, velocity: {block.Velocity}, time: {block.StartTimeSec}s -> {block.EndTimeSec}s ({block.LengthSec}s)"));
            }
        }
    }

    /// <summary>Lets scenes name a ".mid" file by its key.</summary>
    public sealed class Reader : IAssetReader
    {
        public Type Kind => typeof(MidiFile);

        public IReadOnlyList<string> Endings { get; } = [".mid"];

        /// <summary>
        /// Default settings leave OverrideBpm false, so the file's tempo events count.
        /// </summary>
        public object Read(string path) => Create(path, new MidiImportSettings());
    }
}

/// <summary>With <paramref name="OverrideBpm"/> the file's own tempo events are ignored.</summary>
public sealed record MidiImportSettings(bool OverrideBpm = false, byte Bpm = 120);

public static class MidiUtilities
{
    /// <summary>
    /// A beat lasts 60000 / bpm milliseconds and holds ppq ticks: at 120 bpm and 480 ppq, 960 ticks
    /// give 1000 ms. Both must be above zero, or the result is not a finite time.
    /// </summary>
    public static float MidiTimeToMs(int bpm, int ppq, int time) => 60000f / (bpm * ppq) * time;
}
