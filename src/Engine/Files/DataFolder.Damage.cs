using System.Collections.Concurrent;
using System.Globalization;

namespace Tempolane.Engine;

// Damaged files are renamed, never overwritten.
public static partial class DataFolder
{
    private static readonly ConcurrentQueue<string> DamagedFiles = new();

    /// <summary>Damaged files that could not be renamed yet. The next write of the path does that first.</summary>
    private static readonly ConcurrentDictionary<string, bool> StillInPlace = new();

    /// <summary>Whether <see cref="TakeDamaged"/> has anything to report.</summary>
    public static bool HasDamaged => !DamagedFiles.IsEmpty;

    /// <summary>Renames a damaged file, so that its kind can start from defaults and a copy is kept.</summary>
    public static void SetAside(string path, string reason)
    {
        path = System.IO.Path.GetFullPath(path);
        DamagedFiles.Enqueue(path);
        try
        {
            Log.Error($"{path} is damaged and was kept as {MoveAside(path)}: {reason}");
        }
        catch (Exception failure) when (failure is IOException or UnauthorizedAccessException)
        {
            StillInPlace[path] = true;
            Log.Error($"{path} is damaged and cannot be renamed yet: {failure.Message}");
        }
    }

    /// <summary>Reports a file that should be there and is not, together with the damaged ones.</summary>
    public static void ReportMissing(string path)
    {
        path = System.IO.Path.GetFullPath(path);
        if (!DamagedFiles.Contains(path))
        {
            DamagedFiles.Enqueue(path);
            Log.Error($"{path} is missing");
        }
    }

    /// <summary>The paths that were set aside or missed since the last call.</summary>
    public static List<string> TakeDamaged()
    {
        var paths = new List<string>();
        while (DamagedFiles.TryDequeue(out var path))
        {
            paths.Add(path);
        }

        return paths;
    }

    private static string MoveAside(string path)
    {
        var stem = string.Create(CultureInfo.InvariantCulture, $"{path}.damaged-{DateTime.Now:yyyyMMdd-HHmmss}");
        var aside = stem;
        for (var copy = 2; File.Exists(aside); copy++)
        {
            aside = $"{stem}-{copy}";
        }

        if (File.Exists(path))
        {
            File.Move(path, aside);
        }

        StillInPlace.TryRemove(path, out _);
        return aside;
    }
}
