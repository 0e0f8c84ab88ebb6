/*
 * Checks when background music and song previews start, fade and release their banks. A request
 * made while its bank loads is kept and carried out later, so the tests wait for playbacks instead
 * of expecting them at once. Previews are found by song id and vocal index in SongSoundTable,
 * which has to be filled before the first preview is asked for. Banks are counted by reference,
 * and many checks depend on who holds one. The last test does the same for the sounds of the song
 * select screen.
 */
using Tempolane.Engine;
using Vay;

namespace Tempolane.Tests.Music;

public sealed class BgmManagerTests : MusicTests
{
    /// <summary>
    /// Makes song 1 with vocal 100 play cue "one" and with vocal 101 cue "two".
    /// </summary>
    private const string Songs =
        """{"SongSoundTable":[{"songInfoId":1,"vocalIndex":100,"previewCueId":"one"},{"songInfoId":1,"vocalIndex":101,"previewCueId":"two"}]}""";

    private readonly BgmManager _bgm;

    public BgmManagerTests() => _bgm = Service<BgmManager>();

    [Fact]
    public void Music_starts_when_its_bank_is_there_and_goes_on_when_it_is_asked_for_again()
    {
        Bank("BGM_Home", "home");
        Bank("BGM_Other", "other");
        Bank("BGM_Event", "home");
        _bgm.LoadBankAndPlayBgm("BGM_Other", "other", isStream: true, unloadBanks: false);
        // This request follows before the first bank has loaded, so it takes its place and a
        // single playback starts.
        _bgm.LoadBankAndPlayBgm("BGM_Home", "home", isStream: true, unloadBanks: true);
        Sounds.WaitUntil(() => Playing.Any());
        var started = Assert.Single(AudioSystem.Current.Playbacks).Id;
        _bgm.PlayBgm("home");
        // Asked for with or without its bank, the music that is playing goes on; the unchanged id
        // shows that it was not started anew.
        _bgm.PlayBgm("home", "BGM_Home");
        Assert.Equal(started, Assert.Single(AudioSystem.Current.Playbacks).Id);

        // Another bank's music of the same name is another music.
        Sound.LoadBank("BGM_Event");
        Sounds.WaitUntil(() => !Sound.IsBankLoading());
        _bgm.PlayBgm("home", "BGM_Event");
        // Looks at the newest playback, because the old one may still be fading.
        Assert.NotEqual(started, AudioSystem.Current.Playbacks[^1].Id);

        _bgm.StopBgm(unloadBank: true);
        Sounds.Step(1, 2);
        Assert.Empty(Playing);
        Assert.False(Sound.IsBankLoaded("BGM_Home"));
    }

    [Fact]
    public void Music_whose_bank_is_given_up_does_not_start_though_another_screen_keeps_the_bank()
    {
        // Load takes a reference of its own, which stands for the other screen. UnloadBank gives
        // back the one that the music took, so the bank stays while the waiting music is dropped.
        Load("BGM_Home", "home");
        _bgm.LoadBankAndPlayBgm("BGM_Home", "home", isStream: true, unloadBanks: false);
        _bgm.UnloadBank("BGM_Home");
        Assert.True(Sound.IsBankLoaded("BGM_Home"));
        Sounds.Step(0.1, 2);
        Assert.Empty(Playing);
    }

    /// <summary>On a slow disk the next screen is there before the music is.</summary>
    [Fact]
    public void What_is_silenced_while_its_bank_loads_starts_in_silence_and_what_is_stopped_does_not_start()
    {
        Service<MasterManager>();
        MasterManager.OverwriteMasterWithJsonString("SongSoundTable", 1, Songs);
        Bank("BGM_Home", "home");
        Bank("Previews", "one");
        _bgm.LoadBankAndPlayBgm("BGM_Home", "home", isStream: true, unloadBanks: true);
        _bgm.LoadPreviewBank("Previews");
        _bgm.PlayMusicPreview(1, 100);
        // Both volumes are set while nothing plays yet, so they have to be remembered and applied
        // when the playbacks start.
        _bgm.SetVolume(0);
        _bgm.SetPreviewVolume(0);
        // A preview that still waits for its bank already counts as playing.
        Assert.True(_bgm.IsPlayingPreview());
        // The pattern asks for exactly two playbacks, both running, so the gains are not read too
        // early.
        Sounds.WaitUntil(() => AudioSystem.Current.Playbacks is [{ Status: PlaybackStatus.Playing }, { Status: PlaybackStatus.Playing }]);
        Assert.Equal([0, 0], AudioSystem.Current.Playbacks.Select(playback => playback.Gain));
        // Music and previews have separate volumes: the music comes back to 1 and the preview
        // stays at 0.
        _bgm.SetVolume(1);
        Sounds.Step(0.01);

        // Whichever bank came first.
        Assert.Equal([("home", 1), ("one", 0)], AudioSystem.Current.Playbacks.Select(playback => (playback.Cue.Name, playback.Gain)).Order());

        _bgm.LoadBankAndPlayBgm("BGM_Home", "home", isStream: true, unloadBanks: true);
        _bgm.StopBgm(unloadBank: false);
        Sounds.WaitUntil(() => Sound.IsBankLoaded("BGM_Home"));
        Sounds.Step(0.1, 2);
        Assert.Empty(Playing);
    }

    [Fact]
    public void Previews_wait_for_their_bank_fade_and_let_it_go_after_the_last()
    {
        Service<MasterManager>();
        MasterManager.OverwriteMasterWithJsonString("SongSoundTable", 1, Songs);
        Bank("Previews", "one", "two");
        _bgm.LoadPreviewBank("Previews");
        _bgm.PlayMusicPreview(1, 100);
        Sounds.WaitUntil(() => AudioSystem.Current.Playbacks is [{ Status: PlaybackStatus.Playing }]);
        Sounds.Step(0.1);

        // The same preview again changes nothing. Another one starts while the first fades for the
        // 0.2 seconds of its cue, so both are listed after 0.1.
        _bgm.PlayMusicPreview(1, 100);
        Assert.Equal(["one"], Playing);
        _bgm.PlayMusicPreview(1, 101);
        Sounds.Step(0.1);
        Assert.Equal(["one", "two"], Playing);

        _bgm.StopMusicPreview();
        // The release is asked for during the fade and has to wait for it: the bank is there after
        // 0.1 seconds and gone once the fade is through.
        _bgm.UnloadPreviewBank();
        Sounds.Step(0.1);
        Assert.True(Sound.IsBankLoaded("Previews"));
        Sounds.Step(0.2, 2);
        Assert.False(Sound.IsBankLoaded("Previews"));
        Assert.Empty(Playing);
    }

    [Fact]
    public void Previews_that_follow_while_something_else_is_to_be_heard_are_silent_too()
    {
        Service<MasterManager>();
        MasterManager.OverwriteMasterWithJsonString("SongSoundTable", 1, Songs);
        Bank("Previews", "one", "two");
        _bgm.LoadPreviewBank("Previews");
        _bgm.SetMuted(true);
        _bgm.PlayMusicPreview(1, 100);
        Sounds.WaitUntil(() => AudioSystem.Current.Playbacks is [{ Status: PlaybackStatus.Playing }]);
        Assert.Equal(0, AudioSystem.Current.Playbacks[0].Gain);
        _bgm.PlayMusicPreview(1, 101);
        // These 0.6 seconds outlast the fade of "one", so the playback that is left is "two",
        // which started after the muting and must be silent too.
        Sounds.Step(0.3, 2);
        Assert.Equal(0, Assert.Single(AudioSystem.Current.Playbacks).Gain);
        _bgm.SetMuted(false);
        Sounds.Step(0.1);
        Assert.Equal(1, AudioSystem.Current.Playbacks[0].Gain);
    }

    [Fact]
    public void A_preview_that_was_stopped_before_its_bank_had_loaded_does_not_start()
    {
        Service<MasterManager>();
        MasterManager.OverwriteMasterWithJsonString("SongSoundTable", 1, Songs);
        Bank("Previews", "one", "two");
        _bgm.LoadPreviewBank("Previews");
        _bgm.PlayMusicPreview(1, 100);
        // Stopping has to forget the waiting preview, or it would start as soon as the bank
        // arrives.
        _bgm.StopMusicPreview();
        Sounds.WaitUntil(() => Sound.IsBankLoaded("Previews"));
        Sounds.Step(0.1, 2);
        Assert.Empty(Playing);
    }

    [Fact]
    public void Who_comes_back_before_the_last_preview_has_faded_hears_the_next_one_to_its_end()
    {
        Service<MasterManager>();
        MasterManager.OverwriteMasterWithJsonString("SongSoundTable", 1, Songs);
        Load("Previews", "one", "two");
        _bgm.LoadPreviewBank("Previews");
        _bgm.PlayMusicPreview(1, 100);
        Sounds.Step(0.1, 2);
        _bgm.StopMusicPreview();
        // This release waits for the fade. The bank is then asked for again, so the old release
        // must not take it from the new preview.
        _bgm.UnloadPreviewBank();
        _bgm.LoadPreviewBank("Previews");
        _bgm.PlayMusicPreview(1, 101);
        // Eight steps make 1.6 seconds, more than the one second of the cue, so the preview has
        // run to its end.
        Sounds.Step(0.2, 8);
        Assert.True(_bgm.IsPreviewOver);

        // Each time it was loaded by one more.
        Sound.UnloadBank("Previews");
        _bgm.StopMusicPreview();
        _bgm.UnloadPreviewBank();
        Sounds.Step(0.1, 2);
        Assert.False(Sound.IsBankLoaded("Previews"));
    }

    [Fact]
    public void The_song_select_releases_its_sounds_once_and_takes_none_from_the_next_screen()
    {
        Bank("SE_SongSelect", "roll");
        Bank("SongSelect_Preview", "one");
        var sounds = new SongSelectSounds();
        sounds.Load();
        Sounds.WaitUntil(() => Sound.IsBankLoaded("SE_SongSelect") && Sound.IsBankLoaded("SongSelect_Preview"));
        sounds.Release();
        Sounds.Step(0.1);
        Assert.False(Sound.IsBankLoaded("SE_SongSelect") || Sound.IsBankLoaded("SongSelect_Preview"));

        // This reference belongs to the next screen. Release has already given back its own, so a
        // second call must not touch the count.
        Load("SE_SongSelect", "roll");
        sounds.Release();
        Sounds.Step(0.1);
        Assert.True(Sound.IsBankLoaded("SE_SongSelect"));
    }

    /// <summary>
    /// Names the cues of the current playbacks, including those that are still fading out.
    /// </summary>
    private static IEnumerable<string> Playing => AudioSystem.Current.Playbacks.Select(playback => playback.Cue.Name);
}
