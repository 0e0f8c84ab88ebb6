using System.Numerics;
using Tempolane.Engine;
using Vay.SLAEditor;

namespace Vay.BeatSync;

/// <summary>What the stage's light rig does during a song.</summary>
[SceneData]
public sealed class StageDirectorDataAsset
{
    public List<AnimationNameData> animNameDataList = [];
    public List<StageLightingData> lightingDataList = [];

    public static List<List<LightingColorData?>> DeepCopy(List<List<LightingColorData>> source) => source.ConvertAll(CopyHelper.DeepCopyList);
}

[SceneData]
public class AnimationNameData
{
    public int typeIndex;
    public string[] stateNames = [];
}

public sealed class StageLightingData : SLAData
{
    public int lightType;
    public int colorIndex;
    public int animStateIndex;
    public float animSpeed;
    public TrackType trackType;
    public int objectIndex;

    /// <summary>A world position or local angles, by the track type.</summary>
    public Vector3 transform;

    public enum TrackType { Color, Animation, AnimSpeed, Position, Rotation }
}

/// <summary>Used only while authoring.</summary>
public sealed class LightingColorData : StageRecord
{
    public double second;
    public double duration;
    public int lightType;
    public int rimType;
}
