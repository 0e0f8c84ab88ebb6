/*
 * Keeps the marker, the spawn marker and the drawers for dots, hold lines and squares in step with
 * the music, all on one shared lane graph. CreateMarker and Create copy the templates into a
 * container and bind them to that graph; UpdateLaneObjects then moves everything by the clock, the
 * lane points and the notes in play. Clear empties the drawers and resets the marker, but leaves
 * them bound for the next try.
 */
using Tempolane.Engine;
using Vay.BeatSync;

namespace Vay.Ingame;

/// <summary>The lane and what stands on it beside the notes: markers, dots, and the length of notes that last.</summary>
/// <param name="isInDepthEnableRange">False for seconds within the chart's depth windows.</param>
internal sealed class LaneObjects(Func<float, bool> isInDepthEnableRange) : IDisposable
{
    private readonly Func<float, bool> _isInDepthEnableRangeFunc = isInDepthEnableRange;
    private readonly LaneDotDrawer _laneDotDrawer = new();
    private readonly LaneHoldLineDrawer _laneHoldLineDrawer = new();
    private readonly LaneSquareDrawer _laneSquareDrawer = new();
    private readonly List<NoteData> _updateLongNotesBuffer = new(16);
    private readonly List<NoteData> _updateRepeatlyNotesBuffer = new(16);
    private SpawnMarker? _spawnMarker;
    /// <summary>
    /// Set once Create has bound the drawers to the graph; until then an update stops after the
    /// markers.
    /// </summary>
    private bool _hasLaneObjects;

    public LaneGraph Graph { get; } = new();

    /// <summary>The point that runs along the lane with the music.</summary>
    public NoteMarker? Marker { get; private set; }

    public void CreateMarker(Transform container, NoteMarker template)
    {
        Marker = template.Copy(container);
        Marker.Init(Graph);
    }

    public void Create(Transform container, SpawnMarker spawnMarker, LaneDot dot, HoldLine holdLine, LaneSquare square)
    {
        _spawnMarker = spawnMarker.Copy(container);
        _spawnMarker.Init(Graph);
        _laneDotDrawer.Init(container, dot, Graph);
        _laneHoldLineDrawer.Init(container, holdLine, Graph);
        _laneSquareDrawer.Init(container, square, Graph);
        _hasLaneObjects = true;
    }

    /// <summary>Clears the lane for another try.</summary>
    public void Clear()
    {
        _laneDotDrawer.ReturnAll();
        _laneHoldLineDrawer.ReturnAll();
        _laneSquareDrawer.ReturnAll();
        Marker?.ReInit();
    }

    /// <summary>Colours the squares of a note by how many of its taps are done.</summary>
    public void ShowTaps(float share, NoteData note) => _laneSquareDrawer.UpdateSuqareColor(share, note);

    public void UpdateLaneObjects(MusicTimeInfo clock, List<LaneData>? lanes, NotesInPlay notes, FeverCourse fever)
    {
        // With fewer than two points both markers are hidden, while the drawers keep what they
        // last showed.
        if (lanes is not { Count: >= 2 })
        {
            Marker?.Object.SetActive(false);
            _spawnMarker?.Object.SetActive(false);
            return;
        }

        var (start, end) = (lanes[0].second, lanes[^1].second);
        var now = clock.Second;
        var far = now + (IngameSettingsAsset.UseAsset?.GetLeadTimeSecond(clock) ?? 0);
        Marker?.UpdateAsset(start, end, now, fever.IsOn, fever.IsEarned, fever.Start, fever.End, _isInDepthEnableRangeFunc);
        _spawnMarker?.UpdateAsset(start, end, far, fever.IsOn, _isInDepthEnableRangeFunc);
        if (!_hasLaneObjects)
        {
            return;
        }

        // Empties and refills both buffers, so the drawers that read them must come after it.
        notes.CollectLong(_updateLongNotesBuffer, _updateRepeatlyNotesBuffer);
        (now, far) = (Clamp(now), Clamp(far));
        _laneDotDrawer.UpdateLaneDots(now, far, clock, fever.IsOn, _isInDepthEnableRangeFunc);
        _laneHoldLineDrawer.UpdateHoldLines(now, far, clock, _updateLongNotesBuffer, _isInDepthEnableRangeFunc);
        _laneSquareDrawer.UpdateSquares(now, far, clock, _updateRepeatlyNotesBuffer, _isInDepthEnableRangeFunc);

        // On a lane from 2 to 100, seconds 1 and 3 become 2 and 3, and 99 and 101 become 99 and
        // 100. The markers have already been given the unclamped seconds.
        float Clamp(float second) => Math.Max(start, Math.Min(second, end));
    }

    public void Dispose() => _laneSquareDrawer.Dispose();
}
