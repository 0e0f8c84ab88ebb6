namespace Vay;

public enum PlayVoiceCondition
{
    None = 0,
    Score = 1,
    JudgeSuccessRate = 2,
}

/// <summary>A line that heroes say at a moment of the song, chosen by how well the live goes.</summary>
[Serializable]
public class PlayVoiceData : IStoredRecord
{
    public float second;

    /// <summary>The stage characters that speak.</summary>
    public List<int> charaIndexes = [];

    /// <summary>Moves the lips without a sound.</summary>
    public bool mute;

    public PlayVoiceCondition playVoiceCondition;
    public List<PlayVoiceThresholds> thresholds = [];
    public string[] defaultCueIdList = [];

    public void Store(RecordStream stream)
    {
        stream.Field(ref second);
        stream.List(charaIndexes);
        stream.Field(ref mute);
        stream.Choice(ref playVoiceCondition);
        stream.List(thresholds);
        stream.Array(ref defaultCueIdList);
    }
}

/// <summary>The cues to choose from once the score or rate has reached the value.</summary>
[Serializable]
public class PlayVoiceThresholds : IStoredRecord
{
    public float value;
    public string[] cueIdList = [];

    public void Store(RecordStream stream)
    {
        stream.Field(ref value);
        stream.Array(ref cueIdList);
    }
}
