using R3;
using Tempolane.Engine;

namespace Vay.Ingame;

/// <summary>Tells the player that a live cannot be played, and leads home.</summary>
internal static class CannotPlayNotice
{
    private const string CannotPlayText = "TXT_SYS@Ingame_CannotPlay";

    public static void Show(Component live)
    {
        // A run would match again when the server gives this room up, and pay for it every time.
        AutoLiveManager.Instance.Alive()?.FinishAutoLive();
        if (TransitionManager.FindTransition<FadeTransition>() is { } fade)
        {
            TransitionManager.InAsync(fade)?.Subscribe();
        }

        GlobalCanvasManager.Instance.Alive()?.InputGuard.Deactivate();
        if (!NewDialogManager.Exists)
        {
            return;
        }

        var dialog = NewDialogManager.I!.OpenEmergencyDialog();
        dialog.SetButton1("", MasterManager.GetText(CannotPlayText), MasterManager.GetText("TXT_SYS@Button_ToHome"));
        dialog.OnCloseEnd.Subscribe(_ => GameInstance.Instance?.GotoHomeMenuScene(NeedCheckDownload: false, isTutorialEnd: true)).AddTo(live);
    }
}
