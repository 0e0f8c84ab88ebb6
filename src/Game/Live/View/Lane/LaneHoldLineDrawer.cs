/*
 * Works out for each hold note which stretch of time its line covers, turns that stretch into
 * points along the lane and hands them to a line from the pool. UpdateHoldLines drives this:
 * CollectRanges fills the list of stretches, then CollectPoints refills one shared point buffer
 * for each line in turn. Lines belong to positions in that list and not to notes, so a line may
 * show another note after the next update. Init has to run first, because everything else reads
 * the lane and the pool that it sets up.
 */
using System.Numerics;
using System.Runtime.InteropServices;
using Tempolane.Engine;
using Vay.BeatSync;

namespace Vay.Ingame;

/// <summary>Draws how long the hold notes on the visible part of the lane last.</summary>
public class LaneHoldLineDrawer
{
    private const int PoolSize = 3;

    /// <summary>Points of the lane this near to an end of the line are left out, in seconds.</summary>
    private const float EndMargin = 0.01f;

    private readonly ObjectPool<HoldLine> _holdLinePool = new();
    /// <summary>
    /// The line at an index shows the range at the same index in the range buffer.
    /// </summary>
    private readonly List<HoldLine> _activeHoldLines = new(16);
    private readonly List<(float Start, float End)> _holdRangesBuffer = new(16);
    private readonly List<Vector3> _vertexesBuffer = new(256);
    private LaneGraph _laneGraph = null!;

    public void Init(Transform objectContainer, HoldLine holdLinePrefab, LaneGraph laneGraph)
    {
        _laneGraph = laneGraph;
        _holdLinePool.CreatePool(holdLinePrefab, objectContainer, PoolSize);
    }

    public void UpdateHoldLines(float startTime, float endTime, MusicTimeInfo musicTimeInfo, List<NoteData> longNotes, Func<float, bool> isInDepthEnableRange)
    {
        CollectRanges(startTime, endTime, musicTimeInfo, longNotes);
        var width = LineWidth();
        for (var i = 0; i < _holdRangesBuffer.Count; i++)
        {
            var (start, end) = _holdRangesBuffer[i];
            CollectPoints(start, end);
            // Lines are added one at a time, so the index can reach the count but never pass it.
            if (i == _activeHoldLines.Count)
            {
                _activeHoldLines.Add(_holdLinePool.GetObject());
            }

            // The span looks straight into the shared buffer, which the next round of the loop
            // clears and fills again.
            _activeHoldLines[i].UpdateAsset(width, CollectionsMarshal.AsSpan(_vertexesBuffer), end, isInDepthEnableRange);
        }

        // Lines left over from an update with more ranges go back. Running from the end keeps the
        // remaining indexes valid while entries are removed.
        for (var i = _activeHoldLines.Count - 1; i >= _holdRangesBuffer.Count; i--)
        {
            _holdLinePool.Return(_activeHoldLines[i]);
            _activeHoldLines.RemoveAt(i);
        }
    }

    /// <summary>
    /// Notes that are not long and scratches have no line. Any other long type throws, so a new one
    /// must be given a case here before it reaches a chart.
    /// </summary>
    internal static bool HasLine(NoteData note) => note.type switch
    {
        NoteData.Type.Hold or NoteData.Type.HoldFlick => true,
        _ when note.type == NoteData.Type.Scratch || !note.IsLongNote => false,
        _ => throw NoteData.Unknown(note.type),
    };

    public void ReturnAll()
    {
        _holdLinePool.ReturnAll();
        // Without this the next update would go on writing to lines that the pool already has
        // back.
        _activeHoldLines.Clear();
    }

    /// <summary>A line begins a little after the head of its note, or after the present time once that has passed the head.</summary>
    private void CollectRanges(float startTime, float endTime, MusicTimeInfo clock, List<NoteData> longNotes)
    {
        _holdRangesBuffer.Clear();
        var hidden = InvisibleRange();
        var bySecond = IngameSettingsAsset.UseAsset is { UsesHoldLineInvisibleAsSecond: true };
        foreach (var note in longNotes)
        {
            if (!HasLine(note))
            {
                continue;
            }

            // The hidden range counts in seconds or in beats, as the settings say. Beats are added
            // before the conversion: with 0.5 hidden, a head at beat 8 and the music at beat 10,
            // the line begins at the second of beat 10.5.
            var start = bySecond ? hidden + Math.Max(note.second, clock.Second) : clock.BeatToSec(hidden + Math.Max(note.beat, clock.Beat));
            var end = Math.Min(note.EndSecond, endTime);
            start = Math.Max(start, startTime);
            // Once clipped to the window, notes that are over, not yet in view or wholly hidden
            // have nothing left and get no line.
            if (end > start)
            {
                _holdRangesBuffer.Add((start, end));
            }
        }
    }

    private void CollectPoints(float start, float end)
    {
        _vertexesBuffer.Clear();
        var first = _laneGraph.GetWorldPosition(start);
        _vertexesBuffer.Add(first);
        var lane = _laneGraph.Vertexes;

        // The lane's own points lie on the rail; the line runs as high above it as its ends do.
        var lift = _laneGraph.RailToNotes;
        // The search needs the lane points in time order. For a line from 1 to 2 only points later
        // than 1.01 and earlier than 1.99 are taken, so none falls almost onto the two ends, which
        // are computed separately.
        for (var i = _laneGraph.FindVertexAfter(start + EndMargin); i < lane.Length && lane[i].second < end - EndMargin; i++)
        {
            _vertexesBuffer.Add(lane[i].position + lift);
        }

        _vertexesBuffer.Add(_laneGraph.GetWorldPosition(end));
    }

    /// <summary>
    /// The lane's own value wins where it overwrites the general one, and without either the range
    /// is 0. A negative range also becomes 0, so a line can't begin before its head.
    /// </summary>
    private float InvisibleRange()
    {
        var range = _laneGraph.LaneSetting is { overwritesHoldLineInvisibleRange: true } own
            ? own.holdLineInvisibleRange
            : IngameSettingsAsset.UseAsset?.DefaultHoldLineInvisibleRange ?? 0;
        return Math.Max(0, range * NoteSizes.ShrinkOnly);
    }

    /// <summary>
    /// Chosen like the hidden range, but scaled by the full size factor.
    /// </summary>
    private float LineWidth()
    {
        var width = _laneGraph.LaneSetting is { overwritesHoldLineWidth: true } own ? own.holdLineWidth : IngameSettingsAsset.UseAsset?.DefaultHoldLineWidth ?? 0;
        return Math.Max(0, width * NoteSizes.Factor);
    }
}
