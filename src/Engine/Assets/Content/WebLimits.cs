namespace Tempolane.Engine;

public static class WebLimits
{
    private static readonly TimeSpan DefaultSilence = TimeSpan.FromSeconds(15);

    static WebLimits() => Statics.OnReset(() => Silence = DefaultSilence);

    /// <summary>How long a host may send nothing before a transfer fails.</summary>
    public static TimeSpan Silence { get; internal set; } = DefaultSilence;
}
