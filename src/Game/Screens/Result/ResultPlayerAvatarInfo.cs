using Tempolane.Engine;
using Vay.ZRNAvatar;

namespace Vay;

/// <summary>The place of one player of the live, with the player's figure.</summary>
public sealed class ResultPlayerAvatarInfo : Component
{
    [FromScene] private IngameUIAvatarWidget _avatarWidget;
    [FromScene] private ZRNAvatarController _avatarController;

    public ZRNAvatarController Avatar => _avatarController;

    public void SetPlayerName(string playerName) => _avatarWidget.SetPlayerName(playerName);
}
