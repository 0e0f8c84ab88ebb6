/*
 * Checks how medals are used up on the page of hero 3, which sends the request by itself when it
 * opens. The page then counts the medals up, stops for a dialog at each group of rewards and sets
 * FinishMedalUse at the end. OpenWithMedals gives client and server the same stock and returns
 * once the request has gone out, so a test can watch or interrupt the count-up. Prepared answers
 * and faults must therefore be in place before it is called.
 */
using PBAApiHeroMedalUse;
using PBCommonObject;
using Tempolane.StandIn;
using Vay;

namespace Tempolane.Tests.Screens;

public sealed class HeroMedalTests : OnlineScreenFixture
{
    private const int HeroId = 3;

    private static HeroModel Hero => HeroModel.Get(HeroId);

    [Fact]
    public void Medals_are_counted_up_over_two_pages_and_every_reward_is_announced()
    {
        var page = OpenWithMedals(700);
        // The header is locked during the count-up, so the player can't leave in the middle of it.
        Assert.False(CanTap("OutgameHeader/BackButton"));
        Seconds(1);
        Picture("HeroMedalUse");
        LongPress("FasterButton", 3.4);
        var dialogs = new List<Type>();
        // Each round waits for a dialog or the end, whichever comes first, and closes the dialog
        // because the count-up rests while it is open.
        while (!page.FinishMedalUse)
        {
            Until(() => TopDialog != null || page.FinishMedalUse, "a reward");
            if (TopDialog is { } dialog)
            {
                dialogs.Add(dialog.GetType());
                Seconds(0.4);
                Back();
            }
        }

        Assert.Equal([typeof(ItemGetAllDialog), typeof(StoryGetDialog), typeof(CostumeGetDialog), typeof(NoteGetAllDialog)], dialogs);
        // The 700 medals end in step 11 with 55 of 150, the step after it is still at 0 of 200,
        // and none are left in hand.
        Assert.Equal(("11", "55\n150", "0\n200", "0"), (Text("Step1/StepNumber"), Text("Step1/Count"), Text("Step2/Count"), Text("Held/Value")));
        Assert.Equal((700, true), (Hero.UsedMedalCount, CostumeModel.Get(HeroId, 2).Inventory.Owned));
        Assert.True(IsShown("Tools/StoryButton/Dot") && CanTap("OutgameHeader/BackButton"));
        Tap("MedalPage/PageRight");
        Assert.True(IsShown("LastPage"));
    }

    [Fact]
    public void A_refused_use_takes_nothing_and_gives_the_header_back()
    {
        Server.Replace<PBAApiHeroMedalUseReq>(_ => new PBAApiHeroMedalUseResp { HeroMedalUseResult = HeroMedalUseResult.ErrNotHava });
        var page = OpenWithMedals(3);
        TapText("TXT_ERR@Button_Ok");
        Until(() => page.FinishMedalUse, "the end of the use");
        // All three medals are still held and none count as used. The controls of the count-up are
        // gone and the header works.
        Assert.Equal((3, 0, false, true), (Hero.MedalItemModel.count, Hero.UsedMedalCount, IsShown("FasterButton"), CanTap("OutgameHeader/BackButton")));
    }

    [Fact]
    public void Medals_whose_answer_was_lost_are_used_once()
    {
        // The server carries out the request and only its answer gets lost, so the retry repeats a
        // use that has already happened. Counting it again would give 6 used medals instead of 3.
        Server.Fail<PBAApiHeroMedalUseReq>(Fault.LoseResponse);
        var page = OpenWithMedals(3);
        TapText("TXT_ERR@Button_Retry");
        Until(() => page.FinishMedalUse, "the count-up");
        Assert.Equal((0, 3, false, true), (Hero.MedalItemModel.count, Hero.UsedMedalCount, IsShown("FasterButton"), CanTap("OutgameHeader/BackButton")));
    }

    [Fact]
    public void A_reward_of_an_unknown_kind_does_not_cost_the_player_the_others()
    {
        // The unknown kind comes first, so the 70 coins at the end arrive only if the page goes on
        // past it.
        Server.Replace<PBAApiHeroMedalUseReq>(_ => new PBAApiHeroMedalUseResp
        {
            HeroMedalUseResult = HeroMedalUseResult.Success,
            HeroMedalItemCount = 3,
            RewardCOList =
            {
                new CommonObject { ComIdType = (ComIdType)99, ComCount = 1 },
                new CommonObject { ComIdType = ComIdType.PrimeDay, ComCount = 1 },
                new CommonObject { ComIdType = ComIdType.MoneyFree, ComCount = 70 },
            },
        });
        var coins = PlayerInfoModel.Get().MoneyFree;
        OpenWithMedals(3);
        Until(() => TopDialog is ItemGetAllDialog, "the rewards");
        Seconds(0.5);
        Picture("HeroMedalUnknown");
        Assert.Equal(coins + 70, PlayerInfoModel.Get().MoneyFree);
    }

    [Fact]
    public void Going_on_to_another_hero_ends_the_count_up()
    {
        OpenWithMedals(300);
        // Without medals the next hero starts no count-up of his own that could lock the header
        // again.
        HeroModel.Get(HeroId + 1).MedalItemModel.count = 0;
        Tap("NextHero");
        Seconds(1);
        Assert.Equal(("0\n5", 300, true), (Text("Step1/Count"), Hero.UsedMedalCount, CanTap("OutgameHeader/BackButton")));
    }

    private ZRNHeroInformationSceneController OpenWithMedals(int count)
    {
        Open<ZRNHeroListSceneController>("ZRNHeroList");
        Hero.MedalItemModel.count = Account.Items[Hero.MedalItemModel.id] = count;
        Seconds(0.3);
        Assert.True(IsShown("Exclamation", Row("Page/Heroes", HeroId - 1)));
        // Rows count from 0 and heroes from 1, so hero 3 is in row 2.
        Tap("Body", Row("Page/Heroes", HeroId - 1));
        Until(() => Server.Received<PBAApiHeroMedalUseReq>().Count > 0 && ZRNHeroInformationMedalView.Instance is { IsLoading: false }, "the request");
        return (ZRNHeroInformationSceneController)SceneSystem.Instance!.GetExistingScene(SceneKeyDef.HeroInformation)!;
    }
}
