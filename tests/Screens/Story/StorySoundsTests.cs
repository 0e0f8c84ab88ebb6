/*
 * Checks the sounds of a story: which playbacks survive when another starts, what pausing touches,
 * and how loaded banks are given back. The constructor registers the music service and creates
 * three small banks, which Load then prepares through StorySounds before Play can use their cues.
 * Results are read from the audio system's list of playbacks, through Heard, and from the bank
 * state in Sound.
 */
using Tempolane.Engine;
using Tempolane.Tests.Music;
using Vay;
using Param = Vay.ZRNStoryCommandParamId;
using Prepare = Vay.ZRNStoryPrepareCommandId;

namespace Tempolane.Tests.Screens;

public sealed class StorySoundsTests : MusicTests
{
    private readonly StorySounds _sounds = new();

    public StorySoundsTests()
    {
        Service<BgmManager>();
        Bank("Voices", "hello", "bye");
        Bank("Noises", "bang");
        Bank("Music", "song");
    }

    private static string Heard => string.Join(", ", AudioSystem.Current.Playbacks.Select(static playback => playback.IsPaused ? $"{playback.Cue.Name} paused" : playback.Cue.Name));

    [Fact]
    public void One_voice_speaks_at_a_time_and_it_alone_can_pause()
    {
        Load((Prepare.VoiceBankLoad, "Voices"), (Prepare.SEBankLoad, "Noises"), (Prepare.BGMBankLoad, "Music"));
        Play(Param.Voice, "Voices", "hello");
        Play(Param.SE, "Noises", "bang");
        Play(Param.BGM, "Music", "song");
        Play(Param.Voice, "Voices", "bye");
        // Wait for the playbacks to start before stepping on, so that the comparison does not
        // depend on how long starting takes. By then "bye" has taken the place of "hello", while
        // the noise and the music go on.
        Sounds.WaitUntil(static () => AudioSystem.Current.Playbacks.All(static playback => playback.Status == PlaybackStatus.Playing));
        Sounds.Step(0.1, 3);
        Assert.Equal("bang, song, bye", Heard);

        _sounds.SetVoicePaused(true);
        Assert.Equal("bang, song, bye paused", Heard);
        _sounds.SetVoicePaused(false);
        _sounds.StopMusic(0);
        Sounds.Step(0.1);
        Assert.Equal("bang, bye", Heard);
    }

    [Fact]
    public void Each_bank_is_released_as_often_as_it_was_loaded()
    {
        // This load is made outside StorySounds and has to outlive it. Noises is then loaded twice
        // in all; the first Release takes back one, and a second Release that took back another
        // would unload the bank.
        Sound.LoadBank("Noises");
        Load((Prepare.VoiceBankLoad, "Voices"), (Prepare.VoiceBankLoad, "Voices"), (Prepare.SEBankLoad, "Noises"), (Prepare.SEBankLoad, "Missing"));
        Assert.True(Sound.IsBankLoaded("Voices"));
        _sounds.Release();
        _sounds.Release();
        Assert.Equal((false, true), (Sound.IsBankLoaded("Voices"), Sound.IsBankLoaded("Noises")));
    }

    private void Load(params (Prepare Kind, string Bank)[] banks)
    {
        // The loads are started together and overlap. The task is only watched for completion and
        // not awaited, so the tests judge by the state of the banks.
        var loading = Task.WhenAll(Array.ConvertAll(banks, bank => _sounds.PrepareAsync(bank.Kind, bank.Bank, CancellationToken.None)));
        Sounds.WaitUntil(() => loading.IsCompleted);
        Assert.False(Sound.IsBankLoading());
    }

    private void Play(Param kind, string bank, string cue) => _sounds.Play(new ZRNStoryCommandData { param01 = (int)kind, paramStr01 = bank, paramStr02 = cue });
}
