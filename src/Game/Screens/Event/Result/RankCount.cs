using System.Globalization;

namespace Vay;

/// <summary>The numbers that the ranking results count through.</summary>
internal static class RankCount
{
    /// <summary>From the start down to the rank, in steps that change the last digit each time. A gold rank goes one by one from <paramref name="slowFrom"/>.</summary>
    public static IEnumerable<int> Ranks(int start, int rank, int goldRank, int slowFrom)
    {
        for (var shown = start; shown >= rank; shown -= rank <= goldRank && shown <= slowFrom ? 1 : StepFor(shown - rank))
        {
            yield return shown;
        }
    }

    /// <summary>Hundredths of a percent, from 100 % down to the value; the last hundred go one by one.</summary>
    public static IEnumerable<int> Percentages(int value)
    {
        const int INDEX = 100;
        for (var shown = 10000; shown >= value; shown -= shown - value > INDEX ? INDEX : 1)
        {
            yield return shown;
        }
    }

    /// <summary>Cut, not rounded, to one decimal. The best is 0.1, as in the song select.</summary>
    public static string PercentText(int hundredths) => (Math.Max(1, hundredths / 10) / 10m).ToString("N1", CultureInfo.InvariantCulture);

    private static int StepFor(int distance) => distance switch
    {
        > 10000 => 10001,
        > 1000 => 1001,
        > 100 => 101,
        >= 11 => 11,
        _ => 1,
    };
}
