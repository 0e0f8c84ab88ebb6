/*
 * Checks whose voice is heard when a call names places on the stage, and whose lips move with it.
 * The constructor builds a silent audio system, writes one small bank per voice into the test
 * folder and waits until all are loaded, then creates HeroCalls with the heroes 1 and 2. The tests
 * play a cue, run a frame and read the running playbacks.
 */
using Tempolane.Engine;
using Tempolane.Tests.Audio;
using Tempolane.Tests.Models;
using Vay;
using Vay.BeatSync;
using Vay.Ingame;
using CharacterSortData = Vay.BeatSync.BackgroundPlayer.CharacterSortData;

namespace Tempolane.Tests.Live;

/// <summary>The heroes 1 and 2 stand on the places 0 and 1. Both can say "Go", a guest alone "Solo".</summary>
public sealed class HeroCallsTests : ModelsFixture
{
    private readonly Transform _stage;
    private readonly HeroCalls _calls;

    public HeroCallsTests()
    {
        Object.Add<VolatileContext>();
        AudioSystem.Use(new AudioSystem(file => Path.Combine(Folder, file) is var path && File.Exists(path) ? path : null, new SilentAudioDevice()));
        Object.Add<SoundManager>();
        OggFile.WriteTones(Path.Combine(Folder, "second.ogg"), 1, 0.5f, 441);
        foreach (var (bank, cue) in new[] { ("V_Hero_01", "Go"), ("V_Hero_02", "Go"), ("V_Guest", "Solo") })
        {
            File.WriteAllText(Path.Combine(Folder, bank + ".bank.xml"), $"""<Bank name="{bank}"><Cue name="{cue}" file="second.ogg"/></Bank>""");
            SoundManager.Instance!.LoadBank(bank);
        }

        // Banks load over several frames, and a call made earlier could find no voice.
        RunFrames.Until(() => !SoundManager.Instance!.IsBankLoading(), "the voices");
        _stage = new SceneObject("Stage").Transform;
        _calls = new HeroCalls(_stage, () => [1, 2]);
        _calls.Prefetch([]);
    }

    /// <summary>
    /// The query is read anew at each use, so it shows what plays at that moment.
    /// </summary>
    private static IEnumerable<string> Heard => AudioSystem.Current.Playbacks.Select(playback => playback.Cue.Bank.Name);

    [Theory]
    [InlineData("Go", 1, false, "V_Hero_02")]
    [InlineData("Go", 0, false, "V_Hero_01")]
    [InlineData("Solo", 1, false, "V_Guest")]
    [InlineData("Solo", 4, false, "V_Guest")]
    [InlineData("Go", 1, true, null)]
    public void Without_a_stage_the_first_hero_of_a_call_is_heard_in_the_own_voice_until_the_live_ends(string cue, int place, bool isMute, string? voice)
    {
        // The chosen place comes first and decides the voice: place 1 is hero 2. "Solo" is found
        // in the guest's bank even for place 4, where no hero stands.
        _calls.Play(null, cue, [place, 0], isMute);
        Loop.Current.RunFrame();
        Assert.Equal(voice == null ? [] : [voice], Heard);
        // Destroying the stage stands for the end of the live, after which no playback may remain.
        _stage.Object.Destroy();
        RunFrames.Until(() => !Heard.Any(), "silence");
    }

    [Fact]
    public void On_a_stage_one_voice_speaks_for_all_who_are_seen()
    {
        // Place 0 is taken twice, by a hidden model first and a shown one second, so picking the
        // first match would move the wrong lips.
        var heroes = new (int Place, bool IsShown)[] { (0, false), (0, true), (1, true) }.Select(hero =>
        {
            var model = Assets.Get<SceneTemplate>("HeroModel_01_1")!.Instantiate();
            model.SetActive(hero.IsShown);
            return new CharacterSortData(hero.Place, hero.Place + 1, model, model.Get<CharacterControllerBase>(), isNormal: hero.IsShown);
        }).ToList();
        Loop.Current.RunFrame();
        _calls.Play(heroes, "Go", [1], mute: false);
        Loop.Current.RunFrame();
        Assert.Equal(["V_Hero_02"], Heard);
        _calls.Play(heroes, "Go", [1, 0], mute: false);
        Loop.Current.RunFrame();
        // Place 1 leads this call, yet the shown hero on place 0 has to move the lips as well.
        Assert.True(heroes[1].controller!.CurrentLipsShape!.IsPlaying);
    }
}
