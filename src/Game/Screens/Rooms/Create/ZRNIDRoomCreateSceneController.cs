/*
 * Runs the two tabs for opening a room and for entering one, and ties their views to the server
 * calls. Opening asks over HTTP for a room number and then enters that room as host; joining goes
 * straight to EnterAsync with the typed number. After opening, the screen stays and Refresh turns
 * it to the invite view; after joining, OnClickCloseButton lets the opener take over. Refresh
 * derives what can be used from the role that TeamManager holds.
 */
using HSTeamEntry;
using PBAApiTeamCreate;
using R3;
using Tempolane.Engine;
using Vay.Network;
using RoomRole = Vay.TeamManager.RoomRole;

namespace Vay;

/// <summary>The screen where a private room is opened, or entered by its number.</summary>
public sealed partial class ZRNIDRoomCreateSceneController : UIMenuControllerBase
{
    private const int TutorialId = 700;

    [FromScene] private List<ZRNConfigTab> _tabs;
    [FromScene] private UIButton _backButton;
    [FromScene] private UIButton _closeButton;
    [FromScene] private UIButton _howToButton;
    [FromScene] private InputGuard _inputGuard;
    [FromScene] private ZRNIDRoomCreateCreateView _createView;
    [FromScene] private ZRNIDRoomCreateJoinView _joinView;

    /// <summary>
    /// The values index _tabs, so their order must match the scene's list.
    /// </summary>
    private enum TabId { Create, Entry }

    /// <summary>Called before going back to the opener.</summary>
    public Action? OnBackDialog { get; set; }

    /// <summary>Called when the player is in a room and wants to see it; the opener closes this screen and itself.</summary>
    public Action? OnClickCloseButton { get; set; }

    /// <summary>
    /// Refresh shows one of the two buttons, and the back key does what that one does: back before
    /// a room is opened here, close afterwards.
    /// </summary>
    public override void OnPressBackKey() => EventSystemUtility.ClickIfUsable(_backButton.Object.IsActive ? _backButton : _closeButton);

    protected override void StartMe()
    {
        base.StartMe();
        _inputGuard.Deactivate();
        _backButton.OnAcceptedClickAsObservable().Subscribe(_ => OnClickBackButtonMethod()).AddTo(this);
        _closeButton.OnAcceptedClickAsObservable().Subscribe(_ => OnClickCloseButton?.Invoke()).AddTo(this);
        _howToButton.OnAcceptedClickAsObservable().Subscribe(_ => TutorialHelper.ShowHowToDialog(Object, TutorialId, canCloseReachedLastPage: false)).AddTo(this);
        _tabs.ForEach(tab => tab.Initialize());
        _tabs[(int)TabId.Create].SetTabActive();
        _createView.Init();
        _createView.OnClickCreateRoomButton = () => CreateRoomAsync().Forget("Opening a room");
        // The invite dialog is bound to the stay in the room, so it goes away when the stay ends.
        _createView.OnClickTornvaleInviteButton = teamNo => NewDialogManager.I.OpenIDRoomInviteDialog(Object)?.EndWith(TeamManager.I.Stay.Token).SetupLeaderView(teamNo, releaseAvatarOnClosed: false);
        _createView.OnClickSNSInviteButton = CopyInvitation;
        _joinView.Init();
        _joinView.OnClickJoinRoomButton = teamNo => JoinRoomAsync(teamNo).Forget("Entering a room");
        Refresh(hasCreated: false);
        // Losing the room while the screen is open brings it back to its first state, with the
        // back button shown and both tabs usable.
        When(static () => TeamManager.I.IDRole == RoomRole.None, () => Refresh(hasCreated: false));
        Uncover();
        TutorialHelper.CheckAndShowPopAsync(TutorialId, Object, DestroyToken).Forget("The rooms' introduction");
    }

    [Sample("ZRNIDRoomCreate")]
    private static async Task Sample(Preview preview)
    {
        var screen = await preview.OverHomeAsync<ZRNIDRoomCreateSceneController>();
        // No opener is there to close the screen, so close does the same as back.
        screen.OnClickCloseButton = screen.OnClickBackButtonMethod;
    }

    /// <summary>A desktop has no share sheet.</summary>
    private static void CopyInvitation(int teamNo) =>
        Toast.Copy(TextFormat.Of("TXT_UI@IDRoom_Invitation_SNSTextFormat", teamNo));

    private void OnClickBackButtonMethod()
    {
        OnBackDialog?.Invoke();
        BackToPreviousScene(dontpop: false, changeInputGuard: false);
    }

    /// <summary>
    /// hasCreated swaps the back and close buttons and nothing else; the sub view and the tabs
    /// follow the role. A host keeps the Create tab and loses Entry, a member loses both, and
    /// without a room both work.
    /// </summary>
    private void Refresh(bool hasCreated)
    {
        _createView.Setup();
        _tabs[(int)TabId.Create].Toggle.Interactable = TeamManager.I.IDRole != RoomRole.Member;
        _tabs[(int)TabId.Entry].Toggle.Interactable = TeamManager.I.IDRole == RoomRole.None;
        _backButton.SetActive(!hasCreated);
        _closeButton.SetActive(hasCreated);
    }

    private async Task CreateRoomAsync()
    {
        using var guard = _inputGuard.Auto();
        var result = await GameHttp.I.Send(new PBAApiTeamCreateReq(), cancellationToken: DestroyToken);
        // Resp is read only after success, and the new number changes nothing on the screen unless
        // the entry succeeds too.
        if (result.Succeeded && await EnterAsync(result.Resp!.TeamNo, RoomRole.Host))
        {
            Refresh(hasCreated: true);
            ZRNMissionCountUp.SendIdroomCreate();
        }
    }

    private async Task JoinRoomAsync(int teamNo)
    {
        if (DebugSettingsAsset.IsOffline)
        {
            Messages.Publish(new NoServerMessage("/pbaapi/homePrep"));
            return;
        }

        using var guard = _inputGuard.Auto();
        if (await EnterAsync(teamNo, RoomRole.Member))
        {
            OnClickCloseButton?.Invoke();
        }
    }

    /// <summary>
    /// The pattern also turns a missing answer into false, so callers need no null check.
    /// </summary>
    private async Task<bool> EnterAsync(int teamNo, RoomRole role) =>
        await TeamManager.I.HsIDRoomEntryAsync(teamNo, role, DestroyToken) is { TeamEntryResult: TeamEntryResult.Success };
}
