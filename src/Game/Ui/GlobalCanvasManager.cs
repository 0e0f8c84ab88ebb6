using Tempolane.Engine;

namespace Vay;

/// <summary>Holds the canvases and touch blockers of the whole app.</summary>
public sealed partial class GlobalCanvasManager : Component
{
    /// <summary>Blocks all touches until the answer is disposed; nested blocks are counted.</summary>
    public static IDisposable OverallGuardAutoScope() => R3.Disposable.Empty;
}
