using Tempolane.Engine;

/// <summary>Plays the stage's fever: from its start until the fever ends, then its closing part.</summary>
public sealed class FeverManager : Component
{
    private const string _f1_startName = "Start_Fever";
    private const string _f1_endName = "End_Fever";

    [FromScene] private TimelinePlayer _playableDirector;
    [FromScene] private JumpReceiver _jumpReceiver;
    private DestinationMarker? _f1_start;
    private DestinationMarker? _f1_end;

    /// <summary>Called once, when the timeline has ended.</summary>
    public Action? OnStopped { get; set; }

    public void StartF1()
    {
        _playableDirector.Play();
        JumpTo(_f1_start);
    }

    public void EndF1(Action? callback)
    {
        OnStopped = callback;
        JumpTo(_f1_end);
    }

    public void SetTimeToTimeline(double time) => _jumpReceiver.Jump(_playableDirector, time);

    public IReadOnlyList<DestinationMarker> GetDestinationMarkers() => DestinationMarker.In(_playableDirector.Asset);

    protected override void OnFirstFrame()
    {
        _playableDirector.Stopped += ReportStop;

        // Shown once and taken back before it is drawn: its objects wake now, not in the middle of the song.
        _playableDirector.Evaluate();
        _playableDirector.Stop();
        _playableDirector.Prepare();
        _f1_start = GetDestinationMarkers().LastOrDefault(marker => marker.Name == _f1_startName);
        _f1_end = GetDestinationMarkers().LastOrDefault(marker => marker.Name == _f1_endName);
    }

    protected override void OnDestroy()
    {
        OnStopped = null;
        if (_playableDirector.IsAlive())
        {
            _playableDirector.Stopped -= ReportStop;
            _playableDirector.Stop();
        }
    }

    private void JumpTo(DestinationMarker? marker)
    {
        if (marker != null)
        {
            SetTimeToTimeline(marker.Time);
        }
    }

    private void ReportStop(TimelinePlayer player)
    {
        var callback = OnStopped;
        OnStopped = null;
        callback?.Invoke();
    }
}
