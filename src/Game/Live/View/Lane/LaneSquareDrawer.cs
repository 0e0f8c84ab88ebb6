/*
 * Keeps a row of squares for each note, known by the note's start and end seconds, and changes
 * only the ends of a row as the visible window moves. UpdateSquares drops the rows of notes that
 * are gone, finds or adds a row for each note, fills it and then updates all visible squares.
 * Emptied rows and squares are kept for reuse. UpdateSuqareColor only stores the light in the
 * rows, and the squares take it over at the next UpdateSquares. Init must come before the first
 * update.
 */
using Tempolane.Engine;
using Vay.BeatSync;

namespace Vay.Ingame;

/// <summary>
/// Draws rows of squares along the notes that are tapped many times: evenly spaced from start to end, every second one turned.
/// The squares of the note that was tapped last glow.
/// </summary>
public class LaneSquareDrawer : IDisposable
{
    private const int PoolSize = 130;
    private const float ShortestInterval = 0.01f;

    /// <summary>A square as near as this part of a step to a border stands on it.</summary>
    private const float Tolerance = 1e-3f;

    private readonly ObjectPool<LaneSquare> _laneSquarePool = new();
    private readonly List<LaneSquareData> _activeLaneSquares = new(8);
    /// <summary>
    /// Rows without squares that wait for another note, so that their lists need not be allocated
    /// again.
    /// </summary>
    private readonly Stack<LaneSquareData> _freeRows = new(8);
    /// <summary>
    /// The interval by which the active rows were divided.
    /// </summary>
    private float _prevLaneSquareInterval;
    private LaneGraph _laneGraph = null!;

    public void Init(Transform objectContainer, LaneSquare laneSquarePrefab, LaneGraph laneGraph)
    {
        _laneGraph = laneGraph;
        _laneSquarePool.CreatePool(laneSquarePrefab, objectContainer, PoolSize);
        for (var i = 0; i < 4; i++)
        {
            _freeRows.Push(new LaneSquareData());
        }
    }

    public void UpdateSquares(float startTime, float endTime, MusicTimeInfo musicTimeInfo, List<NoteData> repeatedlyNotes, Func<float, bool> isInDepthEnableRange)
    {
        var settings = IngameSettingsAsset.UseAsset;
        var own = _laneGraph.LaneSetting;
        var interval = own is { overwritesLaneSquareInterval: true } ? own.laneSquareInterval : settings?.DefaultLaneSquareInterval ?? 0;
        var hidden = own is { overwritesLaneSquareInvisibleRange: true } ? own.laneSquareInvisibleRange : settings?.DefaultLaneSquareInvisibleRange ?? 0;
        var scale = own is { overwritesLaneSquareScale: true } ? own.laneSquareScale : settings?.DefaultLaneSquareScale ?? 1;
        // The lower bound also keeps the division in Add away from zero.
        interval = Math.Max(interval * NoteSizes.ShrinkOnly, ShortestInterval);
        // A row is divided into steps once, when it is added, so another interval means building
        // all rows anew.
        if (interval != _prevLaneSquareInterval)
        {
            ReturnAll();
            _prevLaneSquareInterval = interval;
        }

        // Dropping comes first, so that the rows and squares it frees can serve the notes added
        // below.
        DropOthers(repeatedlyNotes);
        foreach (var note in repeatedlyNotes)
        {
            var row = Find(note) ?? Add(note, interval);
            Fill(row, startTime, endTime, Math.Max(hidden * NoteSizes.Factor, 0));
        }

        // This follows the filling, so squares that were just taken get their scale and light in
        // the same update.
        foreach (var row in _activeLaneSquares)
        {
            foreach (var square in row.Squares)
            {
                square.UpdateAsset(scale * NoteSizes.Factor, row.Light, isInDepthEnableRange);
            }
        }
    }

    /// <summary>Lights the squares of one note and darkens all others.</summary>
    public void UpdateSuqareColor(float value, NoteData noteData)
    {
        // A note without a row changes nothing, and the row that glows keeps its light.
        if (Find(noteData) is not { } tapped)
        {
            return;
        }

        foreach (var row in _activeLaneSquares)
        {
            row.Light = row == tapped ? value : 0;
        }
    }

    public void ReturnAll()
    {
        // Drop removes the entry, so the loop runs from the end.
        for (var i = _activeLaneSquares.Count - 1; i >= 0; i--)
        {
            Drop(i);
        }
    }

    /// <summary>Forgets all squares; they go with the stage that they stand on.</summary>
    public void Dispose()
    {
        _activeLaneSquares.Clear();
        _freeRows.Clear();
        GC.SuppressFinalize(this);
    }

    private LaneSquareData? Find(NoteData note)
    {
        foreach (var row in _activeLaneSquares)
        {
            // Exact comparison works because Add copies both values from the note unchanged. Notes
            // with the same start and end share one row.
            if (row.Start == note.second && row.End == note.EndSecond)
            {
                return row;
            }
        }

        return null;
    }

    private LaneSquareData Add(NoteData note, float interval)
    {
        var row = _freeRows.Count > 0 ? _freeRows.Pop() : new LaneSquareData();
        (row.Start, row.End, row.Light, row.First) = (note.second, note.EndSecond, 0, 0);
        // Rounded up, so the real step is never noticeably longer than the interval and the last
        // square falls on the end. A note of 1 second with an interval of 0.3 gets 4 steps of
        // 0.25. The tolerance stops a rounding error from adding a step, and the minimum of 1
        // allows Fill to divide by it.
        row.Last = Math.Max(1, (int)MathF.Ceiling((row.End - row.Start) / interval - Tolerance));
        _activeLaneSquares.Add(row);
        return row;
    }

    private void DropOthers(List<NoteData> notes)
    {
        for (var i = _activeLaneSquares.Count - 1; i >= 0; i--)
        {
            var row = _activeLaneSquares[i];
            var stays = false;
            foreach (var note in notes)
            {
                stays |= row.Start == note.second && row.End == note.EndSecond;
            }

            if (!stays)
            {
                Drop(i);
            }
        }
    }

    private void Drop(int at)
    {
        var row = _activeLaneSquares[at];
        // Add resets every other field of a reused row but not its squares, so they must be gone
        // before the row is set aside.
        while (row.Squares.Count > 0)
        {
            Return(row, row.Squares.Count - 1);
        }

        _activeLaneSquares.RemoveAt(at);
        _freeRows.Push(row);
    }

    /// <summary>Near the present time only the square at the note's end is shown, so that the marker stays free.</summary>
    private void Fill(LaneSquareData row, float startTime, float endTime, float hidden)
    {
        var step = (row.End - row.Start) / row.Last;
        // A note without length has no places to put squares on.
        if (step <= 0)
        {
            return;
        }

        var visible = Math.Max(row.Start, startTime);
        // For a note from 10 to 12 in steps of 0.25, a window from 10.6 with 0.3 hidden gives 3.6,
        // so place 4 at second 11 is the first. The clamp to the last place keeps the end square
        // when the hidden range reaches beyond it.
        var first = Math.Clamp((int)MathF.Ceiling((visible + hidden - row.Start) / step - Tolerance), 0, row.Last);
        var last = Math.Min(row.Last, (int)MathF.Floor((endTime - row.Start) / step + Tolerance));
        // Once the window has passed the note's end, -1 makes the next loop empty the row.
        last = visible > row.End ? -1 : last;
        while (row.Squares.Count > 0 && row.First + row.Squares.Count - 1 > last)
        {
            Return(row, row.Squares.Count - 1);
        }

        while (row.Squares.Count > 0 && row.First < first)
        {
            Return(row, 0);
            row.First++;
        }

        // An empty row has no place of its own any more and starts afresh at the first visible
        // one.
        row.First = row.Squares.Count == 0 ? first : row.First;
        // Needed when the window moves back or the hidden range shrinks.
        while (row.First > first)
        {
            row.First--;
            row.Squares.Insert(0, Take(row, row.First, step));
        }

        for (var next = row.First + row.Squares.Count; next <= last; next++)
        {
            row.Squares.Add(Take(row, next, step));
        }
    }

    private LaneSquare Take(LaneSquareData row, int index, float step)
    {
        var square = _laneSquarePool.GetObject();
        // The end square takes the exact end and not a sum that may be rounded. Turning goes by
        // the place along the note, so a square keeps its look while others come and go.
        square.Init(index == row.Last ? row.End : row.Start + step * index, _laneGraph, index == row.Last, isTurned: index % 2 == 1);
        return square;
    }

    private void Return(LaneSquareData row, int at)
    {
        _laneSquarePool.Return(row.Squares[at]);
        row.Squares.RemoveAt(at);
    }

    /// <summary>The squares of one note that are visible, in time order.</summary>
    private sealed class LaneSquareData
    {
        /// <summary>
        /// The square at index k stands at place First + k, so removing or inserting at the front
        /// must move First as well.
        /// </summary>
        public readonly List<LaneSquare> Squares = new(PoolSize);
        public float Start, End, Light;

        /// <summary>Places along the note of the first square that is visible, and of the one at the note's end.</summary>
        public int First, Last;
    }
}
