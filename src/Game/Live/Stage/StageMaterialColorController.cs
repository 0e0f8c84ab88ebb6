/*
 * Takes setup, song time and colour calls for the stage's materials; the methods here have empty
 * bodies, so a call changes nothing.
 */
using Tempolane.Engine;
using Vay.Timeline;

namespace Vay.BeatSync;

/// <summary>Colours the stage's materials by the music.</summary>
public sealed partial class StageMaterialColorController : Component
{
    public void Setup(string assetName, ColorIndexController? colorIndexController) { }

    public void UpdateByBeatSync(float musicSecond) { }

    public void SearchListIndex(float musicSecond) { }

    public void ChangeOriginalColors() { }
}
