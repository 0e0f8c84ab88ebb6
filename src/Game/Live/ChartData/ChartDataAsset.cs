namespace Vay;

/// <summary>The notes of one song at one difficulty.</summary>
public class ChartDataAsset : IStoredRecord
{
    public List<TrackData> tracks = [];

    /// <summary>All judgement points of the chart as the authoring tool keeps them; notes carry their own copies.</summary>
    public List<LongNoteSetting> longNoteSettings = [];

    /// <summary>What the heroes say during the song, in time order.</summary>
    public List<PlayVoiceData> playVoiceDatas = [];

    public void Store(RecordStream stream)
    {
        stream.List(tracks);
        stream.List(longNoteSettings);
        stream.List(playVoiceDatas);
    }
}

[Serializable]
public class TrackData : IStoredRecord
{
    public List<NoteData> notes = [];

    public void Store(RecordStream stream) => stream.List(notes);
}
