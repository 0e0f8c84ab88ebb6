using Tempolane.Engine;

namespace Vay;

/// <summary>A picture that the stage's screen shows from a second on, and how it appears.</summary>
[Serializable]
public partial class LiveScreenTransitionModel : IStoredRecord
{
    public float StartViewTime;
    public int TransitionType;
    public float TransitionTime = 0.5f;
    public string ImagePass = "";
    public float Luminance;
    public float Duration = 0.5f;
    public int Index;

    /// <summary>Loaded by the presenter, never stored.</summary>
    public Sprite? Sprite { get; set; }

    public Texture? PatternTexture { get; set; }

    public void Store(RecordStream stream)
    {
        stream.Field(ref StartViewTime);
        stream.Field(ref TransitionType);
        stream.Field(ref TransitionTime);
        stream.Field(ref ImagePass);
        stream.Field(ref Luminance);
        stream.Field(ref Duration);
    }
}

/// <summary>A movie that the stage's screen shows from a second on.</summary>
[Serializable]
public partial class LiveScreenMovieModel : IStoredRecord
{
    public float Start;
    public float Duration = 60;
    public string MoviePath = "";
    public float Luminance;
    public VideoClip? clip;

    public void Store(RecordStream stream)
    {
        stream.Field(ref Start);
        stream.Field(ref Duration);
        stream.Field(ref MoviePath);
        stream.Field(ref Luminance);
    }
}
