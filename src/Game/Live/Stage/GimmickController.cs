using Tempolane.Engine;

namespace Vay.Ingame;

/// <summary>Plays the stage's own effects by the music.</summary>
public sealed partial class GimmickController : Component
{
    public void Setup(string assetName) { }

    public void UpdateByBeatSync(float musicSecond) { }

    public void SearchListIndex(float musicSecond) { }

    public void StopAll() { }
}
