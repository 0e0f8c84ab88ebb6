using Tempolane.Engine;

namespace Vay.BeatSync;

/// <summary>Gives lights and heroes the colours of a palette by their number.</summary>
public sealed partial class ColorIndexController : Component
{
    public void Initialize(string stageLightColorAssetName, string dLightColorAssetName) { }

    public void ChangeAllDlightColor() { }
}
