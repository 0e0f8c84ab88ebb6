/*
 * Runs the support screen, joining the code header, the supported players and the dialog for
 * entering a code. StartMe binds the buttons and hides the canvas; SetupAsync, called by the hub
 * with the server's answer, fills the parts and reveals it. The two may run in either order, since
 * SetupAsync waits for StartMe to finish. The avatar manager holds the slots, which the input
 * dialog shares.
 */
using PBAApiSupportInfo;
using PBCommonSupport;
using Tempolane.Engine;

namespace Vay;

/// <summary>The player's support code, and the up to five players that the player supports.</summary>
public sealed class ZRNFriendSupportSceneController : SocialChildScene
{
    [FromScene] private UIButton _howToButton;
    [FromScene] private UIButton _codeInputButton;
    [FromScene] private ZRNFriendSupportPlayerInfo _playerInfo;
    [FromScene] private ZRNFriendSupportCodeInputDialog _codeInputDialog;
    [FromScene] private ZRNFriendSupportAvatarInfoManager _supportAvatarManager;
    [FromScene] private Canvas _canvas;

    private bool _isInited;

    public async Task SetupAsync(PBAApiSupportInfoResp response)
    {
        if (!_isInited)
        {
            // Filling the header before StartMe would be undone in part, as StartMe hides the
            // canvas and the input button again.
            await Wait.Until(() => _isInited, DestroyToken);
        }

        _playerInfo.Setup(response.SupportCode, response.SupporterCount);
        // The manager gets the refresh as a callback, so that the input button can follow later
        // changes to the slots. The direct call below sets its first state.
        _supportAvatarManager.Setup(response.SupportPlayerList, RefreshInputButton);
        RefreshInputButton();
        _canvas.Enabled = true;
        if (TutorialModel.Get(TutorialID.FriendSupport) is { Passed: false } tutorial)
        {
            await Wait.Frame(DestroyToken);
            await TutorialHelper.ShowHowToDialog(Object, tutorial, canCloseReachedLastPage: true).AwaitClosedAsync(DestroyToken);
            // If the screen is destroyed while the tutorial shows, this throws, so the tutorial is
            // not marked as passed and will be offered again.
            DestroyToken.ThrowIfCancellationRequested();
            tutorial.Pass().Forget("Passing the support tutorial");
        }

        // Reached only after the tutorial has closed, so the screen does not count as opened while
        // it is showing.
        _sceneState = SceneState.Opened;
    }

    protected override void StartMe()
    {
        base.StartMe();
        _canvas.Enabled = false;
        _codeInputButton.WhenClicked(() => NewDialogManager.I.OpenDialogOverlay(_codeInputDialog, Object).Setup(_supportAvatarManager));
        _codeInputButton.SetActive(false);
        _playerInfo.Init();
        _howToButton.WhenClicked(() => TutorialHelper.ShowHowToDialog(Object, (int)TutorialID.FriendSupport, canCloseReachedLastPage: false));
        _isInited = true;
    }

    /// <summary>
    /// Hides the way to the input dialog once the slots are full. The dialog checks the same limit
    /// again after the server has answered.
    /// </summary>
    private void RefreshInputButton() => _codeInputButton.SetActive(_supportAvatarManager.Count < FriendSupportConstant.SUPPORT_MAX);

    [Sample("ZRNFriendSupport")]
    private static async Task Sample(Preview preview)
    {
        var screen = await preview.OverHomeAsync<ZRNFriendSupportSceneController>();
        var supported = SamplePlayers.Take(3).Select(player =>
            new SupportPlayer { PlayerId = player.PlayerId, PlayerName = player.PlayerName, AvatarInfo = player.AvatarInfo, LastLoginDt = ServerDateTime.UtcNowSeconds - 7200 });
        screen.SetupAsync(new() { SupportCode = "S1001", SupporterCount = 2, SupportPlayerList = { supported } }).Forget();
    }
}
