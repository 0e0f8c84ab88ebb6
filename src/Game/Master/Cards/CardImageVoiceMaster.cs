/*
 * Describes the table of card pictures and voices, keyed by card and then by appearance, so that
 * one card can have several rows.
 */
using ExcelAsset;

namespace Vay;

/// <summary>The pictures and voices of the cards.</summary>
[Table("CardImageVoiceTable")]
public sealed partial class CardImageVoiceMaster : Master_Dic_Dic<CardImageVoiceMasterRecord, CardImageVoiceTableEA, CardImageVoiceTableRecord, int, int>;

/// <summary>One appearance of a card.</summary>
[TableRecord]
public sealed partial class CardImageVoiceMasterRecord
{
    [Key, Column("cardInfoId")] public int Id { get; private set; }
    /// <summary>
    /// CardImageVoiceIndex of a limit break level picks an appearance by number.
    /// </summary>
    [Key] public int Index { get; private set; }
    public string CardImageAsset { get; private set; } = "";
    public string ThumbnailImageAsset { get; private set; } = "";
    public string CutInLeftImageAsset { get; private set; } = "";
    public string CutInRightImageAsset { get; private set; } = "";
    public string FeverCutInImageAsset { get; private set; } = "";
    /// <summary>
    /// For voiceId and memberVoiceId the table check looks for a sound bank file of that name.
    /// </summary>
    public string VoiceId { get; private set; } = "";
    public string MemberVoiceId { get; private set; } = "";
    public string GachaVoiceTextId { get; private set; } = "";
}
