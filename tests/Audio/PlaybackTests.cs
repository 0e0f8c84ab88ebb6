/*
 * Plays short generated sounds on a silent device and checks what becomes of a cue: its time,
 * gain, loops, fades, ducking, buses and banks. xUnit makes a new object for each test, so each
 * has its own SoundFolder; the test writes sounds and XML into it, mostly through Cue, and plays
 * the result with an AudioPlayer. The tests move time on by calling Step, so positions and gains
 * can be compared with worked-out numbers. Loading runs in the background and is awaited with
 * WaitUntil, whose frames have no length.
 */
using Tempolane.Engine;

namespace Tempolane.Tests.Audio;

public sealed class PlaybackTests : IDisposable
{
    private readonly SoundFolder _sounds = new();

    public void Dispose() => _sounds.Dispose();

    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void A_cue_runs_from_its_start_to_its_end(bool streamed)
    {
        var cue = Cue("", streamed: streamed);
        var player = new AudioPlayer(_sounds.Audio) { StartTime = 0.25 };
        var playback = player.Play(cue);
        _sounds.WaitUntil(() => playback.Status == PlaybackStatus.Playing);
        // The frames of the wait have no length, so the time is still the start time.
        Assert.Equal(0.25, playback.Time, 3);

        _sounds.Step(0.1);
        Assert.Equal(0.35, playback.Time, 3);
        _sounds.Step(0.2);
        Assert.Equal(0.55, playback.Time, 3);

        playback.Pause();
        _sounds.Step(1);
        // A paused sound keeps its time and the status Playing. Had it gone on, the step of one
        // second would have passed the end of the one-second cue.
        Assert.Equal((PlaybackStatus.Playing, 0.55), (playback.Status, Math.Round(playback.Time, 3)));
        playback.Resume();
        _sounds.Step(0.6);
        // From 0.55 only 0.45 seconds are left, so a step of 0.6 ends it. A removed playback gives
        // -1 as its time.
        Assert.Equal((PlaybackStatus.Removed, -1), (playback.Status, playback.Time));
        Assert.Empty(_sounds.Audio.Playbacks);
    }

    /// <summary>Decoded as a whole, and while it plays.</summary>
    [Theory]
    [InlineData(2, 3, 0)]
    [InlineData(40, 50, 0)]
    [InlineData(2, -5, 0.1)]
    [InlineData(40, -5, 0.1)]
    public void A_start_outside_the_sound_is_moved_to_its_end_or_its_beginning(double length, double start, double heard)
    {
        var cue = _sounds.Sine("far.ogg", length).Bank("Far", "<Cue name='a' file='far.ogg' />").Load("Far", streamed: true).Find("a")!;
        var playback = new AudioPlayer(_sounds.Audio) { StartTime = start }.Play(cue);
        // Waits for the end of Preparing and not for Playing, because a start past the end may
        // remove the playback before a test could see it play.
        _sounds.WaitUntil(() => playback.Status != PlaybackStatus.Preparing);
        _sounds.Step(0.1);
        // A start of -5 becomes 0, so one step gives 0.1. A start of 3 in a sound of 2 seconds
        // leaves nothing to hear, and Max turns the -1 of a removed playback into the expected 0.
        Assert.Equal((heard > 0, Math.Round(heard, 3)), (playback.Status == PlaybackStatus.Playing, Math.Max(0, Math.Round(playback.Time, 3))));
    }

    [Fact]
    public void A_prepared_cue_counts_as_playing_but_has_no_time_until_it_is_resumed()
    {
        var playback = new AudioPlayer(_sounds.Audio).Prepare(Cue("", streamed: true));
        _sounds.WaitUntil(() => playback.Status == PlaybackStatus.Playing);
        // Long enough to end the one-second sound five times over if its time were running.
        _sounds.Step(5);
        Assert.Equal((PlaybackStatus.Playing, -1), (playback.Status, playback.Time));

        playback.ResumePrepared();
        _sounds.Step(0.2);
        Assert.Equal(0.2, playback.Time, 3);
    }

    [Fact]
    public void A_loop_counts_its_time_on_and_repeats_its_middle()
    {
        var playback = new AudioPlayer(_sounds.Audio).Play(Cue("loop='true' loopStart='0.2' loopEnd='0.6'"));
        _sounds.Step(0.0, 1);
        _sounds.Step(0.1, 13);
        // The time counts all 1.3 seconds, while the file position stays in the loop from 0.2 to
        // 0.6: 0.7 seconds after first reaching 0.6 it has gone round once (0.4) and is 0.3 into
        // the loop, at 0.5.
        Assert.Equal(1.3, playback.Time, 3);
        Assert.Equal(0.5, playback.FilePosition, 3);
        Assert.Equal(PlaybackStatus.Playing, playback.Status);
    }

    [Fact]
    public void A_player_that_forgets_its_settings_plays_as_loud_as_its_cue()
    {
        var player = new AudioPlayer(_sounds.Audio) { Volume = 0.5f };
        var playback = player.Play(Cue("volume='0.5'"));
        _sounds.Step(0.1);
        // The volumes of player and cue multiply: 0.5 * 0.5. Reset then takes the player's share
        // away, also from a sound that is already playing.
        Assert.Equal(0.25f, playback.Gain, 0.001f);
        player.Reset();
        _sounds.Step(0.1);
        Assert.Equal(0.5f, playback.Gain, 0.001f);
    }

    [Fact]
    public void A_stopped_sound_fades_in_its_release_time_unless_it_must_end_at_once()
    {
        var cue = Cue("release='0.2' volume='0.5'");
        var fading = new AudioPlayer(_sounds.Audio).Play(cue);
        var cut = new AudioPlayer(_sounds.Audio).Play(cue);
        var quick = new AudioPlayer(_sounds.Audio) { ReleaseTime = 0.05 }.Play(cue);
        var paused = new AudioPlayer(_sounds.Audio).Play(cue);
        _sounds.Step(0.1);
        fading.Stop();
        quick.Stop();
        cut.Stop(atOnce: true);
        paused.Pause();
        paused.Stop();
        // Stop alone only begins the fade. A cut sound and a paused one are gone at once, before
        // another frame runs.
        Assert.Equal((PlaybackStatus.Playing, PlaybackStatus.Removed, PlaybackStatus.Removed), (fading.Status, cut.Status, paused.Status));
        // A pause also holds the fade, so the next step takes nothing from its 0.2 seconds. The
        // quick one has a release of 0.05 from its player instead of the cue's 0.2 and ends within
        // that step.
        fading.Pause();
        _sounds.Step(0.1);
        Assert.Equal(PlaybackStatus.Removed, quick.Status);
        fading.Resume();
        _sounds.Step(0.1);
        // Half of the release has passed, which leaves half of the cue's volume of 0.5.
        Assert.Equal((0.25f, PlaybackStatus.Playing), (MathF.Round(fading.Gain, 3), fading.Status));
        // A little more than the 0.1 seconds left, so that rounding can't keep the fade from its
        // end.
        _sounds.Step(0.11);
        Assert.Equal(PlaybackStatus.Removed, fading.Status);

        // The next sound gets the place of one that has faded.
        var next = new AudioPlayer(_sounds.Audio).Play(cue);
        _sounds.Step(0.1, 3);
        Assert.Equal((0.5f, PlaybackStatus.Playing), (next.Gain, next.Status));
    }

    [Fact]
    public void Categories_set_the_volume_and_step_back_for_others()
    {
        // Written before the first use of Audio, which creates the system.
        _sounds.File("mix.xml", "<Mix><Duck category='MUSIC' by='VOICE' volume='0.5' seconds='0.1' /></Mix>");
        var music = new AudioPlayer(_sounds.Audio).Play(Cue("category='MUSIC'"));
        _sounds.Audio.Category("MUSIC").Volume = 0.8f;
        _sounds.Step(0.01);
        Assert.Equal(0.8f, music.Gain, 3);

        var voice = new AudioPlayer(_sounds.Audio).Play(Cue("category='VOICE'", bank: "V"));
        _sounds.Step(0.1, 3);
        // The duck is complete after its 0.1 seconds and multiplies the category's volume: 0.8 *
        // 0.5.
        Assert.Equal(0.4f, music.Gain, 3);
        voice.Stop();
        _sounds.Step(0.01, 5);
        // Five frames of 0.01 are half of the way back, so the gain must have left 0.4 without
        // having reached 0.8. A jump in either direction would fail here.
        Assert.InRange(music.Gain, 0.41f, 0.79f);
        _sounds.Step(0.1, 3);
        Assert.Equal(0.8f, music.Gain, 3);
    }

    [Theory]
    [InlineData("JudgementByPitch", "C5", 1, 2)]
    [InlineData("JudgementByPitch", "NonePitch", 0, 1)]
    [InlineData("", "", 1, 1)]
    public void A_selector_chooses_the_pitch_or_silence_and_without_one_the_pitch_is_the_recorded(string selector, string label, float gain, double speed)
    {
        var player = new AudioPlayer(_sounds.Audio);
        player.Select(selector, label);
        var playback = player.Play(Cue("selector='JudgementByPitch' pitch='C4'"));
        _sounds.Step(0.1);
        Assert.Equal(gain, playback.Gain);
        // C5 is an octave above the cue's C4, so the sound runs twice as fast and 0.1 seconds take
        // it to 0.2. With NonePitch it is silent, but its time goes on at normal speed.
        Assert.Equal(0.1 * speed, playback.Time, 3);
    }

    [Fact]
    public void A_bus_hears_what_its_categories_play()
    {
        _sounds.File("mix.xml", "<Mix><Bus name='VoiceMixer' categories='V_CHARA V_MENU' /></Mix>");
        var bus = _sounds.Audio.Bus("VoiceMixer");
        new AudioPlayer(_sounds.Audio).Play(Cue("category='MUSIC'"));
        _sounds.Step(0.3);
        Assert.Equal(AudioBus.Silence, bus.Loudness);

        // It also hears what the player has turned down.
        _sounds.Audio.Category("V_MENU").Volume = 0;
        new AudioPlayer(_sounds.Audio).Play(Cue("category='V_MENU'", bank: "V"));
        _sounds.Step(0.3);
        // The mean level of a sine with peak 0.5 is 0.5 / √2, about 0.354, which is -9.03 dB.
        Assert.Equal(-9, bus.Loudness, 0.5); // a sine at half scale
        // These are the lower half of a 1024-point spectrum, so each level covers SampleRate /
        // 1024 Hz, and the 441 Hz tone must peak in the one nearest to it.
        var levels = new float[512];
        bus.ReadSpectrum(levels);
        Assert.Equal(Math.Round(441 * 1024.0 / OggFile.SampleRate), Array.IndexOf(levels, levels.Max()));
        Assert.Equal(0.5, levels.Max(), 0.1);
    }

    [Fact]
    public void A_bank_without_a_file_or_with_damaged_sounds_ends_its_loading()
    {
        _sounds.Sine("good.ogg", 0.1).File("bad.ogg", "no sound")
            .Bank("Half", "<Cue name='a' file='good.ogg' /><Cue name='b' file='bad.ogg' /><Cue name='c' file='none.ogg' />")
            .File("Broken.bank.xml", "<Bank");
        Assert.Equal(BankStatus.Failed, _sounds.Load("Nowhere").Status);
        Assert.Equal(BankStatus.Failed, _sounds.Load("Broken").Status);
        // A damaged or missing sound costs only its own cue, whereas a bank file that is missing
        // or unreadable fails as a whole.
        Assert.Equal(["a"], _sounds.Load("Half").Cues.Select(cue => cue.Name));
        Assert.Equal(["a"], _sounds.Load("Half", streamed: true).Cues.Select(cue => cue.Name));
    }

    [Fact]
    public void Unloading_a_bank_ends_what_it_plays()
    {
        var cue = Cue("");
        var playback = new AudioPlayer(_sounds.Audio).Play(cue);
        _sounds.Audio.Unload(cue.Bank);
        // No frame runs after Unload, so both changes must be done when it returns.
        Assert.Equal((PlaybackStatus.Removed, BankStatus.Failed), (playback.Status, cue.Bank.Status));
        Assert.Null(cue.Bank.Find("a"));
    }

    /// <summary>
    /// Writes a one-second sine and a bank whose only cue is "a", then loads it; the files must
    /// exist before Load. The attributes go into the XML as they are. A second cue in the same test
    /// needs another bank name, or its bank file replaces the first.
    /// </summary>
    private SoundCue Cue(string attributes, string bank = "B", bool streamed = false) =>
        _sounds.Sine("a.ogg", 1).Bank(bank, $"<Cue name='a' file='a.ogg' {attributes} />").Load(bank, streamed).Find("a")!;
}
