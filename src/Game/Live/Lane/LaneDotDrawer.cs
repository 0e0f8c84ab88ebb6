using Tempolane.Engine;
using Vay.BeatSync;

namespace Vay.Ingame;

/// <summary>Keeps the dots that stand on the visible part of the lane.</summary>
public partial class LaneDotDrawer
{
    public void Init(Transform objectContainer, LaneDot laneDotPrefab, LaneGraph laneGraph)
    {
    }

    public void UpdateLaneDots(float startTime, float endTime, MusicTimeInfo musicTimeInfo, bool inFever, Func<float, bool> isInDepthEnableRange)
    {
    }

    public void ReturnAll()
    {
    }
}
