/*
 * Shows one note look by putting its sprites into the images for the different kinds of note.
 * ChangeImage takes a pattern id and lets DataOf find the matching entry of the asset, with a
 * fallback where that entry is missing.
 */
using Tempolane.Engine;
using Vay.Ingame;

namespace Vay;

/// <summary>Shows the seven notes of a look.</summary>
public sealed class ZRNConfigNoteShapeImage : Component
{
    [FromScene] private Image _tapNoteShapeImage;
    [FromScene] private Image _eitherNoteShapeImage;
    [FromScene] private Image _flickNoteShapeImage;
    [FromScene] private Image _holdNoteShapeImage;
    [FromScene] private Image _repeatedlyNoteShapeImage;
    [FromScene] private Image _upTapNoteShapeImage;
    [FromScene] private Image _downNoteShapeImage;
    [FromScene] private NoteShapePatternDataAsset _notesShapeData;

    public NoteShapePatternDataAsset NotesShapeData => _notesShapeData;

    public void ChangeImage(int patternId)
    {
        var sprites = DataOf(patternId).NoteUISprites;
        _tapNoteShapeImage.Sprite = sprites.NormalTapNoteSprite;
        _eitherNoteShapeImage.Sprite = sprites.EitherTapNoteSprite;
        _flickNoteShapeImage.Sprite = sprites.FlickNoteSprite;
        _holdNoteShapeImage.Sprite = sprites.HoldNoteSprite;
        _repeatedlyNoteShapeImage.Sprite = sprites.RepeatedlyNoteSprite;
        _upTapNoteShapeImage.Sprite = sprites.UpTapNoteSprite;
        _downNoteShapeImage.Sprite = sprites.DownTapNoteSprite;
    }

    /// <summary>A look whose pictures are missing shows those of the default look.</summary>
    internal NoteShapePatternDataAsset.NoteShapeData DataOf(int patternId)
    {
        var all = _notesShapeData.NoteShapePatternData;
        // The index is the pattern's NoteArrayNumber, not its id. ElementAtOrDefault gives null
        // outside the array, so index 5 among four entries moves on to the default pattern, and if
        // that is missing too, to entry 0. The asset must therefore hold at least one entry, or
        // the last step throws.
        return all.ElementAtOrDefault(NoteUIPatternModel.Get(patternId).NoteArrayNumber)
            ?? all.ElementAtOrDefault(NoteUIPatternModel.Get(ZRNConfigSceneAsset.Instance!.NoteShapeDefaultPattern).NoteArrayNumber)
            ?? all[0];
    }
}
