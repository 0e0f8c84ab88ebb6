namespace Tempolane.Engine;

/// <summary>A point in time. Playing over it notifies the receivers on the object; a jump skips it.</summary>
[SceneData]
public class TimelineMarker
{
    public double Time { get; set; }

    public string Name { get; set; } = "";

    /// <summary>Raised only once, however often the time passes.</summary>
    public bool Once { get; set; }

    /// <summary>Called when the time passes, after the timeline was evaluated.</summary>
    protected internal virtual void OnPassed(TimelinePlayer player, SceneObject on)
    {
        for (var i = 0; i < on.Components.Count; i++)
        {
            var component = on.Components[i];
            try
            {
                (component.Alive() as ITimelineReceiver)?.OnNotify(player, this);
            }
            catch (Exception failure)
            {
                Log.Error(component.ToString(), failure);
            }
        }
    }
}

/// <summary>A component that hears the markers of the timelines that play on its object.</summary>
public interface ITimelineReceiver
{
    void OnNotify(TimelinePlayer player, TimelineMarker marker);
}

/// <summary>Calls a method by name on the components of the object.</summary>
[SceneData]
public sealed class SignalMarker : TimelineMarker
{
    public string Method { get; set; } = "";

    public string? Argument { get; set; }

    protected internal override void OnPassed(TimelinePlayer player, SceneObject on) => ComponentCalls.Call(on, Method, Argument);
}

/// <summary>A track of markers alone.</summary>
[SceneData]
public sealed class MarkerTrack : TimelineTrack;
