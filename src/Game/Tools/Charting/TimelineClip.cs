namespace Vay.ChartBuilder;

/// <summary>The place of an element on the authoring timeline, in seconds.</summary>
public sealed class TimelineClip
{
    public double Start { get; set; }
    public double Duration { get; set; }
    public string DisplayName { get; set; } = "";

    public double End => Start + Duration;
}
