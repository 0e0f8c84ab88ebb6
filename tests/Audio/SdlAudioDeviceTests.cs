/*
 * Runs the mixer against SDL's dummy and disk drivers, where blocks are taken in real time and not
 * by hand-made frames. SoundFolder makes and loads the sounds, and most tests then play them
 * through an AudioSystem of their own on an SdlAudioDevice. With the disk driver a test closes the
 * device first and then measures the written samples for timing, gaps or loudness. Driver and file
 * hints have to be set before the device is opened. Loops that wait for the card have limits,
 * since its thread keeps its own pace.
 */
using System.Diagnostics;
using System.Runtime.InteropServices;
using SDL;
using Tempolane.Engine;

namespace Tempolane.Tests.Audio;

/// <summary>
/// Unsafe for the null format pointer that one test passes to SDL.
/// </summary>
public sealed unsafe class SdlAudioDeviceTests : IDisposable
{
    private readonly SoundFolder _sounds = new();

    /// <summary>Each test chooses what SDL plays on.</summary>
    public SdlAudioDeviceTests() => SDL3.SDL_QuitSubSystem(SDL_InitFlags.SDL_INIT_AUDIO);

    public void Dispose() => _sounds.Dispose();

    /// <summary>SDL's own stand-in for a sound card takes samples on a real thread.</summary>
    [Fact]
    public void A_sound_plays_through_the_mixer_and_ends()
    {
        // SDL reads the driver hint when its audio starts. The constructor has shut audio down, so
        // the next start obeys it.
        SDL3.SDL_SetHint(SDL3.SDL_HINT_AUDIO_DRIVER, "dummy");
        var cue = _sounds.Sine("a.ogg", 0.3).Bank("B", "<Cue name='a' file='a.ogg' />").Load("B").Find("a")!;
        using var device = SdlAudioDevice.Open();
        Assert.NotNull(device);
        // The cue was loaded by the folder's silent system and is played by this one. Being
        // declared after the device, the system is disposed before it.
        using var audio = new AudioSystem(_sounds.Find, device);
        var playback = new AudioPlayer(audio).Play(cue);
        var watch = Stopwatch.StartNew();
        var (last, heardAt) = (-1.0, 0.0);
        while (playback.Status == PlaybackStatus.Playing && watch.Elapsed.TotalSeconds < 20)
        {
            Assert.True(playback.Time >= last, "went back");
            last = playback.Time;
            Thread.Sleep(4);
            var now = watch.Elapsed.TotalSeconds;
            audio.Update(now);
            // Remembers when the sound was last seen playing, to tell how long the final check
            // came after that.
            heardAt = playback.Status == PlaybackStatus.Playing ? now : heardAt;
        }

        // The card's thread plays on while a busy machine holds this one back.
        var unheard = watch.Elapsed.TotalSeconds - heardAt;
        Assert.Equal(PlaybackStatus.Removed, playback.Status);
        // The last time read lags behind the end by as much as this thread was held up: with 0.05
        // seconds unheard, 0.15 is enough. It can't pass the sound's length of 0.3.
        Assert.InRange(last, 0.2 - unheard, 0.3);
    }

    /// <summary>SDL writes what the card would get into a file.</summary>
    [Fact]
    public void A_queued_sound_begins_to_the_sample_with_its_place_in_another_one()
    {
        const double place = 0.3217;
        var file = Path.GetTempFileName();
        SDL3.SDL_SetHint(SDL3.SDL_HINT_AUDIO_DRIVER, "disk");
        SDL3.SDL_SetHint(SDL3.SDL_HINT_AUDIO_DISK_OUTPUT_FILE, file);
        var bank = _sounds.Tones("song.ogg", 1.5, 0.1f, 100).Tones("hit.ogg", 0.2, 0.8f, 5000)
            .Bank("B", "<Cue name='song' file='song.ogg' /><Cue name='hit' file='hit.ogg' />").Load("B");
        using (var device = SdlAudioDevice.Open())
        using (var audio = new AudioSystem(_sounds.Find, device!))
        {
            var song = new AudioPlayer(audio).Play(bank.Find("song")!);
            // Queued while the song is only beginning, so the mixer has to find the place itself
            // and can't rely on the moment of an update.
            var hit = new AudioPlayer(audio) { StartWith = (song, place) }.Play(bank.Find("hit")!);
            for (var waited = Stopwatch.StartNew(); (song.Status == PlaybackStatus.Playing || hit.Status != PlaybackStatus.Removed) && waited.Elapsed.TotalSeconds < 20; Thread.Sleep(4))
            {
                audio.Update(waited.Elapsed.TotalSeconds);
            }
        }

        // Read after both using blocks have ended, when the device has been closed.
        var samples = MemoryMarshal.Cast<byte, float>(File.ReadAllBytes(file)).ToArray();
        File.Delete(file);
        var songAt = Array.FindIndex(samples, sample => Math.Abs(sample) > 0.002f);
        // The song peaks at 0.1, so only the hit with its 0.8 can cross 0.15. The lower limit
        // above finds the song's first sample.
        var hitAt = Array.FindIndex(samples, sample => Math.Abs(sample) > 0.15f);
        // The file holds two channels in turn, so the distance is halved to get frames before the
        // rate turns it into seconds.
        Assert.Equal(place, (hitAt - songAt) / 2.0 / AudioSystem.OutputSampleRate, 0.0005);
    }

    /// <summary>Its stream gives back what was not played, also from the second time round. A wave shows every lost sample.</summary>
    [Fact]
    public void A_paused_sound_goes_on_where_it_was()
    {
        var file = Path.GetTempFileName();
        SDL3.SDL_SetHint(SDL3.SDL_HINT_AUDIO_DRIVER, "disk");
        SDL3.SDL_SetHint(SDL3.SDL_HINT_AUDIO_DISK_OUTPUT_FILE, file);
        // 440 Hz makes 110 whole waves in 0.25 seconds, so the end of the loop meets its beginning
        // without a jump.
        var cue = _sounds.Tones("a.ogg", 0.25, 0.5f, 440).Bank("B", "<Cue name='a' file='a.ogg' loop='true' />").Load("B").Find("a")!;
        using (var device = SdlAudioDevice.Open())
        using (var audio = new AudioSystem(_sounds.Find, device!))
        {
            var playback = new AudioPlayer(audio).Play(cue);
            // Longer than the sound, so the pause falls about 0.15 seconds into the second round.
            Listen(audio, device!, 0.4);
            playback.Pause();
            Listen(audio, device!, 0.2);
            playback.Resume();
            Listen(audio, device!, 0.3);
        }

        const int shortestPause = 1000;
        // Keeps one of the two channels, so that neighbours in the array are neighbours in time.
        var samples = MemoryMarshal.Cast<byte, float>(File.ReadAllBytes(file)).ToArray().Where((_, i) => i % 2 == 0).ToArray();
        File.Delete(file);
        var sounding = Enumerable.Range(0, samples.Length).Where(i => samples[i] != 0).ToList();
        // Zeros within the wave are brief, so only the pause leaves a gap this long. Single also
        // fails if the loop itself breaks off.
        var pause = Assert.Single(Enumerable.Range(1, sounding.Count - 1), i => sounding[i] - sounding[i - 1] > shortestPause);
        Assert.Equal(samples[sounding[pause - 1]], samples[sounding[pause]], 0.05f);
        // The same height occurs on the rising and the falling side of a wave, so the slope before
        // and after the pause must match too.
        Assert.Equal(samples[sounding[pause - 1]] - samples[sounding[pause - 2]], samples[sounding[pause + 1]] - samples[sounding[pause]], 0.01f);
    }

    /// <summary>What each of two cards gets is written into a file of its own.</summary>
    [Fact]
    public void A_sound_is_as_loud_on_the_next_card()
    {
        SDL3.SDL_SetHint(SDL3.SDL_HINT_AUDIO_DRIVER, "disk");
        // Long enough to sound through both cards, so the same playback is moved along.
        var cue = _sounds.Tones("a.ogg", 20, 0.8f, 441).Bank("B", "<Cue name='a' file='a.ogg' volume='0.5' />").Load("B").Find("a")!;
        using var audio = new AudioSystem(_sounds.Find, new SilentAudioDevice());
        new AudioPlayer(audio) { Volume = 0.5f }.Play(cue);
        for (var card = 0; card < 2; card++)
        {
            var file = Path.GetTempFileName();
            SDL3.SDL_SetHint(SDL3.SDL_HINT_AUDIO_DISK_OUTPUT_FILE, file);
            var device = SdlAudioDevice.Open()!;
            audio.MoveTo(device).Dispose();
            Listen(audio, device, 0.3);
            // Nothing else here disposes of the card, and its file is read right after this. The
            // silent device keeps the playback going until the next card.
            audio.MoveTo(new SilentAudioDevice()).Dispose();
            // The peak is the tone's 0.8 times 0.5 from the cue and 0.5 from the player.
            Assert.Equal(0.2f, MemoryMarshal.Cast<byte, float>(File.ReadAllBytes(file)).ToArray().Max(), 0.01f);
            File.Delete(file);
        }
    }

    /// <summary>A PC without a sound card looks for one every two seconds, all evening.</summary>
    [Fact]
    public void Cards_open_while_the_window_is_asked_for_events() => Offscreen.Run((window, _) =>
    {
        SDL3.SDL_SetHint(SDL3.SDL_HINT_AUDIO_DRIVER, "dummy");
        // Cards open and close on another thread while this one polls, so the two meet inside SDL
        // many times.
        var opening = Task.Run(() =>
        {
            for (var i = 0; i < 300; i++)
            {
                using var card = SdlAudioDevice.Open()!;
                SdlAudioDevice.ReportOutput(card.Id, isRemoved: true);
            }
        });
        while (!opening.IsCompleted)
        {
            window.PollEvents();
        }

        // Throws again here what went wrong in the task, which would otherwise go unnoticed.
        opening.GetAwaiter().GetResult();
    });

    /// <summary>SDL has no other way to a server that has restarted. Where it still works, outputs may go at this moment.</summary>
    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void SDL_begins_anew_only_after_a_lost_card(bool isLost)
    {
        SDL3.SDL_SetHint(SDL3.SDL_HINT_AUDIO_DRIVER, "dummy");
        SDL_AudioDeviceID other;
        using (var card = SdlAudioDevice.Open()!)
        {
            // Opened directly through SDL, so that it shows whether SDL's audio was restarted:
            // that closes every device, this one too.
            other = SDL3.SDL_OpenAudioDevice(SDL3.SDL_AUDIO_DEVICE_DEFAULT_PLAYBACK, (SDL_AudioSpec*)null);
            SdlAudioDevice.ReportOutput(card.Id, isLost);
        }

        using var next = SdlAudioDevice.Open();
        Assert.NotNull(next);
        // Pausing works only on a device that is still open, so it succeeds when no card was lost
        // and fails after a restart.
        Assert.Equal(!isLost, (bool)SDL3.SDL_PauseAudioDevice(other));
    }

    [Fact]
    public void A_damaged_song_that_ends_before_its_loop_begins_plays_once()
    {
        SDL3.SDL_SetHint(SDL3.SDL_HINT_AUDIO_DRIVER, "dummy");
        using var device = SdlAudioDevice.Open();
        var data = new SoundData();
        data.Allocate(frames: 1000, channels: 1, OggFile.SampleRate, blockFrames: 1000);
        data.Open(0, spare: -1);
        data.Append(0, new float[400]);
        // Made while the data still promises 1000 frames. Only then does Complete cut it to 400,
        // which puts the loop's start at 600 behind the end.
        using var voice = ((IAudioDevice)device!).CreateVoice(data, new VoiceRange(Start: 0, End: 1000, LoopStart: 600, Loops: true));
        data.Complete(400);
        voice.Start();
        // A voice that kept looping would use up the 20 seconds and fail the check below.
        for (var waited = Stopwatch.StartNew(); !voice.IsFinished && waited.Elapsed.TotalSeconds < 20; Thread.Sleep(4))
        {
            device.Update(0);
            voice.Update();
        }

        Assert.True(voice.IsFinished);
        data.Release();
    }

    /// <summary>Seconds of the card's own time: on a busy machine it takes its blocks late.</summary>
    private static void Listen(AudioSystem audio, SdlAudioDevice device, double seconds)
    {
        // Taken counts frames, so at a rate of 48000 a wait of 0.4 seconds ends 19200 frames
        // later.
        var end = device.Taken + seconds * device.DeviceRate;
        for (var waited = Stopwatch.StartNew(); device.Taken < end; Thread.Sleep(4))
        {
            Assert.True(waited.Elapsed.TotalSeconds < 20, "the card takes nothing");
            audio.Update(waited.Elapsed.TotalSeconds);
        }
    }
}
