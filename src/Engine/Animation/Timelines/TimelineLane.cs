/*
 * Keeps the list of clips that act at the current time and calls their behaviours as they enter,
 * run and leave. Evaluate moves on with Forward or, when time runs back, searches anew with Jump;
 * then it places and prepares the active clips, processes them and lets the mixer combine them. A
 * clip acts from From up to but not including To, which Measure works out once when the lane is
 * built. Clips are sorted by start, and _next is the first one that the cursor has not reached.
 */
namespace Tempolane.Engine;

/// <summary>One track in a graph. It follows the time with a cursor, so that a long track costs no more than a short one.</summary>
internal sealed class TimelineLane
{
    private readonly TimelineTrack _bound;
    private readonly TimelinePlayer _player;
    private readonly TimelineNode[] _clips;
    private readonly List<TimelineNode> _active;
    private object? _target;
    private int _bindings = -1;
    private int _next;
    /// <summary>
    /// Starts below every time, so that the first evaluation goes forward from the first clip.
    /// </summary>
    private double _time = double.NegativeInfinity;

    public TimelineLane(TimelinePlayer player, TimelineTrack track, TimelineTrack bound, double end)
    {
        _player = player;
        _bound = bound;
        _clips = [.. track.Clips.OrderBy(clip => clip.Start).Select(clip => new TimelineNode(player, track, clip, clip.CreateBehaviour(player), []))];
        Mixer = new TimelineNode(player, track, null, track.CreateMixer(player), _clips) { Weight = 1, IsActive = true };
        // The same list as the mixer's ActiveInputs, so Enter and Leave change both. It is in
        // order of entry, which after a jump back may differ from the order of starts.
        _active = Mixer.Active;
        _active.EnsureCapacity(Math.Min(_clips.Length, 4));
        Measure(end);
    }

    public TimelineNode Mixer { get; }

    public void Evaluate(double time, bool played)
    {
        if (time >= _time)
        {
            Forward(time, played);
        }
        else
        {
            Jump(time);
        }

        _time = time;
        var target = Target();
        for (var i = 0; i < _active.Count; i++)
        {
            // All clips are placed and prepared before the first is processed, so a behaviour can
            // rely on its neighbours' Time and Weight being current.
            _active[i].Place(time);
            _active[i].Behaviour?.OnPrepare(_active[i]);
        }

        for (var i = 0; i < _active.Count; i++)
        {
            _active[i].Behaviour?.OnProcess(_active[i], target);
        }

        Mixer.Time = time;
        Mixer.Behaviour?.OnProcess(Mixer, target);
    }

    public void LeaveAll()
    {
        // Backwards, since Leave removes the entry at the index.
        for (var i = _active.Count - 1; i >= 0; i--)
        {
            Leave(i);
        }

        // The clips are entered again by the next evaluation.
        _time = double.PositiveInfinity;
    }

    private void Forward(double time, bool played)
    {
        for (var i = 0; i < _active.Count; i++)
        {
            if (time >= _active[i].To)
            {
                // The next clip moves into the freed place, so the index steps back to meet it.
                Leave(i--);
            }
        }

        while (_next < _clips.Length && _clips[_next].From <= time)
        {
            var clip = _clips[_next++];
            if (time < clip.To)
            {
                Enter(clip);
            }
            else if (played)
            {
                // Shorter than this frame: it was played over, not jumped over.
                Enter(clip);
                // The clip just entered is the last in the list. It hears OnEnter and OnLeave but
                // is not processed.
                Leave(_active.Count - 1);
            }
        }
    }

    private void Jump(double time)
    {
        for (var i = _active.Count - 1; i >= 0; i--)
        {
            if (time < _active[i].From || time >= _active[i].To)
            {
                Leave(i);
            }
        }

        // Counts _next up from the start again, so that Forward can go on from here. Clips still
        // active are passed by and not entered twice.
        for (_next = 0; _next < _clips.Length && _clips[_next].From <= time; _next++)
        {
            if (!_clips[_next].IsActive && time < _clips[_next].To)
            {
                Enter(_clips[_next]);
            }
        }
    }

    private void Enter(TimelineNode clip)
    {
        clip.IsActive = true;
        // Placed before OnEnter, so that the behaviour already finds its Time and Weight, and
        // never earlier than the clip begins to act.
        clip.Place(Math.Max(_player.Time, clip.From));
        _active.Add(clip);
        clip.Behaviour?.OnEnter(clip);
    }

    private void Leave(int index)
    {
        var clip = _active[index];
        _active.RemoveAt(index);
        clip.IsActive = false;
        // A mixer that goes through all inputs, not just the active ones, thus finds 0 for a clip
        // that was left.
        clip.Weight = 0;
        clip.Behaviour?.OnLeave(clip);
    }

    private object? Target()
    {
        // Bound is asked again only when the player's bindings change. The destroyed check below
        // runs each time, as an object can go without a new binding.
        if (_bindings != _player.BindingVersion)
        {
            _bindings = _player.BindingVersion;
            _target = _player.Bound(_bound);
        }

        return _target is Component { IsDestroyed: true } or SceneObject { IsDestroyed: true } ? null : _target;
    }

    // When each clip begins and ends to act, and where it crosses its neighbours.
    private void Measure(double end)
    {
        for (var i = 0; i < _clips.Length; i++)
        {
            var node = _clips[i];
            var clip = node.Clip!;
            var before = i > 0 ? _clips[i - 1].Clip : null;
            var after = i + 1 < _clips.Length ? _clips[i + 1].Clip : null;
            // With extrapolation the first clip acts from the beginning of time and a later one
            // from its neighbour's end: after a clip from 0 to 2, one that starts at 5 gets a From
            // of 2.
            node.From = clip.Before == Extrapolation.None ? clip.Start : before == null ? double.MinValue : Math.Min(clip.Start, before.End);

            // The timeline's last moment belongs to the clips that reach it.
            node.To = clip.After != Extrapolation.None ? after == null ? double.MaxValue : Math.Max(clip.End, after.Start)
                : clip.End >= end ? Math.BitIncrement(clip.End) : clip.End;
            // Where two blending clips overlap, the overlap takes the place of the easing: clips
            // from 0 to 3 and from 2 to 5 give the first a Fall of 1 and the second a Rise of 1.
            node.Rise = clip.Blends && before is { Blends: true } && before.End > clip.Start ? before.End - clip.Start : clip.EaseIn;
            node.Fall = clip.Blends && after is { Blends: true } && after.Start < clip.End ? clip.End - after.Start : clip.EaseOut;
        }
    }
}
