using Tempolane.Engine;

namespace Vay;

// Shows what a server has to say.
public sealed partial class ZrnNetworkManager
{
    /// <summary>Shows a message of the server, which may name a word that it refused.</summary>
    public void ShowMessageDialog(string message, bool goToHome, string ngWord)
    {
        if (GlobalCanvasManager.Instance.Alive() is { } canvases)
        {
            canvases.InputGuard.Deactivate();
            canvases.TutorialRoot.Object.GetInChildren<ZRNTutorialNavigator>()?.TouchDetector.Object.SetActive(false);
        }

        Loop.Current.Post(() => ShowAsync(message, goToHome, ngWord).Forget("A message of the server"));
    }

    private async Task ShowAsync(string message, bool goToHome, string ngWord)
    {
        if (!obj.IsAlive())
        {
            obj = new SceneObject("Systemdialog");
        }

        // Put in as it is: what a player wrote is no format.
        var body = MasterManager.GetText(message);
        body = string.IsNullOrEmpty(ngWord) ? body : body.Replace("{0}", RichText.Literal(ngWord));
        var dialog = NewDialogManager.I.OpenEmergencyDialog().SetButton1(MasterManager.GetText("TXT_GEN@General_Error"), body, MasterManager.GetText("TXT_GEN@Error_OK"));
        await dialog.AwaitClosedAsync();
        if (goToHome)
        {
            BgmManager.Instance.Alive()?.StopBgm(unloadBank: false);
            GameInstance.GotoInitializeScene(isCacheClear: false);
        }
    }
}
