namespace Tempolane.Engine;

public enum TimelineState { Stopped, Playing, Paused }

/// <summary>What moves a playing timeline.</summary>
public enum TimelineClock { Game, Real, Manual }

/// <summary>What happens at the timeline's end.</summary>
public enum TimelineWrap { Stop, Hold, Loop }

/// <summary>Which object a track of the timeline drives here.</summary>
[SceneData]
public sealed class TimelineBinding
{
    public string Track { get; set; } = "";

    public SceneObject? Target { get; set; }

    /// <summary>What a track of materials drives.</summary>
    public Material? Material { get; set; }
}

/// <summary>
/// Plays a timeline on objects of its scene. The time can be set at any moment, also before 0 or past the end:
/// this frame then shows exactly that time.
/// </summary>
public sealed class TimelinePlayer : Component, IAnimated, IPaced
{
    private readonly Dictionary<TimelineTrack, object?> _bound = [];
    private readonly Dictionary<string, object?> _references = [];
    private readonly Dictionary<(AnimationTrack Track, SceneObject Root), Pose> _prepared = [];
    private TimelineAsset? _asset;
    private TimelineGraph? _graph;
    private double _time;
    private double? _timeFromInside;
    private TimelineState? _stateFromInside;
    private bool _isSet;
    private bool _isBusy;
    private bool _listed;

    public event Action<TimelinePlayer>? Played;

    public event Action<TimelinePlayer>? Paused;

    public event Action<TimelinePlayer>? Stopped;

    /// <summary>The timeline. A new one ends what played before.</summary>
    [FromScene(Optional = true)]
    public TimelineAsset? Asset
    {
        get => _asset;
        set
        {
            if (_asset != value)
            {
                Stop();
                _asset = value;
            }
        }
    }

    [FromScene(Optional = true)]
    public bool PlayOnEnable { get; set; }

    [FromScene(Optional = true)]
    public TimelineClock Clock { get; set; }

    [FromScene(Optional = true)]
    public TimelineWrap Wrap { get; set; }

    [FromScene(Optional = true)]
    public double InitialTime { get; set; }

    [FromScene(Optional = true)]
    public float Speed { get; set; } = 1;

    [FromScene(Optional = true)]
    public List<TimelineBinding> Bindings { get; set; } = [];

    public TimelineState State { get; private set; }

    public bool IsPlaying => State == TimelineState.Playing;

    public double Duration => _graph?.Duration ?? _asset?.Duration ?? 0;

    /// <summary>Seconds. Set by a clip of this very timeline, it counts after the evaluation.</summary>
    public double Time
    {
        get => _time;
        set
        {
            if (_isBusy)
            {
                _timeFromInside = value;
                return;
            }

            _time = value;
            _isSet = true;
            Move();
        }
    }

    internal int BindingVersion { get; private set; }

    /// <summary>Plays on from where it stands.</summary>
    public void Play()
    {
        if (_isBusy)
        {
            _stateFromInside = TimelineState.Playing;
            return;
        }

        if (_asset == null || !Enabled || !Object.IsActive || IsPlaying)
        {
            return;
        }

        Build();
        State = TimelineState.Playing;
        _graph!.Resume();
        _isSet = true;
        Move();
        Played?.Invoke(this);
    }

    /// <summary>Stands still and keeps its place; the active clips are left and entered again when it plays on.</summary>
    public void Pause()
    {
        if (_isBusy)
        {
            _stateFromInside = TimelineState.Paused;
            return;
        }

        if (!IsPlaying)
        {
            return;
        }

        State = TimelineState.Paused;
        Quietly(static graph => graph.Leave(mixers: true));
        TakeTimeFromInside();
        Paused?.Invoke(this);
    }

    /// <summary>Ends the graph and goes back to the initial time. The objects stay as they are.</summary>
    public void Stop()
    {
        if (_isBusy)
        {
            _stateFromInside = TimelineState.Stopped;
            return;
        }

        var wasRunning = State != TimelineState.Stopped;
        State = TimelineState.Stopped;
        if (_graph != null)
        {
            Quietly(static graph =>
            {
                graph.Leave(mixers: true);
                graph.Stop();
            });
            _graph = null;
            _time = InitialTime;
            _isSet = false;
            _timeFromInside = null;
            _stateFromInside = null;
        }

        if (wasRunning)
        {
            Stopped?.Invoke(this);
        }
    }

    /// <summary>Shows the current time now, playing or not.</summary>
    public void Evaluate()
    {
        if (_asset != null && Object.IsActive && !_isBusy)
        {
            Build();
            Show(played: false);
        }
    }

    /// <summary>Builds and binds the graph without showing anything, so that the next play allocates nothing.</summary>
    public void Prepare()
    {
        if (_asset != null)
        {
            Build();
        }
    }

    /// <summary>Readies a track for an object that it will be bound to while it plays, so that the change costs nothing.</summary>
    public void Prepare(AnimationTrack track, SceneObject root) => _prepared[(track, root)] = track.PoseOn(root);

    /// <summary>Begins with fresh behaviours, after tracks or clips were changed.</summary>
    public void Rebuild()
    {
        if (_graph == null || _isBusy)
        {
            return;
        }

        Quietly(static graph =>
        {
            graph.Leave(mixers: true);
            graph.Stop();
        });
        _timeFromInside = null;
        _graph = null;
        Build();
        if (IsPlaying)
        {
            _graph!.Resume();
        }

        _isSet = true;
        Move();
    }

    /// <summary>Lets a track drive an object or component; none takes the binding back.</summary>
    public void Bind(TimelineTrack track, object? target)
    {
        _bound[track] = target;
        BindingVersion++;
    }

    /// <summary>What a track drives: what was bound by code, by the scene, or named by the track itself.</summary>
    public object? Bound(TimelineTrack track)
    {
        if (!_bound.TryGetValue(track, out var target))
        {
            target = BoundByScene(track) ?? (track.Target.Length > 0 ? Object.Find(track.Target) : null);
        }

        return target is SceneObject on && track.Binds is { } kind ? ComponentOf(on, kind) : target;
    }

    /// <summary>Sets what a clip finds under a name.</summary>
    public void SetReference(string name, object? target) => _references[name] = target;

    /// <summary>What a clip names: set by code, an object below the player, or any object of its scene.</summary>
    public T? Find<T>(string name) where T : class
    {
        if (!_references.TryGetValue(name, out var target))
        {
            target = name.Length == 0 ? null : Object.Find(name) ?? Transform.FindBelow(name)?.Object ?? Object.Scene?.FindObject(name);
        }

        return target as T ?? (target as SceneObject)?.Get<T>() ?? (target as Component)?.Get<T>();
    }

    protected override void OnEnable()
    {
        if (PlayOnEnable)
        {
            Play();
        }
    }

    protected override void OnDisable() => Stop();

    internal bool IsOn(TimelineGraph graph) => _graph == graph;

    internal SceneObject ObjectOf(TimelineTrack track) => Bound(track) switch
    {
        SceneObject on when on.IsAlive() => on,
        Component component when component.IsAlive() => component.Object,
        _ => Object,
    };

    bool IAnimated.Advance()
    {
        if (_graph != null && IsActiveAndEnabled)
        {
            if (_isSet)
            {
                Show(played: false);
            }
            else if (RunsByItself)
            {
                Advance((Clock == TimelineClock.Real ? GameTime.RealDelta : GameTime.Delta) * Speed);
            }
        }

        return _listed = _graph != null && IsActiveAndEnabled && (_isSet || RunsByItself);
    }

    void IAnimated.CatchUp()
    {
        if (_graph != null && _isSet && IsActiveAndEnabled)
        {
            Show(played: false);
        }
    }

    void IAnimated.GiveUp() => _listed = false;

    internal Pose? PreparedPose(AnimationTrack track, SceneObject root) => _prepared.GetValueOrDefault((track, root));

    private static Component? ComponentOf(SceneObject on, Type kind) => on.Components.FirstOrDefault(one => kind.IsInstanceOfType(one) && one.IsAlive());

    private object? BoundByScene(TimelineTrack track)
    {
        foreach (var binding in Bindings)
        {
            if (binding.Track == track.Name)
            {
                return binding.Target ?? (object?)binding.Material;
            }
        }

        return null;
    }

    private bool RunsByItself => IsPlaying && Clock != TimelineClock.Manual && !(Wrap == TimelineWrap.Hold && _time >= Duration);

    private void Advance(double seconds)
    {
        var graph = _graph!;
        var from = _time;
        var duration = Duration;
        _time = Math.Min(from + seconds, duration);
        var isOver = from + seconds >= duration - 1e-6;
        if (isOver)
        {
            _time = duration;
        }

        Show(played: true);
        graph.Pass(from, isOver ? duration : from + seconds, withEnd: isOver);
        if (!isOver || _isSet || !IsPlaying || !IsOn(graph))
        {
            return;
        }

        if (Wrap == TimelineWrap.Stop || duration <= 0)
        {
            Stop();
        }
        else if (Wrap == TimelineWrap.Loop)
        {
            Quietly(static graph => graph.Leave(mixers: false));
            _timeFromInside = null;
            _time = Math.Max(0, from + seconds - duration) % duration;
            Show(played: false);
            graph.Pass(0, _time, withEnd: false);
        }
    }

    private void Show(bool played)
    {
        _isSet = false;
        _isBusy = true;
        try
        {
            _graph!.Evaluate(_time, played);
        }
        finally
        {
            _isBusy = false;
        }

        TakeTimeFromInside();
        var state = _stateFromInside;
        _stateFromInside = null;
        switch (state)
        {
            case TimelineState.Playing:
                Play();
                break;
            case TimelineState.Paused:
                Pause();
                break;
            case TimelineState.Stopped:
                Stop();
                break;
        }
    }

    private void TakeTimeFromInside()
    {
        if (_timeFromInside is { } time)
        {
            _timeFromInside = null;
            Time = time;
        }
    }

    // Clips that are left may set the time or stop the player, which must not re-enter this method.
    private void Quietly(Action<TimelineGraph> work)
    {
        _isBusy = true;
        try
        {
            work(_graph!);
        }
        finally
        {
            _isBusy = false;
            _stateFromInside = null;
        }
    }

    private void Build() => _graph ??= new TimelineGraph(this, _asset!);

    private void Move()
    {
        if (_graph == null)
        {
            return;
        }

        if (!_listed)
        {
            _listed = true;
            AnimationStep.Current.Add(this, AnimationOrder.Timeline);
        }

        AnimationStep.Current.ShowThisFrame(this);
    }
}
