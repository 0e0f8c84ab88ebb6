using System.Numerics;

namespace Tempolane.Engine;

/// <summary>What all controls share: they can be pressed, switched off, and show both.</summary>
public abstract class Control : Component, IPointerPress, IPointerRelease, IPointerEnter, IPointerLeave
{
    private PressMotion? _motion;
    private PointerEvent? _press;
    private bool _interactable = true;
    private bool _isDimmed;

    /// <summary>False shows the control faded and ignores input.</summary>
    [FromScene(Optional = true)]
    public bool Interactable
    {
        get => _interactable;
        set
        {
            if (_interactable != value)
            {
                _interactable = value;
                if (HasWoken)
                {
                    ShowState();
                }
            }
        }
    }

    /// <summary>Looks as if it were switched off, but takes every press, to say why it does no more.</summary>
    public bool IsDimmed
    {
        get => _isDimmed;
        set
        {
            _isDimmed = value;
            ShowState();
        }
    }

    /// <summary>False keeps the keyboard focus away; the control then needs another way for the keys.</summary>
    [FromScene(Optional = true)]
    public bool Focusable { get; set; } = true;

    /// <summary>Takes both clicks of a double click, as switches do, and buttons such as plus and minus. Without it they are one decision.</summary>
    [FromScene(Optional = true)]
    public bool CountsEveryPress { get; set; } = true;

    /// <summary>Shrinks a little while it is pressed.</summary>
    [FromScene(Optional = true)]
    public bool Springy { get; set; } = true;

    /// <summary>The graphic that loses its colour while the control is disabled; the one on its own object when none is named.</summary>
    [FromScene(Optional = true)]
    public Graphic? Face { get; set; }

    /// <summary>Held down by a finger.</summary>
    public bool IsPressed => _press != null;

    public ControlEvent<PointerEvent> Pressed { get; } = new();

    public ControlEvent<PointerEvent> Released { get; } = new();

    /// <summary>In view, enabled, interactable, and no group above forbids it.</summary>
    public bool CanAct => IsActiveAndEnabled && _interactable && AlphaGroup.AllowsControl(Transform);

    /// <summary>A file's fields are being set: nothing is checked or reported yet.</summary>
    protected bool IsLoading => Object == null || IsDormant;

    public virtual void OnPointerPress(PointerEvent pointer)
    {
        if (CanAct)
        {
            _press = pointer;
            Spring();
        }

        Pressed.Raise(pointer);
    }

    public virtual void OnPointerRelease(PointerEvent pointer)
    {
        Relax();
        Released.Raise(pointer);
    }

    /// <summary>The mouse lies over the control.</summary>
    public virtual void OnPointerEnter(PointerEvent pointer) => Light(CanAct);

    public virtual void OnPointerLeave(PointerEvent pointer) => Light(false);

    /// <summary>What lies under a point, as if no press had made the control smaller.</summary>
    internal SceneObject? CastAtRest(Vector2 point) => _motion != null ? _motion.CastAtRest(point) : UiRay.Cast(point);

    protected override void OnWake() => ShowState();

    /// <summary>Ends a press without a click.</summary>
    public void CancelPress()
    {
        if (_press != null)
        {
            EventSystem.TakeAway(_press);
        }
    }

    protected override void OnDisable()
    {
        CancelPress();
        Relax();
        Light(false);
    }

    protected override void OnDestroy()
    {
        Pressed.End();
        Released.End();
    }

    private void Light(bool lit)
    {
        if ((Face ?? Object.Get<Graphic>()) is { } face)
        {
            face.IsLit = lit;
        }
    }

    private void Relax()
    {
        if (IsPressed)
        {
            _press = null;
            Spring();
        }
    }

    private void Spring()
    {
        if (Springy)
        {
            (_motion ??= new PressMotion(this)).Follow();
        }
    }

    private void ShowState()
    {
        var isFull = _interactable && !_isDimmed;
        if ((Face ?? Object.Get<Graphic>()) is not { } face || face.IsFaded == !isFull)
        {
            return;
        }

        face.IsFaded = !isFull;
        Rect.Fade = isFull ? 1 : _interactable ? 0.62f : 0.5f;
        Rect.Canvas?.Redraw();
    }
}
