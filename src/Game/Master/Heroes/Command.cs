namespace Vay.FacialData;

/// <summary>What a hero can be told to do.</summary>
public enum Command
{
    Eye,
    Mouth,
    Face,
    Pose,
    Voice,
    Cheek,
    SE,
    OverLipSync,
    LookAt,
    Item,
    YushaDialog,
    OtherHero,
}
