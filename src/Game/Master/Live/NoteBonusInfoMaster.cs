using ExcelAsset;
using PBCommon;

namespace Vay;

/// <summary>The bonuses on one kind of note that hero medals earn.</summary>
[Table("NoteBonusInfoTable")]
public sealed partial class NoteBonusInfoMaster : Master_Dic<NoteBonusInfoMasterRecord, NoteBonusInfoTableEA, NoteBonusInfoTableRecord, int>
{
    public NoteBonusInfoMasterRecord? GetInfo(int id) => Records.GetValueOrDefault(id);
}

/// <summary>A bonus on one kind of note.</summary>
[TableRecord]
public sealed partial class NoteBonusInfoMasterRecord
{
    [Key] public int NoteBonusInfoId { get; private set; }
    public NoteBonusType NoteBonusType { get; private set; }

    /// <summary>In 1/100000 of the points of a note.</summary>
    public int NoteBonusValue { get; private set; }
}
