using PBCommonObject;
using Tempolane.Engine;

namespace Vay;

/// <summary>Tells the player about rewards that the server has paid.</summary>
internal static class RewardAnnouncements
{
    /// <summary>Shows one reward or a list of several, and waits until the dialog has closed.</summary>
    public static Task ShowItemsAsync(this Component owner, IReadOnlyList<CommonObject> items) => items.Count switch
    {
        0 => Task.CompletedTask,
        1 => owner.ShowAsync(NewDialogManager.I.OpenItemGetDialog(owner.Object), dialog => dialog.SetItem(items[0], isNewLine: false)),
        _ => owner.ShowAsync(NewDialogManager.I.OpenItemGetAllDialog(owner.Object), dialog => dialog.Setup(items)),
    };

    /// <summary>Fills a dialog and waits until it has closed. Cancelled when the owner is destroyed.</summary>
    public static async Task ShowAsync<T>(this Component owner, T? dialog, Action<T> setup) where T : BaseDialog
    {
        if (dialog != null)
        {
            setup(dialog);
            await dialog.AwaitClosedAsync(owner.DestroyToken);
        }

        owner.DestroyToken.ThrowIfCancellationRequested();
    }
}
