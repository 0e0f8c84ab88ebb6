using R3;
using Tempolane.Engine;
using static Vay.ZRNIDRoomInvitePlayerList;

namespace Vay;

/// <summary>A player to invite, or one who invites. The row keeps one avatar for its life.</summary>
public sealed class ZRNIDRoomInvitePlayerListCell : ListScrollerCellView
{
    private static readonly Color FavoColorOff = new(1, 1, 1, 0.2f);
    private static readonly Color FavoColorOn = new(1, 0.86f, 0, 1);
    private static readonly Color TextColorOnline = Color.White;
    private static readonly Color TextColorOffline = new(0.62f, 0.58f, 0.76f, 1);

    [FromScene] private ZRNAvatarImage _avatarImage;
    [FromScene] private RichText _playerName;
    [FromScene] private SceneObject _inviterRoot;
    [FromScene] private Toggle _checkBox;
    [FromScene] private Graphic _favoriteStar;
    [FromScene] private UITextPro _onlineStatus;
    [FromScene] private UIButton _joinButton;

    private InfoModel _model = new();

    public Action<int, bool>? OnToggleSelection { get; set; }

    /// <summary>Gets the room number and the group index.</summary>
    public Action<int, int>? OnClickJoinButton { get; set; }

    public void Init(int avatarIndex)
    {
        _avatarImage.UseListAvatar(avatarIndex);
        _checkBox.Changed.AsObservable().Subscribe(isOn => OnToggleSelection?.Invoke(DataIndex, isOn)).AddTo(this);
        _joinButton.OnAcceptedClickAsObservable().Subscribe(_ => OnClickJoinButton?.Invoke(_model.TeamNo, _model.LiveGroupIndex)).AddTo(this);
    }

    public void Setup(InfoModel model, View view)
    {
        _model = model;
        _checkBox.SetSilently(model.IsSelected);
        _checkBox.Interactable = model.IsOnline;
        _avatarImage.ShowLook(model.AvatarInfo.ToLook(), loadFromPool: true);
        _favoriteStar.Color = model.IsFavorite ? FavoColorOn : FavoColorOff;
        _playerName.Text = RichText.Literal(model.PlayerName);
        _onlineStatus.TextId = model.IsOnline ? "TXT_UI@IDRoom_Invitation_StatusOnline" : "TXT_UI@IDRoom_Invitation_StatusOffline";
        _playerName.Color = _onlineStatus.Color = model.IsOnline ? TextColorOnline : TextColorOffline;
        _inviterRoot.SetActive(view == View.Leader);
        _joinButton.SetActive(view == View.Invitee);
    }
}
