namespace Tempolane.Engine;

// A file that cannot be read is not a damaged one: it is neither set aside nor overwritten.
public static partial class DataFolder
{
    private const int Tries = 10;
    private const int MillisecondsBetweenTries = 100;

    /// <summary>Throws a <see cref="DataFolderException"/> for the first of these folders that the game may not write in.</summary>
    public static void RequireWritable(params string[] folders)
    {
        foreach (var folder in folders.Where(Directory.Exists))
        {
            Require(folder, "save in", ProbeFolder);
        }
    }

    /// <summary>The same for documents in these folders that it may not read. Without one, the player would begin anew.</summary>
    public static void RequireReadable(params string[] folders)
    {
        foreach (var file in folders.Where(Directory.Exists).SelectMany(Directory.EnumerateFiles).Where(IsDocument))
        {
            Require(file, "read", OpenForReading);
        }

        static bool IsDocument(string file) => file.EndsWith(".json", StringComparison.Ordinal) || file.EndsWith(".json.gz", StringComparison.Ordinal);
    }

    /// <summary>The content of a file that the game can do without; null when there is none, or none that can be read.</summary>
    public static string? TryReadText(string path)
    {
        try
        {
            return File.Exists(path) ? File.ReadAllText(path) : null;
        }
        catch (Exception failure) when (failure is IOException or UnauthorizedAccessException)
        {
            Log.Warning($"The game does without {path}: {failure.Message}");
            return null;
        }
    }

    /// <summary>Whether there is a file, or will be once everything is saved.</summary>
    public static bool Exists(string path) => FindUnsaved(path) is { } content ? content() != null : File.Exists(path);

    /// <summary>The files of a folder, also those that could not be written yet.</summary>
    public static List<string> FilesIn(string folder)
    {
        lock (Unsaved)
        {
            var unsaved = Changed.Keys.Concat(Unsaved.Keys).Where(path => System.IO.Path.GetDirectoryName(path) == folder);
            return [.. unsaved.Union(Directory.Exists(folder) ? Directory.GetFiles(folder) : [])];
        }
    }

    /// <summary>The content of a file as it was last saved, also when that is still pending. Writes of caches that wait don't count.</summary>
    public static byte[] ReadNow(string path) => FindUnsaved(path)?.Invoke() ?? Patiently(path, File.ReadAllBytes);

    /// <summary>Virus scanners and backups hold a file for moments.</summary>
    private static T Patiently<T>(string path, Func<string, T> access)
    {
        for (var failures = 1; ; failures++)
        {
            try
            {
                return access(path);
            }
            catch (Exception failure) when (failures < Tries && (failure is UnauthorizedAccessException || failure.GetType() == typeof(IOException)))
            {
                Thread.Sleep(MillisecondsBetweenTries);
            }
        }
    }

    private static void Require(string path, string what, Func<string, bool> access)
    {
        try
        {
            Patiently(path, access);
        }
        catch (Exception failure) when (failure is IOException or UnauthorizedAccessException)
        {
            throw Refuse(path, what, failure);
        }
    }

    private static DataFolderException Refuse(string path, string what, Exception failure)
    {
        Log.Warning($"The game may not {what} {path}: {failure.Message}");
        var remedy = OperatingSystem.IsWindows()
            ? $"in the properties of {_path}, give yourself full control of the folder and all that it holds"
            : $"make the folder yours again, in a terminal with\nsudo chown -R \"$USER\" '{_path}'; chmod -R u+rwX '{_path}'";
        return new DataFolderException($"Tempolane cannot {what} {path}. Nothing is lost. If another program has it open, close that one. Otherwise {remedy}");
    }

    private static bool OpenForReading(string path)
    {
        using var file = new FileStream(path, FileMode.Open, FileAccess.Read, FileShare.ReadWrite | FileShare.Delete, bufferSize: 0);
        return true;
    }

    private static bool ProbeFolder(string folder)
    {
        using var probe = new FileStream(System.IO.Path.Combine(folder, $"probe-{Environment.ProcessId}"), FileMode.Create, FileAccess.Write, FileShare.None, 1, FileOptions.DeleteOnClose);
        probe.WriteByte(0);
        return true;
    }

    /// <summary>Moves a file over another one, also over a read-only one.</summary>
    internal static void MoveOver(string from, string to) => Patiently(to, _ =>
    {
        AllowReplacing(to);
        File.Move(from, to, overwrite: true);
        return true;
    });

    /// <summary>Only Windows keeps read-only files from being deleted and replaced.</summary>
    private static void AllowReplacing(string path)
    {
        if (OperatingSystem.IsWindows() && File.Exists(path))
        {
            File.SetAttributes(path, FileAttributes.Normal);
        }
    }
}
