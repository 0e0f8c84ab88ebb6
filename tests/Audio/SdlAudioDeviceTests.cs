using System.Diagnostics;
using SDL;
using Tempolane.Engine;

namespace Tempolane.Tests.Audio;

public sealed class SdlAudioDeviceTests : IDisposable
{
    private readonly SoundFolder _sounds = new();

    public void Dispose() => _sounds.Dispose();

    /// <summary>SDL's own stand-in for a sound card takes samples on a real thread.</summary>
    [Fact]
    public void A_sound_plays_through_the_mixer_and_ends()
    {
        SDL3.SDL_SetHint(SDL3.SDL_HINT_AUDIO_DRIVER, "dummy");
        var cue = _sounds.Sine("a.ogg", 0.3).Bank("B", "<Cue name='a' file='a.ogg' />").Load("B").Find("a")!;
        using var device = SdlAudioDevice.Open();
        Assert.NotNull(device);
        using var audio = new AudioSystem(_sounds.Find, device);
        var playback = new AudioPlayer(audio).Play(cue);
        var watch = Stopwatch.StartNew();
        var last = -1.0;
        while (playback.Status == PlaybackStatus.Playing && watch.Elapsed.TotalSeconds < 20)
        {
            Assert.True(playback.Time >= last, "went back");
            last = playback.Time;
            Thread.Sleep(4);
            audio.Update(watch.Elapsed.TotalSeconds);
        }
        Assert.Equal(PlaybackStatus.Removed, playback.Status);
        Assert.InRange(last, 0.2, 0.3);
    }
}
