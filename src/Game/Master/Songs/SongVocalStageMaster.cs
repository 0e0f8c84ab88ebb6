using ExcelAsset;

namespace Vay;

/// <summary>What the screens of the stage show.</summary>
[Table("SongVocalStageTable")]
public sealed partial class SongVocalStageMaster : Master_Dic_Dic<SongVocalStageMasterRecord, SongVocalStageTableEA, SongVocalStageTableRecord, int, int>;

/// <summary>What the screens show while a version of a song plays.</summary>
[TableRecord]
public sealed partial class SongVocalStageMasterRecord
{
    [Key] public int SongInfoId { get; private set; }
    [Key] public int VocalIndex { get; private set; }
    public string ScreenVideoAsset { get; private set; } = "";
    public string ScreenGraphicsMT { get; private set; } = "";
    public string ScreenJacketMT { get; private set; } = "";
    public string MonitorDataAsset { get; private set; } = "";
}
