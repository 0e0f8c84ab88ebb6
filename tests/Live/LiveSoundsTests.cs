/*
 * Follows the sound banks of one song from loading to release, and the sounds that play before and
 * after it. Load builds a LiveSounds from the song's sound and stage records and finishes its
 * loading, and the tests then ask the shared SoundManager which banks remain. The constructor
 * installs the audio system and adds the manager first, since the tests reach both through static
 * properties. EntranceSounds and ClosingVoice are judged by the number of playbacks.
 */
using Tempolane.Engine;
using Tempolane.Tests.Audio;
using Tempolane.Tests.Models;
using Vay;
using Vay.Ingame;

namespace Tempolane.Tests.Live;

/// <summary>The sounds that a live loads and gives back.</summary>
public sealed class LiveSoundsTests : ModelsFixture
{
    private const int Song = 100100;
    private readonly SongSoundMasterRecord _song;
    private readonly SongStageMasterRecord _stage;

    /// <summary>
    /// xUnit builds the class anew for each test, so every test starts with a fresh audio system
    /// and its playback counts begin at zero.
    /// </summary>
    public LiveSoundsTests()
    {
        _song = MasterManager.SongSoundMaster.Records[Song][SongSoundMaster.DefaultVocalIndex];
        _stage = MasterManager.SongStageMaster.Records[Song];
        AudioSystem.Use(new AudioSystem(Assets.FindFile, new SilentAudioDevice()));
        Object.Add<SoundManager>();
    }

    private static SoundManager Sound => SoundManager.Instance!;

    /// <summary>The result before it plays the music of the waiting stage too, and gives it up when the live has begun.</summary>
    [Fact]
    public void The_song_and_its_sounds_stay_loaded_for_another_try_and_go_with_the_last_one()
    {
        string[] banks = [_song.CueSheet, "SE_NOTES", "SE_ING", "AMB_ING", "BGM_Matching", HeroModel.Get(_stage.HeroInfoId1).VoiceBank];
        Array.ForEach(banks, bank => Sound.LoadBank(bank));
        RunFrames.Until(() => !Sound.IsBankLoading(), "the banks of the result");
        var first = Load();
        // The test gives up its own hold on the banks here. They stay loaded because the live took
        // hold of them in Load.
        Array.ForEach(banks, Sound.UnloadBank);
        Assert.All(banks, bank => Assert.True(Sound.IsBankLoaded(bank), bank));
        // This must come before Unload: it makes the unloading keep the banks for the next try.
        // The second live below skips it, so its Unload lets them go.
        first.LeaveToRetry();
        first.Unload();
        Assert.All(banks, bank => Assert.True(Sound.IsBankLoaded(bank), bank));
        Load().Unload();
        Assert.All(banks, bank => Assert.False(Sound.IsBankLoaded(bank), bank));
    }

    [Fact]
    public void The_voices_are_those_of_who_performs_and_go_when_the_live_falls_silent()
    {
        var heroes = _stage.Places.Select(place => place.HeroInfoId).ToList();
        // The stranger must be outside the cast and have a voice bank, or its bank could not show
        // that the change of hero worked.
        var stranger = MasterManager.HeroInfoMaster.Records.Keys.First(id => !heroes.Contains(id) && HeroModel.Get(id).VoiceBank.Length > 0);
        // The change is made before Load, which then takes the stranger's bank in place of the
        // first hero's and leaves the second hero's as it was.
        SongModel.Get(Song).ChangeHeroIds[heroes[0]] = stranger;
        var live = Load();
        Assert.Equal((false, true, true), (IsHeard(heroes[0]), IsHeard(stranger), IsHeard(heroes[1])));
        live.Stop();
        Assert.Equal((false, false), (IsHeard(stranger), IsHeard(heroes[1])));

        static bool IsHeard(int hero) => Sound.IsBankLoaded(HeroModel.Get(hero).VoiceBank);
    }

    [Fact]
    public void The_waiting_stage_is_heard_until_the_song_comes()
    {
        Load();
        var entrance = new EntranceSounds();
        Finish(entrance.PlayAsync(CancellationToken.None));
        RunFrames.Until(() => AudioSystem.Current.Playbacks.Count == 2, "the crowd and the music");
        entrance.Stop();
        RunFrames.Until(() => AudioSystem.Current.Playbacks.Count == 0, "silence");
    }

    [Theory]
    [InlineData("AMB_Ingame_Cheers")]
    [InlineData("")]
    [InlineData("NoSuchVoice")]
    public void The_result_waits_for_the_closing_voice_but_not_for_one_that_is_missing(string cue)
    {
        Load();
        var closing = new ClosingVoice();
        var isHeard = cue == "AMB_Ingame_Cheers";
        // The first call also starts the voice, so a cue that exists gives false. An empty or
        // unknown cue gives true at once, and the result does not hang.
        Assert.Equal(!isHeard, closing.IsSpoken(cue));
        if (isHeard)
        {
            RunFrames.Until(() => AudioSystem.Current.Playbacks.Count == 2, "the voice and the applause");
            Assert.False(closing.IsSpoken(cue));
            // The voice is the first playback and the applause the second. Ending the voice is
            // enough for IsSpoken, and the applause then fades out by itself.
            AudioSystem.Current.Playbacks[0].Stop(atOnce: true);
            RunFrames.Until(() => closing.IsSpoken(cue), "the end of the voice");
            RunFrames.Until(() => AudioSystem.Current.Playbacks.Count == 0, "silence");
        }
    }

    private LiveSounds Load()
    {
        var live = new LiveSounds(_song, _stage);
        Finish(live.LoadAsync(CancellationToken.None));
        return live;
    }
}
