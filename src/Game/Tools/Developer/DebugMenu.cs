/*
 * Handles the menu buttons that switch debug aids, copy the player's ID or lead to the boot menu.
 * Most actions flip a state on another object, and several then hide the menu so that the result
 * can be seen. The class shares its active state and the _reopens flag with the actions that
 * change data, which hide the menu while they ask.
 */
using System.Globalization;
using Tempolane.Engine;

namespace Vay;

/// <summary>The developer's menu over any screen: one button for each debug action.</summary>
public sealed partial class DebugMenu : Component
{
    /// <summary>
    /// In real seconds; limits how long a sample that never finishes can hold up the way to the
    /// boot menu.
    /// </summary>
    private const double LongestSampleWait = 10;

    [FromScene] private RichText _debugLoggerButtonText;
    [FromScene] private SceneObject _profilerObject;
    [FromScene] private ErrorLogHud _exceptionLogHud;
    [FromScene] private DLListDebug _dLList;
    [FromScene] private DebugLogger _debugLogger;
    [FromScene] private SceneObject _jsonViewer;
    [FromScene] private RichText _inGamePreviewText;
    [FromScene] private Button _serverDataButton;

    public void ToggleActive() => Flip(Object);

    public void BackToBootMenu()
    {
        // Stops a data action that is still waiting for its answer from opening the menu again
        // over the boot menu.
        _reopens = false;
        EnterBootMenuAsync().Forget("The way to the boot menu");
        Object.SetActive(false);
    }

    public void ToggleProfilerActive() => Flip(_profilerObject);

    /// <summary>
    /// The HUD and the download list are never both left on by these buttons: flipping one always
    /// turns the other off. With the list on, this gives HUD on, list off.
    /// </summary>
    public void ToggleExceptionLogHudActive()
    {
        (_exceptionLogHud.Shows, _dLList.Shows) = (!_exceptionLogHud.Shows, false);
        Object.SetActive(false);
    }

    public void ShowDLFileList()
    {
        (_dLList.Shows, _exceptionLogHud.Shows) = (!_dLList.Shows, false);
        Object.SetActive(false);
    }

    public void ClearExceptionLog() => _exceptionLogHud.ClearLog();

    public void ToggleDebugLoggerActive()
    {
        // Flipped first, since the caption names what the next press will do.
        _debugLogger.Enabled = !_debugLogger.Enabled;
        _debugLoggerButtonText.Text = _debugLogger.Enabled ? "DebugLogger\nDeactivate" : "DebugLogger\nActivate";
    }

    public void DeleteLogFiles() => _debugLogger.DeleteLogFiles();

    public void GotoStoryScene() => Object.SetActive(false);

    public void DoTutorialComplete() { }

    public void CopyPlayerID() => Toast.Copy(PlayerController.PlayerId.ToString(CultureInfo.InvariantCulture));

    public void JsonView() => Flip(_jsonViewer);

    protected override void OnFirstFrame()
    {
        // The mixer has no preview connection to an authoring tool.
        _inGamePreviewText.Object.SetActive(false);
        // Copying server data needs a connection, so the button is dead where the settings forbid
        // online use.
        _serverDataButton.Interactable = DebugSettingsAsset.AllowsOnline;
    }

    private static void Flip(SceneObject target) => target.SetActive(!target.ActiveSelf);

    private async Task EnterBootMenuAsync()
    {
        // WhenAny doesn't rethrow, so even a failed sample lets the scene change go on. Changing
        // scene during a sample's steps would disturb it, hence the wait.
        await Task.WhenAny(DeveloperTools.OpeningSample, Wait.RealSeconds(LongestSampleWait, DestroyToken));
        await SceneSystem.Instance!.ChangeMainSceneAsync<Gpf.SceneBase>(SceneKeyDef.BootMenu, new UIMenuEntryParamBase());
    }
}
