/*
 * Keeps the running state of one animator layer: which state is on, its time, its cross-fade and
 * what is still to be reported. Play resets all of that; Decide may call it through Take, Advance
 * moves the time, Mix blends the clip into the Pose, and CallEvents raises what lies between the
 * last reported time and the present one. Play sets two flags that are spent later: Advance uses
 * one to hold the start time for a step, CallEvents the other to include events at the very start.
 * Handlers may call Play, so a run counter shows whether the same start is still on.
 */
namespace Tempolane.Engine;

/// <summary>What one layer of an animator plays now.</summary>
internal sealed class AnimatorPlayback(AnimatorLayer layer, Pose pose)
{
    /// <summary>
    /// Indexed like layer.States and computed once, so a state added to the layer later has no
    /// entry. Both the bare name and the one with the layer in front, such as "Base.Run", lead to a
    /// state.
    /// </summary>
    private readonly (int Short, int Full)[] _hashes =
        [.. layer.States.Select(state => (Animator.Hash(state.Name), Animator.Hash($"{layer.Name}.{state.Name}")))];

    private int _at = -1;
    private double _time;
    private double _from;
    private float _fade;
    private double _faded;
    private bool _isNew;
    private bool _isSetByHand;
    private bool _endIsReported;
    private int _run;
    private int _endedRun;
    private bool _hasDecidedAtEnd;
    private AnimationClip? _shown;

    public AnimatorLayer Layer => layer;

    public float Weight { get; set; } = layer.Weight;

    public AnimatorState? State => _at < 0 ? null : layer.States[_at];

    public bool IsFading => _faded < _fade;

    /// <summary>
    /// Stops at exactly 1 when a state that does not loop is over, but counts on in a loop: 2.5 s
    /// into a 1 s loop gives 2.5. A length of 0 counts as finished.
    /// </summary>
    public float NormalizedTime
    {
        get
        {
            if (State is not { } state)
            {
                return 0;
            }

            return state.Length <= 0 ? 1 : (float)(IsOver(state) ? 1 : _time / state.Length);
        }
    }

    public AnimatorStateInfo Info => State is { } state
        ? new AnimatorStateInfo(state.Name, _hashes[_at].Short, _hashes[_at].Full, NormalizedTime, state.Length, state.Clip?.Name ?? "")
        : default;

    public int Find(int hash)
    {
        for (var i = 0; i < _hashes.Length; i++)
        {
            if (_hashes[i].Short == hash || _hashes[i].Full == hash)
            {
                return i;
            }
        }

        return -1;
    }

    /// <summary>Starts a state. Pending events of the interrupted one are dropped.</summary>
    public void Play(int state, double seconds, float fade)
    {
        _at = state;
        _time = _from = seconds;
        _fade = fade;
        _faded = 0;
        _isNew = _isSetByHand = true;
        _endIsReported = _hasDecidedAtEnd = false;
        _run++;
        // Reads what the objects show now, so a state that interrupts a fade starts from the
        // half-blended pose.
        if (fade > 0 && State!.Clip is { } clip)
        {
            Pose.Remember(pose.Bind(clip));
        }
    }

    public void PlayNormalized(int state, float time, float fade = 0) => Play(state, time * layer.States[state].Length, fade);

    /// <summary>Takes the first transition whose condition holds, if any.</summary>
    public bool Decide(AnimatorValues values)
    {
        if (State is not { } state)
        {
            return false;
        }

        // Must come before Take: a transition taken there runs Play, which clears this again.
        _hasDecidedAtEnd = IsOver(state) && !_isNew;
        return Take(state.Transitions, values) || Take(layer.FromAny, values);
    }

    /// <summary>Moves on in time, unless the time was set by hand since the last frame.</summary>
    public void Advance(double seconds)
    {
        if (State is not { } state)
        {
            return;
        }

        if (_isSetByHand)
        {
            _isSetByHand = false;
            return;
        }

        _faded += seconds;
        // A looping time is not wrapped here: Pose.Mix does that for itself, and CallEvents needs
        // the full time to count rounds.
        _time = Math.Max(0, _time + seconds * state.Speed);
        if (!state.Loops)
        {
            // Frame times are rounded: the tolerance keeps the end from slipping by a frame.
            _time = _time >= state.Length - 1e-6 ? state.Length : _time;
        }
    }

    public void Mix(float weight)
    {
        // Happens once per change of clip, as _shown is updated right after. Values that the new
        // clip moves too are set again by the mix below.
        if (layer.ResetsToRest && _shown != null && _shown != State?.Clip)
        {
            pose.Release(pose.Bind(_shown));
        }

        _shown = State?.Clip;
        if (State?.Clip is { } clip)
        {
            pose.Mix(pose.Bind(clip), _time, weight, IsFading ? (float)(_faded / _fade) : 1, layer.Additive);
        }
    }

    /// <summary>Shown as it was set: the next frame moves it on.</summary>
    public void WasShown() => _isSetByHand = false;

    /// <summary>Raises the clip's events since the last frame, and the end callback if the clip has no event for it.</summary>
    public void CallEvents(Animator animator)
    {
        if (State is not { } state)
        {
            return;
        }

        var run = _run;
        var from = _from;
        var to = _time;
        var includeFrom = _isNew;
        // Stored before anything is called, or the values that Play sets from within a handler
        // would be overwritten.
        _from = to;
        _isNew = false;
        if (state.Clip is { Events.Count: > 0 } clip && (to > from || includeFrom))
        {
            var length = state.Loops ? clip.Duration : 0;
            var rounds = length > 0 ? Math.Floor(from / length) * length : 0;
            // The window leaves out its start and includes its end, so an event on a frame's time
            // is raised once. With a 1 s loop, going from 0.9 to 1.1 raises an event at 0.95 in
            // round 0 and one at 0.05 in round 1; then rounds is 2 and the loop ends. Without
            // looping, length is 0 and one pass is made.
            do
            {
                foreach (var call in clip.Events)
                {
                    var at = rounds + Math.Min(call.Time, clip.Duration);
                    if ((at > from || (includeFrom && at == from)) && at <= to)
                    {
                        _endIsReported |= call.Method == animator.EndMethodOf(state);
                        ComponentCalls.Call(animator.Object, call.Method, call.Argument);
                        // The handler started a state, so the remaining events belong to the
                        // interrupted run.
                        if (_run != run)
                        {
                            return;
                        }
                    }
                }

                rounds += length;
            }
            while (length > 0 && rounds <= to);
        }

        if (IsOver(state) && !_endIsReported)
        {
            _endIsReported = true;
            if (animator.EndMethodOf(state) is { Length: > 0 } method)
            {
                ComponentCalls.Call(animator.Object, method, null);
            }
        }

        if (_run == run && IsOver(state))
        {
            // Play gives each run a new number, so the end is reported once per run, however long
            // the state then stays at its end.
            var first = _endedRun != run;
            _endedRun = run;
            if (first)
            {
                animator.ReportEnd(Info);
            }
        }
    }

    /// <summary>Nothing changes any more until somebody sets something.</summary>
    public bool IsAtRest(float speed) =>
        State is not { } state || (!_isSetByHand && (speed == 0 || state.Speed == 0 || (_hasDecidedAtEnd && !IsFading)));

    private bool IsOver(AnimatorState state) => !state.Loops && _time >= state.Length;

    private bool Take(List<AnimatorTransition> ways, AnimatorValues values)
    {
        foreach (var way in ways)
        {
            // A state of length 0 is at its end from the start; _isNew keeps it until CallEvents
            // has seen it.
            if (way.NeedsEnd && (_isNew || NormalizedTime < 1))
            {
                continue;
            }

            var to = Find(Animator.Hash(way.To));
            // Without the middle test, an unconditional transition from any state would restart
            // its own target again and again.
            if (to < 0 || (ways == layer.FromAny && to == _at && way.Conditions.Length == 0) || !values.Open(way))
            {
                continue;
            }

            PlayNormalized(to, 0, way.Fade);
            return true;
        }

        return false;
    }
}
