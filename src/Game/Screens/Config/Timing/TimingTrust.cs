namespace Vay;

/// <summary>What a measurement of the timing is worth.</summary>
internal enum TimingTrust { Good, TooFewTaps, Scattered, FarOff }

internal static class TimingTrusts
{
    private const int FewestTaps = 3;

    /// <summary>In steps of 16 ms. Steady hands stay within half of it.</summary>
    private const int WidestSpread = 6;

    /// <summary>About a fifth of a second. Hardly any sound comes later; who is further off tapped beside the clicks.</summary>
    private const int LargestMean = 12;

    /// <param name="taps">The corrections of the taps that counted.</param>
    public static TimingTrust Of(IReadOnlyList<int> taps) =>
        taps.Count < FewestTaps ? TimingTrust.TooFewTaps
        : taps.Max() - taps.Min() > WidestSpread ? TimingTrust.Scattered
        : Math.Abs(taps.Average()) > LargestMean ? TimingTrust.FarOff
        : TimingTrust.Good;
}
