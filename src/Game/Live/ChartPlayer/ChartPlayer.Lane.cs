/*
 * Builds the lane's graph, its marker and the objects on it from scene references, and clears them
 * for another try. InitializeOnce calls CreateMarkers, ShowLane and CreateLaneObjects in that
 * order; ShowLane runs again when a later chart brings a different camera asset. The references
 * are optional, so a part whose prefab or container is missing is not made.
 */
using Tempolane.Engine;

namespace Vay.Ingame;

/// <summary>The lane and what stands on it.</summary>
public sealed partial class ChartPlayer
{
    [FromScene(Optional = true)] private Transform? _trailEffectContainer;
    [FromScene(Optional = true)] private NoteShapePatternDataAsset? _noteShapePatternData;
    [FromScene(Optional = true)] private LineRenderer? _laneGraphLineRenderer;
    [FromScene(Optional = true)] private float _laneGraphLineWidth = 0.01f;
    [FromScene(Optional = true)] private SpawnMarker? _spawnMarkerPrefab;
    [FromScene(Optional = true)] private LaneDot? _laneDotPrefab;
    [FromScene(Optional = true)] private HoldLine? _holdLinePrefab;

    /// <summary>The point that runs along the lane with the music.</summary>
    public NoteMarker? NoteMarker => _lane.Marker;

    public Transform? TrailEffectContainer => _trailEffectContainer;

    private NoteShapePatternDataAsset.NotePrefab? NoteShape => _noteShapePatternData?.Chosen?.NotePrefabData;

    public void PlayNoteMarkerHoldingEffect() => NoteMarker?.SetActiveToHoldingEffect(true);

    public void StopNoteMarkerHoldingEffect() => NoteMarker?.SetActiveToHoldingEffect(false);

    /// <summary>Clears the lane for another try.</summary>
    public void NotesClear()
    {
        NotePooler?.ReturnAll();
        _lane.Clear();
    }

    private void CreateMarkers()
    {
        if (NotePooler?.Note3DContainer is { } container && NoteShape?.NoteMarkerPrefab is { } marker)
        {
            _lane.CreateMarker(container, marker);
        }

        var showsTexts = Terms.Is2D && PlayerConfig is { JudgmentText: true };
        // The marker has to be created before this, because its transform is handed over here.
        // Outside 2D, or with judgement texts switched off, null goes instead.
        NotesEffectPooler?.Initialize(showsTexts ? NoteMarker?.Transform : null);
        _noteTypeEffectsPooler?.Init();
    }

    private void ShowLane()
    {
        // Remembered even when it is null, so that Initialize can tell whether a newly loaded
        // asset differs from the one on show.
        _shownCameraDataAsset = _loadedCameraDataAsset;
        if (_loadedCameraDataAsset is { } lanes)
        {
            _lane.Graph.Init(lanes.laneSetting, lanes.lanes, _laneGraphLineRenderer, _laneGraphLineWidth, Terms.Is2D);
        }
    }

    private void CreateLaneObjects()
    {
        // All five must be there; if one is missing, none of these objects is made.
        if (NotePooler?.Note3DContainer is { } container && NoteShape?.RepeatedlyNoteLaneSquare is { } square
            && _spawnMarkerPrefab != null && _laneDotPrefab != null && _holdLinePrefab != null)
        {
            _lane.Create(container, _spawnMarkerPrefab, _laneDotPrefab, _holdLinePrefab, square);
        }
    }
}
