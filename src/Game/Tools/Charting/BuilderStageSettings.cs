namespace Vay.ChartBuilder;

// The live's records with the beats at which their author placed them.

[Serializable]
public class BuilderLaneData : LaneData
{
    public float beat;
}

[Serializable]
public class BuilderLaneSetting : LaneSetting
{
    /// <summary>Length of lane for each second of a segment whose length is not typed.</summary>
    public float referenceSpeed = 1;

    /// <summary>Seconds around the playhead in which lanes are shown.</summary>
    public float visibleTimeRangeFront = -10;
    public float visibleTimeRangeRear = 10;
}

[Serializable]
public class BuilderDepthEnableSettingData : DepthEnableSetting
{
    public float startBeat;
    public float endBeat;
}

[Serializable]
public class BuilderFadeSettingData : FadeSetting
{
    public float startBeat;
    public float endBeat;
}

[Serializable]
public class BuilderFeverSettingData : FeverSetting
{
    public float feverStartBeat;
    public float feverEndBeat;
}

[Serializable]
public class BuilderScreenCharaCameraSettingData : ScreenCharaCameraSetting
{
    public float startBeat;
    public float endBeat;
}
