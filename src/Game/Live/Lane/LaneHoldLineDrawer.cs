using Tempolane.Engine;
using Vay.BeatSync;

namespace Vay.Ingame;

/// <summary>Draws how long the hold notes on the lane last.</summary>
public partial class LaneHoldLineDrawer
{
    public void Init(Transform objectContainer, HoldLine holdLinePrefab, LaneGraph laneGraph)
    {
    }

    public void UpdateHoldLines(float startTime, float endTime, MusicTimeInfo musicTimeInfo, List<NoteData> longNotes, Func<float, bool> isInDepthEnableRange)
    {
    }

    public void ReturnAll()
    {
    }
}
