using ExcelAsset;

namespace Vay;

/// <summary>Contests for the best score.</summary>
[Table("ScoreRankingTable")]
public sealed partial class ScoreRankingMaster : Master_Dic<ScoreRankingMasterRecord, ScoreRankingTableEA, ScoreRankingTableRecord, int>;

/// <summary>A contest.</summary>
[TableRecord]
public sealed partial class ScoreRankingMasterRecord
{
    [Key] public int ScoreRankingId { get; private set; }
    public string EventNameTextId { get; private set; } = "";
    public DateTimeOffset StartDt { get; private set; }
    public DateTimeOffset EndDt { get; private set; }

    /// <summary>Minutes before the start at which the contest is first shown.</summary>
    public int PrevMin { get; private set; }

    /// <summary>Minutes after the end, like the following two.</summary>
    public int AggregatedMin { get; private set; }

    public int RewardDistMin { get; private set; }
    public int RewardRecvLimitMin { get; private set; }
    public int BannerInfoId { get; private set; }
    public int HistoryBannerInfoId { get; private set; }
    public int RewardBannerInfoId { get; private set; }
    public int TargetHeroInfoId { get; private set; }

    public bool IsEmpty => ScoreRankingId == 0;
}
