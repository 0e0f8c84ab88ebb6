/*
 * Makes seven tables of texts available, one master for each kind. They share TextMasterRecord and
 * are keyed by the text's id as a string; they differ in the table they read and in IdPrefix.
 * Through ITextMasterBase other code can treat them alike, telling the kind by IdPrefix and
 * finding the text in TextRecords. None of the prefixes is the beginning of another, so an id fits
 * one kind at most, and a new prefix has to keep to that.
 */
using ExcelAsset;

namespace Vay;

/// <summary>The words that several places share.</summary>
[Table("TextGeneralTable")]
public sealed partial class TextGeneralMaster : Master_Dic<TextMasterRecord, TextGeneralTableEA, TextTableRecord, string>, ITextMasterBase
{
    public string IdPrefix => "TXT_GEN";

    /// <summary>
    /// Hands on Records itself, not a copy, in the form that the interface asks for.
    /// </summary>
    public IReadOnlyDictionary<string, TextMasterRecord> TextRecords => Records;
}

/// <summary>The names of cards.</summary>
[Table("TextCardTable")]
public sealed partial class TextCardMaster : Master_Dic<TextMasterRecord, TextCardTableEA, TextTableRecord, string>, ITextMasterBase
{
    public string IdPrefix => "TXT_CARD";

    public IReadOnlyDictionary<string, TextMasterRecord> TextRecords => Records;
}

/// <summary>The names of labels.</summary>
[Table("TextLabelTable")]
public sealed partial class TextLabelMaster : Master_Dic<TextMasterRecord, TextLabelTableEA, TextTableRecord, string>, ITextMasterBase
{
    public string IdPrefix => "TXT_LABEL";

    public IReadOnlyDictionary<string, TextMasterRecord> TextRecords => Records;
}

/// <summary>The names of songs and artists.</summary>
[Table("TextSongTable")]
public sealed partial class TextSongMaster : Master_Dic<TextMasterRecord, TextSongTableEA, TextTableRecord, string>, ITextMasterBase
{
    public string IdPrefix => "TXT_SONG";

    public IReadOnlyDictionary<string, TextMasterRecord> TextRecords => Records;
}

/// <summary>The texts of the screens.</summary>
[Table("TextUiTable", "TextUiTable")]
public sealed partial class TextUIMaster : Master_Dic<TextMasterRecord, TextUITableEA, TextTableRecord, string>, ITextMasterBase
{
    /// <summary>
    /// The ids in ServerDateTime, such as TXT_UI@General_TimeNoLimit, begin with this, so its date
    /// patterns and remaining times belong here.
    /// </summary>
    public string IdPrefix => "TXT_UI";

    public IReadOnlyDictionary<string, TextMasterRecord> TextRecords => Records;
}

/// <summary>The texts of errors.</summary>
[Table("TextErrorCodeTable")]
public sealed partial class TextErrorCodeMaster : Master_Dic<TextMasterRecord, TextErrorCodeTableEA, TextTableRecord, string>, ITextMasterBase
{
    public string IdPrefix => "TXT_ERR";

    public IReadOnlyDictionary<string, TextMasterRecord> TextRecords => Records;
}

/// <summary>The texts of the system.</summary>
[Table("TextSystemTable")]
public sealed partial class TextSystemMaster : Master_Dic<TextMasterRecord, TextSystemTableEA, TextTableRecord, string>, ITextMasterBase
{
    public string IdPrefix => "TXT_SYS";

    public IReadOnlyDictionary<string, TextMasterRecord> TextRecords => Records;
}
