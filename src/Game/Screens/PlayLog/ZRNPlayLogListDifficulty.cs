/*
 * Turns counts per difficulty index into capped texts, where indexes 3 and 4 share one text and so
 * do 5 and 6.
 */
using Tempolane.Engine;
using Vay.Ingame;

namespace Vay;

/// <summary>One kind of count for the five difficulty groups. The two hardest groups add up their two variants.</summary>
public sealed class ZRNPlayLogListDifficulty : Component
{
    [FromScene] private RichText _easyNumText;
    [FromScene] private RichText _normalNumText;
    [FromScene] private RichText _hardNumText;
    [FromScene] private RichText _veryHardNumText;
    [FromScene] private RichText _extraNumText;

    /// <summary>
    /// The latest count per difficulty, kept so that either variant of a pair can add the other,
    /// whichever arrives first. SetEmpty does not clear it.
    /// </summary>
    private readonly Dictionary<int, long> upDownModeCountDict = [];

    private RichText[] TextsByDifficulty => [_easyNumText, _normalNumText, _hardNumText, _veryHardNumText, _veryHardNumText, _extraNumText, _extraNumText];

    public void SetData(int difficulty, long number)
    {
        // An index outside 0 to 6 has no text and is ignored.
        if (TextsByDifficulty.ElementAtOrDefault(difficulty) is { } text)
        {
            ZRNPlayLogSceneController.SetTextWithCountStop(text, CalcTotalCount(difficulty, number), ZRNPlayLogSceneController.MaxValue5Digits);
        }
    }

    /// <summary>
    /// Stores the count and adds its partner's: VeryHard 10 shows 10, and VeryHardPlus 4 then shows
    /// 14 in the same text. A repeated call replaces the stored count, so nothing is added twice.
    /// </summary>
    public long CalcTotalCount(int difficulty, long playCount)
    {
        upDownModeCountDict[difficulty] = playCount;
        return (ChartPlayer.Difficulty)difficulty switch
        {
            ChartPlayer.Difficulty.VeryHard or ChartPlayer.Difficulty.Extra => playCount + upDownModeCountDict.GetValueOrDefault(difficulty + 1),
            ChartPlayer.Difficulty.VeryHardPlus or ChartPlayer.Difficulty.ExtraPlus => playCount + upDownModeCountDict.GetValueOrDefault(difficulty - 1),
            _ => playCount,
        };
    }

    public void SetEmpty() => Array.ForEach(TextsByDifficulty, text => text.Text = "0");
}
