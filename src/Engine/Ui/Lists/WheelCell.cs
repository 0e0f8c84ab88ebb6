namespace Tempolane.Engine;

/// <summary>What a wheel and its cells share when they need nothing.</summary>
public sealed class NoContext;

/// <summary>A cell of a <see cref="LoopWheel{TItem,TContext}"/>. It is given other entries as the wheel turns.</summary>
public abstract class WheelCell<TItem, TContext> : Component where TContext : class, new()
{
    /// <summary>The entry that is shown.</summary>
    public int Index { get; internal set; } = -1;

    public TContext Context { get; internal set; } = null!;

    public virtual bool IsVisible => Object.ActiveSelf;

    /// <summary>Once, when the cell has been made.</summary>
    public virtual void Initialize() { }

    public virtual void SetVisible(bool visible) => Object.SetActive(visible);

    /// <summary>Shows another entry, or the same one with new data.</summary>
    public abstract void UpdateContent(TItem itemData);

    /// <summary>The cell's place along the wheel, 0 to 1. Called with every movement.</summary>
    public abstract void UpdatePosition(float position);
}
