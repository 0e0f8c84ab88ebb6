/*
 * Describes the table of motifs, each with up to five heroes, to which cards refer by id.
 */
using ExcelAsset;

namespace Vay;

/// <summary>Who is on the cards.</summary>
[Table("CardMotifTable")]
public sealed partial class CardMotifMaster : Master_Dic<CardMotifMasterRecord, CardMotifTableEA, CardMotifTableRecord, int>;

/// <summary>The heroes on a card. 0 is nobody.</summary>
[TableRecord]
public sealed partial class CardMotifMasterRecord
{
    [Key] public int CardMotifId { get; private set; }
    public string CardMotifNameTextId { get; private set; } = "";
    /// <summary>
    /// The table check drops the number at the end, so all five are looked up as heroes.
    /// </summary>
    public int HeroInfoId1 { get; private set; }
    public int HeroInfoId2 { get; private set; }
    public int HeroInfoId3 { get; private set; }
    public int HeroInfoId4 { get; private set; }
    public int HeroInfoId5 { get; private set; }
}
