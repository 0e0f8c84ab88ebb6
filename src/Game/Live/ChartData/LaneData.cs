using System.Numerics;

namespace Vay;

/// <summary>
/// One segment of the lane. It starts where the one before it ends and lasts until the next one's second.
/// The kinds share the stored parameters; each reads them by names of its own.
/// </summary>
[Serializable]
public partial class LaneData : IStoredRecord
{
    /// <summary>Music second that lies at the start of this segment.</summary>
    public float second;

    public Type type;
    public PrimitiveType primitiveType;

    /// <summary>Euler angles in degrees, about Z, then X, then Y.</summary>
    public Vector3 rotation;

    /// <summary>The author typed the length; otherwise it follows from the duration.</summary>
    public bool manualLength;

    private float _floatParam0;
    private float _floatParam1;
    private float _floatParam2;
    private bool _boolParam0;
    private List<BezierCurvePointData> _listBezierCurvePointDataParam0 = [];
    private LanePresetAsset? _lanePresetAssetParam0;

    public enum Type
    {
        Primitive = 0,
        Preset = 1,
    }

    public enum PrimitiveType
    {
        Straight = 0,
        Circle = 1,
        BezierCurve = 2,
    }

    public float Length
    {
        get => _floatParam0;
        set => _floatParam0 = value;
    }

    public LanePresetAsset? PresetParams_PresetAsset
    {
        get => _lanePresetAssetParam0;
        set => _lanePresetAssetParam0 = value;
    }

    public float PresetParams_Scale
    {
        get => _floatParam1;
        set => _floatParam1 = value;
    }

    /// <summary>What makes a curve or preset of its own length as long as the lane. One without a length keeps its size.</summary>
    public float ScaleFor(float ownLength) => ownLength == 0 ? 1 : Length / ownLength;

    /// <summary>Stores that scale. A lane whose shape has no length has none either.</summary>
    public void FitShape(float ownLength) => (_floatParam1, Length) = (ScaleFor(ownLength), ownLength == 0 ? 0 : Length);

    public void Store(RecordStream stream)
    {
        stream.Field(ref second);
        stream.Choice(ref type);
        stream.Choice(ref primitiveType);
        stream.Field(ref rotation);
        stream.Field(ref manualLength);
        stream.Field(ref _floatParam0);
        stream.Field(ref _floatParam1);
        stream.Field(ref _floatParam2);
        stream.Field(ref _boolParam0);
        stream.List(_listBezierCurvePointDataParam0);

        // A preset is written into the chart that uses it.
        LanePresetAsset[] preset = _lanePresetAssetParam0 == null ? [] : [_lanePresetAssetParam0];
        stream.Array(ref preset);
        _lanePresetAssetParam0 = preset.FirstOrDefault();
    }
}

/// <summary>A chain of lane segments that charts use as one.</summary>
public class LanePresetAsset : IStoredRecord
{
    public List<LaneData> lanes = [];

    public void Store(RecordStream stream) => stream.List(lanes);
}
