using System.Numerics;
using Tempolane.Engine;

namespace Vay.Ingame;

public sealed partial class IngameInputManager
{
    private const int FirstKeyFinger = Input.MostFingers;

    private readonly List<LiveKey> _keys = [];
    private Finger[] _fingers = [];
    private int _lastFinger = -1;

    /// <summary>
    /// The song stops for the hands, which may now do what they like. Nothing of it reaches the notes: until <see cref="GoOn"/>
    /// they know the hands as they are at this moment.
    /// </summary>
    public void Rest()
    {
        if (!IsResting)
        {
            IsResting = true;
            Array.ForEach(_fingers, static finger => finger.Leave());
        }
    }

    /// <summary>The song goes on: what the hands hold now is compared with what they held when it stopped.</summary>
    /// <returns>Whether notes have to hear of a difference.</returns>
    public bool GoOn()
    {
        if (!IsResting)
        {
            return false;
        }

        IsResting = false;
        SeeWhatIsHeld();
        var time = GameTime.RealNow - GameTime.RealDelta;
        foreach (var finger in _fingers)
        {
            finger.Return(time);
        }

        // A flick key that came down meanwhile flicks, as always.
        foreach (var key in _keys)
        {
            if (_fingers[key.Finger].WentDown)
            {
                Press(key, time);
            }
        }

        return Array.Exists(_fingers, static finger => finger.HasNews);
    }

    /// <summary>Follows an input.</summary>
    /// <returns>Whether notes have to hear of it at its own moment; a finger that merely moves can wait.</returns>
    public bool Take(in InputEvent input)
    {
        switch (input.Kind)
        {
            case InputKind.PointerDown:
                return Press(input.Finger, input.Position, input.Time);
            case InputKind.PointerMove:
                return _fingers[input.Finger] is { IsDown: true } moving && moving.Move(input.Position, input.Time);
            case InputKind.PointerUp or InputKind.PointerCancel:
                return Lift(input.Finger, input.Position, input.Time);
            case InputKind.KeyDown when !input.IsRepeat && FindKey(input.Place) is { } key:
                return Press(key, input.Time);
            case InputKind.KeyUp when FindKey(input.Place) is { } key:
                return Lift(key.Finger, _fingers[key.Finger].Position, input.Time);
            default:
                return false;
        }
    }

    /// <summary>Far enough for a flick, in pixels.</summary>
    private float FlickWay =>
        2 * Math.Max(_flickGestureDescriptor_Began.MinimumDistance, _flickGestureDescriptor_NonBegan.MinimumDistance) / 2.54f * Input.DotsPerInch;

    private void SetUpFingers()
    {
        _keys.Clear();
        var keys = IngameSettingsAsset.UseAsset?.Keys ?? new LiveKeys();
        AddKeys(keys.Left, isLeft: true, flicks: false);
        AddKeys(keys.Right, isLeft: false, flicks: false);
        AddKeys(keys.LeftFlick, isLeft: true, flicks: true);
        AddKeys(keys.RightFlick, isLeft: false, flicks: true);
        _fingers = new Finger[FirstKeyFinger + _keys.Count];
        for (var id = 0; id < _fingers.Length; id++)
        {
            _fingers[id] = new Finger(new FlickGesture(_flickGestureDescriptor_NonBegan, _flickGestureDescriptor_Began));
        }
    }

    private void AddKeys(List<Key> keys, bool isLeft, bool flicks)
    {
        foreach (var key in keys)
        {
            _keys.Add(new LiveKey(key, FirstKeyFinger + _keys.Count, isLeft, flicks, this));
        }
    }

    private LiveKey? FindKey(Key key)
    {
        foreach (var known in _keys)
        {
            if (known.Key == key)
            {
                return known;
            }
        }

        return null;
    }

    private bool Press(LiveKey key, double time)
    {
        Press(key.Finger, key.Start, time);
        if (key.Flicks)
        {
            _fingers[key.Finger].Move(key.Start + new Vector2(0, FlickWay), time);
        }

        return true;
    }

    private bool Press(int id, Vector2 position, double time)
    {
        _lastFinger = id;
        _fingers[id].Press(position, time);
        return true;
    }

    private bool Lift(int id, Vector2 position, double time)
    {
        if (!_fingers[id].IsDown)
        {
            return false;
        }

        _lastFinger = id;
        _fingers[id].Lift(position, time);
        return true;
    }

    /// <summary>What was held when this frame began, also on a button that has gone.</summary>
    private void SeeWhatIsHeld()
    {
        Array.ForEach(_fingers, static finger => finger.IsDown = false);

        foreach (var touch in Input.Touches)
        {
            if (touch.Phase != TouchPhase.Began)
            {
                _fingers[touch.Finger].Hold(touch.Position);
            }
        }

        foreach (var key in _keys)
        {
            if (Input.WentUp(key.Key) || (Input.IsDown(key.Key) && !Input.WentDown(key.Key)))
            {
                _fingers[key.Finger].Hold(key.Start);
            }
        }
    }

    /// <summary>A key that presses as a finger in a corner, which belongs to the same hand however the screen is split.</summary>
    private sealed record LiveKey(Key Key, int Finger, bool IsLeft, bool Flicks, IngameInputManager Manager)
    {
        public Vector2 Start => IsLeft
            ? new Vector2(0, Canvas.ScreenSize.Y - (Flicks ? Manager.FlickWay : 0))
            : new Vector2(Canvas.ScreenSize.X, 0);
    }

    private sealed class Finger(FlickGesture flick)
    {
        private bool _wasDown;

        public FlickGesture Flick { get; } = flick;
        public Vector2 Position { get; private set; }
        public bool IsDown { get; set; }
        public bool WentDown { get; private set; }
        public bool WentUp { get; private set; }
        public bool HasNews => WentDown || WentUp || Flick.OnFlicked_Began || Flick.OnFlicked_NonBegan;

        public void Press(Vector2 position, double time)
        {
            (Position, IsDown, WentDown) = (position, true, true);
            Flick.AddTouchData(new TouchData(position, time), FlickGesture.GesturePhase.Start);
        }

        /// <returns>Whether it flicked.</returns>
        public bool Move(Vector2 position, double time)
        {
            Position = position;
            Flick.AddTouchData(new TouchData(position, time), FlickGesture.GesturePhase.Touching);
            return Flick.OnFlicked_Began || Flick.OnFlicked_NonBegan;
        }

        public void Lift(Vector2 position, double time)
        {
            (Position, IsDown, WentUp) = (position, false, true);
            Flick.AddTouchData(new TouchData(position, time), FlickGesture.GesturePhase.Release);
        }

        public void Leave() => _wasDown = IsDown;

        /// <summary>A finger that is back may have come down in another place: its way there is no flick.</summary>
        public void Return(double time)
        {
            (WentDown, WentUp) = (IsDown && !_wasDown, _wasDown && !IsDown);
            Flick.AddTouchData(new TouchData(Position, time), FlickGesture.GesturePhase.Start);
        }

        public void Hold(Vector2 position) => (Position, IsDown) = (position, true);

        public void ForgetNews()
        {
            WentDown = WentUp = false;
            Flick.ClearFlick();
        }
    }
}
