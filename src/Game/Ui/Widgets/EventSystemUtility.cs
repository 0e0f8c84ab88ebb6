using Tempolane.Engine;

namespace Vay;

/// <summary>Clicks sent from code, which take a button's own path.</summary>
public static class EventSystemUtility
{
    public static void Click(Button? button) => button.Alive()?.OnPointerClick(new PointerEvent());

    /// <summary>Clicks a button for whoever has pressed something else that stands for it, wherever the button itself lies.</summary>
    public static bool ClickIfEnabled(Button? button)
    {
        if (button.Alive() is not { Enabled: true, Interactable: true, Object.IsActive: true })
        {
            return false;
        }

        Click(button);
        return true;
    }

    /// <summary>Clicks a button that a finger could press now: enabled, and with nothing over it, such as the guard of a screen that waits.</summary>
    public static bool ClickIfUsable(Button? button) => button.IsAlive() && UiRay.Reaches(button.Rect) && ClickIfEnabled(button);

    /// <summary>Return in a field also presses the button that sends what was written. As long as there is nothing to send, the field keeps the keyboard.</summary>
    public static void SubmitsWith(this TextField field, Button button) => field.Submitted.Add(() =>
    {
        if (!ClickIfUsable(button))
        {
            KeyboardFocus.Set(field.Object);
            field.BeginEditing();
        }
    });
}
