using Tempolane.Engine;

namespace Vay.Ingame;

/// <summary>The looks of notes that a player can choose from: the templates of the live, and the pictures by which screens show them.</summary>
[SceneData]
public sealed class NoteShapePatternDataAsset
{
    [FromScene] private NoteShapeData[] _noteShapePatternData = [];
    [FromScene] private AdlibTapNoteAsset? _adlibTapNotePrefab;

    /// <summary>An instance that somebody has published for all to use.</summary>
    public static NoteShapePatternDataAsset? NotePatternData { get; set; }

    public NoteShapeData[] NoteShapePatternData => _noteShapePatternData;

    /// <summary>The look that the player has chosen, or the first one when there is no such look.</summary>
    public NoteShapeData? Chosen => _noteShapePatternData.ElementAtOrDefault(NoteShapes.ChooseIndex()) ?? _noteShapePatternData.FirstOrDefault();

    /// <summary>The extra tap looks the same in all of them.</summary>
    public AdlibTapNoteAsset? AdlibTapNotePrefab => _adlibTapNotePrefab;

    /// <summary>A live shows the notes of one look, and no pictures of them. All others would take 12 MB.</summary>
    public void ForgetOthers(NoteShapeData shown)
    {
        foreach (var look in _noteShapePatternData)
        {
            look.NoteUISprites.ForgetPixels();
            if (look != shown)
            {
                look.Sheet?.MainTexture?.ForgetPixels();
            }
        }
    }

    [SceneData]
    public sealed class NoteShapeData
    {
        /// <summary>The pictures that the notes of this look wear, in place of those in their templates.</summary>
        public Material? Sheet;
        public NotePrefab NotePrefabData = new();
        public NoteUISprites NoteUISprites = new();
    }

    [SceneData]
    public sealed class NotePrefab
    {
        public NoteMarker? NoteMarkerPrefab;
        public TapNoteAsset? TapNotePrefab;
        public SkillTapNoteAsset? SkillTapNotePrefab;
        public FlickNoteAsset? FlickNotePrefab;
        public SkillFlickNoteAsset? SkillFlickNotePrefab;
        public HoldNoteAsset? HoldNotePrefab;
        public HoldFlickNoteAsset? HoldFlickNotePrefab;
        public RepeatedlyNoteAsset? RepeatedlyNotePrefab;
        public LaneSquare? RepeatedlyNoteLaneSquare;
    }

    [SceneData]
    public sealed class NoteUISprites
    {
        public Sprite? NormalTapNoteSprite;
        public Sprite? EitherTapNoteSprite;
        public Sprite? FlickNoteSprite;
        public Sprite? HoldNoteSprite;
        public Sprite? RepeatedlyNoteSprite;
        public Sprite? UpTapNoteSprite;
        public Sprite? DownTapNoteSprite;

        internal void ForgetPixels()
        {
            foreach (var sprite in (ReadOnlySpan<Sprite?>)[NormalTapNoteSprite, EitherTapNoteSprite, FlickNoteSprite, HoldNoteSprite, RepeatedlyNoteSprite, UpTapNoteSprite, DownTapNoteSprite])
            {
                sprite?.Texture.ForgetPixels();
            }
        }
    }
}
