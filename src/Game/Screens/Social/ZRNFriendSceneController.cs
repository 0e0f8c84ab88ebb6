/*
 * Drives the social hub, which is one scene with three display modes: the top menu, a player list
 * and an item list. StartMe binds everything and then starts StartAsync, which shows the top menu
 * and fetches the follower count. Buttons either switch the mode within the scene or open a child
 * screen on top. The scene state moves from Opening through Opened to Closed, and the back key
 * works only in the middle one.
 */
using PBAApiFollowerCount;
using Tempolane.Engine;
using Vay.Network;

namespace Vay;

/// <summary>The hub of follows, replays and invitations.</summary>
public sealed partial class ZRNFriendSceneController : UIMenuControllerBase
{
    [FromScene] private InputGuard _inputGuard;
    [FromScene] private Canvas _rootCanvas;
    [FromScene] private ZRNFriendPlayerInfo _playerInfo;
    [FromScene] private SceneObject _socialRoot;
    [FromScene] private ZRNFriendPlayerList _playerListRoot;
    [FromScene] private ZRNFriendItemList _itemListRoot;
    [FromScene] private UIButton _buttonClose;
    [FromScene] private UIButton _toFriendInvitations;
    [FromScene] private UIButton _toFollowList;
    [FromScene] private UIButton _toFollowerList;
    [FromScene] private UIButton _toPlayerSearch;
    [FromScene] private UIButton _toIDRoomCreate;
    [FromScene] private UIButton _toGuildMenu;
    [FromScene] private UIButton _toReplayMenu;
    [FromScene] private UIButton _toPlayLog;
    [FromScene] private UIButton _toItemList;
    [FromScene] private UIButton _toSNSIntegration;
    [FromScene] private UIButton _toOfficialTwitter;
    [FromScene] private UIButton _toBlockList;
    [FromScene] private UIButton _toSupport;

    private SceneState _sceneState;

    private enum DisplayMode { TopMenu, PlayerList, ItemList }

    /// <summary>
    /// Serves as the close action of the hub, of the player list and of child screens. The state
    /// changes first, so the back key is dead from here on, and the step back happens only if
    /// TryLeave agrees.
    /// </summary>
    public void CloseScene()
    {
        _sceneState = SceneState.Closed;
        if (TryLeave(raiseGuard: false))
        {
            BackToPreviousScene(dontpop: false, changeInputGuard: false);
        }
    }

    /// <summary>
    /// Creating a room and watching replays both need a team, so the two buttons are always
    /// switched together.
    /// </summary>
    public void RefreshIDRoomButton() => _toIDRoomCreate.Interactable = _toReplayMenu.Interactable = TeamManager.I.TeamType != TeamType.Teamno;

    public override void OnPressBackKey()
    {
        if (_sceneState == SceneState.Opened)
        {
            // Goes through the close button, so the back key does nothing while that button cannot
            // be used.
            EventSystemUtility.ClickIfUsable(_buttonClose);
        }
    }

    protected override void StartMe()
    {
        base.StartMe();
        _sceneState = SceneState.Opening;
        BindButtons();
        _playerListRoot.Init(_inputGuard);
        _playerListRoot.OnClickBackButton = ShowSocialRoot;
        _playerListRoot.OnClickCloseButton = CloseScene;
        _playerListRoot.OnClickShowProfile = (row, playerId, avatarIndex, isBlockOption) => OnClickShowProfileToFollow(row, playerId, avatarIndex, isBlockOption).Forget("Opening a profile");
        _itemListRoot.Init();
        _itemListRoot.OnClickBackButton = ShowSocialRoot;
        // Sets the follower count to 0, so it has to come before StartAsync, which may replace it
        // with the server's number.
        _playerInfo.Init();
        // Keeps the room and replay buttons in step when the team type changes while the hub is
        // open.
        Follow(static () => TeamManager.I.TeamType, _ => RefreshIDRoomButton());
        StartAsync().Forget("Opening the social hub");
    }

    protected override void OnDestroy()
    {
        ZRNAvatarManager.Existing?.ReleaseAvatarPartsObjectsForUI();
        base.OnDestroy();
    }

    private void BindButtons()
    {
        _toFriendInvitations.WhenClicked(ShowFriendInvitations);
        _toFollowList.WhenClicked(ShowFollowList);
        _toFollowerList.WhenClicked(ShowFollowerList);
        _toPlayerSearch.WhenClicked(ShowPlayerSearch);
        _toBlockList.WhenClicked(ShowBlockList);
        _toIDRoomCreate.WhenClicked(ShowIDRoomCreate);
        _toReplayMenu.WhenClicked(ShowReplayMenu);
        _toPlayLog.WhenClicked(ShowPlayLogAsync);
        _toSNSIntegration.SetActive(OutsideServices.Current.HasSignIn);
        _toSNSIntegration.WhenClicked(ShowSNSIntegrationAsync);
        _toSupport.WhenClicked(ShowSupport);
        _toItemList.WhenClicked(ShowItemList);
        _buttonClose.WhenClicked(CloseScene);
        // Hidden without condition, and no click is bound to it.
        _toGuildMenu.SetActive(false);
        var url = MasterManager.GetUrl("OFFICIAL_TWITTER_ACCOUNT_URL");
        // The button appears only when the configured text is a web address, so a missing or
        // malformed entry hides it.
        _toOfficialTwitter.SetActive(WebLinks.IsWebAddress(url));
        _toOfficialTwitter.WhenClicked(() => WebLinks.Open(url));
    }

    private async Task StartAsync()
    {
        ChangeDisplayMode(DisplayMode.TopMenu);
        if (VolatileContext.Instance.IsReplayMode)
        {
            // Not awaited, so the follower count is fetched while the replay menu opens on top of
            // the hub.
            ShowReplayMenu().Forget("Returning to the replays");
        }

        // Offline no request is sent. In that case, as after a failed request, the count stays at
        // the 0 from Init and the hub still opens.
        if (!DebugSettingsAsset.IsOffline && await SocialApi.SendAsync(this, _inputGuard, new PBAApiFollowerCountReq()) is { } response)
        {
            _playerInfo.SetFollowerCount(response.FollowerCount);
        }

        _sceneState = SceneState.Opened;
    }

    /// <summary>
    /// The sole place that switches between the modes, so exactly one is in force. The header
    /// belongs to the top menu alone, while the social root also stays active behind the item list
    /// and goes only for the player list.
    /// </summary>
    private void ChangeDisplayMode(DisplayMode mode)
    {
        _playerInfo.Object.SetActive(mode == DisplayMode.TopMenu);
        _socialRoot.SetActive(mode != DisplayMode.PlayerList);
        _playerListRoot.Object.SetActive(mode == DisplayMode.PlayerList);
        _itemListRoot.Object.SetActive(mode == DisplayMode.ItemList);
    }

    /// <summary>
    /// The way back from both lists. The flag tells whether follows may have changed, and only then
    /// is the header's follow count reread.
    /// </summary>
    private void ShowSocialRoot(bool isNeedUpdateProfileInfo)
    {
        ChangeDisplayMode(DisplayMode.TopMenu);
        if (isNeedUpdateProfileInfo)
        {
            _playerInfo.UpdateAndRefreshData();
        }
    }

    private void ShowFollowList() => ShowPlayerList(ZRNFriendPlayerList.Type.FollowList);

    private void ShowFollowerList() => ShowPlayerList(ZRNFriendPlayerList.Type.FollowerList);

    private void ShowPlayerSearch() => ShowPlayerList(ZRNFriendPlayerList.Type.PlayerSearch);

    private void ShowBlockList() => ShowPlayerList(ZRNFriendPlayerList.Type.BlockList);

    /// <summary>
    /// One list object serves all four kinds, and Setup turns it into the requested one each time
    /// it is shown.
    /// </summary>
    private void ShowPlayerList(ZRNFriendPlayerList.Type type)
    {
        ChangeDisplayMode(DisplayMode.PlayerList);
        _playerListRoot.Setup(type);
    }

    private void ShowItemList()
    {
        ChangeDisplayMode(DisplayMode.ItemList);
        // Filled anew on every visit, whereas Init ran once in StartMe.
        _itemListRoot.Setup();
    }
}
