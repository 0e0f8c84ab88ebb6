namespace Tempolane.Engine;

/// <summary>What the game takes from outside at most. A host that sends more, or falls silent, fails the transfer and nothing else.</summary>
public static class WebLimits
{
    /// <summary>One answer of a server. All tables together are the largest, with less than 1 MB.</summary>
    public const int LargestAnswer = 8 << 20;

    /// <summary>What an answer may hold, since an empty entry takes eighty times as much memory as it has bytes. Ten years of play are some 75,000.</summary>
    public const int MostFields = 1 << 18;

    /// <summary>One text of an answer. Its letters take two hundred times as much memory on a screen.</summary>
    public const int LongestText = 1 << 16;

    /// <summary>The unpacked list of downloads.</summary>
    public const int LargestCatalog = 4 << 20;

    public const long LargestPicture = 8 << 20;

    /// <summary>A small file can hold a picture that fills the memory.</summary>
    public const long MostPixels = 1 << 23;

    public const long LargestSound = 256 << 20;

    /// <summary>In seconds. A small file can hold days of silence, and a live would wait for their end.</summary>
    public const int LongestSound = 30 * 60;

    /// <summary>What a bank may keep in memory: the sounds that it decodes as a whole, or a song that it unpacks to play. Those of the game have up to 5 MB.</summary>
    public const long LargestBank = 64 << 20;

    /// <summary>Its frames stay in memory. Those of the game have up to 3 MB.</summary>
    public const long LargestFilm = 64 << 20;

    public const long LargestPackage = 4L << 30;

    /// <summary>How many times the size of its archive a package may take once it is unpacked.</summary>
    public const int MostExpansion = 100;

    /// <summary>What has to come within each <see cref="Silence"/>: half a kilobyte a second. A byte now and then is as good as nothing.</summary>
    public const int LeastProgress = 1 << 13;

    private static readonly TimeSpan DefaultSilence = TimeSpan.FromSeconds(15);

    static WebLimits() => Statics.OnReset(() => Silence = DefaultSilence);

    /// <summary>How long a host may send nothing, or next to nothing, before a transfer fails.</summary>
    public static TimeSpan Silence { get; internal set; } = DefaultSilence;
}
