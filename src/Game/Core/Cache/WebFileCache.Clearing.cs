/*
 * Decides where cached web files lie on disk and removes them by age, by address or all together.
 * The bulk calls go through Clear with a test that picks the files, while those for one address
 * check only its path; both end in Delete, which logs a refused deletion and goes on. Folder and
 * extension are also part of the path by which a file is looked up, so changing either makes files
 * already stored unfindable by address.
 */
using Tempolane.Engine;

namespace Vay;

/// <summary>Folders of the cached files, and how they are cleared.</summary>
public static partial class WebFileCache
{
    /// <summary>Deletes a type's files that were fetched too long ago.</summary>
    public static void ClearOldCaches(FileType fileType) => Clear(fileType, IsExpired);

    public static void ClearAllOldCaches() => Enum.GetValues<FileType>().ForEach(ClearOldCaches);

    public static void ClearOldCacheByUrl(string url, FileType fileType)
    {
        var path = GetCacheFilePathFromUrl(url, fileType);
        if (File.Exists(path) && IsExpired(path))
        {
            Delete(path);
        }
    }

    public static void ClearAllCaches(FileType fileType) => Clear(fileType, static _ => true);

    public static void ClearAllCachesBut(FileType fileType, IEnumerable<string> urls)
    {
        var kept = urls.Select(url => GetCacheFilePathFromUrl(url, fileType)).ToHashSet();
        // Paths are compared as text, which works because both sides start from GetCacheFolder.
        // With no addresses given, the whole folder is emptied.
        Clear(fileType, path => !kept.Contains(path));
    }

    public static void ClearAllCaches() => Enum.GetValues<FileType>().ForEach(ClearAllCaches);

    public static void ClearCacheByUrl(string url, FileType fileType)
    {
        var path = GetCacheFilePathFromUrl(url, fileType);
        if (File.Exists(path))
        {
            Delete(path);
        }
    }

    private static void Clear(FileType fileType, Func<string, bool> isDue)
    {
        var folder = GetCacheFolder(fileType);
        if (Directory.Exists(folder))
        {
            // GetFiles returns a finished array, so deleting does not disturb the walk. Subfolders
            // are not searched.
            Directory.GetFiles(folder).Where(isDue).ForEach(Delete);
        }
    }

    /// <summary>A file that somebody still reads stays until the next time: the start of the game must not fail over it.</summary>
    private static void Delete(string path)
    {
        try
        {
            File.Delete(path);
        }
        catch (Exception failure) when (failure is IOException or UnauthorizedAccessException)
        {
            Log.Warning($"{path} stays: {failure.Message}");
        }
    }

    /// <summary>
    /// Age counts from the last write, so reading a file does not renew it. 2160 hours are 90 days,
    /// and a file exactly that old is already due.
    /// </summary>
    private static bool IsExpired(string path) => File.GetLastWriteTimeUtc(path).AddHours(LifeSpanHours) <= DateTime.UtcNow;

    private static string GetCacheFolder(FileType fileType) => Path.Combine(DataFolder.Path, fileType switch
    {
        FileType.Image => "Cache01",
        FileType.Video => "Cache02",
        _ => "Cache00",
    });

    private static string GetCacheFileExtension(FileType fileType) => fileType switch
    {
        FileType.Image => ".zrnimg",
        FileType.Video => ".mp4",
        _ => ".zrnext",
    };
}
