using System.Numerics;
using Tempolane.Engine;

namespace Vay.Ingame;

/// <summary>Turns the lanes of a chart into one path in the world.</summary>
public partial class LaneGraph
{
    public LaneSetting? LaneSetting { get; private set; }

    public void Init(LaneSetting laneSetting, IReadOnlyList<LaneData> lanes, LineRenderer? lineRenderer, float lineWidth) => LaneSetting = laneSetting;

    /// <summary>The place on the lane that belongs to a music second.</summary>
    public Vector3 GetWorldPosition(float second) => default;
}
