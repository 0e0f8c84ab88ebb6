using ExcelAsset;

namespace Vay;

/// <summary>Songs that count more in a contest.</summary>
[Table("ScoreRankingBonusSongTable")]
public sealed partial class ScoreRankingBonusSongMaster : Master_Dic_Dic<ScoreRankingBonusSongMasterRecord, ScoreRankingBonusSongTableEA, ScoreRankingBonusSongTableRecord, int, int>;

/// <summary>A song that counts more.</summary>
[TableRecord]
public sealed partial class ScoreRankingBonusSongMasterRecord
{
    [Key] public int ScoreRankingId { get; private set; }
    [Key] public int SongInfoId { get; private set; }
    public int AddBonus { get; private set; }
}
