namespace Vay;

/// <summary>A judgement point inside a long note.</summary>
[Serializable]
public class LongNoteSetting : IStoredRecord
{
    /// <summary>In music seconds.</summary>
    public float judgementTime;

    public TempoCodeAsset.Pitch pitch;

    public void Store(RecordStream stream)
    {
        stream.Field(ref judgementTime);
        stream.Choice(ref pitch);
    }
}
