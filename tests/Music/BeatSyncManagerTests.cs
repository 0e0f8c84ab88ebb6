/*
 * Steps the game in frames of a chosen length and compares the music clock with the time that
 * should have passed in the song. Two theories repeat this at 30, 60 and 240 frames a second,
 * because positions and beats must not depend on the frame rate. MusicTimeInfo, which turns
 * seconds into beats and measures, is also driven directly with times of the test's choosing. Each
 * test gets its own clock, so tempo, handlers and section start afresh.
 */
using Tempolane.Engine;
using Vay;
using Vay.BeatSync;

namespace Tempolane.Tests.Music;

/// <summary>The music clock over a song of a second at each rate of frames, and under frames that stutter.</summary>
public sealed class BeatSyncManagerTests : MusicTests
{
    private readonly BeatSyncManager _clock;

    public BeatSyncManagerTests() => _clock = Service<BeatSyncManager>();

    public static TheoryData<int> Rates => [30, 60, 240];

    [Theory]
    [MemberData(nameof(Rates))]
    public void The_clock_follows_the_song_through_pause_seek_and_end(int framesPerSecond)
    {
        Load("Song", "song");
        var frame = 1.0 / framesPerSecond;
        // The latency moves CurrentMusicTime and leaves CurrentMusicTimeNotLatency alone: 0.4
        // seconds into the song they read 0.368 and 0.4.
        _clock.Latency = -0.032f;
        _clock.SetTempo(120, 4, 4);
        _clock.PrepareToStart("song");
        // A song that is prepared but not begun already counts as started and playing, yet half a
        // second of frames leaves its time at 0.
        Run(0.5);
        Assert.Equal((true, true, 0f), (_clock.IsMusicStarted, _clock.IsStatusPlaying, _clock.CurrentMusicTime.Second));

        _clock.PlayStart("song");
        Run(0.4);
        Expect(0.4);
        _clock.Pause();
        Run(0.3);
        Expect(0.4);
        Assert.True(_clock.IsPaused);
        _clock.UnPause();
        Run(0.1);
        Expect(0.5);

        // Seeks backwards from 0.5 to 0.2 while the song plays; another 0.1 leads to 0.3.
        _clock.Evaluate(0.2);
        Run(0.1);
        Expect(0.3);
        // One frame as long as 0.3 seconds must move the clock by its full length.
        Sounds.Step(0.3);
        Expect(0.6);
        Assert.False(_clock.IsMusicEnded);
        // The song lasts one second. The clock reports the end and still counts on, from 0.6 to
        // 1.1.
        Run(0.5);
        Assert.True(_clock.IsMusicEnded);
        Expect(1.1);

        // Rounded to whole frames: 0.1 seconds are 3 frames at 30 a second and 24 at 240.
        void Run(double seconds) => Sounds.Step(frame, (int)Math.Round(seconds / frame));

        void Expect(double second)
        {
            Assert.Equal(second, _clock.CurrentMusicTimeNotLatency.SecondRaw, 0.0011);
            Assert.Equal(second - 0.032, _clock.CurrentMusicTime.SecondRaw, 0.0011);
        }
    }

    [Theory]
    [MemberData(nameof(Rates))]
    public void Beats_come_once_and_in_time_through_a_tempo_change(int framesPerSecond)
    {
        var map = new TempoMap();
        // The later tempo is added first, so the map may not rely on the order of the calls. At
        // 120 a minute beat 1 falls at 0.5 seconds; from there 240 a minute puts beat 2 at 0.75
        // and beat 3 at 1.
        map.AddTempoCode(new TempoCode(240, 0.5f, 1, 2, 4, 0.25f));
        map.AddTempoCode(new TempoCode(120, 0, 0, 4, 4, 0));
        Load("Song", "song");
        _clock.SetTempoMap(map);
        var beats = new List<(int Beat, double Second)>();
        var measures = new List<int>();
        _clock.Event_OnBeat += beat => beats.Add((beat, _clock.CurrentMusicTime.Second));
        _clock.Event_OnMeasure += measures.Add;
        _clock.PlayStart("song");
        // Stops one frame short of a full second, so beat 3 is not reached.
        Sounds.Step(1.0 / framesPerSecond, framesPerSecond - 1);

        Assert.Equal([0, 1, 2], beats.Select(beat => beat.Beat));
        Assert.Equal([0], measures);
        foreach (var (beat, second) in beats)
        {
            // A beat is noticed in the first frame after it is due, so it may come up to one frame
            // late but not early, apart from rounding.
            Assert.InRange(second - map.GetSecondByBeat(beat), -1e-4, 1.01 / framesPerSecond);
        }
    }

    [Fact]
    public void A_long_frame_raises_each_event_once_with_the_newest_number()
    {
        var time = new MusicTimeInfo();
        time.Initialize(0, 120, 4, 4);
        // Moves to beat 3 before anyone listens. At 120 a minute 3.1 seconds are 6.2 beats, so
        // beats 4 and 5 are passed over and 6 is reported, with measure 1, half beat 12 and
        // quarter beat 24.
        time.UpdateMusicTimeInfo(1.95f, ended: false, latency: 0);
        var heard = new List<string>();
        time.Event_OnBeat += index => heard.Add($"beat {index}");
        time.Event_OnMeasure += index => heard.Add($"measure {index}");
        time.Event_OnHalfBeat += index => heard.Add($"half {index}");
        time.Event_OnQuarterBeat += index => heard.Add($"quarter {index}");
        time.UpdateMusicTimeInfo(3.1f, ended: false, latency: 0);
        Assert.Equal(["beat 6", "measure 1", "half 12", "quarter 24"], heard);

        // An earlier time without a seek is ignored, so the clock does not run backwards.
        time.UpdateMusicTimeInfo(3.0f, ended: false, latency: 0);
        Assert.Equal(3.1f, time.SecondRaw);
    }

    [Fact]
    public void Without_music_the_clock_counts_the_frames_and_resetting_forgets_the_song()
    {
        Sounds.Step(0.5, 2);
        // The clock stands at -10000 before any music, and two frames of half a second bring it to
        // -9999.
        Assert.Equal(-9999, _clock.CurrentMusicTime.SecondRaw, 0.01);
        _clock.SetTempo(120, 3, 4);
        _clock.PlayStart("nothing of that name");
        Assert.False(_clock.IsMusicStarted);
        _clock.Pause();
        _clock.ResetSettings();
        Assert.False(_clock.IsPaused);
        Sounds.Step(0.1);
        Assert.Equal((false, 60f, 4f), (_clock.CurrentMusicTime.IsInitialized, _clock.CurrentMusicTime.Tempo, _clock.CurrentMusicTime.Numerator));
    }

    [Fact]
    public void Another_section_is_reported_once()
    {
        var heard = new List<(int, int)>();
        _clock.Event_OnSongSectionChanged += (now, before) => heard.Add((now, before));
        _clock.SetSongSectionId(2);
        _clock.SetSongSectionId(2);
        _clock.SetSongSectionId(0);
        // Before the first call the section is -1. The second call with 2 changes nothing and is
        // not reported.
        Assert.Equal([(2, -1), (0, 2)], heard);
    }
}
