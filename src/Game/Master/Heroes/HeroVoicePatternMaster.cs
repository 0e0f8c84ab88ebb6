using ExcelAsset;

namespace Vay;

/// <summary>What the heroes say, by moment.</summary>
[Table("HeroVoicePatternTable")]
public sealed partial class HeroVoicePatternMaster : Master_Dic_Dic_List<HeroVoicePatternMasterRecord, HeroVoicePatternTableEA, HeroVoicePatternTableRecord, int, HeroVoicePattern.SceneType, int>;

/// <summary>One of the lines for a moment, and how often it is chosen.</summary>
[TableRecord]
public sealed partial class HeroVoicePatternMasterRecord
{
    [Key] public int HeroVoicePatternId { get; private set; }
    [Key] public HeroVoicePattern.SceneType SceneType { get; private set; }
    [Key] public int Pattern { get; private set; }
    public string VoiceCue { get; private set; } = "";

    /// <summary>Weight among the lines of the same moment.</summary>
    public int Rate { get; private set; }
}
