using ExcelAsset;

namespace Vay;

/// <summary>Tips that pass the time while something loads.</summary>
[Table("TipsTable")]
public sealed partial class TipsMaster : Master_List<TipsMasterRecord, TipsTableEA, TipsTableRecord, int>;

/// <summary>A tip.</summary>
[TableRecord]
public sealed partial class TipsMasterRecord
{
    [Key] public int Id { get; private set; }
    public string TextId { get; private set; } = "";
    public int WindowSize { get; private set; }
    public string TipsImageAsset { get; private set; } = "";

    /// <summary>2 and 3 stay longer.</summary>
    public int DisplayTimeType { get; private set; }

    /// <summary>Milliseconds.</summary>
    public int getDisplayTime() => DisplayTimeType switch
    {
        3 => 10000,
        2 => 7000,
        _ => 5000,
    };
}
