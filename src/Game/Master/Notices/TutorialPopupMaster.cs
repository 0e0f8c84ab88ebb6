using ExcelAsset;

namespace Vay;

/// <summary>The picture pages of the tutorials.</summary>
[Table("TutorialPopupTable")]
public sealed partial class TutorialPopupMaster : Master_Dic_Dic_List<TutorialPopupMasterRecord, TutorialPopupTableEA, TutorialPopupTableRecord, int, int, int>;

/// <summary>A page of a tutorial.</summary>
[TableRecord]
public sealed partial class TutorialPopupMasterRecord
{
    [Key] public int TutorialId { get; private set; }
    [Key] public int PopupIndex { get; private set; }
    [Key] public int PageNum { get; private set; }
    public string ImageAsset { get; private set; } = "";

    /// <summary>Stands for the pop-ups of a tutorial that has none.</summary>
    public static IReadOnlyDictionary<int, IReadOnlyList<TutorialPopupMasterRecord>> Empties { get; }
        = new Dictionary<int, IReadOnlyList<TutorialPopupMasterRecord>>();
}
