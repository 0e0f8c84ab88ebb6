/*
 * Plays the staging shown before drawn cards and follows it from the tap prompt through an
 * optional cut-in to the reveal and the result. Some tests open the scene directly, with cards and
 * level in its address, while others lay it over the home menu with a Param that Setup has filled.
 * The rest work without the scene, on a hand-written timeline, the reveal order and the camera
 * offset. A stage tap counts only after the prompt has appeared, so the tests wait for
 * TapScreenMessage before they tap.
 */
using Tempolane.Engine;
using Tempolane.Tests.Engine;
using Vay;
using Vay.Ingame;

namespace Tempolane.Tests.Screens;

public sealed class GachaPerformanceTests : ScreenFixture
{
    [Fact]
    public void The_staging_waits_for_a_tap_and_a_rare_card_gets_its_cut_in()
    {
        Open<ZRNGachaPerformanceSceneController>("ZRNGachaPerformance?count=1&card=1007");
        Until(() => IsShown("TapScreenMessage"), "the prompt to tap");
        // Neither Back nor three idle seconds may start or leave the staging, so the prompt has to
        // be there still.
        Back();
        Seconds(3);
        Assert.True(IsShown("TapScreenMessage"));
        Picture("Staging0");

        Tap("StageTap");
        // Four pictures 0.95 seconds apart, so the last one is taken about 3.8 seconds after the
        // tap.
        for (var moment = 1; moment <= 4; moment++)
        {
            Seconds(0.95);
            Picture($"Staging{moment}");
        }

        Until(() => IsShown("CutIn"), "the cut-in");
        Seconds(1.2);
        Picture("Staging5");
        Until(() => !IsShown("CutIn"), "the card");
        Seconds(1);
        Picture("Staging6");
        // The end of the cut-in shows the card only. The result has to wait for the tap on
        // RevealTap.
        Assert.False(IsShown("ResultRoot"));

        Tap("RevealTap");
        Seconds(1);
        Picture("Staging7");
        Assert.True(IsShown("ResultCardSingle"));
        Tap("ResultClose");
        Assert.Equal(SceneKeyDef.HomeMenu, TopScene);
    }

    [Theory]
    [InlineData(1002, "StagingPlain", 0, 0.6f)]
    [InlineData(1004, "StagingGold", 1, 1f)]
    public void A_second_tap_cuts_the_staging_of_a_lesser_card_short_and_no_cut_in_follows(int cardId, string staging, int level, float scale)
    {
        var screen = Open<ZRNGachaPerformanceSceneController>($"ZRNGachaPerformance?count=1&card={cardId}&level={level}");
        Until(() => IsShown("TapScreenMessage"), "the prompt to tap");
        Assert.Equal(staging, screen.SettingTimeline!.Name);
        var camera = DeveloperTools.FindAll<RenderTargetScaler>().Single().Get<Camera>()!;
        // The render target shrinks with the staging: 0.6 of the base width for the plain one, the
        // full width for the gold one. The cast cuts off the fraction.
        Assert.Equal((true, (int)(IngameControllerBase.BaseWidth * scale)), (camera.Enabled, camera.Target!.Width));
        Tap("StageTap");
        Seconds(2);
        Picture(staging);
        // This tap comes two seconds into the staging, and the reveal must be up 0.2 seconds
        // later, which rules out that the staging simply ran to its end.
        Tap("StageTap");
        Seconds(0.2);
        Assert.True(IsShown("Reveal"));
        Assert.False(IsShown("CutIn"));
        Assert.False(camera.Enabled, "nobody sees the stage behind the cards");
    }

    [Fact]
    public void Without_its_hero_the_performance_begins_with_the_cards()
    {
        var home = Open<ZRNHomeMenuController>("ZRNHomeMenu");
        var entry = new ZRNGachaPerformanceSceneController.Param();
        entry.Setup([1002], null);
        // Setup derives HeroModelName from the cards, so the unknown name has to be put in after
        // it.
        entry.HeroModelName = "NoSuchHero";
        Finish(new Preview("ZRNGachaPerformance").OverAsync<ZRNGachaPerformanceSceneController>(home, entry));
        // No stage tap is made here: the reveal has to come by itself when the hero can't be
        // loaded.
        Until(() => IsShown("Reveal"), "the reveal");
        Seconds(2);
        Tap("RevealTap");
        Until(() => CanTap("ResultClose"), "the result");
    }

    [Fact]
    public void A_bank_that_never_loads_holds_the_staging_for_ten_seconds()
    {
        var home = Open<ZRNHomeMenuController>("ZRNHomeMenu");
        var entry = new ZRNGachaPerformanceSceneController.Param();
        entry.Setup([1007], null);

        // Banks finish loading in the sound manager's update.
        SoundManager.Instance!.Enabled = false;
        // The clock is read before the scene opens, so the range of 10 to 12 seconds covers the
        // wait for the bank and leaves up to two seconds for everything else.
        var start = GameTime.RealNow;
        var screen = Finish(new Preview("ZRNGachaPerformance").OverAsync<ZRNGachaPerformanceSceneController>(home, entry))!;
        Until(() => screen.SettingTimeline!.Time > 0, "the staging");
        Assert.InRange(GameTime.RealNow - start, 10, 12);
        Until(() => IsShown("TapScreenMessage"), "the prompt to tap");
    }

    [Fact]
    public void The_direction_binds_post_tracks_by_their_name_and_material_tracks_to_the_hero()
    {
        var staging = SceneText.Template("""
            <Staging><TimelinePlayer/><ZRNGachaPerformanceDirectionController/>
              <GraphicLevelController><_postProcessList><Set type="BG" postProcess="Back"/><Set type="Chara" postProcess="Front"/></_postProcessList></GraphicLevelController>
              <Back><PostVolume sharedProfile="StageBackgroundProfile"/></Back><Front><PostVolume sharedProfile="StageCharacterProfile"/></Front>
              <Hero template="HeroModel_01_1"/>
            </Staging>
            """).Instantiate();
        var (director, direction, hero) = (staging.Get<TimelinePlayer>()!, staging.Get<ZRNGachaPerformanceDirectionController>()!, staging.GetInChildren<CharacterControllerBase>()!);
        var folder = Directory.CreateDirectory(Path.Combine(Folder, "timelines")).FullName;
        // Both post tracks animate Bloom, so only their names can tell them apart: "0" has to
        // reach the Back volume and "Other" the Front one.
        File.WriteAllText(Path.Combine(folder, "Directed.xml"), """
            <TimelineAsset length="2"><Tracks>
              <SharedPostProcessingAnimationTrack name="0" type="Bloom"><Clips><SharedPostProcessingAnimation duration="2"><bloom threshold="0.25"/></SharedPostProcessingAnimation></Clips></SharedPostProcessingAnimationTrack>
              <SharedPostProcessingAnimationTrack name="Other" type="Bloom"><Clips><SharedPostProcessingAnimation duration="2"><bloom threshold="0.5"/></SharedPostProcessingAnimation></Clips></SharedPostProcessingAnimationTrack>
              <SharedMaterialAnimationTrack _isCharacterMaterial="true" paramName="_DLightIntensity"><Clips><SharedMaterialAnimation duration="2" value="3 0 0 0"/></Clips></SharedMaterialAnimationTrack>
            </Tracks></TimelineAsset>
            """);
        Assets.AddFolder(folder);
        director.Asset = Assets.Get<TimelineAsset>("Directed");
        // The director holds the asset by now, so the folder can go before playback, and the name
        // "Directed" does not stay findable for other tests.
        Assets.RemoveFolder(folder);
        // Tracks need their volumes and their hero before the first frame is evaluated, hence both
        // calls come before Play.
        direction.Initialize(director);
        direction.SetCharacter(hero);
        director.Play();
        // One second is the middle of the two-second clips, so their values are in force when they
        // are read.
        Seconds(1);

        Assert.Equal([0.25f, 0.5f], staging.GetAllInChildren<PostVolume>().Select(volume => volume.UsedProfile!.Find<Bloom>()!.threshold.Value));
        Assert.All(hero.CharaMaterials!, material => Assert.Equal(3, material!.GetFloat("_DLightIntensity")));
    }

    [Fact]
    public void Cards_are_revealed_once_each_with_the_last_drawn_at_the_end_and_the_best_card_picks_the_hero()
    {
        Open<ZRNHomeMenuController>("ZRNHomeMenu");
        var entry = new ZRNGachaPerformanceSceneController.Param();
        entry.Setup([1001, 1007, 1001, 1004, 1007, 1001, 1007, 1019, 1007], null);
        // Nine draws make four groups. 1007 is drawn second but also last, so its four copies
        // close the reveal, after 1001, 1004 and 1019.
        Assert.Equal([(1001, 3), (1004, 1), (1019, 1), (1007, 4)], ZRNGachaPerformanceCard.RevealOrder(entry.Cards).Select(group => (group.Card.id, group.Copies)));
        Assert.Equal((5, "HeroModel_07_1"), (entry.HighestRarity, entry.HeroModelName));
    }

    /// <summary>
    /// The offset is not one straight line: from the middle height, 0.61 down gives -0.3, while
    /// only 0.13 up gives 0.3.
    /// </summary>
    [Theory]
    [InlineData(0.81f, -0.3f)]
    [InlineData(1.416336f, 0f)]
    [InlineData(1.546196f, 0.3f)]
    public void The_camera_follows_the_eye_height(float eyeHeight, float offset) => Assert.Equal(offset, new CameraOffsetParam().OffsetFor(eyeHeight, ""), 0.0001f);
}
