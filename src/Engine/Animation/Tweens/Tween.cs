using System.Runtime.CompilerServices;

namespace Tempolane.Engine;

public enum TweenState
{
    Playing,

    /// <summary>It has reached its end and is still there to be asked.</summary>
    Finished,

    /// <summary>Stopped by hand, or gone with the object that it was bound to.</summary>
    Stopped,
}

/// <summary>
/// Moves a value from here to there in a given time. It starts by itself with the frame and allocates nothing while it runs.
/// The factory methods are in TweenKinds.cs.
/// </summary>
public partial class Tween : IAnimated, IDisposable
{
    private readonly Action? _capture;
    private readonly Action<float>? _show;
    private double _length;
    private int _rounds = 1;
    private bool _backAndForth;
    private Ease _ease;
    private Curve? _curve;
    private bool _listed;
    private Component? _owner;
    private Action? _onEnd;
    private TaskCompletionSource? _ended;
    private double _time;
    private bool _wasShown;
    private bool _hasBegun;
    private bool _isPart;
    private int _round;
    private TweenState _state;

    /// <param name="seconds">How long one round takes.</param>
    /// <param name="capture">Called once when the movement begins, to remember where it starts.</param>
    /// <param name="show">Gets how far the movement has come: 0 at its start, 1 at its end.</param>
    /// <param name="target">What it moves, for <see cref="StopAll"/>.</param>
    public Tween(double seconds, Action? capture, Action<float>? show, object? target = null)
    {
        _length = seconds;
        _capture = capture;
        _show = show;
        Target = target;
        if (target is Component component)
        {
            BoundTo(component);
        }

        List();
    }

    public object? Target { get; }

    public TweenState State => _state == TweenState.Finished && _owner is { IsDestroyed: true } ? TweenState.Stopped : _state;

    public bool IsPlaying => State == TweenState.Playing;

    /// <summary>Playing or finished, not stopped.</summary>
    public bool IsAlive => State != TweenState.Stopped;

    /// <summary>Seconds of all rounds; endless ones count a single round.</summary>
    public double Duration => _length * Math.Max(1, _rounds);

    /// <summary>Ends with the tween, also when it is stopped; cancelled when the object goes that it is bound to.</summary>
    public Task Task
    {
        get
        {
            if (State != TweenState.Playing)
            {
                return Task.CompletedTask;
            }

            return (_ended ??= new TaskCompletionSource()).Task;
        }
    }

    public TaskAwaiter GetAwaiter() => Task.GetAwaiter();

    public Tween With(Ease ease)
    {
        _ease = ease;
        _curve = null;
        return this;
    }

    /// <summary>Follows a curve over 0 to 1.</summary>
    public Tween With(Curve curve)
    {
        _curve = curve;
        return this;
    }

    /// <summary>Runs several rounds; a negative count runs until it is stopped.</summary>
    public Tween Repeat(int rounds = -1, bool backAndForth = false)
    {
        _rounds = rounds;
        _backAndForth = backAndForth;
        return this;
    }

    /// <summary>Stops, without being completed, when the component is destroyed. A tween of a component is bound to it from the start.</summary>
    public Tween BoundTo(Component owner)
    {
        _owner?.Disown(this);
        _owner = owner;
        owner.Own(this);
        return this;
    }

    /// <summary>Called when the end is reached, by itself or by <see cref="Complete"/>.</summary>
    public Tween OnEnd(Action action)
    {
        _onEnd += action;
        return this;
    }

    /// <summary>Jumps to the end and runs the end callbacks at once.</summary>
    public void Complete()
    {
        if (State == TweenState.Playing)
        {
            _rounds = _rounds < 0 ? _round + 1 : _rounds;
            Seek(Duration);
        }
    }

    /// <summary>Ends it for good, where it is or at its end.</summary>
    public void Stop(bool complete = false)
    {
        if (complete)
        {
            Complete();
        }

        Leave(TweenState.Stopped);
    }

    /// <summary>Stops all running tweens of a target.</summary>
    public static void StopAll(object target, bool complete = false)
    {
        var moving = AnimationStep.Current.Moving(AnimationOrder.Tween);
        for (var i = 0; i < moving.Count; i++)
        {
            if (moving[i] is Tween tween && tween.Target == target)
            {
                tween.Stop(complete);
            }
        }
    }

    /// <summary>The end of the component that it is bound to.</summary>
    void IDisposable.Dispose()
    {
        if (_state == TweenState.Playing)
        {
            _state = TweenState.Stopped;
            _ended?.TrySetCanceled();
        }

        _state = TweenState.Stopped;
        GC.SuppressFinalize(this);
    }

    bool IAnimated.Advance()
    {
        if (_owner is { IsDestroyed: true })
        {
            return _listed = false;
        }

        if (State == TweenState.Playing && !_isPart)
        {
            Seek(_wasShown ? _time + GameTime.Delta : _time);
        }

        return _listed = State == TweenState.Playing && !_isPart;
    }

    void IAnimated.CatchUp()
    {
        if (State == TweenState.Playing && !_isPart && !_wasShown)
        {
            Seek(_time);
        }
    }

    void IAnimated.GiveUp()
    {
        _listed = false;
        if (_state == TweenState.Playing)
        {
            Leave(TweenState.Stopped);
        }

        // Completes the task, so that nobody awaits it forever.
        _ended?.TrySetResult();
    }

    /// <summary>Hands the tween over to a sequence, which moves it from now on.</summary>
    internal void BecomePart() => _isPart = true;

    internal bool IsEndless => _rounds < 0;

    /// <summary>Shows the movement at a time, also an earlier one.</summary>
    internal void Seek(double time)
    {
        _wasShown = true;
        _time = time;
        if (!_hasBegun)
        {
            _hasBegun = true;
            _capture?.Invoke();
        }

        // Frame times are rounded: the tolerance keeps the end from slipping by a frame.
        var rounds = _length <= 0 ? double.PositiveInfinity : Math.Max(0, time) / _length + 1e-6;
        var isOver = _rounds < 0 ? _length <= 0 : rounds >= _rounds;
        var round = isOver ? Math.Max(0, _rounds - 1) : (int)rounds;
        var part = isOver ? 1 : (float)Math.Max(0, rounds - round - 1e-6);
        while (_round != round)
        {
            var next = round > _round ? _round + 1 : round;
            ChangeRound(_backAndForth ? _round % 2 == 0 ? 1 : 0 : 1, _backAndForth && next % 2 == 1);
            _round = next;
        }

        Show(_backAndForth && round % 2 == 1 ? 1 - part : part);
        if (isOver && State == TweenState.Playing)
        {
            Leave(TweenState.Finished);
            _onEnd?.Invoke();
            _ended?.TrySetResult();
        }
    }

    /// <summary>Makes a finished part of a sequence ready for the sequence's next round.</summary>
    internal void Rewind()
    {
        if (_state == TweenState.Finished)
        {
            _state = TweenState.Playing;
            _owner?.Own(this);
        }

        _round = 0;
        ChangeRound(null, goesBack: false);
    }

    private protected void Lengthen(double seconds) => _length = Math.Max(_length, seconds);

    /// <summary>Ends one loop, at 1 or when reversed at 0, and starts the next.</summary>
    private protected virtual void ChangeRound(float? end, bool goesBack) { }

    private protected virtual void Show(float part) => _show?.Invoke(_curve?.Evaluate(part) ?? _ease.Apply(part));

    private void List()
    {
        if (!_listed)
        {
            _listed = true;
            AnimationStep.Current.Add(this, AnimationOrder.Tween);
            AnimationStep.Current.ShowThisFrame(this);
        }
    }

    private void Leave(TweenState state)
    {
        var wasPlaying = _state == TweenState.Playing;
        _state = state;
        _owner?.Disown(this);
        if (wasPlaying && state == TweenState.Stopped)
        {
            _ended?.TrySetResult();
        }
    }
}
