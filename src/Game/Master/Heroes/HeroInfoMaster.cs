/*
 * Looks up heroes by id, with one record for each row of the table. GetHeroName goes through
 * GetHeroNameTextId to the row and hands the text id it finds to MasterManager.GetText. The record
 * class also serves SubCharacterInfoMaster, so a change to its columns touches both tables.
 */
using ExcelAsset;

namespace Vay;

/// <summary>The heroes of the game.</summary>
[Table("HeroInfoTable")]
public sealed partial class HeroInfoMaster : Master_Dic<HeroInfoMasterRecord, HeroInfoTableEA, HeroInfoTableRecord, int>
{
    /// <summary>
    /// Gives null for an id without a row, while the two name methods below need the row to exist.
    /// Ask here first when an id may be unknown.
    /// </summary>
    public HeroInfoMasterRecord? GetInfo(int id) => Records.GetValueOrDefault(id);

    /// <summary>For an id that is in the table.</summary>
    public string GetHeroNameTextId(int id) => Records[id].HeroFulloName;

    public string GetHeroName(int id) => MasterManager.GetText(GetHeroNameTextId(id), this);
}

/// <summary>A hero, or a character who stands beside one.</summary>
[TableRecord]
public sealed partial class HeroInfoMasterRecord
{
    [Key, Column("heroInfoId")] public int Id { get; private set; }
    /// <summary>
    /// The id of a text, not the name to show. The attribute is needed because the property is
    /// spelled differently from the column.
    /// </summary>
    [Column("heroFullName")] public string HeroFulloName { get; private set; } = "";
    public string HeroShortName { get; private set; } = "";
    public int ViewOrder { get; private set; }
    public int HeroMedalItemInfoId { get; private set; }
    public string HeroCV { get; private set; } = "";
    public string ImageAssetName { get; private set; } = "";
    public string FaceIconImageAssetName { get; private set; } = "";

    /// <summary>Screens load it with "_L" behind it.</summary>
    public string StandingImageAssetName { get; private set; } = "";

    public string VerticalHeroNameImageAssetName { get; private set; } = "";
    public string BackGroundImageAssetName { get; private set; } = "";
    public string VoiceBank { get; private set; } = "";
    public int VoicePatternId { get; private set; }
    public string TapReactionVoiceBank { get; private set; } = "";
    public int EventId { get; private set; }
    public int DatetimeInfoId { get; private set; }
    public string DetailBackImage { get; private set; } = "";
    public string DesignerName { get; private set; } = "";
    public string ThemeName { get; private set; } = "";

    /// <summary>
    /// Reads the same bank as OutgameVoiceBank, so a change to VoiceBank is heard in both places.
    /// TapReactionVoiceBank is a column of its own.
    /// </summary>
    public string IngameVoiceBank => VoiceBank;

    public string OutgameVoiceBank => VoiceBank;
}
