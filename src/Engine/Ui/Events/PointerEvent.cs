using System.Numerics;

namespace Tempolane.Engine;

/// <summary>A finger (or the mouse) from its press to its release, as the handlers see it.</summary>
public sealed class PointerEvent
{
    /// <summary>0 is the mouse, fingers on a touch screen count from 1.</summary>
    public int Finger { get; init; }

    /// <summary>Pixels from the lower left corner of the window.</summary>
    public Vector2 Position { get; set; }

    /// <summary>How far the pointer moved since the last event.</summary>
    public Vector2 Delta { get; set; }

    public Vector2 PressPosition { get; set; }

    /// <summary>When it happened, on the clock of <see cref="GameTime.RealNow"/>.</summary>
    public double Time { get; set; }

    /// <summary>Turns of the wheel.</summary>
    public Vector2 Scroll { get; set; }

    /// <summary>The object that was pressed and receives the release.</summary>
    public SceneObject? Pressed { get; internal set; }

    /// <summary>The object that is dragged.</summary>
    public SceneObject? Dragged { get; internal set; }

    /// <summary>The topmost object under the pointer.</summary>
    public SceneObject? Over { get; internal set; }

    /// <summary>A drag began since the press, so the release is no click.</summary>
    public bool HasDragged { get; internal set; }

    public bool IsDragging { get; internal set; }

    /// <summary>The second press of a double click, on a button that takes only the first: it can be held, but its release does nothing.</summary>
    public bool OnlyHolds { get; internal init; }

    internal SceneObject? ClickTarget { get; set; }

    private Action? _letGo;
    private bool _isLetGo;

    internal SceneObject? DragTarget { get; set; }

    /// <summary>Somebody waits for the end of the hold.</summary>
    internal bool IsHolding => _letGo != null;

    /// <summary>
    /// Ends what acts while something is held. Called once, as soon as the finger or key is let go or slides off, when a drag
    /// or another window takes it, and when what was pressed is hidden or covered.
    /// </summary>
    public void WhenLetGo(Action end)
    {
        if (_isLetGo)
        {
            end();
        }
        else
        {
            _letGo += end;
        }
    }

    /// <summary>The pointer in the space of a rectangle, seen from its pivot.</summary>
    public Vector2 In(RectTransform rect) => UiRay.ToLocal(rect, Position);

    internal void LetGo()
    {
        (_isLetGo, var ends, _letGo) = (true, _letGo, null);
        foreach (var end in ends?.GetInvocationList() ?? [])
        {
            try
            {
                ((Action)end)();
            }
            catch (Exception failure)
            {
                Log.Error("What was held could not end", failure);
            }
        }
    }
}
