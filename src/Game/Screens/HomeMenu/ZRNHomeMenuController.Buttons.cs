/*
 * Decides which of the home's controls can be used and what the back key does. Controls is built
 * once from the scene's buttons and banner blocks, while Locks is a new snapshot of the room,
 * song, tutorial and cover states at each read. SetupButtons connects the clicks to their
 * handlers. The back key tries the header, then the room's header, and last asks whether to quit.
 */
using R3;
using Tempolane.Engine;

namespace Vay;

// Which controls can be used, and the back key.
public sealed partial class ZRNHomeMenuController
{
    [FromScene] private UIButton _showGetPresentButton;
    [FromScene] private UIButton _showMissionButton;
    [FromScene] private UIButton _showHighlightButton;
    [FromScene] private UIButton _showTimelineButton;
    [FromScene] private UIButton _toFriendButton;
    [FromScene] private UIButton _toPlayLogButton;
    [FromScene] private UIButton _toLiveStreamingButton;
    [FromScene] private Graphic _eventBannerBlock;
    [FromScene(Optional = true)] private Graphic? _finaleBannerBlock;
    [FromScene] private Graphic _informationBlock;

    /// <summary>A set bit disables its controls.</summary>
    [Flags]
    public enum ButtonDisableFlag : uint
    {
        None = 0,
        HeaderLevel = 0x1,
        HeaderBoost = 0x2,
        HeaderBitMoney = 0x4,
        HeaderConfig = 0x8,
        HeaderBack = 0x10,
        MainMenuLive = 0x100,
        MainMenuNotLive = 0x200,
        SubMenu = 0x1000,
        Banner = 0x2000,
        IdRoomHeader = 0x10000,
        InviteNotice = 0x20000,
        All = 0xFFFFFFFF,
    }

    /// <summary>
    /// True when the two masks share no bit. With HeaderBoost and MainMenuLive disabled, flag is
    /// 0x102: checking 0x2 gives false, checking 0x1000 gives true.
    /// </summary>
    public static bool IsFlagButtonInteractable(uint flag, uint checkFlag) => (flag & checkFlag) == 0;

    private HomeControls Controls => field ??= new HomeControls(
        _mainMenu, [_showGetPresentButton, _showMissionButton, _showHighlightButton, _showTimelineButton, _toFriendButton, _toPlayLogButton, _toLiveStreamingButton], _toLiveStreamingButton,
        _eventBannerBlock, _finaleBannerBlock, _informationBlock);

    /// <summary>
    /// A stored copy goes stale as soon as a sequence or a panel changes, so read it anew.
    /// IsStageCovered is wider than HasScreenOver: it also holds while MenuState is not Home or a
    /// panel is open.
    /// </summary>
    private HomeLocks Locks => new(
        HomeRoom.CurrentTeamType, _idRoomSongSequence, HomeRoom.HasSelectedRoomSong, HomeRoom.HasLetsPlayRole, _letsPlaySongSequence,
        _isTutorial, HasScreenOver, IsStageCovered: HasScreenOver || MenuState != ZRNGrandMenuEnum.Home || HasOpenPanel);

    private bool HasOpenPanel => Array.Exists(Panels, static panel => panel.IsOpen);

    private static bool HasScreenOver => Scenes.GetLatestSceneKey() != SceneKeyDef.HomeMenu;

    public override void OnPressBackKey()
    {
        // The key is ignored until the home is idle, again on the way into a live, over a scene
        // outside MenuSceneKeys, and without a header.
        if (_homeSequence != HomeSeq.Idle || !HomeScreens.MenuSceneKeys.Contains(GetLatestUIMenuControllerSceneKey()) || CommonUIManager.Instance?.OutgameHeader is not { } header)
        {
            return;
        }

        // A visible back button takes the key whatever the song sequences are. Without one both
        // must be idle, so the key cannot lead to quitting while a song is being arranged.
        if (header.IsBackButtonShowing)
        {
            header.OnPressBackKeyMethod();
        }
        else if (MenuState == ZRNGrandMenuEnum.Home && _letsPlaySongSequence == LetsPlaySongSeq.Idle && _idRoomSongSequence == IDRoomSongSeq.Idle)
        {
            if (CommonUI.IDRoomHeader is { Object.IsActive: true } roomHeader)
            {
                roomHeader.OnPressBackKeyMethod();
            }
            else
            {
                Back().Forget("Asking to quit");
            }
        }
    }

    private void SetupButtons()
    {
        _eventBannerView.Button.OnAcceptedClickAsObservable().Subscribe(_ => OnEventBannerClicked()).AddTo(this);
        // Without a finale button the whole chain is skipped, the subscription included.
        _eventBannerView.FinaleButton?.OnAcceptedClickAsObservable().Subscribe(_ => NewDialogManager.I.OpenUserdataCreateDialog(Object)).AddTo(this);
        _toLiveStreamingButton.SetActive(ZRNLiveStreamingSceneController.HasLinks);

        // Without a server the hub has little more to offer than the play log.
        _toFriendButton.SetActive(!DebugSettingsAsset.IsOffline);
        _toPlayLogButton.SetActive(DebugSettingsAsset.IsOffline);
        _toFriendButton.WhenClicked(ShowHubAsync);
        _toPlayLogButton.WhenClicked(ShowPlayLogAsync);
    }

    private async Task Back()
    {
        UIButton.PlaySE(SystemSe.Open);
        // Whoever goes home by Escape often presses it once more.
        if (await this.ConfirmAsync(AppConst.Text.TitleConfirm, "TXT_UI@Home_QuitApplication", isFinal: true))
        {
            GameExit.Quit();
        }
    }
}
