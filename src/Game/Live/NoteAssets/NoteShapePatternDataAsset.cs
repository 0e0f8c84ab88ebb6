/*
 * Holds note templates filled in from scene data, as an array of looks that each wrap a
 * NotePrefab. The array is empty by default and either prefab may be null, so check before use.
 */
using Tempolane.Engine;

namespace Vay.Ingame;

/// <summary>The templates of the notes, one set a look.</summary>
[SceneData]
public sealed partial class NoteShapePatternDataAsset
{
    [FromScene(Optional = true)] private NoteShapeData[] _noteShapePatternData = [];

    public NoteShapeData[] NoteShapePatternData => _noteShapePatternData;

    [SceneData]
    public sealed partial class NoteShapeData
    {
        public NotePrefab NotePrefabData = new();
    }

    [SceneData]
    public sealed partial class NotePrefab
    {
        public NoteMarker? NoteMarkerPrefab;
        public LaneSquare? RepeatedlyNoteLaneSquare;
    }
}
