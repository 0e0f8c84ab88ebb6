using Tempolane.Engine;
using Vay;

namespace Tempolane.Tests.Music;

public sealed class SoundManagerTests : MusicTests
{
    [Fact]
    public void ABankStaysUntilItsLastReferenceIsReleased()
    {
        Bank("B", "a");
        Sound.LoadBank("B");
        Sound.LoadBank("B");
        Assert.True(Sound.IsBankLoading("B"));
        Assert.Null(Sound.Play("a", "B"));
        Sounds.WaitUntil(() => !Sound.IsBankLoading());
        Assert.Equal(["a"], Sound.GetCueIds("B"));

        Sound.UnloadBank("B");
        Assert.True(Sound.IsBankLoaded("B"));
        Sound.UnloadBank("B");
        Assert.False(Sound.IsBankLoaded("B"));
        Assert.Null(Sound.PlayByCueId("a"));
    }

    [Fact]
    public void ABankThatFailsOrIsReleasedWhileItLoadsLeavesNothingBehind()
    {
        Sound.LoadBank("Missing");
        Bank("B", "a");
        Sound.LoadBank("B");
        Sound.UnloadBank("B");
        Sounds.WaitUntil(() => !Sound.IsBankLoading());
        Sounds.Step(0.01);
        Assert.False(Sound.IsBankLoaded("Missing") || Sound.IsBankLoaded("B"));
        Assert.Null(Sound.PlayByCueId("a"));
    }

    [Fact]
    public void ACueOfTwoBanksPlaysFromTheFirstAndThenFromTheOneThatIsLeft()
    {
        Load("First", "a");
        Load("Second", "a");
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
    public void SystemSoundsHaveTheirCues(SystemSe sound, string? cue)
    {
        Load("SE_SYS", "SE_System_OK", "SE_System_Cancel", "SE_System_WindowOpen");
        Assert.Equal(cue, Sound.Play(sound)?.CueName);
    }

    [Fact]
    public void AHandleTellsTheTimeAndTheEnd()
    {
        Load("B", "a");
        var playback = Sound.Play("a", "B")!;
        Assert.Equal((1000, 44100, 44100), (playback.length, playback.GetSamples(), playback.GetSamplingRate()));
        Sounds.Step(0.25);
        Assert.Equal((0.25f, 250, 0.25f), (playback.GetCurrentPlayTime(), playback.GetTime(), playback.GetSequenceProgress()));

        var id = playback.PlaybackId;
        playback.RestartFrom(0.5);
        Assert.NotEqual(id, playback.PlaybackId);
        Sounds.Step(0.1);
        Assert.Equal(0.6f, playback.GetCurrentPlayTime(), 3);
        Sounds.Step(0.4);
        Assert.True(playback.IsPlayEnd);
        Assert.Equal((false, 1f, -1L), (playback.IsPlaying, playback.GetSequenceProgress(), playback.GetTime()));
    }

    [Fact]
    public void StoppingAllFadesWhatItStartedAndLeavesTheCallersPlayersAlone()
    {
        Load("B", "a");
        var own = new AudioPlayer(AudioSystem.Current);
        Assert.NotNull(Sound.PlayByCueId("a", own));
        var playback = Sound.PlayByCueId("a", loop: true)!;
        Sounds.Step(0.1);
        Sound.StopAll();
        Sounds.Step(0.1);
        Assert.True(playback.IsPlaying);
        Sounds.Step(0.2);
        Assert.Equal((true, PlaybackStatus.Playing), (playback.IsPlayEnd, own.Latest!.Status));
        Assert.True(Sound.IsBankLoaded("B"));
    }

    [Fact]
    public void VolumeGroupsReachWhatPlaysAlready()
    {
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
