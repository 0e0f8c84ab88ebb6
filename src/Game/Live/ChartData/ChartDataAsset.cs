namespace Vay;

/// <summary>The notes of one song at one difficulty.</summary>
public class ChartDataAsset
{
    public List<TrackData> tracks = [];

    /// <summary>All judgement points of the chart as the authoring tool keeps them; notes carry their own copies.</summary>
    public List<LongNoteSetting> longNoteSettings = [];

    /// <summary>What the heroes say during the song, in time order.</summary>
    public List<PlayVoiceData> playVoiceDatas = [];
}

[Serializable]
public class TrackData
{
    public List<NoteData> notes = [];
}
