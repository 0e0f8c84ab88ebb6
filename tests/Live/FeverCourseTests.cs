/*
 * Follows a fever from the rate that earns it to its end. UpdateClearsFeverCondition decides from
 * the terms, the room, a replay record and the player's own rate whether the fever is earned, and
 * Advance then reports at most one step for each moment. The tests set the shared Context and the
 * condition table first, because the number of players, the mode and the replay flag all change
 * the decision.
 */
using Vay;
using Vay.Ingame;

namespace Tempolane.Tests.Live;

public sealed class FeverCourseTests : LiveFixture
{
    /// <summary>A fever from second 10 to 20, which 70 % earn.</summary>
    /// <param name="moments">Music seconds, and how well the player has done by then.</param>
    [Theory]
    [InlineData("earned", "9:0.6 10:0.7 15:0.7 20:0.7 21:0.7", "None Started None Ended None")]
    [InlineData("missed", "9:0.6 10:0.69 15:0.69 20:0.69", "None StartedWithout None EndedWithout")]
    [InlineData("earned too late", "10:0.6 12:1 20:1", "StartedWithout None EndedWithout")]
    [InlineData("earned, then played badly", "5:1 10:0.1 20:0.1", "None Started Ended")]
    [InlineData("jumped over", "5:1 30:1 30:1 30:1", "None Started Ended None")]
    public void It_runs_its_course(string what, string moments, string steps)
    {
        Put("FeverConditionTable", """{"playerNum":1,"requiredNum":1,"threshold":0.7}""");
        var fever = new FeverCourse { Start = 10, End = 20 };
        // The query is lazy: the moments run one after the other when string.Join reads them
        // below, and IsEarned must not be read before that.
        var taken = moments.Split(' ').Select(moment => moment.Split(':').Select(number => float.Parse(number, System.Globalization.CultureInfo.InvariantCulture)).ToArray()).Select(moment =>
        {
            // The rate is updated before the time moves on, so reaching 0.7 exactly at second 10
            // still starts the fever. A good rate at 12 comes too late, and a bad one at 10 takes
            // nothing back.
            fever.UpdateClearsFeverCondition(Context.Terms, Context.Room, null, moment[1]);
            // A jump from 5 to 30 skips no step: the calls give Started, Ended and then None.
            return fever.Advance(moment[0]);
        });
        Assert.Equal((what, steps), (what, string.Join(' ', taken)));

        // The lane burns for a fever that was earned, so it must be one that began.
        Assert.Equal(steps.Contains("Started ", StringComparison.Ordinal), fever.IsEarned);
    }

    [Theory]
    [InlineData(false, false, true)]
    [InlineData(true, false, false)]
    [InlineData(false, true, false)]
    public void Neither_practice_nor_a_try_at_the_ranking_earns_one(bool isPractice, bool isRanking, bool isEarned)
    {
        (Context.isSoloMode, Context.IsScoreRankingMode) = (isPractice, isRanking);
        var fever = new FeverCourse { Start = 10, End = 20 };
        // The rate is perfect, so only the mode can deny the fever.
        fever.UpdateClearsFeverCondition(Context.Terms, Context.Room, null, ownRate: 1);
        Assert.Equal(isEarned, fever.IsEarned);
    }

    [Theory]
    [InlineData(true)]
    [InlineData(false)]
    public void A_replay_has_the_fever_of_its_record_however_well_it_goes(bool hadFever)
    {
        var record = Live(Chart("Tap 1")).ReplayManager!;
        record.Record.isShowMVP = hadFever;
        Context.IsReplayMode = true;
        var fever = new FeverCourse { Start = 10, End = 20 };
        // The own rate contradicts the record on purpose, 0 with a fever and 1 without, so that
        // only the recorded flag can give the right answer.
        fever.UpdateClearsFeverCondition(Context.Terms, Context.Room, record, hadFever ? 0 : 1);
        Assert.Equal(hadFever, fever.IsEarned);
    }

    /// <summary>Two of three players have to hit 70 %, whoever it is. Of a player who is alone the server need not have told it yet.</summary>
    /// <param name="told">What the server has told of the players.</param>
    [Theory]
    [InlineData("0.7 0.1 0.7", 0.7f, true)]
    [InlineData("0.1 0.7 0.7", 0.1f, true)]
    [InlineData("1 0.69 0.69", 1f, false)]
    [InlineData("0.69 0.1 0.7", 0.7f, false)]
    [InlineData("0.69", 0.7f, true)]
    [InlineData("0", 0.69f, false)]
    public void Enough_players_of_a_room_earn_it(string told, float own, bool isEarned)
    {
        Put("FeverConditionTable", """{"playerNum":1,"requiredNum":1,"threshold":0.7},{"playerNum":3,"requiredNum":2,"threshold":0.7}""");
        DebugSettingsAsset.AllowsOnline = true;
        DebugSettingsAsset.UseAsset.ChangeOffline(false);
        Context.isSoloMode = false;
        Context.PlayerIds = [1, 2, 3, 0, 0];
        // Rates go to the ids 1, 2, 3 in order. With "0.69 0.1 0.7" one of three reaches 0.7, and
        // the own 0.7 adds no second player. With "0.69" alone the row for one player holds and
        // the own 0.7 is enough.
        Context.LivePlayers = told.Split(' ').Index().ToDictionary(
            player => player.Index + 1L, player => new LivePlayerData { noteSuccessRate = float.Parse(player.Item, System.Globalization.CultureInfo.InvariantCulture) });
        var fever = new FeverCourse { Start = 10, End = 20 };
        fever.UpdateClearsFeverCondition(Context.Terms, Context.Room, null, own);
        Assert.Equal(isEarned, fever.IsEarned);
    }
}
