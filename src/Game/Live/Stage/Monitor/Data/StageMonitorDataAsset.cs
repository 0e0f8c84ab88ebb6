using Tempolane.Engine;
using Vay.Ingame;
using Vay.SLAEditor;

namespace Vay.BeatSync;

/// <summary>What the monitors show during one song. Both lists stand in the order of their seconds.</summary>
[SceneData]
public sealed class StageMonitorDataAsset
{
    public List<MainMonitorData>? mainDataList = [];
    public List<SideMonitorData> sideDataList = [];

    /// <summary>Shown when no entry names a jacket; the song's own when empty.</summary>
    public string jacketImage = "";
    public Color gl_JacketGridColor = Color.Black;

    /// <summary>The song's emblem, behind the singer on the main monitor.</summary>
    public SideGraphicData? emblem;
    public MaterialSet[] useMaterialNameSets = [];
    public string materialNamePrefix = "MT_MonitorGraphic";

    /// <summary>Lists one material for each graphic type that the entries use.</summary>
    public void SetUseMaterialNames()
    {
        if (mainDataList == null)
        {
            return;
        }

        useMaterialNameSets =
        [
            .. mainDataList.Where(entry => entry is { category: ScreenContensCategory.Graphics, graphicData: not null })
                .Select(entry => entry.graphicData!)
                .DistinctBy(graphic => graphic.graphicType)
                .Select(graphic => new MaterialSet((int)graphic.graphicType, graphic.type_10_index, materialNamePrefix + graphic.graphicType)),
        ];
    }

    public sealed class MaterialSet(int type, int index, string name) : DeepCopyObject
    {
        public int type = type;
        public int type_10_index = index;
        public string materialName = name;

        public MaterialSet() : this(0, 0, "") { }

        public int Index => type + type_10_index;

        public override DeepCopyObject DeepCopy() => SceneCopy.DeepCopy(this);
    }
}

/// <summary>An entry of the main monitor. Only the record of its category counts.</summary>
public sealed class MainMonitorData : SLAData
{
    public ScreenContensCategory category;
    public GraphicData? graphicData;
    public VideoData? videoData;
    public JacketData? jacketData;

    public override DeepCopyObject DeepCopy() => new MainMonitorData
    {
        second = second,
        duration = duration,
        category = category,
        graphicData = category == ScreenContensCategory.Graphics ? (GraphicData?)graphicData?.DeepCopy() : null,
        videoData = category == ScreenContensCategory.Video ? (VideoData?)videoData?.DeepCopy() : null,
        jacketData = category == ScreenContensCategory.Jacket ? (JacketData?)jacketData?.DeepCopy() : null,
    };
}

public sealed class JacketData : DeepCopyObject
{
    public string jacketName = "";
    public Color gridColor;

    public override DeepCopyObject DeepCopy() => SceneCopy.DeepCopy(this);
}

public sealed class VideoData : DeepCopyObject
{
    /// <summary>The video's bare name.</summary>
    public string filePath = "";
    public bool loop;

    public override DeepCopyObject DeepCopy() => SceneCopy.DeepCopy(this);
}
