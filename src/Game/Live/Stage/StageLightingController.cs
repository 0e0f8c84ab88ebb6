/*
 * Takes the calls of a light show that follows the song's time. The methods here have empty
 * bodies, so their order does not matter, and isInitialized is true even before Setup.
 */
using Tempolane.Engine;
using Vay.Timeline;

namespace Vay.BeatSync;

/// <summary>Moves and colours the stage's lights by the music.</summary>
public sealed partial class StageLightingController : Component
{
    public bool isInitialized => true;

    public void Setup(string assetName, ColorIndexController? colorIndexController) { }

    public void SetupStageLightingObjects() { }

    public void UpdateByBeatSync(float musicSecond) { }

    public void SearchListIndex(float musicSecond) { }

    public void ResetLightingIndex() { }

    public void ResetAnimationSpeed() { }

    public void StopAllStageLight() { }
}
