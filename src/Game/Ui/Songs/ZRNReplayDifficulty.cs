/*
 * Lights the mark of one difficulty, whose place in the list comes from DifficultyColumn, and
 * switches the side signs. Setup clears the old marks through SetEmpty first, so a reused
 * component does not keep its last one.
 */
using Tempolane.Engine;
using Difficulty = Vay.Ingame.ChartPlayer.Difficulty;

namespace Vay;

/// <summary>The mark of a difficulty; the two hardest also say whether they were played with sides.</summary>
public sealed class ZRNReplayDifficulty : Component
{
    [FromScene] private List<SceneObject> _marks;
    [FromScene] private SceneObject _upDownObjectRoot;
    [FromScene] private SceneObject _UpDownTapNotesOn;
    [FromScene] private SceneObject _UpDownTapNotesOff;

    public void Setup(int difficultyInt)
    {
        SetEmpty();
        var difficulty = (Difficulty)difficultyInt;
        // An index outside the list gives null, so no mark lights and nothing throws.
        _marks.ElementAtOrDefault(DifficultyColumn.IndexOf(difficulty))?.SetActive(true);
        // Relies on the enum's order: VeryHard and every value above it show the root.
        _upDownObjectRoot.SetActive(difficulty >= Difficulty.VeryHard);
        _UpDownTapNotesOn.SetActive(difficulty is Difficulty.VeryHardPlus or Difficulty.ExtraPlus);
        _UpDownTapNotesOff.SetActive(difficulty is Difficulty.VeryHard or Difficulty.Extra);
    }

    public void SetEmpty()
    {
        _marks.ForEach(mark => mark.SetActive(false));
        _UpDownTapNotesOn.SetActive(false);
        _UpDownTapNotesOff.SetActive(false);
    }
}
