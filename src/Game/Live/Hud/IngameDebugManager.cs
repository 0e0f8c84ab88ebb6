using Tempolane.Engine;

namespace Vay.Ingame;

/// <summary>The panel with which developers try things out in a live.</summary>
public sealed partial class IngameDebugManager : Component
{
    public static IngameDebugManager? Instance => null;

    /// <summary>The combo is shown at the notes, so the counter hides.</summary>
    public bool IsComboNotePos => false;
}
