/*
 * Checks how a StageCast loads, counts and shows the heroes of one song, and how their costumes
 * change for the fever. The constructor chooses the normal costumes but loads nothing, so a test
 * that needs models finishes LoadNormalAsync first. Fever costumes are then loaded on top of
 * these, waited for in vain, or revealed by the light effects.
 */
using Tempolane.Engine;
using Tempolane.Tests.Models;
using Vay;
using Vay.BeatSync;
using Vay.Ingame;

namespace Tempolane.Tests.Live;

/// <summary>The heroes of the song 100100 on an empty stage.</summary>
public sealed class StageCastTests : ModelsFixture
{
    private const int Song = 100100;
    private readonly Transform _stage;
    private readonly StageCast _cast;

    public StageCastTests()
    {
        Object.Add<VolatileContext>();
        _stage = new SceneObject("Stage").Transform;
        _cast = new StageCast(_stage, _stage, _stage);
        _cast.Costumes.ChooseNormalModels(Song, MasterManager.SongStageMaster.Records[Song], SongModel.Get(Song), new LiveTerms(), null);
    }

    [Fact]
    public void Another_players_costumes_wait_unseen_on_the_places_of_their_heroes()
    {
        Finish(_cast.LoadNormalAsync());
        _cast.CountNormal();
        var heroes = _cast.Costumes.Normal;
        // The fever list below takes the hero at index 2, so at least three are needed.
        Assert.True(heroes.Count > 2);

        // The other player has left out the second hero, and dresses the first one alike.
        Finish(_cast.LoadFeverAsync([(heroes[2].HeroId, CostumeOf(heroes[2].HeroId)), heroes[0]]));
        _cast.FinishFever(new LiveTerms(), new LiveRoom(), null);
        // The extra fever entries in Characters must not raise the counts, which stay at one per
        // hero.
        Assert.Equal((heroes.Count, heroes.Count), (_cast.Count, _cast.NormalCount));
        // Hero 0 wears the same costume in both lists, so the fever entry exists without a model.
        // Hero 1 was left out and has a normal entry alone, while hero 2 has two entries with a
        // model each.
        Assert.Equal([(0, true, true), (0, false, false), (1, true, true), (2, true, true), (2, false, true)],
            _cast.Characters.Where(one => one.charaIndex < 3).Select(one => (one.charaIndex, one.isNormal, one.modelObj != null)));
        AssertShown(one => one.isNormal);
        _cast.ShowCharacters(false);
        AssertShown(_ => false);
        _cast.ShowCharacters(true);
        AssertShown(one => one.isNormal);

        void AssertShown(Func<BackgroundPlayer.CharacterSortData, bool> isShown) => Assert.All(_cast.Characters, one => Assert.Equal(isShown(one), one.IsShown));
    }

    [Fact]
    public void A_live_waits_a_minute_for_the_costumes_of_the_others_and_goes_on_without_them()
    {
        var waiting = _cast.WaitForFeverAsync();
        var start = GameTime.RealNow;
        // At 59 seconds of game time the wait must still be open; it then ends with false between
        // 60 and 62.
        RunFrames.Until(() => GameTime.RealNow > start + 59, "most of a minute", seconds: 0.5);
        Assert.False(waiting.IsCompleted);
        Assert.False(RunFrames.Result(waiting, seconds: 0.5));
        Assert.InRange(GameTime.RealNow, start + 60, start + 62);
        Assert.True(_cast.HasFeverModels);
    }

    [Fact]
    public void Costumes_change_once_in_the_brightest_light_which_is_gone_afterwards()
    {
        IngameSettingsAsset.UseAsset = Assets.Get<IngameSettingsAsset>("IngameSettings");
        Finish(_cast.LoadNormalAsync());
        var effects = new CostumeChangeEffects(_stage, _cast, items: null);
        Finish(effects.SetupFeverEffectsAsync());
        var lights = _stage.Object.GetAllInChildren<FeverCharacterModelChangeEffect>(includeInactive: true);
        Assert.Equal((_cast.Count, false), (lights.Count, lights.Exists(light => light.Object.IsActive)));

        var changes = new List<(float Light, bool IsCovered)>();
        // The callback notes the light and the state of the effects at the moment of the change.
        // One entry of (1, true) proves that it ran once, at full light and with an effect on for
        // each hero.
        Finish(effects.PlayAsync(() => changes.Add((Light(), lights.TrueForAll(light => light.Object.IsActive)))));
        Assert.Equal([(1, true)], changes);
        Assert.Equal((0, false), (Light(), lights.Exists(light => light.Object.IsActive)));

        float Light() => _cast.Characters[0].controller!.CharaMaterials![1]!.GetFloat("_DistanceInteinsity");
    }

    private static string CostumeOf(int hero) => MasterManager.CostumeInfoMaster.GetCostumeInfo(hero, 2)!.ModelDataAsset;
}
