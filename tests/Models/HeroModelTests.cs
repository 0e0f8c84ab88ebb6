/*
 * Checks what the hero models work out from the tables and the player's store: medal steps, voice
 * lines, the hero list and the mark for a new costume. The fixture's constructor runs before each
 * test case, loads the shipped tables, empties the model caches and sets the clock. A test then
 * replaces whole tables with Put, fills the store where it needs to, and asks the models by hero
 * id.
 */
using PBCommonHero;
using Vay;
using static ExcelAsset.HeroVoicePattern;

namespace Tempolane.Tests.Models;

public sealed class HeroModelTests : ModelsFixture
{
    [Theory]
    [InlineData(9, 0, 9)]
    [InlineData(30, 2, 0)]
    [InlineData(59, 2, 29)]
    [InlineData(60, 3, 0)]
    [InlineData(61, 3, 1)]
    public void Medals_reach_steps_and_earn_bonuses(int medals, int step, int surplus)
    {
        // The needed counts add up, so the steps are reached at 10, 10 + 20 = 30 and 30 + 30 = 60
        // medals; 59 medals are step 2 with 59 - 30 = 29 left over.
        Put("HeroMedalStepTable", """
            {"heroInfoId":1,"heroMedalStep":1,"needItemCount":10,"noteBonusInfoId":1},{"heroInfoId":1,"heroMedalStep":2,"needItemCount":20,"noteBonusInfoId":9},
            {"heroInfoId":1,"heroMedalStep":3,"needItemCount":30,"noteBonusInfoId":1}
            """);
        Put("NoteBonusInfoTable", """{"noteBonusInfoId":1,"noteBonusType":3,"noteBonusValue":50}""");
        var hero = HeroModel.Get(1);
        hero.UsedMedalCount = medals;
        Assert.Equal((step, surplus), (hero.GetCurrentMedalStep(), hero.GetSurplusMedalCount()));
        // Bonus type 3 lands at index 3. Step 2 names bonus 9, which has no row and adds nothing,
        // so step 2 still gives 50 and step 3 gives 50 + 50.
        Assert.Equal([0, 0, 0, step switch { 0 => 0, 3 => 100, _ => 50 }, 0, 0], hero.GetCurrentMedalNoteBonuses(medals));
        Assert.Equal(step == 3 ? null : step + 1, hero.GetNextStepInfo()?.HeroMedalStep);
        // Hero 2 has no step rows, so it stays at step 0 with all 5 medals left over.
        Assert.Equal((0, 5), (HeroModel.Get(2).GetCurrentMedalStep(5), HeroModel.Get(2).GetSurplusMedalCount(5)));
    }

    [Fact]
    public void Lines_come_by_their_weight()
    {
        Put("HeroInfoTable", """{"heroInfoId":1},{"heroInfoId":2,"voicePatternId":8}""");
        // A line without a rate has no weight, which makes the random draw for scene 14 certain.
        Put("HeroVoicePatternTable", """
            {"heroVoicePatternId":8,"sceneType":14,"pattern":1,"voiceCue":"never"},{"heroVoicePatternId":8,"sceneType":14,"pattern":2,"voiceCue":"always","rate":5},
            {"heroVoicePatternId":8,"sceneType":15,"pattern":1,"voiceCue":"never"}
            """);
        var hero = HeroModel.Get(2);
        Assert.Equal(("always", "", ""), (hero.SearchVoiceCueId(SceneType.Gacha), hero.SearchVoiceCueId(SceneType.TapReaction), hero.SearchVoiceCueId(SceneType.HeroWait)));
        HeroModel.GetRandomDefaultCostumeAllHeroes(SceneType.Gacha, out var speaker);
        Assert.Same(hero, speaker);
    }

    [Fact]
    public void Heroes_are_listed_once_their_event_has_come_and_own_what_the_store_says()
    {
        Put("HeroInfoTable", """{"heroInfoId":1},{"heroInfoId":2,"eventId":7},{"heroInfoId":3,"eventId":8}""");
        ServerDataSave.WriteJson("""
            {"eventIdList":[7],"playerHeroInfo":{"heroInfoList":[{"heroInfoId":2,"heroMedalItemCount":4},{"heroInfoId":1}]},
             "playerHeroCostumeInfo":{"heroCostumeInfoList":[{"heroInfoId":2},{"heroInfoId":1,"costumeInfoIdList":[1]}]}}
            """, "PlayerAsset");
        // Offline the store wins over these arguments: its event 7 shows hero 2, while the 8 given
        // here does not show hero 3.
        HeroModel.TranslateFromServerData(new PlayerHeroInfo(), [8]);
        CostumeModel.TranslateFromServerData(null);
        Assert.Equal([(0, true), (4, true), (0, false)], HeroModel.GetAllModels().Select(hero => (hero.UsedMedalCount, hero.IsShowList)));
        Assert.True(CostumeModel.GetDefault(1).Inventory.Owned);
        Assert.False(CostumeModel.GetDefault(2).Inventory.Owned);
        Assert.True(CostumeModel.Get(1, 99).IsEmpty);
    }

    [Fact]
    public void A_costume_that_has_come_marks_the_hero_until_somebody_looks()
    {
        Put("CostumeInfoTable", """{"heroInfoId":1,"costumeInfoId":3},{"heroInfoId":1,"costumeInfoId":1}""");
        CostumeModel.Get(1, 1).Inventory.Own();
        Assert.False(HeroCostumeDataModel.Get().GetCostume(1).newCostume);
        CostumeModel.Get(1, 3).Inventory.Own();
        Assert.True(HeroCostumeDataModel.Get().GetCostume(1).newCostume);
        Save(Player.HeroCostumeDataUseCase);
        Restart();
        var data = HeroCostumeDataModel.Get().GetCostume(1);
        Assert.True(data.newCostume);
        Assert.Equal([1, 3], data.oldCostumeList!);
    }
}
