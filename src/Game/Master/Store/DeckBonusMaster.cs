using ExcelAsset;

namespace Vay;

/// <summary>What cards earn that fit the song.</summary>
[Table("DeckBonusTable")]
public sealed partial class DeckBonusMaster : Master_Dic<DeckBonusMasterRecord, DeckBonusTableEA, DeckBonusTableRecord, DeckBonusType>;

/// <summary>The bonus by the number of fitting cards.</summary>
[TableRecord]
public sealed partial class DeckBonusMasterRecord
{
    [Key, Column("deckBonusId")] public DeckBonusType Id { get; private set; }
    public double BonusRate1 { get; private set; }
    public double BonusRate2 { get; private set; }
    public double BonusRate3 { get; private set; }
    public double BonusRate4 { get; private set; }
    public double BonusRate5 { get; private set; }
    public string DeckBonusDescriptionTextId { get; private set; } = "";

    /// <summary>The factor for a number of fitting cards.</summary>
    public double BonusRate(int num) => num switch
    {
        1 => BonusRate1,
        2 => BonusRate2,
        3 => BonusRate3,
        4 => BonusRate4,
        5 => BonusRate5,
        _ => 1.0,
    };

    /// <summary>Null where no card fits.</summary>
    public string? BonusText(int num)
        => num == 0 ? null : TextFormat.Of(DeckBonusDescriptionTextId, BonusRate(num));
}
