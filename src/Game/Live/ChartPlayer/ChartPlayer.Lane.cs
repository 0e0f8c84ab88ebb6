using Tempolane.Engine;
using Vay.BeatSync;

namespace Vay.Ingame;

/// <summary>The lane and what stands on it.</summary>
public sealed partial class ChartPlayer
{
    private readonly LaneGraph _laneGraph = new();
    private readonly LaneDotDrawer _laneDotDrawer = new();
    private readonly LaneHoldLineDrawer _laneHoldLineDrawer = new();
    private readonly LaneSquareDrawer _laneSquareDrawer = new();
    private readonly List<NoteData> _updateLongNotesBuffer = new(16);
    private readonly List<NoteData> _updateRepeatlyNotesBuffer = new(16);

    [FromScene(Optional = true)] private Transform? _trailEffectContainer;
    [FromScene(Optional = true)] private NoteShapePatternDataAsset? _noteShapePatternData;
    [FromScene(Optional = true)] private LineRenderer? _laneGraphLineRenderer;
    [FromScene(Optional = true)] private float _laneGraphLineWidth = 0.01f;
    [FromScene(Optional = true)] private SpawnMarker? _spawnMarkerPrefab;
    [FromScene(Optional = true)] private LaneDot? _laneDotPrefab;
    [FromScene(Optional = true)] private HoldLine? _holdLinePrefab;

    private SpawnMarker? _spawnMarker;
    private bool _hasLaneObjects;

    /// <summary>The point that runs along the lane with the music.</summary>
    public NoteMarker? NoteMarker { get; private set; }

    public Transform? TrailEffectContainer => _trailEffectContainer;

    private NoteShapePatternDataAsset.NotePrefab? NoteShape => _noteShapePatternData?.Chosen?.NotePrefabData;

    public void PlayNoteMarkerHoldingEffect() => NoteMarker?.SetActiveToHoldingEffect(true);

    public void StopNoteMarkerHoldingEffect() => NoteMarker?.SetActiveToHoldingEffect(false);

    /// <summary>Clears the lane for another try.</summary>
    public void NotesClear()
    {
        NotePooler?.ReturnAll();
        _laneDotDrawer.ReturnAll();
        _laneHoldLineDrawer.ReturnAll();
        _laneSquareDrawer.ReturnAll();
        NoteMarker?.ReInit();
    }

    private void CreateMarkers()
    {
        if (NotePooler?.Note3DContainer is { } container && NoteShape?.NoteMarkerPrefab is { } marker)
        {
            NoteMarker = marker.Copy(container);
            NoteMarker.Init(_laneGraph);
        }

        var showsTexts = VolatileContext.Instance.Is2DMode && PlayerConfig is { JudgmentText: true };
        NotesEffectPooler?.Initialize(showsTexts ? NoteMarker?.Transform : null);
        _noteTypeEffectsPooler?.Init();
    }

    private void ShowLane()
    {
        _shownCameraDataAsset = _loadedCameraDataAsset;
        if (_loadedCameraDataAsset is { } lanes)
        {
            _laneGraph.Init(lanes.laneSetting, lanes.lanes, _laneGraphLineRenderer, _laneGraphLineWidth);
        }
    }

    private void CreateLaneObjects()
    {
        if (NotePooler?.Note3DContainer is not { } container
            || _spawnMarkerPrefab == null || _laneDotPrefab == null || _holdLinePrefab == null || NoteShape?.RepeatedlyNoteLaneSquare is not { } square)
        {
            return;
        }

        _spawnMarker = _spawnMarkerPrefab.Copy(container);
        _spawnMarker.Init(_laneGraph);
        _laneDotDrawer.Init(container, _laneDotPrefab, _laneGraph);
        _laneHoldLineDrawer.Init(container, _holdLinePrefab, _laneGraph);
        _laneSquareDrawer.Init(container, square, _laneGraph);
        _hasLaneObjects = true;
    }

    private void UpdateLaneObjects(MusicTimeInfo clock)
    {
        if (Lanes is not { Count: >= 2 } lanes)
        {
            NoteMarker?.Object.SetActive(false);
            _spawnMarker?.Object.SetActive(false);
            return;
        }

        var (start, end) = (lanes[0].second, lanes[^1].second);
        var now = clock.Second;
        var far = now + (IngameSettingsAsset.UseAsset?.GetLeadTimeSecond(clock) ?? 0);
        NoteMarker?.UpdateAsset(start, end, now, IsFeverModeNow, ClearsFeverCondition, FeverStartTime, FeverEndTime, _isInDepthEnableRangeFunc);
        _spawnMarker?.UpdateAsset(start, end, far, IsFeverModeNow, _isInDepthEnableRangeFunc);
        if (!_hasLaneObjects)
        {
            return;
        }

        CollectLongNotes();
        (now, far) = (Clamp(now), Clamp(far));
        _laneDotDrawer.UpdateLaneDots(now, far, clock, IsFeverModeNow, _isInDepthEnableRangeFunc);
        _laneHoldLineDrawer.UpdateHoldLines(now, far, clock, _updateLongNotesBuffer, _isInDepthEnableRangeFunc);
        _laneSquareDrawer.UpdateSquares(now, far, clock, _updateRepeatlyNotesBuffer, _isInDepthEnableRangeFunc);

        float Clamp(float second) => Math.Max(start, Math.Min(second, end));
    }

    private void CollectLongNotes()
    {
        _updateLongNotesBuffer.Clear();
        _updateRepeatlyNotesBuffer.Clear();
        Collect(_currentNoteList);
        Collect(_currentSecretNoteList);

        void Collect(List<NoteControllerBase> controllers)
        {
            foreach (var controller in controllers)
            {
                var note = controller.MyNoteData;
                if (note.type == NoteData.Type.Repeatedly)
                {
                    _updateRepeatlyNotesBuffer.Add(note);
                }
                else if (note.IsLongNote)
                {
                    _updateLongNotesBuffer.Add(note);
                }
            }
        }
    }
}
