namespace Vay;

/// <summary>Kept for charts that still name it; nothing reads it.</summary>
[Serializable]
public class ComboFrameReactSetting : IStoredRecord
{
    public int reactBeatNum;
    public float startTime;

    public void Store(RecordStream stream)
    {
        stream.Field(ref reactBeatNum);
        stream.Field(ref startTime);
    }
}
