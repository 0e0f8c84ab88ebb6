namespace Vay.ChartBuilder;

/// <summary>A line of the heroes with its beat and what its preview assumes.</summary>
[Serializable]
public class BuilderPlayVoiceData : PlayVoiceData
{
    public float beat;

    /// <summary>The score or success rate that the preview plays with.</summary>
    public float debugValue;

    public bool debugForceCueIdListIndex;
    public int debugCueIdListIndex;

    /// <summary>Highest first, as the live takes the first one that is reached.</summary>
    public void SortThresholds() => thresholds.Sort((a, b) => b.value.CompareTo(a.value));
}
