using Difficulty = Vay.Ingame.ChartPlayer.Difficulty;

namespace Vay;

public static class DifficultyExtensions
{
    /// <summary>The Plus charts ask for the hand that belongs to a note's side.</summary>
    public static bool HasSides(this Difficulty difficulty) => difficulty is Difficulty.VeryHardPlus or Difficulty.ExtraPlus;
}
