namespace ExcelAsset;

/// <summary>A table as it is stored: a list of rows.</summary>
public abstract class VayTableEABase<TRow>
    where TRow : VayTableRecordBase
{
    /// <summary>1 for the tables that are meant for the game, 0 for those that only a server reads.</summary>
    public int clientFlg = 1;

    /// <summary>The rows in the order of the table.</summary>
    public abstract IReadOnlyList<TRow> Records { get; }

    /// <summary>The name of the rows in an update; empty for a table that the game never reads.</summary>
    internal virtual string ListName => "";

    internal virtual void Replace(List<TRow> rows)
    {
    }
}
