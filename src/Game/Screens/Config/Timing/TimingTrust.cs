namespace Vay;

/// <summary>What a measurement of the timing is worth.</summary>
internal enum TimingTrust { Good, TooFewTaps, Scattered }

internal static class TimingTrusts
{
    private const int FewestTaps = 3;

    /// <summary>In steps of 16 ms. Steady hands stay within half of it.</summary>
    private const int WidestSpread = 6;

    /// <param name="taps">The corrections of the taps that counted.</param>
    public static TimingTrust Of(IReadOnlyList<int> taps) =>
        taps.Count < FewestTaps ? TimingTrust.TooFewTaps : taps.Max() - taps.Min() > WidestSpread ? TimingTrust.Scattered : TimingTrust.Good;
}
