/*
 * Runs the models with the game switched to online, against a LocalServer on this machine. Online
 * passes what is posted there to the FakeGameApi of the test, where a path without a prepared
 * answer ends as a 404. A test creates Online first, prepares answers with _api.Answer, calls a
 * model and waits for it with Finish. Online changes static settings that outlive the test, so it
 * has to be disposed, which the using declarations do even when an assertion fails.
 */
using PBAApiEventTopView;
using PBAApiFollowList;
using PBAApiStoryRead;
using PBAApiTutorialClear;
using PBCommon;
using PBCommonCard;
using PBCommonEvent;
using PBCommonFollow;
using PBCommonGacha;
using PBCommonHero;
using PBCommonHighScore;
using PBCommonItem;
using PBCommonMission;
using PBCommonNote;
using PBCommonObject;
using PBCommonProfile;
using PBCommonSong;
using PBCommonStore;
using PBCommonStory;
using PBCommonTutorial;
using Tempolane.Tests.Net;
using Vay;
using Vay.Ingame;
using Vay.Network;

namespace Tempolane.Tests.Models;

/// <summary>The models with a server on this machine.</summary>
public sealed class OnlineModelTests : ModelsFixture
{
    /// <summary>
    /// xUnit creates the class anew for each test, so answers and asked paths do not carry over.
    /// Answers are looked up when a request arrives, so they can be added after Online has been
    /// created.
    /// </summary>
    private readonly FakeGameApi _api = new();

    [Fact]
    public void What_the_server_says_counts_and_the_store_is_not_read()
    {
        // Nothing is requested in this test. The messages are handed straight to the models, and
        // Online is here because offline the models would take the store's data instead.
        using var online = new Online(_api);
        Put("SongSoundTable", """{"songInfoId":1,"vocalIndex":101,"openItemInfoId":5}""");
        ItemModel.TranslateFromServerData(new PlayerItemInfo { ItemInfoList = { new ItemInfo { ItemInfoId = 1010, ItemCount = 4 } } });
        CardModel.TranslateFromServerData(new PlayerCardInfo { CardInfoList = { new CardInfo { CardInfoId = 1002, CardCount = 2, Index = 3 } } });
        SongModel.TranslateFromServerData(
            new PlayerSongInfo { SongVocalInfoList = { new SongVocalInfo { SongInfoId = 1, VocalIndex = 101, IsOpen = true, PlayFinishCount = 6 } }, FavoriteSongInfoIdList = { 1 } },
            new PlayerSongHighScoreInfo { SongHighScoreInfoList = { new SongHighScoreInfo { SongInfoId = 1, HighScoreInfoList = { new HighScoreInfo { Difficulty = 2, Score = 9, FullComboState = FullComboState.AllPerfect }, new HighScoreInfo { Difficulty = 3, PlayFinishCount = 1 } } } } });
        HeroModel.TranslateFromServerData(new PlayerHeroInfo { HeroInfoList = { new HeroInfo { HeroInfoId = 1, HeroMedalItemCount = 5 } } }, []);
        CostumeModel.TranslateFromServerData(new PlayerHeroCostumeInfo { HeroCostumeInfoList = { new HeroCostumeInfo { HeroInfoId = 2, CostumeInfoIdList = { 1 } } } });
        StoryModel.TranslateFromServerData(new PlayerStoryInfo { StoryInfoList = { new StoryInfo { StoryInfoId = 99901 } } });
        TutorialModel.TranslateFromServerData(new PlayerTutorialInfo { TutorialInfoList = { new TutorialInfo { TutorialId = 300 } } });
        ProfileLabelModel.TranslateFromServerData(new PlayerProfileLabelInfo { ProfileLabelInfoIdList = { 3 } });
        NoteUIPatternModel.TranslateFromServerData(new PlayerNoteInfo { NotePatternIdList = { 9 } });
        // Goods 1 stands in both lists, and the second entry has no count. The BuyCount of 2 from
        // the first must survive it.
        PurchaseGoodsModel.TranslateFromServerData(new PlayerStoreInfo { GoodsInfoList = { new GoodsInfo { GoodsId = 1, BuyCount = 2 } }, SetGoodsInfoList = { new SetGoodsInfo { GoodsId = 1 } } });
        GachaPointGroupModel.TranslateFromServerData(new PlayerGachaRecordInfo { GachaPointGroupInfoList = { new GachaPointGroupInfo { GachaPointGroupId = 1, GachaPoint = 8 } } });

        var song = SongModel.Get(1);
        Assert.Equal([1002], CardModel.GetInventoryCardIds());
        Assert.Equal((4, 3, true, 6), (ItemModel.Get(1010).count, CardModel.Get(1002).cardImageVoiceIndex, song.Favorite, song.Vocals[101].PlayFinishCount));
        // Difficulties 2 and 3 of the message become Hard and VeryHard. The second record has a
        // finished play but no full combo, which makes it Played.
        Assert.Equal([(ChartPlayer.Difficulty.Hard, SongModel.ClearState.AllPerfect), (ChartPlayer.Difficulty.VeryHard, SongModel.ClearState.Played)], song.PlayData.Select(record => (record.Difficulty, record.ClearState)));
        // The story's entry does not set its unread flag, and the default false means that it has
        // been read.
        Assert.Equal((5, true, false), (HeroModel.Get(1).UsedMedalCount, StoryModel.Get(99901).Inventory.Owned, StoryModel.Get(99901).IsNoRead));
        Assert.True(CostumeModel.GetDefault(2).Inventory.Owned && TutorialModel.Get(300).Passed && ProfileLabelModel.Get(3).Inventory.Owned && NoteUIPatternModel.Get(9).Inventory.Owned);
        Assert.Equal((2, false, 8), (PurchaseGoodsModel.Get(1).BuyCount, PurchaseGoodsModel.Get(1).Purchasable, GachaPointGroupModel.Get(1).Point));
    }

    [Fact]
    public void Reading_a_story_earns_its_reward_once_the_server_agrees()
    {
        using var online = new Online(_api);
        var story = StoryModel.Get(99901);
        // No answer is prepared yet, so the server replies 404. Read reports that as false instead
        // of throwing, and the story stays unread.
        Assert.False(Finish(story.Read()));
        Assert.True(story.IsNoRead);
        _api.Answer<PBAApiStoryReadReq>("storyRead", _ => new PBAApiStoryReadResp
        {
            RespHeader = FakeGameApi.Success,
            StoryReadResult = StoryReadResult.Success,
            RewardCO = new CommonObject { ComIdType = ComIdType.MoneyFree, ComCount = 100 },
        });
        // The second Read succeeds too, but it must not earn the reward again: one reward of 100
        // is delivered, and the money stands at 100, not 200.
        Assert.True(Finish(story.Read()) && Finish(story.Read()));
        Assert.Equal([100], StoryModel.GetDeliveredRewards().Select(reward => reward.Count));
        // GetDeliveredRewards hands the rewards over and empties its list, so the call above has
        // left nothing for this one.
        Assert.Equal((0, 100), (StoryModel.GetDeliveredRewards().Count, PlayerInfoModel.Get().MoneyFree));
    }

    [Fact]
    public void A_reward_that_cannot_be_applied_neither_fails_the_reading_nor_takes_the_others_of_a_live_away()
    {
        using var online = new Online(_api);
        // MoneyStore is a kind that cannot be applied here. The story still counts as read, and
        // the reward is left out of the delivered ones.
        _api.Answer<PBAApiStoryReadReq>("storyRead", _ => new PBAApiStoryReadResp
        {
            RespHeader = FakeGameApi.Success,
            StoryReadResult = StoryReadResult.Success,
            RewardCO = new CommonObject { ComIdType = ComIdType.MoneyStore, ComCount = 100 },
        });
        var story = StoryModel.Get(99901);
        Assert.True(Finish(story.Read()));
        Assert.False(story.IsNoRead);
        Assert.Empty(StoryModel.GetDeliveredRewards());

        Object.Add<VolatileContext>();
        // The mission is taken from the shipped table, because the import needs an id that has a
        // row.
        var mission = MasterManager.MissionInfoMaster.Records.Values.First(record => record.MissionType == MissionType.Main).MissionInfoId;
        // PrimeDay stands first because receiving it throws. The item behind it and the mission
        // count must arrive all the same.
        LiveRewards.Receive(
            [new CommonObject { ComIdType = ComIdType.PrimeDay, ComCount = 3 }, new CommonObject { ComIdType = ComIdType.Item, ComId = 1010, ComCount = 5 }],
            [new MissionInfo { MissionInfoId = mission, MissionCount = 2 }]);
        Assert.Equal((5, 2), (ItemModel.Get(1010).count, MissionModel.Get(mission).Count));
    }

    [Fact]
    public void The_follow_list_is_fetched_now_and_then_and_after_a_failure_at_once()
    {
        using var online = new Online(_api);
        var lists = new PlayerLists();
        // This call fails for want of an answer. A failure must not start the waiting time, or the
        // next Update would return NotUpdate instead of Success.
        Assert.Equal(GameInstance.UpdateResult.Failed, Update());
        _api.Answer<PBAApiFollowListReq>("followList", _ => new PBAApiFollowListResp { RespHeader = FakeGameApi.Success, FollowListResult = FollowListResult.Success, FollowInfoList = { new FollowInfo { PlayerId = 7 } } });
        // The tuple is evaluated from left to right: the first call fetches and starts the wait,
        // the second falls into it.
        Assert.Equal((GameInstance.UpdateResult.Success, GameInstance.UpdateResult.NotUpdate), (Update(), Update()));
        // FetchFollowsAsync does not keep to the wait and succeeds straight after a NotUpdate.
        Assert.True(Finish(lists.FetchFollowsAsync(CancellationToken.None)));
        Assert.Equal([7], Player.PlayerInfoUseCase.FollowList.Select(follow => follow.PlayerId));

        GameInstance.UpdateResult Update() => Finish(lists.UpdateFollowsAsync(CancellationToken.None));
    }

    [Fact]
    public void An_event_takes_over_place_and_presents()
    {
        using var online = new Online(_api);
        // Starting from 0 points at the present second keeps recovered points out of the sum, so
        // the 3 at the end are the present alone.
        BoostRecovery.Set(0, ServerDateTime.UtcNowSeconds);
        Put("EventPointRewardTable", """{"eventId":5,"eventPointRewardSeq":1,"eventPoint":100,"rewardComIdType1":5,"rewardComCount1":9}""");
        var model = EventModel.Get(5);
        // The lambda below returns this same object for each request, so changing its fields later
        // changes the next answer.
        var answer = new PBAApiEventTopViewResp { RespHeader = FakeGameApi.Success, EventTopViewResult = EventTopViewResult.ErrNoOpen };
        _api.Answer<PBAApiEventTopViewReq>("eventTopView", _ => answer);
        Assert.False(Finish(model.RefreshProgressForEventScene()));
        Assert.False(Finish(model.RefreshProgressForHomeScene()));

        (answer.EventTopViewResult, answer.EventRank, answer.EventPoint, answer.EventPointTotal) = (EventTopViewResult.ErrAggregate, 7, 20, 120);
        // With 120 points the reward at 100 is reached. It is not gettable because the server
        // marks it as received.
        answer.EventPointRewardList.Add(new EventPointRewardInfo { EventPointRewardSeq = 1, EventPointRewardStatus = EventPointRewardStatus.Recved });
        answer.StartRewardCOList.Add(new CommonObject { ComIdType = ComIdType.BoostPoint, ComCount = 3 });
        // ErrAggregate counts as a successful refresh, unlike ErrNoOpen above: rank and points are
        // taken over, and InAggregate is set.
        Assert.True(Finish(model.RefreshProgressForEventScene()));
        Assert.Equal((true, 7, 120, 0, 3), (model.InAggregate, model.MyRanking.Rank, model.MyRanking.PointTotal, model.GettablePointRewards.Count, PlayerInfoModel.Get().BoosterPoint));
        Assert.Single(model.DeliveredStartRewards.Get());
        // The status list tells what was received before. It delivers nothing by itself, so just
        // the start reward shows up as delivered.
        Assert.Empty(model.DeliveredPointRewards.Get());
    }

    [Fact]
    public void A_passed_tutorial_is_sent_once()
    {
        using var online = new Online(_api);
        _api.Answer<PBAApiTutorialClearReq>("tutorialClear", request => new PBAApiTutorialClearResp
        {
            RespHeader = FakeGameApi.Success,
            TutorialClearResult = request.TutorialIdList.Single() == 700 ? TutorialClearResult.Success : TutorialClearResult.ErrInvalid,
        });
        Assert.True(Finish(TutorialModel.Get(TutorialID.IDRoom).Pass()) && Finish(TutorialModel.Get(TutorialID.IDRoom).Pass()));
        // The second Pass also returned true, but without a request, since the model already knew
        // that it had passed.
        Assert.Equal(["tutorialClear"], _api.Asked);
    }

    /// <summary>Switches the game to a server that answers as the test has prepared, and back.</summary>
    private sealed class Online : IDisposable
    {
        private readonly LocalServer _server = new();

        public Online(FakeGameApi api)
        {
            // The handler is in place before the game learns the server's address, so the first
            // request already finds it.
            _server.OnPost = async (path, body) =>
            {
                try
                {
                    return new Reply(200, await api.Post(path, body, CancellationToken.None));
                }
                catch (HttpException)
                {
                    // The fake throws this for a path without an answer. As a 404 it reaches the
                    // game like a real HTTP failure.
                    return new Reply(404, []);
                }
            };
            // Going online is allowed before it is switched on, and Dispose goes the opposite way,
            // so the game is not online while that is forbidden.
            DebugSettingsAsset.AllowsOnline = true;
            DebugSettingsAsset.UseAsset.ChangeOffline(false);
            GameHttp.I.Setup(new GameHttpSetting { Uri = _server.HttpAddress });
        }

        public void Dispose()
        {
            // Both settings are static. Left as they are, they would send later tests to a server
            // that is gone, so the game goes offline before the server is closed.
            DebugSettingsAsset.UseAsset.ChangeOffline(true);
            DebugSettingsAsset.AllowsOnline = false;
            _server.Dispose();
        }
    }
}
