using Tempolane.Engine;
using Vay.SLAEditor;

namespace Vay.BeatSync;

/// <summary>An entry of the side monitors. Its look stays until the next entry, whatever its duration.</summary>
public sealed class SideMonitorData : DeepCopyObject
{
    public float second;
    public float duration;
    public SideGraphicData? graphicData;

    public float EndSecond => second + duration;

    public override DeepCopyObject DeepCopy() => SceneCopy.DeepCopy(this);
}

/// <summary>A look of the side monitors: a landscape of four layers, or a sprite sheet.</summary>
public sealed class SideGraphicData : DeepCopyObject
{
    public StageType stageType;
    public Stage101 stage101 = new();
    public Stage102 stage102 = new();

    public enum StageType { None = 0, _101 = 101, _102 = 102 }

    public override DeepCopyObject DeepCopy() => SceneCopy.DeepCopy(this);

    public abstract class GraphicData_Base : DeepCopyObject
    {
        public override DeepCopyObject DeepCopy() => SceneCopy.DeepCopy(this);
    }

    public sealed class Stage101 : GraphicData_Base
    {
        public Texture? _Mountain, _Cloud, _Star, _BG;
        public float _Intensity = 1;
    }

    public sealed class Stage102 : GraphicData_Base
    {
        public Texture? _SpriteSheet;
        public float _Column, _Row;

        /// <summary>Frames a beat.</summary>
        public float _speed;
        public float _Intensity = 0.4f;
    }
}

/// <summary>What the side monitors show before the first entry and behind the result.</summary>
[SceneData]
public sealed class DefaultSideMonitorSettingAsset
{
    public SideGraphicData.Stage101 default101 = new();
    public SideGraphicData.Stage102 default102 = new();
}
