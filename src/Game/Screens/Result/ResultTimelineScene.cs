using Tempolane.Engine;

namespace Vay;

/// <summary>A scene of the result that is played by timelines. Its key is the name of the scene file that holds it.</summary>
public sealed class ResultTimelineScene : VaySceneBase
{
    public override string SceneKey => Object.Scene?.Key ?? "";

    [Sample("ResultTimeline")]
    private static async Task Sample(Preview preview)
    {
        var timelines = (await preview.OverHomeAsync<ResultTimelineScene>()).Get<TimelineAccessorForResult>()!;
        var ending = preview.Get("good", true) ? timelines.Good : timelines.Bad;
        timelines.FromStartSignal.SetCommonSignal(0, () => ending.Play());
        timelines.Start.Play();
    }
}

/// <summary>The timelines of such a scene, and their signal receivers.</summary>
public sealed class TimelineAccessorForResult : Component
{
    [FromScene] public TimelinePlayer Start { get; set; }

    [FromScene] public TimelinePlayer Good { get; set; }

    [FromScene] public TimelinePlayer Bad { get; set; }

    [FromScene] public SignalDeliverer FromStartSignal { get; set; }

    [FromScene] public SignalDeliverer FromGoodSignal { get; set; }

    [FromScene] public SignalDeliverer FromBadSignal { get; set; }
}
