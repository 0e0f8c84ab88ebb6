namespace Vay.Ingame;

public partial class ChartPlayer
{
    /// <summary>The charts of a song. The windows of judgement count the same difficulties from 1.</summary>
    public enum Difficulty
    {
        Easy,
        Normal,
        Hard,
        VeryHard,
        VeryHardPlus,
        Extra,
        ExtraPlus,
    }
}
