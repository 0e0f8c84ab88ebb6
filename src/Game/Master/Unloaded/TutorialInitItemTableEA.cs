/*
 * Holds the starting items in a list that is read through Records, keyed by a running number.
 */
namespace ExcelAsset;

/// <summary>What a tutorial starts with. Only a server reads this table.</summary>
public sealed class TutorialInitItemTableEA : VayTableEABase<TutorialInitItemTableRecord>
{
    public TutorialInitItemTableEA() => clientFlg = 0;

    public List<TutorialInitItemTableRecord> TutorialInitItemTable = [];
    public override IReadOnlyList<TutorialInitItemTableRecord> Records => TutorialInitItemTable;
}

public sealed class TutorialInitItemTableRecord : VayTableRecord_CompositePrimaryKey1<int>
{
    public int seq;
    public int itemInfoId;
    public int itemCount;

    /// <summary>
    /// The item is not the key, so two rows may name the same itemInfoId with different counts.
    /// </summary>
    public override int Key1 => seq;
}
