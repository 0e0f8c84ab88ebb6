using Tempolane.Engine;

namespace Vay.Ingame;

/// <summary>Gives the heroes their instruments and props by the music.</summary>
public sealed partial class MusicItemController : Component
{
    public void Setup(string assetName) { }

    public void UpdateByBeatSync(float musicSecond) { }

    public void SearchListIndex(float musicSecond) { }
}
