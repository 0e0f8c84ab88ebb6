namespace Tempolane.Engine;

/// <summary>A row of a list scroller. Rows that leave the view are switched off and used again for others.</summary>
public class ListScrollerCellView : Component
{
    private string _cellIdentifier = "";

    /// <summary>Rows of one identifier can stand in for each other. The template's name, unless the template says otherwise.</summary>
    [FromScene(Optional = true)]
    public string CellIdentifier { get => _cellIdentifier.Length > 0 ? _cellIdentifier : Name; set => _cellIdentifier = value; }

    /// <summary>The display slot.</summary>
    public int CellIndex { get; internal set; } = -1;

    /// <summary>The row of the data that is shown.</summary>
    public int DataIndex { get; internal set; } = -1;

    /// <summary>In use, not waiting to be used again.</summary>
    public bool IsShown { get; internal set; }

    /// <summary>The data behind the row changed: show it again.</summary>
    public virtual void RefreshCellView() { }
}
