using Tempolane.Engine;

namespace Vay.Ingame;

/// <summary>Owns the objects that show the notes of a live. All of them are made before the song and used again and again.</summary>
public sealed class NotesPooler : Component
{
    [FromScene] private NoteShapePatternDataAsset? _noteShapePatternData;
    [FromScene] private Transform? _note3DContainer;

    private readonly List<PoolSet> _poolList = [];
    private Material? _sheet;
    private Material? _sheetInTemplates;

    /// <summary>The parent of everything that stands on the lane.</summary>
    public Transform? Note3DContainer => _note3DContainer;

    public void Initialize()
    {
        if (_noteShapePatternData is not { Chosen: { } look } patterns)
        {
            return;
        }

        (_sheet, _sheetInTemplates) = (look.Sheet, patterns.NoteShapePatternData[0].Sheet);
        var shapes = look.NotePrefabData;
        CreatePool(shapes.TapNotePrefab);
        CreatePool(shapes.SkillTapNotePrefab);
        CreatePool(shapes.FlickNotePrefab);
        CreatePool(shapes.SkillFlickNotePrefab);
        CreatePool(shapes.HoldNotePrefab);
        CreatePool(shapes.HoldFlickNotePrefab);
        CreatePool(shapes.RepeatedlyNotePrefab);
        CreatePool(patterns.AdlibTapNotePrefab);
        patterns.ForgetOthers(look);
    }

    public void CreatePool(NoteAssetBase? obj)
    {
        if (obj != null && _note3DContainer is { } container)
        {
            var pool = new ObjectPool<NoteAssetBase> { OnMade = Wear };
            pool.CreatePool(obj, container, obj.PoolSize, useDelayActivate: true);
            _poolList.Add(new PoolSet(obj.Type, obj.AssetIndex, pool));
        }
    }

    /// <summary>Switched on, and none for a kind of note that nothing shows. A variant without a look of its own takes the plain one.</summary>
    public NoteAssetBase? GetNoteObject(NoteData.Type type, int assetIndex)
    {
        foreach (var set in _poolList)
        {
            if (set.Matches(type, assetIndex))
            {
                return set.Pool.GetObject();
            }
        }

        return assetIndex == 0 ? null : GetNoteObject(type, 0);
    }

    public void ReturnNoteObject(NoteAssetBase? obj) => obj?.Object.SetActive(false);

    public void ReturnAll()
    {
        foreach (var set in _poolList)
        {
            set.Pool.ReturnAll();
        }
    }

    protected override void OnDestroy()
    {
        foreach (var set in _poolList)
        {
            set.Pool.CancelActivate();
        }
    }

    private void Wear(NoteAssetBase note)
    {
        foreach (var glyph in note.Glyphs)
        {
            if (_sheet != null && glyph.SharedMaterial == _sheetInTemplates)
            {
                glyph.SharedMaterial = _sheet;
            }
        }
    }

    private sealed record PoolSet(NoteData.Type Type, int AssetIndex, ObjectPool<NoteAssetBase> Pool)
    {
        public bool Matches(NoteData.Type type, int assetIndex) => Type == type && AssetIndex == assetIndex;
    }
}
