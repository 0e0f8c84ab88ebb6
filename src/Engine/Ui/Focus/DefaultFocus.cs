namespace Tempolane.Engine;

/// <summary>Marks the main control of a screen or dialog: Enter presses it, and the arrows start from it.</summary>
public sealed class DefaultFocus : Component
{
    /// <summary>Of several marked controls within reach, the one with the highest priority wins.</summary>
    [FromScene(Optional = true)]
    public int Priority { get; set; }

    /// <summary>Orders this mark against what the player has focused: the newer one gets the focus.</summary>
    internal int Stamp { get; private set; }

    protected override void OnEnable()
    {
        Stamp = KeyboardFocus.NextStamp();
        KeyboardFocus.Arriving.Add(this);
    }

    protected override void OnDisable() => KeyboardFocus.Arriving.Remove(this);
}
