using System.Numerics;
using Tempolane.Engine;

namespace Vay;

/// <summary>
/// Lets the keyboard press the buttons of a panel: arrows go from one to the next, Enter presses the marked one, or the main one
/// while none is marked. Only what a finger could press now is pressed.
/// </summary>
public sealed class ButtonKeys : Component
{
    /// <summary>In the order in which they stand on the screen.</summary>
    [FromScene] private List<UIButton> _buttons;
    [FromScene(Optional = true)] private bool _lastIsMain;

    /// <summary>Laid around the button that the arrows have reached.</summary>
    [FromScene] private SceneObject _ring;
    private UIButton? _marked;
    private int _openedIn;

    protected override void OnEnable()
    {
        // The key that opened this panel must not press its buttons too.
        _openedIn = GameTime.Frame;
        Mark(null);
    }

    protected override void OnUpdate()
    {
        if (GameTime.Frame == _openedIn)
        {
            return;
        }

        if (Input.WentDown(Key.Return) || Input.WentDown(Key.KeypadEnter))
        {
            if (Present() is { } button)
            {
                EventSystem.Click(button.Object);
            }
        }
        else if (Input.WentDown(Key.Right) || Input.WentDown(Key.Down))
        {
            Step(1);
        }
        else if (Input.WentDown(Key.Left) || Input.WentDown(Key.Up))
        {
            Step(-1);
        }
    }

    private static bool IsWithinReach(UIButton button)
    {
        if (!button.CanAct)
        {
            return false;
        }

        var middle = button.Rect.ToWorldPoint(new Vector3(button.Rect.Area.Center, 0));
        return EventSystem.FindHandler<IPointerClick>(UiRay.Cast(new Vector2(middle.X, middle.Y))) == button.Object;
    }

    private UIButton? Present()
    {
        if (_marked != null && IsWithinReach(_marked))
        {
            return _marked;
        }

        return _lastIsMain ? _buttons.FindLast(IsWithinReach) : _buttons.Find(IsWithinReach);
    }

    private void Step(int direction)
    {
        if (Present() is not { } from)
        {
            return;
        }

        var open = _buttons.FindAll(IsWithinReach);
        Mark(open[Math.Clamp(open.IndexOf(from) + direction, 0, open.Count - 1)]);
    }

    private void Mark(UIButton? button)
    {
        _marked = button;
        _ring.SetActive(button != null);
        if (button != null)
        {
            _ring.Transform.SetParent(button.Transform, keepWorldPlace: false);
            _ring.Rect.Stretch(-9, -9, -9, -9);
        }
    }
}
