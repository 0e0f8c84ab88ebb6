/*
 * Gives developer scenes their common start, their way back to the boot menu and a question before
 * downloads are cleared. Derived controllers extend StartMe and must call the base, which uncovers
 * the scene.
 */
using Tempolane.Engine;

namespace Vay;

/// <summary>The controller of a developer's scene. Back leads to the boot menu.</summary>
public abstract class ToolSceneBase : UIMenuControllerBase
{
    /// <summary>
    /// Taken from the scene that the object stands in, so one class can serve several scenes.
    /// </summary>
    public override string SceneKey => Object.Scene?.Key ?? "";

    public override void OnPressBackKey()
    {
        if (TryLeave())
        {
            SceneSystem.Instance!.ChangeMainScene<Gpf.SceneBase>(SceneKeyDef.BootMenu, new UIMenuEntryParamBase());
        }
    }

    protected override void StartMe()
    {
        base.StartMe();
        Uncover();
    }

    protected async Task AskThenAsync(Action clearDownloads)
    {
        // The action runs only after a yes; otherwise the task just ends.
        if (await this.ConfirmAsync("TXT_UI@Debug_AskTitle", "TXT_UI@Debug_AskClearDownloads"))
        {
            clearDownloads();
        }
    }

    [Sample("AvatarTestSandBox")]
    [Sample("FileInstallerTest")]
    [Sample("InstallerTest")]
    [Sample("RemoteLoadingTest")]
    [Sample("SoundManagerTest")]
    [Sample("ModelViewer")]
    private static Task Sample(Preview preview) => preview.MainAsync<ToolSceneBase>();
}

/// <summary>A developer's scene that only shows itself.</summary>
public sealed class PlainToolScene : ToolSceneBase;
