namespace Vay;

/// <summary>What a cell of the debug settings does, whatever the type of its value.</summary>
public abstract class DebugGameConfigCellPresenterBase
{
    public DebugGameConfigCellView View { get; protected set; } = null!;

    /// <summary>-1 while the cell shows a stored value that is not in its list.</summary>
    public int CurrentSelectedIndex { get; protected set; }

    public int CurrentGraphicLevelIndex { get; protected set; }

    /// <summary>The cell's position in the model's table of graphic levels.</summary>
    public int GraphicLevelDataIndex { get; protected set; }

    public abstract void OnDownButtonClicked();

    public abstract void OnUpButtonClicked();

    public abstract void OnSelectedIndexChanged();

    public abstract void OnPriorityChanged(bool isPriority);

    public abstract void OnLevelChanged(int level);

    public abstract void OnGraphicLevelButtonClicked();
}
