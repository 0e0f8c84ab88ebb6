namespace Vay.ChartBuilder;

/// <summary>The notes of a chart as its author keeps them; <see cref="OutputAsset"/> writes what the live plays.</summary>
public class ChartBuilderDataAsset
{
    public ChartDataAsset? outputTraget;
    public Midi.MidiFile? sourceMidiFile;
    public List<BuilderNoteTrackData> noteTracks = [];
    public List<BuilderCommentTrackData> commentTracks = [];
    public List<BuilderLongNoteSettingData> longNoteSettings = [];
    public List<BuilderPlayVoiceData> playVoiceSettings = [];

    /// <summary>Numbers the notes in play order and puts the thresholds of the voices in the order in which they are tried.</summary>
    public void SortData()
    {
        SortNotes();
        SortPlayVoiceThresholds();
    }

    public void OutputAsset()
    {
        var target = outputTraget ?? throw new InvalidOperationException("The chart has no asset to write to.");
        OutputNoteTracks(target);
        OutputLongNoteSettings(target);
        OutputPlayVoiceSettings(target);
    }

    private void SortNotes()
    {
        // Muted tracks take numbers too, so the numbers of a note stay when its neighbours are muted.
        var inOrder = noteTracks.SelectMany(track => track.notes).OrderBy(note => note.beat).ThenBy(note => note.type).ToList();
        for (var i = 0; i < inOrder.Count; i++)
        {
            inOrder[i].id = i;
        }

        foreach (var track in noteTracks)
        {
            track.notes.Sort((a, b) => a.id.CompareTo(b.id));
        }
    }

    private void SortPlayVoiceThresholds() => playVoiceSettings.ForEach(voice => voice.SortThresholds());

    private void OutputNoteTracks(ChartDataAsset target)
    {
        target.tracks.Clear();
        foreach (var track in noteTracks.Where(track => !track.isMute))
        {
            target.tracks.Add(new TrackData { notes = track.notes.ConvertAll(note => note.ToNoteData()) });
        }
    }

    private void OutputLongNoteSettings(ChartDataAsset target)
    {
        target.longNoteSettings.Clear();
        target.longNoteSettings.AddRange(longNoteSettings.Select(RecordStream.Copy<LongNoteSetting>));
    }

    private void OutputPlayVoiceSettings(ChartDataAsset target)
    {
        target.playVoiceDatas.Clear();
        target.playVoiceDatas.AddRange(playVoiceSettings.Select(RecordStream.Copy<PlayVoiceData>));
    }
}
