using Vay.BeatSync;

namespace Vay.ChartBuilder;

/// <summary>
/// A chart's authoring assets as tracks of clips, and the one way from them to the assets that the live loads.
/// Edit clips or elements, then call <see cref="Update"/> or <see cref="Output"/>. The music clock must hold the song's tempo map.
/// </summary>
public sealed partial class ChartTimeline
{
    private readonly ChartBuilderDataAsset _notes;
    private readonly ChartBuilderCameraDataAsset _stage;

    public ChartTimeline(ChartBuilderDataAsset notes, ChartBuilderCameraDataAsset stage)
    {
        (_notes, _stage) = (notes, stage);
        foreach (var track in notes.noteTracks)
        {
            Notes.Add(new NotesTrack { Muted = track.isMute });
            Notes[^1].Bind(track.notes);
        }

        foreach (var track in notes.commentTracks)
        {
            Comments.Add(new CommentsTrack());
            Comments[^1].Bind(track.comments);
        }

        // Points that only their long note lists get clips too; the next update would drop them otherwise.
        var listed = notes.longNoteSettings.Select(point => point.judgementTime).ToHashSet();
        JudgementPoints.Bind(notes.longNoteSettings);
        JudgementPoints.Bind(notes.noteTracks.SelectMany(track => track.notes).Where(note => note.IsLongNote).SelectMany(note => note.editLongNoteSettings).Where(point => listed.Add(point.judgementTime)));
        Voices.Bind(notes.playVoiceSettings);
        Lanes.LaneSetting = stage.laneSetting;
        Lanes.Bind(stage.lanes);
        Depth.Bind(stage.depthEnableSettings);
        Fades.Bind(stage.fadeSettings);
        Fever.CostumeChangeSecond = stage.costumeChangeSecond;
        Fever.Bind(stage.feverSettings);
        HeroCamera.Bind(stage.screenCharaCameraSettings);
        Pictures.Bind(stage.flatModelList);
        Movies.Bind(stage.movieModelList);
        Update();
    }

    public List<NotesTrack> Notes { get; } = [];
    public List<CommentsTrack> Comments { get; } = [];
    public LongNoteSettingsTrack JudgementPoints { get; } = new();
    public PlayVoiceSettingsTrack Voices { get; } = new();
    public LanesTrack Lanes { get; } = new();
    public DepthEnableSettingsTrack Depth { get; } = new();
    public FadeSettingsTrack Fades { get; } = new();
    public FeverSettingsTrack Fever { get; } = new();
    public ScreenCharaCameraSettingsTrack HeroCamera { get; } = new();
    public FlatModeScreenSettingTrack Pictures { get; } = new();
    public FlatModeMovieScreenSettingTrack Movies { get; } = new();

    /// <summary>Where the lane is drawn and measured. Without it, lanes keep the lengths and scales that their records hold.</summary>
    public LaneSetsContainer? LanePreview { get; set; }

    public bool DrawsMovableArea { get; set; }

    private IEnumerable<IBuilderTrack> Tracks => [.. Notes, .. Comments, JudgementPoints, Voices, Lanes, Depth, Fades, Fever, HeroCamera, Pictures, Movies];

    /// <summary>Brings clips and elements into agreement.</summary>
    public void Update()
    {
        if (BuilderClock.Current is not { IsInitialized: true } clock)
        {
            // Every beat would become 0, and the chart would be lost at the next output.
            throw new InvalidOperationException("The music clock holds no tempo map.");
        }

        foreach (var track in Tracks)
        {
            track.UpdateClips();
        }

        Lanes.UpdateChain(LanePreview, DrawsMovableArea);
        AssignJudgementPoints(clock);
    }

    public void SnapBeat(int snapBeatInterval, int allowableBeat)
    {
        Update();
        foreach (var track in Tracks)
        {
            track.SnapBeat(snapBeatInterval, allowableBeat);
        }

        Update();
    }

    /// <summary>Stores the tracks in the authoring assets and writes those to their targets, which are created when missing.</summary>
    public (ChartDataAsset Notes, CameraDataAsset Lanes) Output()
    {
        Update();
        _notes.noteTracks = Notes.ConvertAll(track => new BuilderNoteTrackData { isMute = track.Muted, notes = track.Elements });
        _notes.commentTracks = Comments.ConvertAll(track => new BuilderCommentTrackData { comments = track.Elements });
        _notes.longNoteSettings = JudgementPoints.Elements;
        _notes.playVoiceSettings = Voices.Elements;
        (_stage.lanes, _stage.depthEnableSettings, _stage.fadeSettings) = (Lanes.Elements, Depth.Elements, Fades.Elements);
        (_stage.feverSettings, _stage.costumeChangeSecond) = (Fever.Elements, Fever.CostumeChangeSecond);
        (_stage.screenCharaCameraSettings, _stage.flatModelList, _stage.movieModelList) = (HeroCamera.Elements, Pictures.Elements, Movies.Elements);

        var targets = (_notes.outputTraget ??= new(), _stage.outputTarget ??= new());
        _notes.SortData();
        _notes.OutputAsset();
        _stage.OutputAsset();
        _stage.outputTarget.FitLanes();
        return targets;
    }

    /// <summary>A point belongs to the long notes that are being held at its time.</summary>
    private void AssignJudgementPoints(MusicTimeInfo clock)
    {
        var points = JudgementPoints.BuilderClips.Select(clip => clip.Asset).OrderBy(point => point.BuilderAssetData.judgementTime).ToList();
        foreach (var note in Notes.SelectMany(track => track.Elements))
        {
            note.MyLongNoteSettingAssets = !note.IsLongNote ? [] : points.FindAll(point =>
                MathfUtils.Greater(point.BuilderAssetData.judgementTime, note.second) && MathfUtils.LessEqual(point.BuilderAssetData.judgementTime, note.EndSecond));
            note.MyLongNoteSettingAssets.ForEach(point => point.SetReferenceLongNoteData(note));
            note.SetupLongNoteJudgmentData(clock);
        }
    }
}
