/*
 * Holds what a song changes in materials over time, in two layouts. In one, each timed colour
 * refers by number to a setting that names the material and property; in the other, each
 * NewThroughList names them itself and carries its own timed entries. A constructor of
 * NewThroughColorData turns a colour of the first layout into one of the second. Add keeps entries
 * in order of arrival, and OrderBy puts them in order of time.
 */
using System.Numerics;
using Tempolane.Engine;
using Vay.SLAEditor;

namespace Vay.BeatSync;

/// <summary>Timed values of material properties: either colour settings with their entries, or one track for each property.</summary>
[SceneData]
public sealed class StageThroughColorDataAsset
{
    public List<ThroughColorSetting> colorSettings = [];
    public List<ThroughColorData> dataList = [];
    public List<NewThroughList> data = [];
}

public class ThroughColorSetting : StageRecord
{
    public string materialName = "";
    public string paramName = "";
    public int index;
}

public sealed class ThroughColorData : SLAData
{
    public int colorSettingIndex;
    public Color color;
}

/// <summary>The track of one property. Of several filled lists the last one plays.</summary>
public class NewThroughList : DeepCopyObject
{
    public string materialName = "";
    public string paramName = "";
    public List<NewThroughColorData> colorList = [];
    public List<NewThroughFloatData> floatList = [];
    public List<NewThroughVector4Data> vector4List = [];

    public enum ParamType { Color, Float, Vector4 }

    public void Initialize(
        string material, string property, List<NewThroughColorData>? colors = null, List<NewThroughFloatData>? floats = null, List<NewThroughVector4Data>? vectors = null)
    {
        (materialName, paramName) = (material, property);
        // The track gets copies, so later edits to it leave the caller's entries alone. A list
        // passed as null keeps the one that the track already has.
        colorList = colors?.ConvertAll(SceneCopy.DeepCopy) ?? colorList;
        floatList = floats?.ConvertAll(SceneCopy.DeepCopy) ?? floatList;
        vector4List = vectors?.ConvertAll(SceneCopy.DeepCopy) ?? vector4List;
    }

    /// <summary>Appends to the list of the entry's kind.</summary>
    public void Add(SLAData? entry)
    {
        // A null or an entry of another kind matches no case and is dropped without an error.
        switch (entry)
        {
            case NewThroughColorData color: colorList.Add(color); break;
            case NewThroughFloatData number: floatList.Add(number); break;
            case NewThroughVector4Data vector: vector4List.Add(vector); break;
        }
    }

    /// <summary>
    /// Sorts stably into new lists: entries at 4, 2 and 2 become 2, 2 and 4, and the two at 2 keep
    /// their order. A reference to an earlier list no longer shows the track.
    /// </summary>
    public void OrderBy()
    {
        colorList = [.. colorList.OrderBy(entry => entry.second)];
        floatList = [.. floatList.OrderBy(entry => entry.second)];
        vector4List = [.. vector4List.OrderBy(entry => entry.second)];
    }

    public override DeepCopyObject DeepCopy() => SceneCopy.DeepCopy(this);
}

public sealed class NewThroughColorData : SLAData
{
    public Color param;

    public NewThroughColorData()
    {
    }

    public NewThroughColorData(Color color) => param = color;

    /// <summary>
    /// The colorSettingIndex is not carried over, so the caller has to pick the track by it.
    /// </summary>
    public NewThroughColorData(ThroughColorData entry) => (second, duration, param) = (entry.second, entry.duration, entry.color);
}

public sealed class NewThroughFloatData : SLAData
{
    public float param;
}

public sealed class NewThroughVector4Data : SLAData
{
    public Vector4 param;
}
