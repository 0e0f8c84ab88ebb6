/*
 * Holds the data for the audience's lights: timed changes, starting colours, colour sets and named
 * presets. The assets only store and look up; searches run through the lists in order, return the
 * first match and give null when there is none.
 */
using Tempolane.Engine;
using Vay.SLAEditor;

namespace Vay.BeatSync;

/// <summary>What the audience's lights do during a song.</summary>
[SceneData]
public sealed class PenLightAnimationDataAsset
{
    public List<PenLightColorData> penLightColorDataList = [];
    public List<PenLightAnimationData> penLightDataList = [];
}

/// <summary>The colour set that a slot of the audience material starts with. Slots count from 1.</summary>
public sealed class PenLightColorData : StageRecord
{
    public int index;
    public int colorIndex;
}

public sealed class PenLightAnimationData : SLAData
{
    public string presetName = "";
    public float bpmValue;
    public ParamType paramType;
    public ColorPercentParamValue colorPercent = new();

    public enum ParamType { AnimationPreset, BPMValue, ColorPercentage }

    public sealed class ColorPercentParamValue : StageRecord
    {
        public int index;
        public float percent;
    }

    [SceneData]
    public sealed class PresetSetParamValue
    {
        public string paramName = "";
        public float value;
    }
}

[SceneData]
public sealed class PenLightColorSetAsset
{
    public List<ColorIndexSet> colorSets = [];

    /// <summary>
    /// Takes the first set as listed and does not compare: sets 4, 2, 7 give 4, and an empty list
    /// gives -1.
    /// </summary>
    public int MinimumIndex => colorSets is [var first, ..] ? first.colorIndex : -1;

    public ColorIndexSet? GetColorData(int colorIndex) => colorSets.Find(set => set.colorIndex == colorIndex);

    public ColorIndexSet? GetColorData(string comment) => colorSets.Find(set => set.comment == comment);

    [SceneData]
    public sealed class ColorIndexSet
    {
        public string comment = "";
        public int colorIndex;
        public Color mainColor;
        public Color subColor;
    }
}

/// <summary>Named ways in which the audience moves, each a set of values for its material.</summary>
[SceneData]
public sealed class PenLightPresetDataAsset
{
    public List<SerializePresetParam> presetParams = [];

    /// <summary>
    /// The result is a new array whose elements have each gone through SceneCopy.DeepCopy.
    /// </summary>
    public static T[] DeepCopy<T>(T[] source) where T : class => Array.ConvertAll(source, SceneCopy.DeepCopy);

    public PenLightAnimationData.PresetSetParamValue[]? GetPresetValues(string presetName)
    {
        foreach (var preset in presetParams)
        {
            if (preset.Key == presetName)
            {
                // Hands out the stored array itself, so a caller that writes to it changes the
                // preset; DeepCopy gives one to edit.
                return preset.presetParams;
            }
        }

        return null;
    }

    /// <summary>
    /// Replaces the whole list, so presets missing from the dictionary are gone afterwards. The
    /// arrays are copied, so the asset does not share them with the caller.
    /// </summary>
    public void SetPresetParams(IReadOnlyDictionary<string, PenLightAnimationData.PresetSetParamValue[]> presets) =>
        presetParams = [.. presets.Select(pair => new SerializePresetParam { Key = pair.Key, presetParams = DeepCopy(pair.Value) })];

    [SceneData]
    public sealed class SerializePresetParam
    {
        public string Key = "";
        public PenLightAnimationData.PresetSetParamValue[] presetParams = [];
    }
}
