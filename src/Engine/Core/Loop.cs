using System.Diagnostics;

namespace Tempolane.Engine;

/// <summary>The steps of one frame, in their order.</summary>
public enum FrameStep
{
    /// <summary>Pointer, key and back-key events.</summary>
    Input,

    /// <summary>What was posted to the main thread; finished file, network and asset work.</summary>
    Posted,

    /// <summary>First-frame hooks, then updates.</summary>
    Update,

    /// <summary>Waiting tasks and routines, in the order in which they began to wait.</summary>
    Waits,

    /// <summary>Tweens, animators, particles, timelines, with their events.</summary>
    Animation,

    /// <summary>Late updates, then deferred destruction.</summary>
    LateUpdate,

    /// <summary>First-frame hooks of what was switched on meanwhile; layout, text, list scrollers.</summary>
    Layout,

    Drawing,

    /// <summary>End-of-frame waits, release of unused assets.</summary>
    EndOfFrame,
}

/// <summary>
/// Runs the frames. It can be stepped by hand, without a window and with hand-set clocks.
/// Engine systems register their work for a step with <see cref="On"/>.
/// </summary>
public sealed class Loop
{
    private static Loop? _current;
    private readonly List<(int Order, Action Work)>[] _work = new List<(int, Action)>[Enum.GetValues<FrameStep>().Length];
    private readonly long[] _spent = new long[Enum.GetValues<FrameStep>().Length];
    private readonly List<Component> _waitingForFirstFrame = new(256);
    private readonly UpdateList _updates = new(late: false);
    private readonly UpdateList _lateUpdates = new(late: true);
    private readonly List<object> _destroyed = [];
    private readonly List<SceneObject> _withoutScene = [];
    private readonly MainThread _mainThread = new();
    private readonly FrameWaits _waits = new();
    private readonly FrameWaits _followedValues = new(canEndAtOnce: true);
    private readonly FrameWaits _endOfFrameWaits = new(canEndAtOnce: true);

    // Cached, because a new delegate would be garbage in every frame.
    private readonly Action _drain;
    private readonly Action _update;
    private readonly Action _resume;
    private readonly Action _lateUpdate;
    private readonly Action _firstFrames;
    private readonly Action _resumeAtEnd;

    private bool _isMinimised;
    private bool _hasLostFocus;

    /// <summary>The place in the running step's list.</summary>
    private int _working;

    private Loop()
    {
        _drain = _mainThread.Drain;
        _update = Update;
        _resume = _waits.Resume;
        _lateUpdate = LateUpdate;
        _firstFrames = FirstFrames;
        _resumeAtEnd = ResumeAtEnd;
        LoopStreams.Install();
        for (var i = 0; i < _work.Length; i++)
        {
            _work[i] = [];
        }
    }

    /// <summary>The loop of the running game; made on first use by the main thread.</summary>
    public static Loop Current
    {
        get
        {
            if (_current == null)
            {
                _current = new Loop();
                _current.MakeCurrent();
            }

            return _current;
        }
    }

    /// <summary>The step that is running.</summary>
    public FrameStep Step { get; private set; }

    internal FrameWaits Waits => _waits;

    internal FrameWaits FollowedValues => _followedValues;

    internal FrameWaits EndOfFrameWaits => _endOfFrameWaits;

    /// <summary>Milliseconds that a step took in the last frame.</summary>
    public double Spent(FrameStep step) => _spent[(int)step] * 1000.0 / Stopwatch.Frequency;

    /// <summary>Adds an engine system's work to a step; lower orders run first. Dispose the result to take it out.</summary>
    public IDisposable On(FrameStep step, Action work, int order = 0)
    {
        var list = _work[(int)step];
        var entry = (order, work);
        var at = list.FindIndex(other => other.Order > order);
        at = at < 0 ? list.Count : at;
        list.Insert(at, entry);
        KeepPlace(step, at, 1);
        return R3.Disposable.Create(() =>
        {
            var place = list.IndexOf(entry);
            if (place >= 0)
            {
                list.RemoveAt(place);
                KeepPlace(step, place, -1);
            }
        });
    }

    /// <summary>Runs work on the main thread, in the next frame's second step.</summary>
    public void Post(Action work) => _mainThread.Post(work);

    /// <summary>One whole frame.</summary>
    public void RunFrame(double gameSeconds, double realSeconds)
    {
        MakeCurrent();
        GameTime.Advance(gameSeconds, realSeconds);
        Run(FrameStep.Input, null);
        Run(FrameStep.Posted, _drain);
        Run(FrameStep.Update, _update);
        Run(FrameStep.Waits, _resume);
        Run(FrameStep.Animation, null);
        Run(FrameStep.LateUpdate, _lateUpdate);
        Run(FrameStep.Layout, _firstFrames, ownFirst: true);
        Run(FrameStep.Drawing, null);
        Run(FrameStep.EndOfFrame, _resumeAtEnd, ownFirst: true);
    }

    /// <summary>One frame in which game time and real time pass alike.</summary>
    public void RunFrame(double seconds = 1.0 / 60) => RunFrame(seconds * GameTime.Scale, seconds);

    /// <summary>The player looks at another window, or the machine has slept since the last frame.</summary>
    public bool IsPlayerAway => _isMinimised || _hasLostFocus || GameTime.HasJustWoken;

    /// <summary>Tells every running component that the window was minimised or came back.</summary>
    public void ReportPause(bool paused)
    {
        _isMinimised = paused;
        _updates.ForAll(component => component.OnPause(paused));
    }

    public void ReportFocus(bool focused)
    {
        _hasLostFocus = !focused;
        _updates.ForAll(component => component.OnFocus(focused));
    }

    /// <summary>
    /// Ends everything that lives, in scenes and outside of them, and forgets clocks, waits, input, light and sound: for
    /// tests and the end of the program. Files, assets and the window stay.
    /// </summary>
    public static void Reset()
    {
        foreach (var scene in Scene.All.Reverse().ToArray())
        {
            scene.Unload();
        }

        foreach (var root in _current?._withoutScene.ToArray() ?? [])
        {
            root.DestroyNow();
        }

        Scene.Reset();
        Messages.Reset();
        EventSystem.Forget();
        Log.Forget();
        Input.Reset();
        Surroundings.Reset();
        Surroundings.ShowsFog = true;
        AudioSystem.Reset();
        Canvas.ScreenSize = Canvas.UsualScreen;
        _current = null;
        GameTime.Reset();
        Current.MakeCurrent();
    }

    internal void Enter(Component component)
    {
        if (!_mainThread.IsHere)
        {
            // An await that began outside of the frames goes on in the thread pool, and would break the lists now and then.
            throw new InvalidOperationException($"{component.Object.Path} can only be switched on by the main thread");
        }

        if (!component.HadFirstFrame)
        {
            if (!component.AwaitsFirstFrame)
            {
                component.AwaitsFirstFrame = true;
                _waitingForFirstFrame.Add(component);
            }

            return;
        }

        _updates.Add(component);
        _lateUpdates.Add(component);
    }

    /// <summary>Tracks a root that no scene will destroy: one that was kept or created by code.</summary>
    internal void Hold(SceneObject root)
    {
        if (_withoutScene.LastIndexOf(root) < 0)
        {
            _withoutScene.Add(root);
        }
    }

    /// <summary>The object found a parent or a scene, or it ended.</summary>
    internal void Release(SceneObject root)
    {
        // Searches from the end: most released roots were added a moment ago.
        if (_withoutScene.LastIndexOf(root) is >= 0 and var at)
        {
            _withoutScene.RemoveAt(at);
        }
    }

    internal void DestroyPending(object objectOrComponent) => _destroyed.Add(objectOrComponent);

    /// <summary>This thread runs the frames from now on; awaits begun here resume in them.</summary>
    internal void MakeCurrent() => _mainThread.Install();

    private void Run(FrameStep step, Action? own, bool ownFirst = false)
    {
        Step = step;
        var start = Stopwatch.GetTimestamp();
        if (ownFirst)
        {
            own?.Invoke();
        }

        var list = _work[(int)step];
        for (_working = 0; _working < list.Count; _working++)
        {
            try
            {
                list[_working].Work();
            }
            catch (Exception failure)
            {
                Log.Error($"A part of the frame's step {step} failed", failure);
            }
        }

        if (!ownFirst)
        {
            own?.Invoke();
        }

        _spent[(int)step] = Stopwatch.GetTimestamp() - start;
    }

    /// <summary>Work that comes or goes while its step runs neither repeats nor skips its neighbours.</summary>
    private void KeepPlace(FrameStep step, int changed, int by)
    {
        if (step == Step && changed <= _working)
        {
            _working += by;
        }
    }

    private void Update()
    {
        FirstFrames();
        _updates.Run();
    }

    private void LateUpdate()
    {
        _followedValues.Resume();
        _lateUpdates.Run();
        for (var i = 0; i < _destroyed.Count; i++)
        {
            if (_destroyed[i] is SceneObject sceneObject)
            {
                sceneObject.End();
            }
            else if (_destroyed[i] is Component component)
            {
                component.End();
                component.Object.Remove(component);
            }
        }

        _destroyed.Clear();
    }

    private void ResumeAtEnd()
    {
        _endOfFrameWaits.Resume();
        DataFolder.SaveFrame();
    }

    /// <summary>First-frame hooks of what was switched on since the last call.</summary>
    internal void FirstFrames()
    {
        for (var i = 0; i < _waitingForFirstFrame.Count; i++)
        {
            var component = _waitingForFirstFrame[i];
            component.AwaitsFirstFrame = false;
            if (!component.IsRunning || component.HadFirstFrame || component.IsDestroyed)
            {
                continue;
            }

            component.HadFirstFrame = true;
            component.Guarded(static one => one.OnFirstFrame(), nameof(Component.OnFirstFrame));
            _updates.Add(component);
            _lateUpdates.Add(component);
        }

        _waitingForFirstFrame.Clear();
    }
}
