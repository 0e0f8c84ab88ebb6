using Tempolane.Engine;

/// <summary>A place in a timeline to which playing can jump.</summary>
[SceneData]
public sealed class DestinationMarker : TimelineMarker
{
    /// <summary>Nobody jumps to a place that is switched off.</summary>
    public bool active { get; set; } = true;

    /// <summary>Those on the timeline's first track of markers.</summary>
    internal static IReadOnlyList<DestinationMarker> In(TimelineAsset? timeline) =>
        timeline?.Tracks.OfType<MarkerTrack>().FirstOrDefault()?.Markers.OfType<DestinationMarker>().ToList() ?? [];
}

/// <summary>Sends playing to its destination when the time passes it.</summary>
[SceneData]
public sealed class JumpMarker : TimelineMarker
{
    /// <summary>The name of a destination on the same timeline.</summary>
    public string destinationMarker { get; set; } = "";

    internal DestinationMarker? DestinationIn(TimelineAsset? timeline) => DestinationMarker.In(timeline).FirstOrDefault(place => place.Name == destinationMarker);
}

/// <summary>Carries out the jumps of a timeline, with a short rest after each.</summary>
public sealed class JumpReceiver : Component, ITimelineReceiver
{
    [FromScene(Optional = true)] private float _disableDuration = 0.1f;
    private float _remainingTime;

    public void OnNotify(TimelinePlayer player, TimelineMarker marker)
    {
        if (_remainingTime <= 0 && marker is JumpMarker jump && jump.DestinationIn(player.Asset) is { active: true } destination)
        {
            Jump(player, destination.Time);
        }
    }

    public void Jump(TimelinePlayer player, double time)
    {
        _remainingTime = _disableDuration;
        player.Time = time;
    }

    protected override void OnUpdate()
    {
        if (_remainingTime > 0)
        {
            _remainingTime -= GameTime.RealDelta;
        }
    }
}
