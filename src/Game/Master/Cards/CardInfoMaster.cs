/*
 * Describes the table of cards, one row under each id, mostly as ids that lead to rows of other
 * tables.
 */
using ExcelAsset;

namespace Vay;

/// <summary>The cards that players collect.</summary>
[Table("CardInfoTable")]
public sealed partial class CardInfoMaster : Master_Dic<CardInfoMasterRecord, CardInfoTableEA, CardInfoTableRecord, int>;

/// <summary>A card.</summary>
[TableRecord]
public sealed partial class CardInfoMasterRecord
{
    [Key, Column("cardInfoId")] public int Id { get; private set; }
    public string CardNameTextId { get; private set; } = "";
    public string CardArtistTextId { get; private set; } = "";
    /// <summary>
    /// Leads through the rarity to the level-up costs and limit break levels, which cards of one
    /// rarity therefore share.
    /// </summary>
    public int CardRarityId { get; private set; }
    public int AttributeColorId { get; private set; }
    /// <summary>
    /// Leads to the base power and its growth curve.
    /// </summary>
    public int CardParameterSetId { get; private set; }
    public int SkillId { get; private set; }
    public int CardMotifId { get; private set; }
    public bool IsAlmighty { get; private set; }
    public int SortOrder { get; private set; }
    public int CardNumber { get; private set; }
    public int DatetimeInfoId { get; private set; }
}
