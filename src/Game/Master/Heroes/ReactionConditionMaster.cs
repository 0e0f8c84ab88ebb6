using ExcelAsset;

namespace Vay;

/// <summary>When a reaction can come.</summary>
[Table("ReactionConditionTable")]
public sealed partial class ReactionConditionMaster : Master_Dic<ReactionConditionMasterRecord, ReactionConditionTableEA, ReactionConditionTableRecord, int>;

/// <summary>The moment, the season and the time of day of a reaction.</summary>
[TableRecord]
public sealed partial class ReactionConditionMasterRecord
{
    [Key] public int Id { get; private set; }

    /// <summary>Higher ones come first.</summary>
    public int Priority { get; private set; }

    /// <summary>A period, or 0 for always.</summary>
    public int DatetimeId { get; private set; }

    public string EveryYearPeriodStart { get; private set; } = "";
    public string EveryYearPeriodEnd { get; private set; } = "";
    public string EveryDayPeriodStart { get; private set; } = "";
    public string EveryDayPeriodEnd { get; private set; } = "";
    public HeroVoicePattern.SceneType SceneType { get; private set; }

    /// <summary>While a hero waits: milliseconds until the reaction comes.</summary>
    public int SceneParam { get; private set; }
}
