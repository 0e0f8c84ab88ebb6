/*
 * Shows one of two sub views: the button that opens a room, or the room's number with its invite
 * buttons. Init wires the buttons once and watches the member count. Setup copies the number from
 * TeamManager and picks the sub view by the player's role, so it must run again when either
 * changes. Clicks go out through callbacks that the owner sets.
 */
using System.Globalization;
using R3;
using Tempolane.Engine;

namespace Vay;

/// <summary>The page that opens a private room, and then shows its number with the ways to invite.</summary>
public sealed class ZRNIDRoomCreateCreateView : Component
{
    [FromScene] private SceneObject _roomCreateRoot;
    [FromScene] private UIButton _createButton;
    [FromScene] private SceneObject _inviteRoot;
    [FromScene] private RichText _teamNoText;
    [FromScene] private RichText _membersText;
    [FromScene] private UIButton _tornValeInviteButton;
    [FromScene] private UIButton _snsInviteButton;

    private int _teamNo;

    public enum SubView { Create, Invite }

    public Action? OnClickCreateRoomButton { get; set; }

    public Action<int>? OnClickTornvaleInviteButton { get; set; }

    public Action<int>? OnClickSNSInviteButton { get; set; }

    public void Init()
    {
        _teamNoText.Text = "";
        _createButton.OnAcceptedClickAsObservable().Subscribe(_ => OnClickCreateRoomButton?.Invoke()).AddTo(this);
        // The lambda reads _teamNo at the click, not here, so a number that Setup stores later is
        // the one handed on.
        _tornValeInviteButton.OnAcceptedClickAsObservable().Subscribe(_ => OnClickTornvaleInviteButton?.Invoke(_teamNo)).AddTo(this);
        _snsInviteButton.OnAcceptedClickAsObservable().Subscribe(_ => OnClickSNSInviteButton?.Invoke(_teamNo)).AddTo(this);
        Follow(static () => TeamManager.I.TeamPlayers.Count, _ => ShowOthers());
    }

    public void Setup()
    {
        _teamNo = TeamManager.I.IDTeamNo;
        _teamNoText.Text = _teamNo.ToString(CultureInfo.InvariantCulture);
        // A member of someone else's room gets the Create sub view, like a player without a room;
        // the invite buttons are for the host.
        SwitchSubView(TeamManager.I.IDRole == TeamManager.RoomRole.Host ? SubView.Invite : SubView.Create);
    }

    public void SwitchSubView(SubView subView)
    {
        _roomCreateRoot.SetActive(subView == SubView.Create);
        _inviteRoot.SetActive(subView == SubView.Invite);
    }

    /// <summary>The host waits here for those who were told the number.</summary>
    private void ShowOthers()
    {
        // The player's own name is left out, so a host alone in the room gives an empty list and
        // the text for being alone.
        var names = TeamManager.I.TeamPlayers.Where(member => member.PlayerId != PlayerController.PlayerId).Select(member => RichText.Literal(member.PlayerName)).ToList();
        _membersText.Text = names.Count == 0 ? MasterManager.GetText("TXT_UI@IDRoom_Create_Alone") : TextFormat.Of("TXT_UI@IDRoom_Create_OthersFormat", string.Join(", ", names));
    }
}
