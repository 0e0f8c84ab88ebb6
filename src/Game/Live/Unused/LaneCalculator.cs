using System.Numerics;

namespace Vay;

/// <summary>Keeps a chart's lanes at hand; positions come from the lane graph.</summary>
public class LaneCalculator
{
    private LaneSetting? _laneSetting;
    private IReadOnlyList<LaneData>? _lanes;

    public void Init(LaneSetting laneSetting, IReadOnlyList<LaneData> lanes)
    {
        _laneSetting = laneSetting;
        _lanes = lanes;
    }

    public Vector3 GetPosition(float musicSecond) => Vector3.Zero;
}
