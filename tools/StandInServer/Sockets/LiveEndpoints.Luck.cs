/*
 * Adds luck rewards and profile labels to a live's result. AddFinds has Find roll once for each
 * seat, keeps the finds in the room and grants them to the player being settled. LabelsOf compares
 * the label table with what Achieved measures for a seat.
 */
using ExcelAsset;
using LSCommon;
using PBCommonFavo;

namespace Tempolane.StandIn;

// What a finished live tells of the room's other players: what their luck found for all, and what they are known for.
public sealed partial class LiveEndpoints
{
    /// <summary>
    /// Rolls run from 0 to 999, so a rate of 5 with a luck of 40 succeeds in 200 of 1000 cases, and
    /// a product of 1000 or more is certain.
    /// </summary>
    private const int CertainRate = 1000;

    /// <summary>Everybody receives every find. The receiver's boost points multiply it.</summary>
    private void AddFinds(FinishedLive live)
    {
        var result = live.Result;
        // The first settlement rolls and stores the finds; later ones reuse them, so all players
        // see the same finds.
        foreach (var find in live.Room.Finds ??= [.. live.Room.Seats.SelectMany(seat => Find(live.Room, seat))])
        {
            var (found, rate) = (find.Reward, find.Reward.isBPScaleDisable ? 1 : Tables.Get<BoostRateMaster>().GetLuckRate(result.UseBoostPoint));
            // The cast cuts off fractions: 3 at a rate of 1.5 becomes 4.
            var reward = live.Player.Grant(found.rewardComIdType, found.rewardComId, (int)(found.rewardComCount * rate));
            result.RewardCOList.Add(reward);
            result.LuckRewardList.Add(new PBLiveLuckReward { PlayerId = find.PlayerId, IsHit = find.IsRare, ScaleReward = new() { RewardCO = reward, ComCountBase = found.rewardComCount } });
        }
    }

    /// <summary>At most one reward, a rare one first. The luck of the deck's cards adds up.</summary>
    private IEnumerable<LuckFind> Find(LiveRoom room, LiveSeat seat)
    {
        var luck = seat.Describe().LivePlayerCardList.Sum(card => card.CardLuck);
        var song = Tables.Get<SongInfoMaster>().Records[room.SongId];
        // The sort is stable and the rolls happen lazily after it: rare rows first, then table
        // order, stopping at the first success. The threshold looks at the finder's boost points,
        // not the receiver's.
        return Tables.Rows<SongLuckRewardTableRecord>("SongLuckRewardTable")
            .Where(row => (row.songLuckRewardId == song.SongLuckRewardId || row.songLuckRewardId == song.SongLuckRewardId2) && row.boostPointThreshold <= seat.Preparation.UseBoostPoint)
            .Select(row => new LuckFind(seat.Player.Id, row, IsRare: row.songLuckRewardId == song.SongLuckRewardId2))
            .OrderByDescending(find => find.IsRare)
            .Where(find => Server.Random.Next(CertainRate) < find.Reward.rate * luck)
            .Take(1);
    }

    private PlayerFavoLabelInfo LabelsOf(LiveRoom room, LiveSeat seat) => new()
    {
        PlayerId = seat.Player.Id,
        FavoLabelInfoList =
        {
            Tables.Rows<FavoLabelInfoTableRecord>("FavoLabelInfoTable")
                .Where(label => label.favoLabelValue <= Achieved(room, seat, label.favoLabelType))
                .OrderByDescending(label => label.priority)
                .Select(label => new FavoLabelInfo { FavoLabelInfoId = label.favoLabelInfoId }),
        },
    };

    /// <summary>
    /// Types not handled here yield -1, which keeps out labels that ask for 0 or more.
    /// </summary>
    private static long Achieved(LiveRoom room, LiveSeat seat, FavoLabelType type) => type switch
    {
        FavoLabelType.SongPlayCnt => seat.Player.Records.Where(record => record.Key.SongId == room.SongId).Sum(record => (long)record.Value.PlayFinishCount),
        FavoLabelType.LoginCnt => seat.Player.Logins.TotalLoginCount,
        FavoLabelType.SongChartMaxCombo => seat.Finish?.MaxCombo ?? 0,
        _ => -1,
    };
}
