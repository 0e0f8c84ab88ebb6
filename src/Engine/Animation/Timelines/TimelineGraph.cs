/*
 * Builds a lane for each track that is not muted, overrides included, and passes the player's
 * calls on to the lanes in that order. The constructor makes the lanes, sorts the markers and then
 * starts the behaviours; from there Evaluate moves the clips, while Pass raises the markers on its
 * own. Muting, length and the list of markers are read once, so a change to them needs a new
 * graph. Stop only calls OnGraphStop: clips that are to hear OnLeave need a call of Leave before
 * it.
 */
namespace Tempolane.Engine;

/// <summary>A running timeline, from the first play or evaluation to the stop. Each graph has fresh behaviours.</summary>
internal sealed class TimelineGraph
{
    private readonly TimelinePlayer _player;
    private readonly List<TimelineLane> _lanes = [];
    private readonly List<(TimelineMarker Marker, TimelineTrack Track)> _markers = [];
    /// <summary>
    /// Markers with Once that were raised already. The set lives as long as the graph, so a new
    /// graph raises them again.
    /// </summary>
    private readonly HashSet<TimelineMarker> _passed = [];

    public TimelineGraph(TimelinePlayer player, TimelineAsset asset)
    {
        _player = player;
        // Set before the loop, because Add hands it to each lane, which needs it to find the clips
        // that reach the end.
        Duration = asset.Duration;
        foreach (var track in asset.Tracks)
        {
            Add(track, track);
        }

        _markers.Sort(static (a, b) => a.Marker.Time.CompareTo(b.Marker.Time));
        ForAll(static (behaviour, node) => behaviour.OnGraphStart(node));
    }

    public double Duration { get; }

    public void Evaluate(double time, bool played)
    {
        foreach (var lane in _lanes)
        {
            // Caught lane by lane, so that the tracks after a failing one still get this time.
            try
            {
                lane.Evaluate(time, played);
            }
            catch (Exception failure)
            {
                Log.Error($"{_player}: the track \"{lane.Mixer.Track.Name}\" failed", failure);
            }
        }
    }

    /// <summary>The player begins or goes on.</summary>
    public void Resume()
    {
        foreach (var lane in _lanes)
        {
            lane.Mixer.Behaviour?.OnEnter(lane.Mixer);
        }
    }

    /// <summary>The player pauses, stops or begins again: all clips are left.</summary>
    public void Leave(bool mixers)
    {
        foreach (var lane in _lanes)
        {
            lane.LeaveAll();
            if (mixers)
            {
                lane.Mixer.Behaviour?.OnLeave(lane.Mixer);
            }
        }
    }

    public void Stop() => ForAll(static (behaviour, node) => behaviour.OnGraphStop(node));

    /// <summary>Raises the markers between two times; the end is included only at the timeline's end.</summary>
    public void Pass(double from, double to, bool withEnd)
    {
        foreach (var (marker, track) in _markers)
        {
            // A marker at 2 is skipped by a pass from 1 to 2 and raised by the next one from 2, so
            // it does not sound twice. The Once test stands last because Add also records the
            // marker, which may only happen when it is in range.
            if (marker.Time < from || marker.Time > to || (marker.Time == to && !withEnd) || (marker.Once && !_passed.Add(marker)))
            {
                continue;
            }

            marker.OnPassed(_player, _player.ObjectOf(track));
            // A marker's code may stop or replace the graph; the remaining markers are then
            // dropped.
            if (!_player.IsOn(this))
            {
                return;
            }
        }
    }

    private void Add(TimelineTrack track, TimelineTrack bound)
    {
        // A muted track takes its markers and its overrides with it.
        if (track.Muted)
        {
            return;
        }

        _lanes.Add(new TimelineLane(_player, track, bound, Duration));
        foreach (var marker in track.Markers)
        {
            _markers.Add((marker, bound));
        }

        foreach (var above in track.Overrides)
        {
            // Added after the track it overrides, so its lane is evaluated later and has the last
            // word. It keeps the outer track's binding and so drives the same object.
            Add(above, bound);
        }
    }

    private void ForAll(Action<TimelineBehaviour, TimelineNode> call)
    {
        foreach (var lane in _lanes)
        {
            // Clips hear each call before their mixer.
            foreach (var node in lane.Mixer.Inputs)
            {
                if (node.Behaviour != null)
                {
                    call(node.Behaviour, node);
                }
            }

            if (lane.Mixer.Behaviour != null)
            {
                call(lane.Mixer.Behaviour, lane.Mixer);
            }
        }
    }
}
