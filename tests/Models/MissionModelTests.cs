/*
 * Checks how missions are described, imported, listed, drawn again and counted up. A test puts
 * mission rows into the tables and then hands server messages to
 * MissionModel.TranslateFromServerData, which updates the models kept by id. The view groups, the
 * list of the mission screen and ZRNMissionCountUp all work from these shared models, so the rows
 * have to be there before the import, and the import before the questions.
 */
using PBAApiMissionCountUpdate;
using PBCommonMission;
using Vay;
using Vay.Network;

namespace Tempolane.Tests.Models;

public sealed class MissionModelTests : ModelsFixture
{
    [Theory]
    [InlineData("Clear {0}!", 12, "Clear 9!")]
    [InlineData("{0}: {1} times", 12, "Very Hard: 9 times")]
    [InlineData("{0} {1} {2} { {3}", 27, "Song Easy A { 9")]
    [InlineData("no count", 12, "no count")]
    [InlineData("{0} {5}", 12, "{0} {5}")]
    public void Descriptions_name_the_task_and_the_count(string text, int task, string expected)
    {
        // Task 12 reads taskValue1 = 3 as a difficulty, task 27 reads it as song 3. The clear
        // value 9 fills the last placeholder, so it is {0} when the text has one and {1} when it
        // has two. A lone brace stays as it is, and a number without a value, such as {5}, leaves
        // the whole text unfilled instead of throwing.
        Put("SongInfoTable", """{"songInfoId":3,"titleTextId":"Song"}""");
        Put("MissionInfoTable", $$"""{"missionInfoId":1,"descTextId":"{{text}}","missionTask":{{task}},"taskValue1":3,"taskValue2":0,"taskValue3":4,"taskClearValue":9}""");
        Assert.Equal(expected, MissionModel.Get(1).GetDesc());
    }

    [Fact]
    public void What_the_server_says_replaces_what_was_known()
    {
        // The period ended in 2021 and the fixture's clock stands in 2026, so mission 2 is out of
        // date. Mission 4 names period 77, which has no row, and is not shown either.
        Put("DatetimeInfoTable", """{"datetimeInfoId":1,"startDt":"2020-01-01","endDt":"2021-01-01"}""");
        Put("MissionInfoTable", """
            {"missionInfoId":1,"viewGroup":4,"viewOrder":2,"missionViewType":1},{"missionInfoId":2,"missionType":1,"datetimeInfoId":1},{"missionInfoId":3,"rewardComIdType":13},
            {"missionInfoId":4,"missionType":1,"datetimeInfoId":77}
            """);
        Put("MissionV2InfoTable", """{"missionV2InfoId":50,"viewGroup":4,"viewOrder":1,"missionV2RewardGroupId":6}""");
        // The row with subId 1 stands second on purpose: mission 50 must offer the reward of the
        // lowest subId, with count 1, and not the first row.
        Put("MissionV2RewardGroupTable", """{"missionV2RewardGroupId":6,"subId":2,"rewardComIdType":5,"rewardComCount":2},{"missionV2RewardGroupId":6,"subId":1,"rewardComIdType":5,"rewardComCount":1},{"missionV2RewardGroupId":6,"subId":3,"rewardComIdType":5,"rewardComCount":3}""");
        Import(MissionState.Counting, 1);
        // The second import sets the count to 7 and does not add to the 1 from before. Id 99 has
        // no row in either mission table and is passed over without an error.
        Import(MissionState.RewardGet, 7);

        // Both kinds of mission share view group 4 and are sorted by viewOrder, so mission 50
        // comes before mission 1.
        Assert.Equal([(50, 7L), (1, 7L)], MissionModel.ViewGroupList[4].Select(mission => (mission.Id, mission.Count)));
        Assert.Same(MissionModel.Get(50), MissionModel.ViewGroupList[4][0]);
        Assert.Equal((1, 0), (MissionModel.Get(50).Reward.Count, MissionModel.Get(2).Count));
        Assert.True(MissionModel.Get(1).IsView && !MissionModel.Get(2).IsView && !MissionModel.Get(4).IsView);
        Assert.Equal(MissionModel.MissionV2SearchResult.NotFound, MissionV2Model.TranslateFromServerData(new MissionInfo { MissionInfoId = 1 }));
        Assert.Equal(MissionModel.MissionV2SearchResult.Success, MissionV2Model.TranslateFromServerData(new MissionInfo { MissionInfoId = 50 }));
        MissionModel.Remove(1);
        MissionModel.Remove(50);
        // A group goes away together with its last mission; an empty list left under key 4 would
        // fail here.
        Assert.Empty(MissionModel.ViewGroupList);

        static void Import(MissionState state, int count) => MissionModel.TranslateFromServerData(
            new[] { 1, 2, 4, 50, 99 }.Select(id => new MissionInfo { MissionInfoId = id, MissionState = state, MissionCount = count }));
    }

    [Theory]
    [InlineData(0, "1")]
    [InlineData(1, "1 2")]
    [InlineData(2, "2 3")]
    [InlineData(3, "3")]
    public void Of_a_group_the_list_shows_the_last_received_step_and_the_next(int received, string shown)
    {
        // The ids are the steps of one group. With received = 2, steps 1 and 2 are received and
        // step 3 is counting, so the list shows 2 and 3. At 0 there is no received step to show,
        // and at 3 there is no next one.
        Put("MissionInfoTable", string.Join(',', Enumerable.Range(1, 3).Select(id => $$"""{"missionInfoId":{{id}},"viewGroup":4,"viewOrder":{{id}}}""")));
        MissionModel.TranslateFromServerData(Enumerable.Range(1, 3).Select(id => new MissionInfo { MissionInfoId = id, MissionState = id <= received ? MissionState.RewardGet : MissionState.Counting }));
        Assert.Equal(shown, string.Join(' ', ZRNMissionScreenController.CreateMissionList_CollectViewableMissions().Select(mission => mission.Id).Order()));
    }

    /// <summary>A repeatable mission begins anew, so it is never listed as received.</summary>
    [Fact]
    public void A_received_mission_stays_in_the_list_unless_it_repeats()
    {
        Put("MissionInfoTable", $$"""{"missionInfoId":1,"missionType":{{(int)MissionType.Loop}}},{"missionInfoId":2}""");
        MissionModel.TranslateFromServerData(((int[])[1, 2]).Select(id => new MissionInfo { MissionInfoId = id, MissionState = MissionState.RewardGet }));
        Assert.Equal(2, Assert.Single(ZRNMissionScreenController.CreateMissionList_CollectViewableMissions()).Id);
    }

    [Theory]
    [InlineData("2026-06-02T04:59:00+09:00", false)]
    [InlineData("2026-06-02T05:00:00+09:00", true)]
    public void Missions_can_be_drawn_again_every_game_day(string now, bool isNewDay)
    {
        // An empty table gives no settings, so the expected start of the day and number of draws
        // do not depend on its rows.
        Put("CommonIntInfoTable", "");
        Put("MissionInfoTable", """{"missionInfoId":1,"missionType":5},{"missionInfoId":2,"missionType":4}""");
        var yesterday = DateTimeOffset.Parse("2026-06-01T06:00:00+09:00").ToUnixTimeSeconds();
        // The one draw was used on June 1 at 06:00. The game day turns at 05:00 (+09:00), so at
        // 04:59 on June 2 it still counts and a minute later it does not. Mission 2 has another
        // type, which this record does not touch.
        MissionModel.TranslateFromServerData([new MissionChangeInfo { MissionType = MissionType.RandDaily, TodayChageCount = 1, TodayChageCountDt = yesterday }]);
        SetTime(DateTimeOffset.Parse(now));
        Assert.Equal((isNewDay, true), (MissionModel.Get(1).CanRelottery(), MissionModel.Get(2).CanRelottery()));
    }

    [Fact]
    public void Only_what_a_mission_waits_for_is_reported()
    {
        var api = new FakeGameApi();
        GameHttp.I.OfflineApi = api;
        // The answer repeats the count of the request, so the 4 found in the model at the end has
        // gone to the fake and come back.
        api.Answer<PBAApiMissionCountUpdateReq>("missionCountUpdate", asked => new PBAApiMissionCountUpdateResp
        {
            RespHeader = FakeGameApi.Success,
            MissionCountUpdateResult = MissionCountUpdateResult.Success,
            MissionInfoList = { new MissionInfo { MissionInfoId = 1, MissionCount = asked.UpdateMissionCount, MissionState = MissionState.Clear } },
        });
        Put("MissionInfoTable", $$"""{"missionInfoId":1,"missionTask":{{(int)MissionTask.HeroTap}}},{"missionInfoId":2,"missionTask":{{(int)MissionTask.Follow}}}""");
        MissionModel.TranslateFromServerData([
            new MissionInfo { MissionInfoId = 1, MissionState = MissionState.Counting },
            new MissionInfo { MissionInfoId = 2, MissionState = MissionState.Counting }]);

        ZRNMissionCountUp.SendTweet();
        // Mission 2 is counting and waits for this very task, yet nothing is posted: follows are
        // not reported through this call.
        Finish(ZRNMissionCountUp.Send(MissionTask.Follow, 1, 0, 0, 0));
        Finish(ZRNMissionCountUp.Send(MissionTask.HeroTap, 4, 0, 0, 0));
        // The answer before has cleared mission 1, so this tap has no waiting mission and is not
        // posted. It has to come after the awaited call for that reason.
        ZRNMissionCountUp.SendHeroTap(1, 9);
        Assert.Equal(["missionCountUpdate"], api.Asked);
        Assert.Equal((4, true), (MissionModel.Get(1).Count, MissionModel.Get(1).IsCleared));
    }
}
