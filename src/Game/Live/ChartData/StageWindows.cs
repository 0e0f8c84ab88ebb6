using Tempolane.Engine;

namespace Vay;

// Times of the song, in music seconds, both ends included.

[Serializable]
public class FeverSetting : IStoredRecord
{
    public float feverStartTime;
    public float feverEndTime;

    public void Store(RecordStream stream)
    {
        stream.Field(ref feverStartTime);
        stream.Field(ref feverEndTime);
    }
}

/// <summary>A depth window: while it lasts, lane objects are on the layer Notes instead of NotesInStage.</summary>
[Serializable]
public class DepthEnableSetting : IStoredRecord
{
    public float startTime;
    public float endTime;

    public void Store(RecordStream stream)
    {
        stream.Field(ref startTime);
        stream.Field(ref endTime);
    }
}

/// <summary>While it lasts, the stage's screen shows the characters.</summary>
[Serializable]
public class ScreenCharaCameraSetting : IStoredRecord
{
    public float startTime;
    public float endTime;

    public void Store(RecordStream stream)
    {
        stream.Field(ref startTime);
        stream.Field(ref endTime);
    }
}

/// <summary>Blends the full-screen fade image from one colour to the other.</summary>
[Serializable]
public class FadeSetting : IStoredRecord
{
    public float startTime;
    public float endTime;
    public Color startColor;
    public Color endColor;

    public void Store(RecordStream stream)
    {
        stream.Field(ref startTime);
        stream.Field(ref endTime);
        stream.Field(ref startColor);
        stream.Field(ref endColor);
    }
}
