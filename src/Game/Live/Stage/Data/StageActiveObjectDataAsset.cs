using Tempolane.Engine;
using Vay.SLAEditor;

namespace Vay.BeatSync;

/// <summary>When objects of the stage are switched on.</summary>
[SceneData]
public sealed class StageActiveObjectDataAsset
{
    public List<ActivationData> activeDataList = [];
}

public sealed class ActivationData : SLAData
{
    public int objectIndex;
}
