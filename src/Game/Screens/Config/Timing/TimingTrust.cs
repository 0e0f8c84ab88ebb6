namespace Vay;

/// <summary>What a measurement of the timing is worth.</summary>
internal enum TimingTrust { Good, LateSound, TooFewTaps, Scattered, FarOff }

internal static class TimingTrusts
{
    private const int FewestTaps = 3;

    /// <summary>In steps of 16 ms. Steady hands stay within half of it.</summary>
    private const int WidestSpread = 6;

    /// <summary>A tenth of a second. Hands alone are not that late.</summary>
    private const int LatestHands = -6;

    /// <summary>0.4 s. Wireless headphones take up to 0.3 s; who is later tapped beside the clicks.</summary>
    private const int LatestSound = -25;

    /// <summary>No sound comes before its time, so steady taps this early are a mistake.</summary>
    private const int EarliestHands = 12;

    /// <param name="taps">The corrections of the taps that counted.</param>
    public static TimingTrust Of(IReadOnlyList<int> taps) =>
        taps.Count < FewestTaps ? TimingTrust.TooFewTaps
        : taps.Max() - taps.Min() > WidestSpread ? TimingTrust.Scattered
        : taps.Average() switch
        {
            < LatestSound or > EarliestHands => TimingTrust.FarOff,
            < LatestHands => TimingTrust.LateSound,
            _ => TimingTrust.Good,
        };
}
