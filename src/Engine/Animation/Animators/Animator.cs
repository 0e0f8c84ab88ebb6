namespace Tempolane.Engine;

/// <summary>What a layer of an animator plays, and how far it has come.</summary>
/// <param name="Name">The state's name.</param>
/// <param name="Hash">Hash of the name.</param>
/// <param name="FullHash">Hash of "Layer.State".</param>
/// <param name="NormalizedTime">1 at the end of the clip; a looping one goes on counting.</param>
/// <param name="Length">Seconds of the clip.</param>
/// <param name="ClipName">Name of the clip, empty without one.</param>
public readonly record struct AnimatorStateInfo(string Name, int Hash, int FullHash, float NormalizedTime, float Length, string ClipName)
{
    public bool Is(int hash) => Name != null && (Hash == hash || FullHash == hash);

    public bool Is(string name) => Is(Animator.Hash(name));
}

/// <summary>The method to call at the end of a state, when no event of the clip called it.</summary>
[SceneData]
public sealed class AnimatorEnd
{
    public string State { get; set; } = "";

    public string Method { get; set; } = "";
}

/// <summary>
/// Plays clips on its object and those below, one state a layer. Switched on again it starts over in its first state,
/// at the speed it had. An animator that stands still costs nothing.
/// </summary>
public sealed class Animator : Component, IAnimated, IPaced
{
    private readonly AnimatorValues _values = new();
    private AnimatorPlayback[] _layers = [];
    private Pose? _pose;
    private bool _listed;
    private bool _startsOver;
    private int _evaluatedIn = -1;
    private AnimatorController? _controller;
    private float _speed = 1;

    /// <summary>In place of a controller: clips that are states by their own names.</summary>
    [FromScene(Optional = true)]
    public List<AnimationClip> States { get; set; } = [];

    /// <summary>End callbacks for states, in addition to those that the controller names.</summary>
    [FromScene(Optional = true)]
    public List<AnimatorEnd> Ends { get; set; } = [];

    /// <summary>Runs on real time, also while the game's time stands still.</summary>
    [FromScene(Optional = true)]
    public bool Unscaled { get; set; }

    /// <summary>Raised at the end of every state that does not loop, after the clip's events.</summary>
    public event Action<AnimatorStateInfo>? Ended;

    /// <summary>How fast it runs; at 0 it keeps the pose that it was given, and calls nothing.</summary>
    [FromScene(Optional = true)]
    public float Speed
    {
        get => _speed;
        set
        {
            _speed = value;
            Move();
        }
    }

    /// <summary>The states it plays. A new controller starts in its first state.</summary>
    [FromScene(Optional = true)]
    public AnimatorController? Controller
    {
        get => _controller;
        set
        {
            _controller = value;
            if (_pose != null)
            {
                Build();
                Move();
            }
        }
    }

    /// <summary>The clips of all states.</summary>
    public IEnumerable<AnimationClip> Clips => _layers.SelectMany(layer => layer.Layer.States).Select(state => state.Clip).OfType<AnimationClip>().Distinct();

    /// <summary>A number for a name, the same in every run of the program.</summary>
    public static int Hash(string name)
    {
        var hash = 2166136261;
        foreach (var letter in name)
        {
            hash = (hash ^ letter) * 16777619;
        }

        return (int)hash;
    }

    public AnimatorStateInfo State(int layer = 0) => layer < _layers.Length ? _layers[layer].Info : default;

    public int LayerIndex(string name)
    {
        if (Object.IsActive)
        {
            EnsureBuilt();
        }

        return Array.FindIndex(_layers, layer => layer.Layer.Name == name);
    }

    /// <summary>Whether the layer is fading into its state.</summary>
    public bool IsInTransition(int layer = 0) => layer < _layers.Length && _layers[layer].IsFading;

    public float GetLayerWeight(int layer) => layer < _layers.Length ? _layers[layer].Weight : 0;

    public void SetLayerWeight(int layer, float weight)
    {
        if (layer < _layers.Length && _layers[layer].Weight != weight)
        {
            _layers[layer].Weight = weight;
            Move();
        }
    }

    /// <summary>Plays a state from a normalized time, drawn in this frame exactly as set. The name may be "State" or "Layer.State".</summary>
    public void Play(string state, int layer = 0, float normalizedTime = 0, float fade = 0)
    {
        if (!Play(Hash(state), layer, normalizedTime, fade) && Object.IsActive)
        {
            Log.Once(LogLevel.Warning, $"{Object.Path} has no animation state \"{state}\" on layer {layer}");
        }
    }

    /// <summary>Plays a state by its hash; false when there is none, or while the object is off: it starts over anyway when it comes back.</summary>
    public bool Play(int hash, int layer = 0, float normalizedTime = 0, float fade = 0)
    {
        if (!Find(hash, ref layer, out var state))
        {
            return false;
        }

        _layers[layer].PlayNormalized(state, normalizedTime, fade);
        Move();
        return true;
    }

    /// <summary>Plays a state from a time in seconds: for poses that follow another clock, set again every frame.</summary>
    public bool PlayAt(int hash, float seconds, int layer = 0)
    {
        if (!Find(hash, ref layer, out var state))
        {
            return false;
        }

        _layers[layer].Play(state, seconds, 0);
        Move();
        return true;
    }

    /// <summary>Applies the current state now, after moving on by some time. This frame then shows just that.</summary>
    public void Evaluate(double seconds = 0)
    {
        if (Object.IsActive)
        {
            EnsureBuilt();
            _evaluatedIn = GameTime.Frame;
            Step(seconds);
        }
    }

    public void SetTrigger(string name) => Set(Hash(name), 1, isTrigger: true);

    public void ResetTrigger(string name) => Set(Hash(name), 0, isTrigger: true);

    public void SetBool(string name, bool value) => Set(Hash(name), value ? 1 : 0);

    public void SetInt(string name, int value) => Set(Hash(name), value);

    public void SetFloat(string name, float value) => Set(Hash(name), value);

    public int GetInt(string name) => (int)_values[Hash(name)];

    public float GetFloat(string name) => _values[Hash(name)];

    protected override void OnWake() => EnsureBuilt();

    protected override void OnEnable()
    {
        if (_startsOver)
        {
            _startsOver = false;
            StartOver();
        }

        Move();
    }

    // Disabling the component only freezes it; deactivating the object resets it.
    protected override void OnDisable() => _startsOver |= !Object.IsActive;

    bool IAnimated.Advance()
    {
        _listed = false;
        if (!IsActiveAndEnabled)
        {
            return false;
        }

        _listed = true;
        Step(_evaluatedIn == GameTime.Frame ? 0 : _speed * (Unscaled ? GameTime.RealDelta : GameTime.Delta));
        return _listed = !IsAtRest();
    }

    void IAnimated.CatchUp()
    {
        if (!IsActiveAndEnabled)
        {
            return;
        }

        Show();
        foreach (var layer in _layers)
        {
            layer.WasShown();
        }
    }

    void IAnimated.GiveUp() => _listed = false;

    internal string EndMethodOf(AnimatorState state)
    {
        foreach (var end in Ends)
        {
            if (end.State == state.Name)
            {
                return end.Method;
            }
        }

        return state.EndMethod;
    }

    internal void ReportEnd(AnimatorStateInfo state)
    {
        try
        {
            Ended?.Invoke(state);
        }
        catch (Exception failure)
        {
            Log.Error($"{this}: a listener failed at the end of {state.Name}", failure);
        }
    }

    private void Build()
    {
        var controller = _controller ?? (States.Count > 0 ? AnimatorController.Of(States) : null);
        _pose = new Pose(Object);
        _layers = controller == null ? [] : [.. controller.AllLayers.Select(layer => new AnimatorPlayback(layer, _pose))];

        // Bound at load time, not in the middle of a song.
        foreach (var clip in Clips)
        {
            _pose.Bind(clip);
        }

        foreach (var layer in _layers)
        {
            _values.Declare(layer.Layer);
        }

        StartOver();
    }

    // Another component may play it in its own wake, before this one's.
    private void EnsureBuilt()
    {
        if (_pose == null)
        {
            Build();
        }
    }

    private void StartOver()
    {
        _values.Reset(_controller?.Parameters);
        foreach (var layer in _layers)
        {
            if (layer.Layer.States.Count > 0)
            {
                layer.PlayNormalized(0, 0);
            }
        }
    }

    private bool Find(int hash, ref int layer, out int state)
    {
        state = -1;
        if (!Object.IsActive)
        {
            return false;
        }

        EnsureBuilt();
        if (layer >= 0)
        {
            state = layer < _layers.Length ? _layers[layer].Find(hash) : -1;
            return state >= 0;
        }

        for (layer = 0; layer < _layers.Length && state < 0; layer++)
        {
            state = _layers[layer].Find(hash);
        }

        layer--;
        return state >= 0;
    }

    private void Set(int name, float value, bool isTrigger = false)
    {
        if (_values.Set(name, value, isTrigger))
        {
            Move();
        }
    }

    private void Move()
    {
        if (!IsActiveAndEnabled || _layers.Length == 0)
        {
            return;
        }

        if (!_listed)
        {
            _listed = true;
            AnimationStep.Current.Add(this, AnimationOrder.Animator);
        }

        AnimationStep.Current.ShowThisFrame(this);
    }

    private void Step(double seconds)
    {
        foreach (var layer in _layers)
        {
            layer.Decide(_values);
            layer.Advance(layer.State is { SpeedParameter: { Length: > 0 } factor } ? seconds * _values[Hash(factor)] : seconds);
        }

        Show();
        if (_speed != 0)
        {
            foreach (var layer in _layers)
            {
                layer.CallEvents(this);
            }
        }
    }

    private void Show()
    {
        foreach (var layer in _layers)
        {
            layer.Mix(layer.Weight);
        }

        _pose!.Write();
    }

    private bool IsAtRest()
    {
        foreach (var layer in _layers)
        {
            if (!layer.IsAtRest(_speed))
            {
                return false;
            }
        }

        return true;
    }
}
