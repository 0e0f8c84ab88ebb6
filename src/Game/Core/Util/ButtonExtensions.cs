using System.Numerics;
using Tempolane.Engine;

namespace Vay;

public static class ButtonExtensions
{
    private static readonly Vector2 FarOutside = new(-100000);

    public static bool IsAvailableForBackKey(this Control button) => button.Enabled && button.Interactable && button.Object.IsActive;

    /// <summary>Lets go of a button that was held when the game was paused, without a click.</summary>
    public static void ResetPressStatus(this Control button)
    {
        EventSystem.SendRelease(button.Object, FarOutside);
        EventSystem.Keyboard = null;
    }
}
