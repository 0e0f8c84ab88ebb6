/*
 * Fills one place of the roulette from a member and the choice that IDRoomSongSelectManager holds
 * for them, or clears it for nobody. Init must come first, as it picks the avatar slot and leaves
 * the place unlit and empty; the dialog then calls Setup, moves the frame with DoLotting and ends
 * with HideSongArea.
 */
using PBCommonTeam;
using Tempolane.Engine;

namespace Vay;

/// <summary>One place of the roulette: a member with the jacket of the song they chose.</summary>
public sealed partial class ZRNIDRoomSongLotAvatar : Component
{
    [FromScene] private SceneObject _lotSongRoot;
    [FromScene] private UIImage _songImage;
    [FromScene] private SceneObject _choiceFrameImage;
    [FromScene] private ZRNAvatarImage _avatarImage;
    [FromScene] private RichText _playerNameText;
    [FromScene] private SceneObject _youIconObject;

    public bool HasMember { get; private set; }

    public int SongInfoId { get; private set; }

    public void Init(int avatarIndex)
    {
        _avatarImage.UseListAvatar(avatarIndex);
        DoLotting(false);
        SetNoMember();
    }

    public void Setup(PBTeamPlayer? player)
    {
        HasMember = player != null;
        // An empty place and a member without a choice both get 0.
        SongInfoId = player == null ? 0 : IDRoomSongSelectManager.I.GetSongSelect(player.PlayerId)?.SongInfoId ?? 0;
        _lotSongRoot.SetActive(true);
        _songImage.ShowJacket(SongInfoId);
        _playerNameText.Text = RichText.Literal(player?.PlayerName ?? "");
        // For an empty place the missing id equals no player's, so the icon hides.
        _youIconObject.SetActive(player?.PlayerId == PlayerController.PlayerId);
        _avatarImage.ShowLook(player?.AvatarInfo.ToLook());
    }

    public void SetNoMember() => Setup(null);

    public void DoLotting(bool on) => _choiceFrameImage.SetActive(on);

    public void HideSongArea() => _lotSongRoot.SetActive(false);
}
