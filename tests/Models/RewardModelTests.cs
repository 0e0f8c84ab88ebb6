/*
 * Checks rewards from their creation to their receipt, and the stories and tutorials that are kept
 * offline. RewardModel.Create makes a reward of a kind, an id and a count, and Receive adds it to
 * the model that holds that kind, such as ItemModel or PlayerInfoModel. A received reward refuses
 * a second time until SetParameter resets it. The offline tests fill ServerDataSave first and then
 * pass null to TranslateFromServerData, so that the models read the store.
 */
using System.ComponentModel;
using PBCommonLogbo;
using PBCommonObject;
using Vay;

namespace Tempolane.Tests.Models;

public sealed class RewardModelTests : ModelsFixture
{
    [Fact]
    public void Every_kind_is_received_once()
    {
        Put("SongSoundTable", """{"songInfoId":1,"vocalIndex":101,"openItemInfoId":1}""");
        Put("CostumeInfoTable", """{"heroInfoId":2,"costumeInfoId":3}""");
        Put("AvSetInfoTable", """{"avSetInfoId":4}""");
        // Both parts belong to set 4, so receiving the one set must give two parts.
        Put("AvPartsInfoTable", """{"avPartsInfoId":5,"avSetInfoId":4},{"avPartsInfoId":6,"avSetInfoId":4}""");
        BoostRecovery.Set(0, ServerDateTime.UtcNowSeconds);
        (ComIdType Type, int Id, int Count, Func<int> Held, int After)[] cases =
        [
            (ComIdType.Card, 1001, 2, () => CardModel.Get(1001).count, 2),
            (ComIdType.Item, 1010, 5, () => ItemModel.Get(1010).count, 5),
            (ComIdType.Song, 1, 101, () => SongVocalModel.Get(1, 101).Inventory.Count, 1),
            (ComIdType.MoneyFree, 0, 30, () => PlayerInfoModel.Get().MoneyFree, 30),
            (ComIdType.ProfLabel, 1, 9, () => ProfileLabelModel.Get(1).Inventory.Count, 1),
            (ComIdType.HeroCostume, 2, 3, () => CostumeModel.Get(2, 3).Inventory.Count, 1),
            (ComIdType.Story, 99901, 1, () => StoryModel.Get(99901).Inventory.Count, 1),
            (ComIdType.BoostPoint, 0, 4, () => PlayerInfoModel.Get().BoosterPoint, 4),
            (ComIdType.AvatarSet, 4, 1, () => AvatarPartsModel.Get(5).Inventory.Count + AvatarPartsModel.Get(6).Inventory.Count, 2),
            (ComIdType.EventPoint, 0, 1, () => 0, 0),
            (ComIdType.Note, 2, 1, () => NoteUIPatternModel.Get(2).Inventory.Count, 1),
        ];
        // The count is not an amount for all kinds: for Song it is the vocal index 101 and for
        // HeroCostume the costume 3, so one piece is held afterwards. A label is held once even
        // with a count of 9, and EventPoint is accepted without a model to look at.
        foreach (var (type, id, count, held, after) in cases)
        {
            var reward = RewardModel.Create(type, id, count);
            Assert.Equal(count, reward.ToCommonObject().ComCount);
            // Held is a function so that the same model can be read before and after the receipt.
            Assert.Equal(0, held());
            Assert.False(reward.IconImageAsset == "" && type != ComIdType.HeroCostume && type != ComIdType.AvatarSet, $"{type} has no picture");
            Assert.True(reward.Receive());
            Assert.False(reward.Receive());
            Assert.Equal(after, held());
            // A reward made from a received one starts as not received.
            Assert.False(RewardModel.Create(reward).Received);
        }
    }

    [Fact]
    public void A_reward_is_there_until_its_last_second()
    {
        var reward = RewardModel.Create(ComIdType.MoneyFree, 0, 1);
        // The end time itself still counts: one second past it the reward is refused, at the very
        // second it is given. Setting received to false makes the same object receivable again
        // each time.
        reward.SetParameter(received: false, ServerDateTime.UtcNowSeconds - 1);
        Assert.False(reward.Receive());
        reward.SetParameter(received: false, ServerDateTime.UtcNowSeconds);
        Assert.True(reward.Receive());
        reward.SetParameter(received: false, 0);
        Assert.True(reward.Receive(ignoreDtCheck: true));
    }

    [Fact]
    public void No_row_of_a_table_can_spoil_a_list()
    {
        // The reward of story 1 is story 1 itself, so building one must not build the other
        // without end. Type 13 is PrimeDay, which can be created and listed and throws when it is
        // received.
        Put("StoryInfoTable", """{"storyInfoId":1,"rewardComIdType":8,"rewardComId":1,"rewardComCount":1},{"storyInfoId":2,"rewardComIdType":13,"rewardComId":1}""");
        Assert.Same(StoryModel.Get(1), StoryModel.Get(1).Reward.Story);
        Assert.Equal(ComIdType.PrimeDay, StoryModel.Get(2).Reward.Type);
        Assert.Throws<InvalidEnumArgumentException>(() => StoryModel.Get(2).Reward.Receive());
        Assert.True(StoryModel.Empty.Reward.IsEmpty);
    }

    [Fact]
    public void A_chosen_present_is_looked_up_by_its_day()
    {
        // The row is found by info id and day, and ReserveRewardNo picks the columns. Without a
        // number the reward is still an item; with Prime it becomes kind 9, boost points, with
        // count 2.
        Put("LogboReserveRewardTable", """{"logboReserveInfoId":1,"reserveDay":3,"rewardComIdType2":5,"rewardComCount2":40,"rewardComIdTypePrime":9,"rewardComCountPrime":2}""");
        var reward = RewardModel.Create(ComIdType.Item, 1010, 1);
        var chosen = new LogboReservePresentBoxInfo { LogboReserveInfoId = 1, ReserveDay = 3 };
        reward.SetId(chosen);
        Assert.True(reward.IsItem);
        chosen.ReserveRewardNo = LogboReserveRewardNo.Prime;
        reward.SetId(chosen);
        Assert.Equal((ComIdType.BoostPoint, 2), (reward.Type, reward.Count));
    }

    [Fact]
    public void Offline_a_story_is_read_once_and_for_good()
    {
        // The store holds the story as unread, and being listed there already makes it owned.
        ServerDataSave.UpdateStory(new JsonStory { storyDataList = { new JsonStory.StoryData { id = 99901, isNoRead = true } } });
        StoryModel.TranslateFromServerData(null);
        var story = StoryModel.Get(99901);
        Assert.Equal((true, true), (story.Inventory.Owned, story.IsNoRead));
        Assert.True(Finish(story.Read()));
        Assert.Same(story, StoryModel.LastRead);
        // This reads the store again, so the story is read for good and not just in the model.
        // Offline it brings no reward.
        Assert.False(ServerDataSave.Read<JsonStory>("Story").storyDataList[0].isNoRead);
        Assert.Empty(StoryModel.GetDeliveredRewards());
        Assert.Equal([StoryModel.Get(10101)], HeroModel.Get(3).GetStories());
    }

    [Fact]
    public void Offline_passed_tutorials_are_kept_with_those_of_before()
    {
        ServerDataSave.UpdateTutorial([(int)TutorialID.Home]);
        TutorialModel.TranslateFromServerData(null);
        Assert.False(TutorialModel.Get(500).Passed);
        Assert.True(Finish(TutorialModel.Get(TutorialID.Live).Pass()));
        // Without the cached models, the answers below have to come from the store. Home must
        // still be there, so Pass adds to the stored tutorials and does not replace them.
        ModelCacheManager.Instance.ClearCacheAll();
        TutorialModel.TranslateFromServerData(null);
        Assert.Equal([true, true, false], new[] { TutorialID.Home, TutorialID.Live, TutorialID.Gacha }.Select(id => TutorialModel.Get(id).Passed));
    }
}
