using Tempolane.Engine;

namespace Vay;

/// <summary>A scene of the result that is told by timelines; it is called like the file that holds it.</summary>
public sealed class ResultTimelineScene : VaySceneBase
{
    public override string SceneKey => Object.Scene?.Key ?? "";
}

/// <summary>The timelines of such a scene, and who hears their signals.</summary>
public sealed class TimelineAccessorForResult : Component
{
    [FromScene] public TimelinePlayer Start { get; set; } = null!;

    [FromScene] public TimelinePlayer Good { get; set; } = null!;

    [FromScene] public TimelinePlayer Bad { get; set; } = null!;

    [FromScene] public SignalDeliverer FromStartSignal { get; set; } = null!;

    [FromScene] public SignalDeliverer FromGoodSignal { get; set; } = null!;

    [FromScene] public SignalDeliverer FromBadSignal { get; set; } = null!;
}
