/*
 * Lights one difficulty mark out of a list and, from VeryHard to ExtraPlus, opens a panel with
 * images of notes. Setup clears the earlier marks, switches on the new one and then starts
 * ShowNotesAsync without waiting, so the sprites may appear after the mark.
 */
using Tempolane.Engine;
using Vay.Ingame;
using Difficulty = Vay.Ingame.ChartPlayer.Difficulty;

namespace Vay;

/// <summary>The mark of a difficulty. The two hardest also show the notes that they were played with, in the look that the player has chosen.</summary>
public sealed partial class ZRNReplayDifficulty : Component
{
    [FromScene] private List<SceneObject> _marks;
    [FromScene] private SceneObject _upDownObjectRoot;
    [FromScene] private SceneObject _UpDownTapNotesOn;
    [FromScene] private SceneObject _UpDownTapNotesOff;
    [FromScene] private Image _UpTapNoteUI;
    [FromScene] private Image _DownTapNoteUI;
    [FromScene] private Image _NormalTapNoteUI;

    /// <summary>Loaded when the first mark needs it: screens with this mark would otherwise open later.</summary>
    private ResourceAssetHandle<NoteShapePatternDataAsset>? _notesShapeData;

    public void Setup(int difficultyInt)
    {
        SetEmpty();
        var difficulty = (Difficulty)difficultyInt;
        // A negative index becomes 0 and lights the first mark, while an index past the end of
        // _marks finds null and lights none.
        _marks.ElementAtOrDefault(Math.Max(0, DifficultyColumn.IndexOf(difficulty)))?.SetActive(true);
        _upDownObjectRoot.SetActive(difficulty is >= Difficulty.VeryHard and <= Difficulty.ExtraPlus);
        _UpDownTapNotesOn.SetActive(difficulty.HasSides());
        _UpDownTapNotesOff.SetActive(difficulty is Difficulty.VeryHard or Difficulty.Extra);
        if (_upDownObjectRoot.ActiveSelf)
        {
            ShowNotesAsync().Forget("Loading the looks of notes");
        }
    }

    public void SetEmpty()
    {
        _marks.ForEach(mark => mark.SetActive(false));
        _UpDownTapNotesOn.SetActive(false);
        _UpDownTapNotesOff.SetActive(false);
    }

    private async Task ShowNotesAsync()
    {
        // The handle is kept, so a later Setup awaits the same request instead of starting
        // another.
        _notesShapeData ??= ResourceManager.RequestLoadAssetAsync<NoteShapePatternDataAsset>("NoteShapes", this);
        // The component may be gone once the await ends, so it is checked before the images are
        // touched. Without an asset or a chosen look the images stay as they were.
        if (await _notesShapeData is { Chosen.NoteUISprites: { } notes } && this.IsAlive())
        {
            Show(_UpTapNoteUI, notes.UpTapNoteSprite);
            Show(_DownTapNoteUI, notes.DownTapNoteSprite);
            Show(_NormalTapNoteUI, notes.NormalTapNoteSprite);
        }
    }

    /// <summary>
    /// Disabling an image without a sprite keeps it from being drawn as an empty box.
    /// </summary>
    private static void Show(Image image, Sprite? sprite) => (image.Sprite, image.Enabled) = (sprite, sprite != null);
}
