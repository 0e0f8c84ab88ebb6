/*
 * Sets up the shared overlays and the four panels for presents, missions, news and the timeline,
 * and handles the clicks that open them. The Panels table joins each panel with its way to close,
 * its notice mark and the condition for that mark, so closing, hiding and marking run over one
 * list. SetupScreensAsync calls SetupCommonUIs, SetupSubScreens and SetupMessageReceives in that
 * order. Marks are refreshed after a panel closes, while messages report when another scene has
 * unloaded and the home is in front again.
 */
using R3;
using Tempolane.Engine;

namespace Vay;

// The shared overlays, the panels that open inside the home, and their notice marks.
public sealed partial class ZRNHomeMenuController
{
    /// <summary>
    /// Passed as the tab type when the missions open from the home's own button, where no tab was
    /// chosen.
    /// </summary>
    private const int KeepMissionTab = -1;

    [FromScene] private ZRNGetPresentController _getPresentScreen;
    [FromScene] private ZRNMissionScreenController _missionScreen;
    [FromScene] private ZRNHighlightScreenController _highlightScreen;
    [FromScene] private ZRNTimelineScreenController _timelineScreen;
    [FromScene] private SceneObject _highlightNoticeObject;
    [FromScene] private SceneObject _presentNoticeObject;
    [FromScene] private SceneObject _missonNoticeObject;
    [FromScene] private SceneObject _timelineNoticeObject;
    [FromScene] private ZRNFreePostRootParam _freeRootParam;

    /// <summary>
    /// The order counts: CloseSubScreens tries the panels from the top. A new panel needs an entry
    /// here to be closed, hidden at the start and marked.
    /// </summary>
    private HomePanel[] Panels => field ??=
    [
        new(_getPresentScreen, _getPresentScreen.Close, _presentNoticeObject, static () => PlayerController.Player.PlayerInfoUseCase.PresentBoxCount > 0),
        new(_missionScreen, _missionScreen.Close, _missonNoticeObject, () => _missionScreen.CheckHomeMenuNotice()),
        new(_highlightScreen, _highlightScreen.Close, _highlightNoticeObject,
            static () => PlayerController.Player.PlayerInfoUseCase.PlayerInformationInfo?.InformationInfoList.Any(info => info.NoReadCount > 0) == true),
        new(_timelineScreen, _timelineScreen.Close, _timelineNoticeObject, static () => PlayerController.Player.PlayerInfoUseCase.TimelineNotReadCount > 0),
    ];

    public void OpenMissionScreen(int tabType) => _missionScreen.Open(tabType);

    public void OnClickPresents() => IfAccepted(_showGetPresentButton, _getPresentScreen.Open);

    public void OnClickMissions() => IfAccepted(_showMissionButton, () => OpenMissionScreen(KeepMissionTab));

    public void OnClickTimeline() => IfAccepted(_showTimelineButton, _timelineScreen.Open);

    public void OnClickLiveStreaming() => IfAccepted(_toLiveStreamingButton, () => this.LoadOverAsync<Gpf.SceneBase>(SceneKeyDef.LiveStreaming).Forget("Opening the streaming links"));

    public void OnClickNews() => IfAccepted(_showHighlightButton, () =>
    {
        // Offline the missing server is announced, but the news screen opens all the same.
        if (DebugSettingsAsset.IsOffline)
        {
            Messages.Publish(new Network.NoServerMessage("/pbaapi/informationTable"));
        }

        News.OpenHighLightScreenAsync(ZRNHighlightScreenController.Tab.Game, isHighLightAutoOpen: false).Forget("Opening the news");
    });

    /// <summary>Closes the first open panel; false when none is open.</summary>
    public bool CloseSubScreens() => Array.Exists(Panels, static panel => panel.TryClose());

    public void UpdateNoticeMark()
    {
        // Offline the conditions are not evaluated, and the marks stay as they are.
        if (!DebugSettingsAsset.IsOffline)
        {
            Array.ForEach(Panels, static panel => panel.UpdateMark());
        }
    }

    /// <summary>Clicks that the scene file binds skip the button's own guard check and sound.</summary>
    private static void IfAccepted(UIButton button, Action open)
    {
        if (!GlobalGuard.IsActive)
        {
            UIButton.PlaySE(button);
            open();
        }
    }

    private void SetupCommonUIs()
    {
        CommonUI.CreateOutgameHeader().UpdateViewSetting(SceneKeyDef.HomeMenu);
        CommonUI.CreateStoreMenu();
        CommonUI.CreateIDRoomHeader();
        CommonUI.IDRoomHeader!.Init();
        CommonUI.CreateRoomInviteNotice();
        CommonUI.RoomInviteNotice!.Init();
        CommonUI.CreateCommunication(_freeRootParam);
        // Comes last, because it uses the room header created above.
        SetupRoomControls();
    }

    private void SetupSubScreens()
    {
        _highlightScreen.Initialize();
        // The mission screen is handed the switch of its own mark, while the other three refresh
        // all marks through OnScreenClosed.
        _missionScreen.Initialize(_missonNoticeObject.SetActive);
        _timelineScreen.Init();
        _getPresentScreen.Init();
        _highlightScreen.OnScreenClosed = _timelineScreen.OnScreenClosed = _getPresentScreen.OnScreenClosed = UpdateNoticeMark;
        // Hidden only after their set-up, so each panel is initialised before it is switched off.
        Array.ForEach(Panels, static panel => panel.Screen.Object.SetActive(false));
    }

    private void SetupMessageReceives()
    {
        Messages.Receive<SceneHomeMenuVisibleHomeModelMessage>().Subscribe(message => _homeModel.SetActive(message.Visible)).AddTo(this);
        Messages.Receive<Gpf.SceneUnloadedMessage>().Subscribe(OnSceneUnloaded).AddTo(this);
    }

    private void OnSceneUnloaded(Gpf.SceneUnloadedMessage message)
    {
        // Both the newest scene and the destination of the unload must be the home. If another
        // scene still lies over it, or the unload leads elsewhere, the player is not back yet.
        var isBackHome = !SceneBackEventIgnored && Scenes.GetLatestSceneKey() == SceneKeyDef.HomeMenu && message.DestinationSceneKey == SceneKeyDef.HomeMenu;
        if (isBackHome && (MenuState == ZRNGrandMenuEnum.Home || IsSongSelectAfterLive))
        {
            OnBackFromSubscene();
        }
    }

    private async Task ShowHubAsync()
    {
        // The main menu closes only if the scene did open; on null it stays, so the player keeps a
        // way on.
        if (await SocialApi.OpenSceneAsync<ZRNFriendSceneController>(SceneKeyDef.FriendMenu) != null)
        {
            _mainMenu.Close();
        }
    }

    private async Task ShowPlayLogAsync()
    {
        if (await SocialApi.OpenSceneAsync<ZRNPlayLogSceneController>(SceneKeyDef.PlayLog) is { } playLog)
        {
            _mainMenu.Close();
            await playLog.SetupAsync(response: null);
        }
    }
}
