/*
 * Checks how SoundManager counts references to banks, finds cues in them and hands out playbacks.
 * Loading goes on in the background, so a bank has to be waited for before its cues can play;
 * until then a request gives null. Cues last one second and fade for 0.2 after a stop, and the
 * times in the tests follow from that.
 */
using Tempolane.Engine;
using Vay;

namespace Tempolane.Tests.Music;

public sealed class SoundManagerTests : MusicTests
{
    [Fact]
    public void A_bank_stays_until_its_last_reference_is_released()
    {
        Bank("B", "a");
        Sound.LoadBank("B");
        Sound.LoadBank("B");
        Assert.True(Sound.IsBankLoading("B"));
        // Asking for a cue while its bank loads gives null and does not queue it.
        Assert.Null(Sound.Play("a", "B"));
        Sounds.WaitUntil(() => !Sound.IsBankLoading());
        Assert.Equal(["a"], Sound.GetCueIds("B"));

        // Two loads need two releases, and after the first the bank still plays.
        Sound.UnloadBank("B");
        Assert.True(Sound.IsBankLoaded("B"));
        Sound.UnloadBank("B");
        Assert.False(Sound.IsBankLoaded("B"));
        Assert.Null(Sound.PlayByCueId("a"));
    }

    [Fact]
    public void A_bank_that_fails_or_is_released_while_it_loads_leaves_nothing_behind()
    {
        Sound.LoadBank("Missing");
        Bank("B", "a");
        Sound.LoadBank("B");
        // The release comes before the load has ended, so the finished load must not bring the
        // bank back.
        Sound.UnloadBank("B");
        Sounds.WaitUntil(() => !Sound.IsBankLoading());
        Sounds.Step(0.01);
        Assert.False(Sound.IsBankLoaded("Missing") || Sound.IsBankLoaded("B"));
        Assert.Null(Sound.PlayByCueId("a"));
    }

    [Fact]
    public void A_cue_of_two_banks_plays_from_the_first_and_then_from_the_one_that_is_left()
    {
        Load("First", "a");
        Load("Second", "a");
        // Without a bank name the cue is taken from the bank that was loaded first.
        Assert.Equal("First", Sound.PlayByCueId("a")?.CueSheetName);
        Sound.UnloadBank("First");
        Assert.Equal("Second", Sound.PlayByCueId("a")?.CueSheetName);
    }

    [Theory]
    [InlineData(SystemSe.None, null)]
    [InlineData(SystemSe.OK, "SE_System_OK")]
    [InlineData(SystemSe.StrongCancel, "SE_System_Cancel")]
    [InlineData(SystemSe.Open, "SE_System_WindowOpen")]
    [InlineData((SystemSe)9, null)]
    public void System_sounds_have_their_cues(SystemSe sound, string? cue)
    {
        Load("SE_SYS", "SE_System_OK", "SE_System_Cancel", "SE_System_WindowOpen");
        // None and a number outside the enum have no cue, so nothing plays and the handle is null.
        Assert.Equal(cue, Sound.Play(sound)?.CueName);
    }

    [Fact]
    public void A_handle_tells_the_time_and_the_end()
    {
        Load("B", "a");
        var playback = Sound.Play("a", "B")!;
        Assert.Equal((1000, 44100, 44100), (playback.length, playback.GetSamples(), playback.GetSamplingRate()));
        Sounds.Step(0.25);
        // The same moment in three units: seconds, milliseconds and the part of the whole length.
        Assert.Equal((0.25f, 250, 0.25f), (playback.GetCurrentPlayTime(), playback.GetTime(), playback.GetSequenceProgress()));

        var id = playback.PlaybackId;
        // A restart begins a new playback behind the same handle, so the id changes and callers
        // can keep the handle.
        playback.RestartFrom(0.5);
        Assert.NotEqual(id, playback.PlaybackId);
        Sounds.Step(0.1);
        Assert.Equal(0.6f, playback.GetCurrentPlayTime(), 3);
        // 0.5 plus 0.1 plus 0.4 reaches the end of the second. From then on the progress stays at
        // 1 and the time is -1.
        Sounds.Step(0.4);
        Assert.True(playback.IsPlayEnd);
        Assert.Equal((false, 1f, -1L), (playback.IsPlaying, playback.GetSequenceProgress(), playback.GetTime()));
    }

    [Fact]
    public void Stopping_all_fades_what_it_started_and_leaves_the_callers_players_alone()
    {
        Load("B", "a");
        var own = new AudioPlayer(AudioSystem.Current);
        Assert.NotNull(Sound.PlayByCueId("a", own));
        // Loops, so that it can end through StopAll and not by itself.
        var playback = Sound.PlayByCueId("a", loop: true)!;
        Sounds.Step(0.1);
        Sound.StopAll();
        // Half of the fade of 0.2 seconds has passed, so the handle still counts as playing; the
        // next step takes it past the end.
        Sounds.Step(0.1);
        Assert.True(playback.IsPlaying);
        Sounds.Step(0.2);
        // The caller's own player is 0.4 seconds into its cue and goes on, and the bank stays
        // loaded.
        Assert.Equal((true, PlaybackStatus.Playing), (playback.IsPlayEnd, own.Latest!.Status));
        Assert.True(Sound.IsBankLoaded("B"));
    }

    [Fact]
    public void Volume_groups_reach_what_plays_already()
    {
        // Bank gives each cue its bank's name as category, and volume groups go by that. The live
        // effect volume therefore reaches SE_ING and not MUSIC_LIVE.
        Load("MUSIC_LIVE", "song");
        Load("SE_ING", "cheer");
        Sound.Play("song", "MUSIC_LIVE");
        Sound.Play("cheer", "SE_ING");
        Sound.SetLiveSEVolume(0.25f);
        Assert.Equal([1f, 0.25f], AudioSystem.Current.Playbacks.Select(playback => playback.Gain));
        Sound.SetAllVolume(0);
        Assert.Equal([0f, 0f], AudioSystem.Current.Playbacks.Select(playback => playback.Gain));
    }
}
