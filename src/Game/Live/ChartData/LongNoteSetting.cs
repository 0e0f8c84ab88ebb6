namespace Vay;

/// <summary>A judgement point inside a long note.</summary>
[Serializable]
public class LongNoteSetting
{
    /// <summary>In music seconds.</summary>
    public float judgementTime;

    public TempoCodeAsset.Pitch pitch;
}
