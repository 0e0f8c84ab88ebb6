using R3;
using Tempolane.Engine;

namespace Vay;

/// <summary>Times the presses of a button: long ones, short ones and held ones that repeat. Real time counts.</summary>
internal sealed class PressTimer : Component, IPointerPress, IPointerRelease
{
    /// <summary>A short press must count once, however fast a held button repeats.</summary>
    private const double FirstPause = 0.25;

    private readonly Subject<PointerEvent> _pressed = new();
    private readonly Subject<Unit> _held = new();
    private readonly Subject<Unit> _shortClicked = new();
    private readonly List<Repeat> _repeats = [];
    private double _pressedAt = double.NaN;
    private bool _isHoldReported;

    /// <summary>None while nobody asks for long presses.</summary>
    public float? HoldSeconds { get; set; }

    public float? ShortSeconds { get; set; }

    /// <summary>Every press, also of a button whose group forbids its clicks.</summary>
    public Observable<PointerEvent> Pressed => _pressed;

    public Observable<Unit> Held => _held;

    public Observable<Unit> ShortClicked => _shortClicked;

    /// <summary>How much of a long press is over, from 0 to 1; 0 again once it has counted.</summary>
    public float HoldShare => IsPressed && !_isHoldReported && HoldSeconds is > 0 and var seconds ? (float)((GameTime.RealNow - _pressedAt) / seconds) : 0;

    private bool IsPressed => !double.IsNaN(_pressedAt);

    public Observable<Unit> RepeatEvery(double seconds, Func<bool> isAccepted)
    {
        var repeat = new Repeat(seconds, isAccepted);
        _repeats.Add(repeat);
        return repeat.Ticks;
    }

    public void OnPointerPress(PointerEvent pointer)
    {
        _pressedAt = GameTime.RealNow;
        _isHoldReported = false;
        foreach (var repeat in _repeats)
        {
            repeat.Next = GameTime.RealNow;
            repeat.HasBegun = false;
        }

        pointer.WhenLetGo(() => _pressedAt = double.NaN);
        _pressed.OnNext(pointer);
    }

    public void OnPointerRelease(PointerEvent pointer)
    {
        // A touchpad's click may be over before the frame's update.
        RunRepeats(onlyFirst: true);
        var isShort = IsPressed && !pointer.OnlyHolds && GameTime.RealNow - _pressedAt <= ShortSeconds + 1e-6;
        _pressedAt = double.NaN;
        if (isShort)
        {
            _shortClicked.OnNext(Unit.Default);
        }
    }

    protected override void OnUpdate()
    {
        if (!IsPressed)
        {
            return;
        }

        if (!_isHoldReported && GameTime.RealNow - _pressedAt >= HoldSeconds - 1e-6)
        {
            _isHoldReported = true;
            _held.OnNext(Unit.Default);
        }

        RunRepeats(onlyFirst: false);
    }

    private void RunRepeats(bool onlyFirst)
    {
        foreach (var repeat in _repeats)
        {
            if (IsPressed && !(onlyFirst && repeat.HasBegun) && GameTime.RealNow >= repeat.Next - 1e-6 && repeat.IsAccepted())
            {
                repeat.Next = GameTime.RealNow + (repeat.HasBegun ? repeat.Seconds : Math.Max(FirstPause, repeat.Seconds));
                repeat.HasBegun = true;
                repeat.Ticks.OnNext(Unit.Default);
            }
        }
    }

    protected override void OnDestroy()
    {
        _pressed.OnCompleted();
        _held.OnCompleted();
        _shortClicked.OnCompleted();
        _repeats.ForEach(repeat => repeat.Ticks.OnCompleted());
    }

    private sealed class Repeat(double seconds, Func<bool> isAccepted)
    {
        public double Seconds { get; } = seconds;

        public Func<bool> IsAccepted { get; } = isAccepted;

        public Subject<Unit> Ticks { get; } = new();

        public double Next { get; set; }

        public bool HasBegun { get; set; }
    }
}
