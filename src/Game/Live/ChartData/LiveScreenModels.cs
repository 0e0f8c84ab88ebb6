namespace Vay;

/// <summary>A picture that the stage's screen shows from a second on, and how it appears.</summary>
[Serializable]
public partial class LiveScreenTransitionModel
{
    public float StartViewTime;
    public int TransitionType;
    public float TransitionTime = 0.5f;
    public string ImagePass = "";
    public float Luminance;
    public float Duration = 0.5f;
}

/// <summary>A movie that the stage's screen shows from a second on.</summary>
[Serializable]
public partial class LiveScreenMovieModel
{
    public float Start;
    public float Duration = 60;
    public string MoviePath = "";
    public float Luminance;
}
