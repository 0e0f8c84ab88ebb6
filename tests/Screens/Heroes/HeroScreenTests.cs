/*
 * Covers the hero list and the hero page: changing heroes, reactions to taps, costumes, affection
 * and the return from a story. The tests act through the screen and read the loaded 3D model from
 * the medal view's static Instance. Since a model loads after the page has opened or the hero has
 * changed, WaitForHero comes before anything that touches it.
 */
using R3;
using Tempolane.Engine;
using Vay;

namespace Tempolane.Tests.Screens;

public sealed class HeroScreenTests : ScreenFixture
{
    /// <summary>
    /// Has a value only while a hero page exists, so a page must be opened before this is used.
    /// </summary>
    private static ZRNHeroInformationMedalView View => ZRNHeroInformationMedalView.Instance!;

    [Fact]
    public void Swipes_wrap_around_and_the_list_comes_back_at_the_last_hero()
    {
        Open<ZRNHomeMenuController>("ZRNHomeMenu");
        TapText("Heroes");
        Tap("Body", Row("Page/Heroes", 0));
        WaitForHero(1);
        // Dragging to the right goes back by one, and from hero 1 that wraps around to hero 10.
        Drag("HeroImage", 300, 0);
        WaitForHero(10);
        Tap("Tools/PictureButton");
        Tap("PreviousHero");
        WaitForHero(9);
        Seconds(0.3);
        // The flat picture takes the place of the 3D hero, and this choice outlasts the change to
        // another hero.
        Assert.Equal((true, false), (IsShown("Stage/Standing"), IsShown("HeroImage")));
        Picture("HeroFlat");
        Tap("Stage/Standing");
        Until(() => IsShown("HeroPicture/Picture"), "the full-screen picture");
        Picture("HeroPicture");
        // Closes only the full-screen picture. The hero page stays and takes the next Back.
        Back();
        Assert.False(IsShown("HeroPicture"));

        Back();
        Assert.Equal(9, Find<ListScroller>("Page/Heroes").EndDataIndex);
        Back();
        Assert.False(IsShown("Page/Heroes"));
    }

    [Fact]
    public void A_hero_answers_a_tap_and_goes_on_idling_by_himself()
    {
        Open<ZRNHeroInformationSceneController>("ZRNHeroInformation?hero=4");
        WaitForHero(4);
        Tap("HeroImage");
        Assert.True(View.Hero3DModel.IsProcessingFacial);

        // Starts as busy because the tap's own reaction is running, which keeps that reaction out
        // of the count.
        var (chains, wasBusy) = (0, true);
        for (var second = 0; second < 90 && chains < 2; second++)
        {
            Seconds(1);
            // Counts the change from idle to busy, so a chain that lasts several seconds counts
            // once. The loop ends at the second chain or after 90 seconds.
            chains += !wasBusy && View.Hero3DModel.IsProcessingFacial ? 1 : 0;
            wasBusy = View.Hero3DModel.IsProcessingFacial;
        }

        Assert.Equal(2, chains);
    }

    [Fact]
    public void The_mascot_visits_a_hero_who_is_tapped_again_and_again()
    {
        Open<ZRNHeroInformationSceneController>("ZRNHeroInformation");
        WaitForHero(3);
        // The visit has to come within as many taps as the hero has reactions. The loop ends early
        // as soon as the added hero is a SubCharacterModel.
        for (var tap = 0; tap < View.Hero3DModel.ReactionNum && View.Hero3DModel.CharacterFacial!.AddedHero?.HeroModel is not SubCharacterModel; tap++)
        {
            Tap("HeroImage");
            Seconds(1.5);
            // Waits for the end of a reaction only while the mascot is absent, as the checks below
            // need to catch him in the middle of his visit.
            if (View.Hero3DModel.CharacterFacial!.AddedHero?.HeroModel is not SubCharacterModel)
            {
                Until(() => !View.Hero3DModel.IsProcessingFacial, "the end of a reaction");
            }
        }

        Picture("HeroMascot");
        var guest = View.Hero3DModel.CharacterFacial!.AddedHero!;
        Assert.Equal(("Wick", true, true), (guest.HeroModel!.HeroShortName, guest.IsLoaded, guest.IsProcessingFacial));
    }

    [Fact]
    public void A_costume_is_put_on_and_remembered_and_drags_then_turn_the_hero()
    {
        var page = Open<ZRNHeroInformationSceneController>("ZRNHeroInformation");
        WaitForHero(3);
        // Lit by hand, so that the test does not depend on a new costume being there.
        Find("PageSwitch").Find("Dot")!.SetActive(true);
        Tap("PageSwitch");
        Assert.False(IsShown("PageSwitch/Dot"));
        Tap("Costume2");
        Until(() => IsShown("Costume2/Worn"), "the costume");
        Drag("HeroImage", 200, 0);
        Picture("HeroCostumes");
        // The hero is still 3, so the drag did not change heroes. Costume 2 is on the model and in
        // the stored choice as well.
        Assert.Equal((3, 2, 2), (page.HeroInfoID, View.Hero3DModel.CostumeModel!.CostumeInfoId, HeroCostumeDataModel.Get().GetCostume(3).selectCostumeId));
        Assert.NotEqual(System.Numerics.Quaternion.Identity, View.Hero3DModel.Root.Rotation);

        Tap("FoldButton");
        Seconds(0.5);
        Picture("HeroFolded");
        Assert.False(CanTap("Costume1"));
        Tap("FoldButton");
        Seconds(0.5);
        Assert.True(CanTap("Costume1"));
    }

    [Fact]
    public void Hearts_count_thousands_and_the_hero_dialogs_open()
    {
        Open<ZRNHeroInformationSceneController>("ZRNHeroInformation");
        WaitForHero(3);
        // Each full thousand is a heart and the rest is shown as points: 2345 gives 2 hearts and
        // "345", while 999 gives no heart yet.
        foreach (var (favo, hearts, points) in ((int, int, string)[])[(999, 0, "999"), (1000, 1, "0"), (2345, 2, "345"), (5500, 5, "500")])
        {
            View.ShowFavo(favo);
            Assert.Equal((hearts, points), (Enumerable.Range(1, 5).Count(heart => IsShown($"Favo/Heart{heart}")), Text("Favo/Points")));
        }

        foreach (var button in (string[])["InfoButton", "VoiceButton", "Tools/StoryButton", "Step2", "TapBonus/Info"])
        {
            Tap(button);
            Assert.NotNull(TopDialog);
            Back();
            // Each dialog must be gone before the next button is tapped, or it would cover that
            // button.
            Assert.Null(TopDialog);
        }
    }

    [Fact]
    public void After_a_story_the_home_returns_to_the_hero_with_the_story_list_open()
    {
        Open<ZRNHomeMenuController>("ZRNHomeMenu");
        var entry = new Vay.HomeMenu.EntryParam { FromScene = Vay.HomeMenu.EntryParam.RebuildScene.FromHeroInformationStoryList };
        (entry.Param["HeroInfoId"], entry.Param["StoryInfoId"]) = (3, 10101);
        SceneSystem.Instance!.ChangeMainScene<ZRNHomeMenuController>(SceneKeyDef.HomeMenu, entry).Subscribe();
        Until(() => TopDialog is StoryListDialog, "the story list");
        WaitForHero(3);
        Seconds(1.5);
        Picture("HeroAfterStory");
        // With the dialog out of the way, Back acts on the hero page and uncovers the list, where
        // hero 3 is in row 2.
        TopDialog!.CloseImmediately();
        Back();
        Assert.True(CanTap("Body", Row("Page/Heroes", 2)));
    }

    [Fact]
    public void The_carousel_cuts_twenty_costumes_into_pages_of_eight()
    {
        Open<ZRNHeroCostumeListScroller>("HeroCostumeCarousel");
        Assert.True(IsShown("Costume8"));
        Tap("PageLeft");
        Seconds(0.4);
        // Twenty costumes make pages of 8, 8 and 4. Going left from the first page wraps to the
        // last, where Costume4 is filled and Costume5 is hidden.
        Assert.Equal((true, false), (CanTap("Costume4"), IsShown("Costume5")));
    }

    /// <summary>
    /// The previous hero's model may still be loaded just after a change, so being loaded is not
    /// enough and the id has to match too.
    /// </summary>
    private static void WaitForHero(int heroId) => Until(() => !View.IsLoading && View.Hero3DModel is { IsLoaded: true } model && model.HeroModel!.Id == heroId, "the hero");
}
