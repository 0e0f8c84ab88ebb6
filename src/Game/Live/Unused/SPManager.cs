/*
 * Starts a timeline and jumps to its later levels at named markers. The first frame looks the
 * markers up, so StartD2 and StartD3 do nothing before then or when theirs is absent. Jumps go
 * through the receiver.
 */
using Tempolane.Engine;

/// <summary>Plays a timeline of three levels: the first from where it stands, the others from their marks.</summary>
public sealed class SPManager : Component
{
    private const string _d2_startName = "Lv2_Start";
    private const string _d3_startName = "Lv3_Start";

    [FromScene] private TimelinePlayer _playableDirector;
    [FromScene] private JumpReceiver _jumpReceiver;
    private DestinationMarker? _d2_start;
    private DestinationMarker? _d3_start;

    public void StartD1() => _playableDirector.Play();

    /// <summary>
    /// Only moves the time; unlike StartD1 it does not call Play.
    /// </summary>
    public void StartD2() => JumpTo(_d2_start);

    public void StartD3() => JumpTo(_d3_start);

    public void SetTimeToTimeline(double time) => _jumpReceiver.Jump(_playableDirector, time);

    public IReadOnlyList<DestinationMarker> GetDestinationMarkers() => DestinationMarker.In(_playableDirector.Asset);

    protected override void OnFirstFrame()
    {
        // Of several markers with this name the last one counts; without any the field stays null.
        _d2_start = GetDestinationMarkers().LastOrDefault(marker => marker.Name == _d2_startName);
        _d3_start = GetDestinationMarkers().LastOrDefault(marker => marker.Name == _d3_startName);
    }

    private void JumpTo(DestinationMarker? marker)
    {
        if (marker != null)
        {
            SetTimeToTimeline(marker.Time);
        }
    }
}
