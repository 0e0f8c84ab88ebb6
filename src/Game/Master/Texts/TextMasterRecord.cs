using ExcelAsset;

namespace Vay;

/// <summary>The texts of one kind. Their ids begin with the prefix of the kind.</summary>
public interface ITextMasterBase
{
    IReadOnlyDictionary<string, TextMasterRecord> TextRecords { get; }

    string IdPrefix { get; }
}

/// <summary>A text. Only <see cref="Ja"/> is ever shown, whatever language it holds.</summary>
[TableRecord]
public sealed partial class TextMasterRecord
{
    [Key, Column("txId")] public string Id { get; private set; } = "";
    [Column("textJa")] public string Ja { get; private set; } = "";
    [Column("textEn")] public string En { get; private set; } = "";
}
