using System.Collections;

namespace Tempolane.Engine;

/// <summary>
/// One concern of a <see cref="SceneObject"/>. Override the hooks you need; the loop calls only those.
/// The order of the hooks is the contract written down in docs/architecture.md.
/// </summary>
public abstract class Component
{
    private bool _enabled = true;
    private CancellationTokenSource? _life;
    private List<IDisposable>? _owned;
    private List<Routine>? _routines;

    /// <summary>The object that this component belongs to.</summary>
    public SceneObject Object { get; internal set; } = null!;

    public Transform Transform => Object.Transform;

    /// <summary>The object's rectangle; only objects of a user interface have one.</summary>
    public RectTransform Rect => Object.Rect;

    public string Name => Object.Name;

    /// <summary>The component's own switch. Switched off it still wakes and its tasks go on, but it has no enable, first frame or updates.</summary>
    public bool Enabled
    {
        get => _enabled;
        set
        {
            if (_enabled == value)
            {
                return;
            }

            _enabled = value;
            if (HasWoken && Object.IsActive && !IsDestroyed)
            {
                if (value)
                {
                    Activate();
                }
                else
                {
                    Deactivate();
                }
            }
        }
    }

    /// <summary>Switched on, on an object that is active with all its parents.</summary>
    public bool IsActiveAndEnabled => IsRunning;

    /// <summary>A token that the component's destruction cancels; there before the component wakes.</summary>
    public CancellationToken DestroyToken
    {
        get
        {
            if (_life == null)
            {
                _life = new CancellationTokenSource();
                if (IsDestroyed && HasEnded)
                {
                    _life.Cancel();
                }
            }

            return _life.Token;
        }
    }

    internal bool IsDestroyed { get; private set; }
    internal bool HasEnded { get; private set; }
    internal bool HasWoken { get; private set; }
    internal bool HadFirstFrame { get; set; }
    internal bool AwaitsFirstFrame { get; set; }
    internal bool IsRunning { get; private set; }
    internal bool IsDormant => Object.IsDormant;
    internal bool InUpdateList { get; set; }
    internal bool InLateList { get; set; }

    /// <summary>How files and copies see it; null for classes that files cannot name.</summary>
    internal SceneType? SceneType => field ??= TypeRegistry.Of(GetType());

    /// <summary>Its counterpart while its object is being copied.</summary>
    internal Component? CopiedTo { get; set; }

    /// <summary>Lower numbers update earlier: sound before music clock before live.</summary>
    protected internal virtual int UpdateOrder => 0;

    /// <summary>Once, inside the call that creates the object or first switches it on.</summary>
    protected virtual void OnWake() { }

    /// <summary>Inside the call that switches the component on, after every wake of that call.</summary>
    protected virtual void OnEnable() { }

    /// <summary>Inside the call that switches the component off.</summary>
    protected virtual void OnDisable() { }

    /// <summary>Once, before the first update.</summary>
    protected internal virtual void OnFirstFrame() { }

    protected internal virtual void OnUpdate() { }

    protected internal virtual void OnLateUpdate() { }

    /// <summary>Last of all; also for components that never woke.</summary>
    protected virtual void OnDestroy() { }

    /// <summary>The window was minimised (true) or came back (false).</summary>
    protected internal virtual void OnPause(bool paused) { }

    /// <summary>The window gained (true) or lost (false) the keyboard.</summary>
    protected internal virtual void OnFocus(bool focused) { }

    /// <summary>The object's rectangle changed its size.</summary>
    protected internal virtual void OnRectChanged() { }

    public T? Get<T>() where T : class => Object.Get<T>();

    /// <summary>Ends with this component: disposed at its destruction, after its token was cancelled.</summary>
    public void Own(IDisposable disposable)
    {
        if (HasEnded)
        {
            disposable.Dispose();
            return;
        }

        (_owned ??= []).Add(disposable);
    }

    /// <summary>
    /// Runs a routine that is stepped with the frames and ends when the object is switched off.
    /// It runs at once up to its first wait. It may yield null (a frame), seconds as a number, a Func&lt;bool&gt;, a task or another routine's steps.
    /// </summary>
    public Routine StartRoutine(IEnumerator steps)
    {
        var routine = new Routine(this, steps);
        (_routines ??= []).Add(routine);
        routine.Begin();
        return routine;
    }

    public void StopRoutines()
    {
        if (_routines == null)
        {
            return;
        }

        foreach (var routine in _routines.ToArray())
        {
            routine.Stop();
        }
    }

    /// <summary>Calls <paramref name="action"/> after seconds of game time, unless the component is destroyed first. Dispose the result to cancel.</summary>
    public IDisposable After(double seconds, Action action) => new DelayedCall(this, seconds, action);

    /// <summary>
    /// Shows a value at once, and again in each frame in which it has changed, as long as the component is switched on. Dispose the result to stop.
    /// The value is read in every frame, so reading must be cheap; a record of several values is compared as one.
    /// </summary>
    public IDisposable Follow<T>(Func<T> read, Action<T> show) => new FollowedValue<T>(this, read, show);

    /// <summary>Acts at once when the condition holds, and again each time it has become true, under the rules of <see cref="Follow"/>.</summary>
    public IDisposable When(Func<bool> condition, Action act) => Follow(condition, isTrue =>
    {
        if (isTrue)
        {
            act();
        }
    });

    /// <summary>Destroys this component alone and keeps its object.</summary>
    public void DestroyComponent()
    {
        if (IsDestroyed)
        {
            return;
        }

        MarkDestroyed();
        Loop.Current.DestroyPending(this);
    }

    internal void Forget(Routine routine) => _routines?.Remove(routine);

    internal void Disown(IDisposable disposable) => _owned?.Remove(disposable);

    internal void Wake()
    {
        if (HasWoken || IsDestroyed)
        {
            return;
        }

        HasWoken = true;
        Guarded(static component => component.OnWake(), nameof(OnWake));
    }

    internal void Activate()
    {
        if (IsRunning || !_enabled || !HasWoken || IsDestroyed || !Object.IsActive)
        {
            return;
        }

        IsRunning = true;
        Loop.Current.Enter(this);
        Guarded(static component => component.OnEnable(), nameof(OnEnable));
    }

    internal void Deactivate()
    {
        if (!IsRunning)
        {
            return;
        }

        IsRunning = false;
        Guarded(static component => component.OnDisable(), nameof(OnDisable));
    }

    internal void MarkDestroyed() => IsDestroyed = true;

    /// <summary>Disable, cancel the token, end what it owns, destroy hook.</summary>
    internal void End()
    {
        if (HasEnded)
        {
            return;
        }

        IsDestroyed = true;
        Deactivate();
        StopRoutines();
        HasEnded = true;
        try
        {
            _life?.Cancel();
        }
        catch (AggregateException failure)
        {
            Log.Error($"{Object.Path}: a task failed while it was cancelled", failure);
        }

        if (_owned != null)
        {
            foreach (var owned in _owned.ToArray())
            {
                Guarded(owned.Dispose, "the end of something it owned");
            }

            _owned = null;
        }

        if (!IsDormant)
        {
            Guarded(static component => component.OnDestroy(), nameof(OnDestroy));
        }
    }

    internal void Guarded(Action hook, string name) => Guarded(_ => hook(), name);

    /// <summary>Runs a hook whose failure is logged. A static function allocates nothing.</summary>
    internal void Guarded(Action<Component> hook, string name)
    {
        try
        {
            hook(this);
        }
        catch (OperationCanceledException)
        {
        }
        catch (Exception failure)
        {
            Log.Error($"{Object.Path} ({GetType().Name}.{name})", failure);
        }
    }

    public override string ToString() => $"{Object?.Path} ({GetType().Name})";
}
