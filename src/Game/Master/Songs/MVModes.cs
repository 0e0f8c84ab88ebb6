namespace Vay;

/// <summary>The stages on which a song can be played: in depth, in the plane, or both.</summary>
public enum MVModes
{
    THREE = 1,
    THREEORTWO,
    TWO,
}
