using Tempolane.Engine;

namespace Vay.Ingame;

/// <summary>Stands where notes appear on the lane.</summary>
public sealed partial class SpawnMarker : Component
{
    public void Init(LaneGraph laneGraph)
    {
    }

    public void UpdateAsset(float laneStartTime, float laneEndTime, float time, bool inFever, Func<float, bool> isInDepthEnableRange)
    {
    }
}
