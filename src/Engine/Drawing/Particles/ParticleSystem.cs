namespace Tempolane.Engine;

/// <summary>
/// Many small pictures that are born, fly and fade. Play, stop and pause reach the systems below too, unless told otherwise.
/// On a switched-off object <see cref="Play"/> takes effect when it is switched on.
/// On an object with a rectangle they belong to the user interface: they fly in its plane, upwards where others fly forwards, and are measured in its units.
/// </summary>
public sealed partial class ParticleSystem : Renderer, IPaced
{
    private static readonly Material Default = new("Spark");
    private static readonly List<ParticleSystem> Running = new(64);
    private static readonly Action<Component> RaiseFinished = static system => ((ParticleSystem)system).Finished?.Invoke();
    private static Loop? _hooked;
    private bool _playWhenEnabled;
    private bool _isListed;
    private ParticleGraphic? _graphic;

    /// <summary>Everything has ended, also in the systems below. Comes before the stop action.</summary>
    public event Action? Finished;

    /// <summary>Playing, also while the last particles live.</summary>
    public bool IsPlaying { get; private set; }

    public bool IsPaused { get; private set; }

    /// <summary>Particles are still being born.</summary>
    public bool IsEmitting { get; private set; }

    /// <summary>Seconds since the start of the current round. Setting it to 0 starts the bursts over.</summary>
    public float Time
    {
        get => _time;
        set
        {
            _time = value;
            _nextBurst = 0;
        }
    }

    public int ParticleCount { get; private set; }

    protected override Material DefaultMaterial => Default;

    public void Play(bool withChildren = true)
    {
        if (withChildren)
        {
            ForAllBelow(Transform, static system => system.Play(withChildren: false));
        }

        if (!IsActiveAndEnabled)
        {
            _playWhenEnabled = true;
            return;
        }

        if (IsPaused)
        {
            IsPaused = false;
            return;
        }

        if (!IsEmitting)
        {
            Start();
        }
    }

    /// <summary>Ends the birth of particles; with <paramref name="clear"/> those that live vanish too.</summary>
    public void Stop(bool withChildren = true, bool clear = false)
    {
        if (withChildren)
        {
            ForAllBelow(Transform, clear ? static system => system.Stop(withChildren: false, clear: true) : static system => system.Stop(withChildren: false));
        }

        _playWhenEnabled = false;
        IsEmitting = false;
        IsPaused = false;
        if (clear)
        {
            ParticleCount = 0;
        }
    }

    public void Pause(bool withChildren = true)
    {
        if (withChildren)
        {
            ForAllBelow(Transform, static system => system.Pause(withChildren: false));
        }

        IsPaused = IsPlaying;
    }

    /// <summary>Removes the living particles and goes on.</summary>
    public void Clear(bool withChildren = true)
    {
        if (withChildren)
        {
            ForAllBelow(Transform, static system => system.Clear(withChildren: false));
        }

        ParticleCount = 0;
    }

    /// <summary>Makes room for as many particles as its settings lead to, so that it does not allocate while it plays.</summary>
    protected override void OnWake()
    {
        var expected = (int)(Rate * Lifetime.Y) + Bursts.Sum(burst => burst.Count) + 1;
        Array.Resize(ref _particles, Math.Max(_particles.Length, Math.Min(MaxParticles, expected)));
    }

    protected override void OnEnable()
    {
        base.OnEnable();
        if (Object.HasRect)
        {
            _graphic ??= Object.GetOrAdd<ParticleGraphic>();
        }

        if (PlayOnEnable || _playWhenEnabled)
        {
            _playWhenEnabled = false;
            Start();
        }
    }

    protected override void OnDisable()
    {
        base.OnDisable();
        ParticleCount = 0;
        IsPlaying = IsEmitting = IsPaused = false;
    }

    private void Start()
    {
        BeginRandom();
        _time = -Delay;
        _nextBurst = 0;
        _owed = 0;
        _lastPosition = Transform.Position;
        IsPlaying = IsEmitting = true;
        IsPaused = false;
        List();
    }

    private static void ForAllBelow(Transform parent, Action<ParticleSystem> action)
    {
        for (var i = 0; i < parent.ChildCount; i++)
        {
            var child = parent.Children[i];
            if (child.Object.Get<ParticleSystem>() is { } system)
            {
                action(system);
            }

            ForAllBelow(child, action);
        }
    }

    private static bool IsAnyPlaying(Transform at)
    {
        if (at.Object.Get<ParticleSystem>() is { IsPlaying: true })
        {
            return true;
        }

        for (var i = 0; i < at.ChildCount; i++)
        {
            if (IsAnyPlaying(at.Children[i]))
            {
                return true;
            }
        }

        return false;
    }

    private void List()
    {
        if (_hooked != Engine.Loop.Current)
        {
            _hooked = Engine.Loop.Current;
            Running.Clear();
            _hooked.On(FrameStep.Animation, StepAll);
        }

        if (!_isListed || !Running.Contains(this))
        {
            _isListed = true;
            Running.Add(this);
        }
    }

    private static void StepAll()
    {
        for (var i = Running.Count - 1; i >= 0; i--)
        {
            var system = Running[i];
            if (system.IsPlaying && system.IsActiveAndEnabled)
            {
                system.Step((system.RealTime ? GameTime.RealDelta : GameTime.Delta) * system.Speed);
            }

            if (!system.IsPlaying)
            {
                Running.RemoveAt(i);
                system._isListed = false;
            }
        }
    }

    /// <summary>Called when nothing is left of this system.</summary>
    private void EndRound()
    {
        IsPlaying = false;
        // A system above may have waited for this one.
        for (var at = (ParticleSystem?)this; at != null && !IsAnyPlaying(at.Transform); at = at.Transform.Parent?.Object.GetInParents<ParticleSystem>())
        {
            at.Report();
        }
    }

    private void Report()
    {
        Guarded(RaiseFinished, nameof(Finished));
        switch (StopAction)
        {
            case ParticleStopAction.Deactivate:
                Object.SetActive(false);
                break;
            case ParticleStopAction.Destroy:
                Object.Destroy();
                break;
        }
    }
}
