using Tempolane.Engine;

namespace Vay.BeatSync;

/// <summary>Keeps the heroes in their spot lights.</summary>
public sealed partial class CharacterSpotLightController : Component
{
    public void HideAllCharacterSpotLight() { }
}
