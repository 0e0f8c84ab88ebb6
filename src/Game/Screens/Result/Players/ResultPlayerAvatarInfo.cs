using Tempolane.Engine;

namespace Vay;

/// <summary>One player of the live as a figure with a name. All views of one place share that place's list avatar.</summary>
public sealed class ResultPlayerAvatarInfo : Component
{
    [FromScene] private ZRNAvatarImage _avatarImage;
    [FromScene] private ZRNMatchingMenuPlayerAvatarRoot _nameLabel;
    [FromScene(Optional = true)] private ZRNAvatarFrame? _avatarFrame;

    public void Initialize()
    {
        AvatarSetActive(false);
        SetPlayerName("");
        _avatarFrame?.Object.SetActive(false);
    }

    public void SetPlayerName(string playerName) => _nameLabel.SetPlayerData(playerName);

    /// <summary>The frame carries the name in place of the label.</summary>
    public void SetPlayerFlame(long playerId, string playerName, int favoValue, int frameId, bool isSelf)
    {
        _avatarFrame?.Object.SetActive(true);
        _avatarFrame?.SetPlayerData(playerId, playerName, favoValue, frameId, null, isSelf);
    }

    public void ShowAvatar(LSCommon.PBLivePlayer player)
    {
        _avatarImage.UseListAvatar(Math.Max(0, Array.IndexOf(VolatileContext.Instance.PlayerIds, player.PlayerId)));
        _avatarImage.ShowLook(player.AvatarInfo.ToLook());
    }

    public void AvatarSetActive(bool isActive) => _avatarImage.Object.SetActive(isActive);
}
