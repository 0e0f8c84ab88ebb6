/*
 * Settles a finished live for one seat and handles the likes players send each other. Settle
 * builds the response and wraps it in a FinishedLive, which Record, Reward, AddFinds and
 * AddHeroLikes then share: they change the player's stored data and append to the same result.
 * Other endpoint groups are notified last, before the final boost points are read.
 */
using ExcelAsset;
using LSCommon;
using LSLiveFavo;
using LSLiveResult;
using PBCommonItem;

namespace Tempolane.StandIn;

// What a finished live records and earns.
public sealed partial class LiveEndpoints
{
    private const int BaseExp = 100;
    private const int ItemsPerRank = 4;

    /// <summary>Out of as many, a hero likes as many lives as the rank is high.</summary>
    private const int LivesPerRank = 20;

    public LSWSLiveFavoResp Like(Connection connection, LSWSLiveFavoReq request)
    {
        var (room, seat) = Seat(connection, request.ReqHeader);
        // Answers with one result per requested id, in the same order. An id without a seat in
        // this room makes Find return null, which becomes ErrInvalid.
        return new() { LiveFavoResultList = { request.TargetPlayerIdList.Select(id => Like(seat, room.Seats.Find(other => other.Player.Id == id))) } };
    }

    private static LiveFavoResult Like(LiveSeat sender, LiveSeat? target)
    {
        if (target == null || target == sender)
        {
            return LiveFavoResult.ErrInvalid;
        }

        // Liked belongs to the sender's seat, so a target can be liked once per sender and live.
        // Add returns false for the second attempt.
        if (!sender.Liked.Add(target.Player.Id))
        {
            return LiveFavoResult.ErrFavoSended;
        }

        // The point counts even if the target has lost the connection; just the push is skipped.
        target.Player.Favo.FavoPoint++;
        target.Connection?.Push(new LSWSLiveFavoPush { SendPlayerId = sender.Player.Id });
        return LiveFavoResult.Success;
    }

    private LSWSLiveResultResp Settle(LiveRoom room, LiveSeat seat, LSWSLiveResultReq request)
    {
        var player = seat.Player;
        // Seats without a Finish yield null, which Max ignores. Players who tie for the highest
        // score are all marked as MVP.
        var best = room.Seats.Max(other => other.Finish?.Score);
        var result = new LSWSLiveResultResp
        {
            LiveResultResult = LiveResultResult.Success,
            ScoreRankId = request.ScoreRankId,
            UseBoostPoint = seat.Preparation.UseBoostPoint,
            FinishScoreList =
            {
                room.Seats.Where(other => other.Finish != null).Select(other => new PBLivePlayerFinishScore
                {
                    PlayerId = other.Player.Id,
                    Score = other.Finish!.Score,
                    MaxCombo = other.Finish.MaxCombo,
                    FullComboState = other.Finish.FullComboState,
                    IsMvp = other.Finish.Score == best,
                }),
            },
            FollowInfoList = { room.Seats.Where(other => other != seat).Select(other => player.FollowInfoOf(other.Player)) },
            PlayerFavoLabelInfoList = { room.Seats.Select(other => LabelsOf(room, other)) },
        };
        // UseBoostPoint and ScoreRankId must be in the result by now, since the steps below read
        // them from there for their multipliers and chances.
        var live = new FinishedLive(room, seat, request, result);
        seat.SettleBoostPoints(isReturned: false);
        Record(live);
        Reward(live);
        AddFinds(live);
        AddHeroLikes(live);
        // Runs before the boost points are copied into the result, so a change made by a listener
        // still shows in the response.
        Server.Notify(group => group.OnLiveFinished(live));
        (result.BoostPoint, result.BoostPointRecoveryDt) = (player.BoostPoints, player.BoostRecoveryAt);
        return result;
    }

    private static void Record(FinishedLive live)
    {
        var score = live.Score;
        var record = live.Player.RecordOf(live.Room.SongId, live.Seat.Difficulty);
        record.PlayFinishCount++;
        // An all-perfect play counts as a full combo too, because any state other than None adds
        // one here.
        record.FullComboCount += score.FullComboState == FullComboState.None ? 0 : 1;
        record.AllPerfectCount += score.FullComboState == FullComboState.AllPerfect ? 1 : 0;
        record.HighScore = Math.Max(record.HighScore, score.Score);
        record.HighScoreRankId = Math.Max(record.HighScoreRankId, live.Request.ScoreRankId);
        record.MaxPerfectCount = Math.Max(record.MaxPerfectCount, score.PerfectCount);
        // Overwritten rather than compared: the four judgements, misses included, add up to the
        // notes of the play, so 90 + 6 + 3 + 1 gives 100.
        record.MaxNoteCount = score.PerfectCount + score.GreatCount + score.GoodCount + score.MissCount;

        // Counted by song and vocal across difficulties, unlike the record above, which belongs to
        // one difficulty.
        var vocal = (live.Room.SongId, live.Room.VocalIndex);
        live.Player.VocalPlayCounts[vocal] = live.Player.VocalPlayCounts.GetValueOrDefault(vocal) + 1;
    }

    private void AddHeroLikes(FinishedLive live)
    {
        var player = live.Player;
        var heroes = Tables.Get<SongStageMaster>().Records[live.Room.SongId].Places.Select(place => place.HeroInfoId);
        // The roll runs from 0 to 19, so rank 5 succeeds in 5 of 20 cases and rank 0 never does.
        // Places with hero id 0 are left out before rolling.
        foreach (var hero in heroes.Where(hero => hero != 0 && Server.Random.Next(LivesPerRank) < live.Result.ScoreRankId))
        {
            player.HeroFavo[hero] = player.HeroFavo.GetValueOrDefault(hero) + 1;
            player.Favo.FavoPoint++;
            live.Result.HeroLiveFavoList.Add(new PBCommonFavo.HeroLiveFavo { HeroInfoId = hero, AddFavoPoint = 1, TargetPlayerId = player.Id });
        }
    }

    /// <summary>
    /// Experience by the chart; by the rank what the song's tables say, medals of the heroes on its stage, and level-up items of its
    /// colour. Boost points multiply all of it. A song whose colour no card has pays a little of every colour.
    /// </summary>
    private void Reward(FinishedLive live)
    {
        var (player, result) = (live.Player, live.Result);
        var boost = Tables.Get<BoostRateMaster>();
        var chart = Tables.Get<SongChartMaster>().TryGetRecord(live.Room.SongId, (Vay.Ingame.ChartPlayer.Difficulty)live.Seat.Difficulty);
        // A chart without a record counts with rate 1. At a rate of 1.25 the base is 125, and a
        // boost rate of 3 makes it 375; both casts cut off fractions.
        result.AddPlayerExpBase = (int)(BaseExp * (chart?.PlayerExpRate ?? 1));
        result.AddPlayerExp = (int)(result.AddPlayerExpBase * boost.GetPlayerExpRate(result.UseBoostPoint));
        player.AddExp(result.AddPlayerExp);

        // Rank 0 is paid like rank 1, so the table lookups and the item count below have a usable
        // rank. The response keeps the rank as reported.
        var rank = Math.Max(1, result.ScoreRankId);
        var song = Tables.Get<SongInfoMaster>().Records[live.Room.SongId];
        foreach (var row in Tables.Rows<SongScoreRewardTableRecord>("SongScoreRewardTable").Where(row => row.songScoreRewardId == song.SongScoreRewardId && row.scoreRankId == rank))
        {
            Give(row.rewardComIdType1, row.rewardComId1, row.rewardComCount1);
            Give(row.rewardComIdType2, row.rewardComId2, row.rewardComCount2);
        }

        // Places without a known hero stay in the list as null. Zip pairs heroes and counts by
        // position, so removing them here would give later heroes the wrong count; they are
        // skipped after pairing.
        var heroes = Tables.Get<SongStageMaster>().Records[live.Room.SongId].Places.Select(place => Tables.Get<HeroInfoMaster>().Records.GetValueOrDefault(place.HeroInfoId)).ToList();
        foreach (var row in Tables.Rows<SongScoreHeroMedalRewardTableRecord>("SongScoreHeroMedalRewardTable")
            .Where(row => row.songScoreHeroMedalRewardId == song.SongScoreHeroMedalRewardId && row.scoreRankId == rank))
        {
            int[] counts = [row.itemCount1, row.itemCount2, row.itemCount3, row.itemCount4, row.itemCount5];
            foreach (var (hero, count) in heroes.Zip(counts).Where(place => place.First != null))
            {
                Give(ComIdType.Item, hero!.HeroMedalItemInfoId, count);
            }
        }

        var colour = song.AttributeColorId;
        var materials = Tables.Get<ItemInfoMaster>().Records.Values.Where(item => item.ItemType == ItemType.CardLevel).ToList();
        var fitting = materials.Exists(item => item.Value1 == colour) ? materials.FindAll(item => item.Value1 == colour) : materials;
        // The amount is shared among the fitting items by integer division, with at least 1 each:
        // rank 3 and two items give 4 * 3 / 2 = 6 of each, rank 1 and six items give 1 instead of
        // 0. With no items the lambda does not run, so nothing is divided by zero.
        fitting.ForEach(material => Give(ComIdType.Item, material.ItemInfoId, Math.Max(1, ItemsPerRank * rank / fitting.Count)));

        // Grants a reward and enters it twice in the result: as received, and with its count
        // before the boost. A count of 1 at a score rate of 1.5 becomes 2.
        void Give(ComIdType type, int id, int count)
        {
            // Reward rows have two fixed slots, and one of type Invalid pays nothing and is not
            // listed.
            if (type == ComIdType.Invalid)
            {
                return;
            }

            // Rounded down, a single boost point would bring nothing more of what comes in small numbers.
            var reward = player.Grant(type, id, (int)MathF.Round(count * boost.GetScoreRate(result.UseBoostPoint), MidpointRounding.AwayFromZero));
            result.RewardCOList.Add(reward);
            result.ScoreScaleRewardList.Add(new PBLiveScaleReward { RewardCO = reward, ComCountBase = count });
        }
    }
}
