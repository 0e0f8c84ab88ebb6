using Tempolane.Engine;

namespace Vay.Ingame;

/// <summary>Lets the audience wave its lights to the music.</summary>
public sealed partial class PenLightController : Component
{
    public void Setup(string assetName) { }

    public void UpdateByBeatSync(float musicSecond) { }

    public void SearchListIndex(float musicSecond) { }

    public void PlayWaveHandAnimation() { }
}
