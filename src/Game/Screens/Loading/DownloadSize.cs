namespace Vay;

public enum StrageStatus
{
    Safe,
    Notice,
    Out,
}

/// <summary>How the size of a download is shown, and whether it fits on the disk.</summary>
public static class DownloadSize
{
    private const long Megabyte = 1 << 20;
    private const int SafeMargin = 500;
    private const int Tolerance = 200;

    /// <summary>Whole megabytes, and at least one.</summary>
    public static long Shown(long bytes) => Math.Max(bytes / Megabyte, 1);

    public static StrageStatus StatusOf(long neededBytes, long freeBytes) => (freeBytes / Megabyte - neededBytes / Megabyte) switch
    {
        >= SafeMargin => StrageStatus.Safe,
        > -Tolerance => StrageStatus.Notice,
        _ => StrageStatus.Out,
    };
}
