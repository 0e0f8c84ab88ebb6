using Tempolane.Engine;

namespace Vay;

public static class ButtonExtensions
{
    public static bool IsAvailableForBackKey(this Control button) => button.Enabled && button.Interactable && button.Object.IsActive;

    /// <summary>Lets go of a button that was held when the game was paused, without a click.</summary>
    public static void ResetPressStatus(this Control button)
    {
        button.CancelPress();
        EventSystem.Keyboard = null;
    }
}
