using PBCommonProfile;
using Tempolane.Engine;

namespace Vay;

/// <summary>The plate with a player's name under their avatar.</summary>
public sealed partial class ZRNAvatarFrame : Component
{
    public void SetPlayerData(long playerId, string playerName, int favoValue, int frameId, IReadOnlyList<ProfileLabelSettingInfo>? labels, bool showIconIfSelf)
    {
    }
}
