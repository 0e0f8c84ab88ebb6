using Tempolane.Engine;

namespace Vay;

/// <summary>Writes on the text beside it what is engraved on a key of the player's keyboard.</summary>
public sealed class KeyLabel : Component
{
    /// <summary>The key's place.</summary>
    [FromScene] private Key _key;

    protected override void OnEnable() => Get<RichText>()!.Text = KeyPlaces.Label(_key);
}
