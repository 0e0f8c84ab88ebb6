using Tempolane.Engine;

namespace Vay.Ingame;

/// <summary>Shows and hides parts of the stage by the music.</summary>
public sealed partial class ActivationObjectController : Component
{
    public void Setup(string assetName) { }

    public void UpdateByBeatSync(float musicSecond) { }

    public void SearchListIndex(float musicSecond) { }

    public void OnGameStart() { }
}
