using Tempolane.Engine;

namespace Vay;

/// <summary>Keys that play along with music, and so leave the focus alone.</summary>
public static class PlayedKeys
{
    /// <summary>Gives the keys to the owner while the condition holds. A dialog that asks something gets them back.</summary>
    public static void TakeKeysWhile(this Component owner, Func<bool> condition) =>
        KeyboardFocus.SuspendWhile(owner, () => condition() && NewDialogManager.I.Alive() is not { AnyShowingDialog: true });
}
