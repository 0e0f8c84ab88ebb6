using System.Numerics;
using Tempolane.Engine;

namespace Vay.Ingame;

/// <summary>
/// Folds fingers, mouse and keys into what the two hands do. Notes see every press and release at its own moment:
/// <see cref="Take"/> follows an input, <see cref="Read"/> tells what the hands do since the last time.
/// </summary>
public sealed partial class IngameInputManager
{
    private readonly InputInfo _inputInfo = new();
    private FlickGestureDescriptor _flickGestureDescriptor_NonBegan = new(0, 0);
    private FlickGestureDescriptor _flickGestureDescriptor_Began = new(0, 0);

    /// <summary>For those who do not ask themselves: hears what the hands do, also when they do nothing.</summary>
    public event Action<IInputInfo>? InputEvent;

    /// <summary>The note that decides how the screen is split between the hands.</summary>
    public NoteData? _noteNow { get; set; }

    /// <summary>No note hears the hands: the song has not begun, or stands still.</summary>
    public bool IsResting { get; private set; } = true;

    /// <summary>Thresholds that are not given come from the tables.</summary>
    public void Initialize(FlickGestureDescriptor? nonBeganDescriptor, FlickGestureDescriptor? BeganDescriptor)
    {
        _flickGestureDescriptor_NonBegan = nonBeganDescriptor ?? new(CommonInfoModel.GetFloat("FLICKDESC_NONBEGAN_FLICKTIME"), CommonInfoModel.GetFloat("FLICKDESC_NONBEGAN_MINDISTANCE"));
        _flickGestureDescriptor_Began = BeganDescriptor ?? new(CommonInfoModel.GetFloat("FLICKDESC_BEGAN_FLICKTIME"), CommonInfoModel.GetFloat("FLICKDESC_BEGAN_MINDISTANCE"));
        SetUpFingers();
    }

    /// <summary>Tells at once what happened in the whole frame.</summary>
    public void Tick()
    {
        var events = Input.Events;
        for (var i = 0; i < events.Count; i++)
        {
            Take(events[i]);
        }

        Raise();
    }

    public void Raise()
    {
        var info = Read();
        InputEvent?.Invoke(info);
    }

    /// <summary>What the hands have done since the last time, and what they hold. Each call fills the same object.</summary>
    public IInputInfo Read()
    {
        _inputInfo._type = _noteNow?.InputType ?? _inputInfo._type;
        _inputInfo.Reset();
        foreach (var finger in _fingers)
        {
            if (finger.HasNews || finger.IsDown)
            {
                Fold(finger);
            }
        }

        _inputInfo.FingerId = _lastFinger;
        _lastFinger = -1;
        return _inputInfo;
    }

    private void Fold(Finger finger)
    {
        var hand = _inputInfo.GetInputStatus(finger.Position);
        hand.OnPressed |= finger.WentDown;
        hand.Pressing |= finger.IsDown || finger.WentDown;
        hand.OnReleased |= finger.WentUp;
        if (finger.Flick.OnFlicked_NonBegan || finger.Flick.OnFlicked_Began)
        {
            var flicking = _inputInfo.GetInputStatus(finger.Flick.Position);
            flicking.OnFlicked_NonBegan |= finger.Flick.OnFlicked_NonBegan;
            flicking.OnFlicked_Began |= finger.Flick.OnFlicked_Began;
            flicking.FlickAngle = finger.Flick.Angle;
        }

        finger.ForgetNews();
    }
}
