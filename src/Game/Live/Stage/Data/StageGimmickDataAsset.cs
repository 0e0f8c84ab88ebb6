using System.Numerics;
using Tempolane.Engine;
using Vay.SLAEditor;

namespace Vay.BeatSync;

/// <summary>The particle effects of a song: where they stand and when they fire.</summary>
[SceneData]
public sealed class StageGimmickDataAsset
{
    public List<GimmickPositionData> gimmickPositionDataList = [];
    public List<GimmickActiveData> gimmickActiveDataList = [];
}

public sealed class GimmickPositionData : StageRecord
{
    public int objectIndex;
    public SceneTemplate? particleObject;
    public Vector3 position;
    public Vector3 scale = Vector3.One;
    public Vector3 rotation;
}

public sealed class GimmickActiveData : SLAData
{
    public int objectIndex;
    public bool isColorChange;

    /// <summary>At its end the emission stops; otherwise the object is hidden.</summary>
    public bool isStopEffect;
    public Color colorMin;
    public Color colorMax;

    /// <summary>One for each particle system of the gimmick.</summary>
    [NonSerialized] public ParticleColor[] startColors = [];

    /// <summary>The start colours as files write them.</summary>
    public Color[] Colors { get => StageParticles.ToColors(startColors); set => startColors = StageParticles.FromColors(value); }

    public override DeepCopyObject DeepCopy()
    {
        var copy = (GimmickActiveData)MemberwiseClone();
        copy.startColors = isColorChange ? startColors : [];
        return copy;
    }
}
