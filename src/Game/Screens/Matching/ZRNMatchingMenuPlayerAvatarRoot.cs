using Tempolane.Engine;

namespace Vay;

/// <summary>The name under a player's figure.</summary>
public sealed class ZRNMatchingMenuPlayerAvatarRoot : Component
{
    [FromScene] private UITextPro _playerName;

    public void SetPlayerData(string playerName) => _playerName.Text = RichText.Literal(playerName);
}
