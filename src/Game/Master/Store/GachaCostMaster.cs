/*
 * Lists the ways to pay for a draw under their GachaCostId, so one id leads to several records.
 */
using ExcelAsset;
using PBCommonGacha;

namespace Vay;

/// <summary>What the draws cost.</summary>
[Table("GachaCostTable")]
public sealed partial class GachaCostMaster : Master_Dic_List<GachaCostMasterRecord, GachaCostTableEA, GachaCostTableRecord, int, int>
{
    /// <summary>
    /// An unknown id gives null, not an empty list, so check before looping.
    /// </summary>
    public IReadOnlyList<GachaCostMasterRecord>? GetRecords(int gachaCostId) => Records.GetValueOrDefault(gachaCostId);
}

/// <summary>One way to pay for a draw.</summary>
[TableRecord]
public sealed partial class GachaCostMasterRecord
{
    [Key] public int GachaCostId { get; private set; }
    /// <summary>
    /// Second key, which tells apart the rows that share a GachaCostId.
    /// </summary>
    [Key] public int GachaCostNum { get; private set; }
    public int GachaCostGroup { get; private set; }
    public GachaCostType GachaCostType { get; private set; }
    public int GachaCostParam1 { get; private set; }
    public int GachaCostParam2 { get; private set; }
    public int LotCount { get; private set; }
    public int LotCount2 { get; private set; }
    public string PopTextId { get; private set; } = "";
}
