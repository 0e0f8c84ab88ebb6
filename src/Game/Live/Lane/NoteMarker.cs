using Tempolane.Engine;

namespace Vay.Ingame;

/// <summary>Runs along the lane with the music: the point at which notes are judged.</summary>
public sealed partial class NoteMarker : Component
{
    public void Init(LaneGraph laneGraph)
    {
    }

    public void ReInit()
    {
    }

    public void UpdateAsset(
        float laneStartTime, float laneEndTime, float currentTime, bool inFever, bool clearsFeverCondition,
        float feverStartTime, float feverEndTime, Func<float, bool> isInDepthEnableRange)
    {
    }

    public void SetActiveToHoldingEffect(bool active)
    {
    }

    public void PlayRepeatedlyTapEffect(int currentTapCount, int maxTapCount)
    {
    }
}
