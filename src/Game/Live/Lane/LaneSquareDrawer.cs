/*
 * Sets out the calls for squares along repeatedly tapped notes: set-up with a container, prefab
 * and lane graph, updates for a time window, return and disposal. The bodies are empty, so calling
 * them changes nothing.
 */
using Tempolane.Engine;
using Vay.BeatSync;

namespace Vay.Ingame;

/// <summary>Draws the squares along the notes that are tapped many times.</summary>
public partial class LaneSquareDrawer : IDisposable
{
    public void Init(Transform objectContainer, LaneSquare laneSquarePrefab, LaneGraph laneGraph)
    {
    }

    public void UpdateSquares(float startTime, float endTime, MusicTimeInfo musicTimeInfo, List<NoteData> repeatedlyNotes, Func<float, bool> isInDepthEnableRange)
    {
    }

    public void UpdateSuqareColor(float value, NoteData noteData)
    {
    }

    public void ReturnAll()
    {
    }

    public void Dispose()
    {
    }
}
