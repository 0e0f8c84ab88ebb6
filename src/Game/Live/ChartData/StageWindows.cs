using System.Numerics;

namespace Vay;

// Times of the song, in music seconds, both ends included.

[Serializable]
public class FeverSetting
{
    public float feverStartTime;
    public float feverEndTime;
}

/// <summary>While it lasts, lane objects are drawn over the stage.</summary>
[Serializable]
public class DepthEnableSetting
{
    public float startTime;
    public float endTime;
}

/// <summary>While it lasts, the stage's screen shows the characters.</summary>
[Serializable]
public class ScreenCharaCameraSetting
{
    public float startTime;
    public float endTime;
}

/// <summary>Blends the full-screen fade image from one colour (red, green, blue, alpha) to the other.</summary>
[Serializable]
public class FadeSetting
{
    public float startTime;
    public float endTime;
    public Vector4 startColor;
    public Vector4 endColor;
}

/// <summary>Kept for charts that still name it; nothing reads it.</summary>
[Serializable]
public class ComboFrameReactSetting
{
    public int reactBeatNum;
    public float startTime;
}
