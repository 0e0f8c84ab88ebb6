/*
 * Plays the blocks of a MidiFile in a routine. Play starts Run, which fills ActiveTracks with one
 * TrackProgress a track and calls Advance each time it resumes. Advance starts due blocks and
 * Complete takes out those that have ended, so other code can read what sounds now from
 * ActiveTracks. When the sound loops, Run waits for its time to jump back and begins again.
 */
using System.Collections;
using Tempolane.Engine;
using Vay;

namespace Midi;

/// <summary>Plays a MIDI asset against the clock or a sound, and keeps the notes that sound now in <see cref="ActiveTracks"/>.</summary>
public sealed partial class MidiPlayer : Component
{
    private const double FastForwardSeconds = 50;

    [FromScene(Optional = true)] public MidiFile? MidiAsset;
    [FromScene(Optional = true)] public bool PlayOnAwake = true;
    [FromScene(Optional = true)] private SoundEmitter? _audioSource;

    private MidiFile? _currentMidiFile;
    private Routine? _playing;
    private double _startTime;

    public List<TrackProgress> ActiveTracks { get; } = [];

    public bool IsPlaying => _playing is { IsRunning: true };

    public Action<MidiData.MidiBlock> OnBlockStarted { get; } = static _ => { };

    public Action<MidiData.MidiBlock> OnBlockCompleted { get; } = static _ => { };

    public Action OnPlayingStarted { get; } = static () => { };

    /// <summary>Gets true when the asset played to its end, false when it was stopped.</summary>
    public Action<bool> OnPlayingStopped { get; } = static _ => { };

    /// <summary>
    /// The sound's own time comes first, so the notes follow when it is moved; without a sound,
    /// time counts from the start of the run.
    /// </summary>
    private double PlayTime => _audioSource?.Time ?? GameTime.Now - _startTime;

    public void Play()
    {
        // Ends an earlier run first, so two never share ActiveTracks. This happens even when the
        // missing asset then makes Play throw.
        Stop();
        _playing = StartRoutine(Run(MidiAsset ?? throw new InvalidOperationException("MidiPlayer MidiAsset is null")));
    }

    public void Stop()
    {
        // IsPlaying reads _playing, so the test must come before the field is cleared. With no run
        // going, nothing is reported.
        if (IsPlaying)
        {
            OnPlayingStopped(false);
            _playing!.Stop();
        }

        _playing = null;
    }

    /// <summary>
    /// Only the sound is moved, and PlayTime follows it. Tracks then catch up by one block for each
    /// Advance; without a sound nothing happens.
    /// </summary>
    public void FastForward() => _audioSource?.Time += FastForwardSeconds;

    protected override void OnWake()
    {
        _audioSource ??= Get<SoundEmitter>();
        if (MidiAsset != null && PlayOnAwake)
        {
            Play();
        }
    }

    private IEnumerator Run(MidiFile file)
    {
        while (true)
        {
            OnPlayingStarted();
            (_currentMidiFile, _startTime) = (file, GameTime.Now);
            ActiveTracks.Clear();
            ActiveTracks.AddRange(file.Data.Tracks.Select(track => new TrackProgress(track)));
            while (Advance(PlayTime))
            {
                yield return null;
            }

            if (_audioSource is not { Loop: true })
            {
                OnPlayingStopped(true);
                yield break;
            }

            // Starting over before the sound does would replay every block at once.
            for (var last = PlayTime; PlayTime >= last;)
            {
                // Following the time lets the wait end at the first fall, such as from 30 s to 0.1
                // s.
                last = PlayTime;
                yield return null;
                // All blocks have started by now, but some may still sound and have to end during
                // the wait.
                ActiveTracks.ForEach(Complete);
            }

            // An asset set during play takes over at the next loop; null keeps the present one.
            file = MidiAsset ?? file;
        }
    }

    /// <summary>Starts at most one block a track. Returns whether any track had one left.</summary>
    private bool Advance(double time)
    {
        var isPlaying = false;
        foreach (var progress in ActiveTracks)
        {
            var blocks = progress.Track.Blocks;
            if (progress.CurrentBlockIndex + 1 < blocks.Count)
            {
                isPlaying = true;
                var next = blocks[progress.CurrentBlockIndex + 1];
                if (time >= next.StartTimeSec)
                {
                    progress.ActiveBlocks.Add(next);
                    // The lists and the index change before the callback, so it sees this block as
                    // the current one.
                    progress.CurrentBlockIndex++;
                    OnBlockStarted(next);
                }
            }

            // Runs after the start, so a block already wholly in the past starts and completes in
            // the same call.
            Complete(progress);
        }

        return isPlaying;
    }

    private void Complete(TrackProgress progress)
    {
        // Goes backwards, because RemoveAt shifts the later items and a forward loop would skip
        // one.
        for (var i = progress.ActiveBlocks.Count - 1; i >= 0; i--)
        {
            var block = progress.ActiveBlocks[i];
            if (block.EndTimeSec <= PlayTime)
            {
                progress.ActiveBlocks.RemoveAt(i);
                OnBlockCompleted(block);
            }
        }
    }

    public sealed class TrackProgress(MidiData.MidiTrack track)
    {
        public MidiData.MidiTrack Track { get; } = track;

        public List<MidiData.MidiBlock> ActiveBlocks { get; } = [];

        /// <summary>The block that started last; −1 before the first.</summary>
        public int CurrentBlockIndex { get; set; } = -1;
    }
}
