namespace ExcelAsset;

/// <summary>The difficulties as the judgement windows count them: one higher than the charts.</summary>
public enum Difficulty
{
    None,
    Easy,
    Normal,
    Hard,
    VeryHard,
    VeryHardPlus,
    Extra,
    ExtraPlus,
}
