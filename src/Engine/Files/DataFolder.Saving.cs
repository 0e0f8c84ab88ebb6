using System.Security.Cryptography;
using System.Text.Json;

namespace Tempolane.Engine;

// Writes that must not be lost. What one frame saves is kept whole: after a kill or a power cut, all of it is there or none.
public static partial class DataFolder
{
    private const string JournalName = "journal";

    /// <summary>What the running frame has saved so far.</summary>
    private static readonly Dictionary<string, Func<byte[]?>> Changed = [];

    /// <summary>What whole frames have saved and is not on the disk yet.</summary>
    private static readonly Dictionary<string, Func<byte[]?>> Unsaved = [];

    /// <summary>The files whose content could not be written, until nothing is pending any more.</summary>
    private static readonly HashSet<string> Failed = [];

    private static TaskCompletionSource<bool>? _frameIsSaved;

    /// <summary>Whether a save has failed and is still pending.</summary>
    public static bool HasUnsaved { get; private set; }

    /// <summary>Whether a file was deleted, since the last failure began, before its content could be written.</summary>
    public static bool HasDroppedUnsaved { get; private set; }

    private static string JournalPath => System.IO.Path.Combine(Path, JournalName);

    /// <summary>
    /// Replaces a file in this folder, together with all others that this frame saves. A failure is logged and kept for
    /// <see cref="RetryUnsaved"/>. The answer is whether they were written.
    /// </summary>
    /// <param name="content">Runs on another thread, perhaps more than once, and always gives the same. Null deletes the file.</param>
    public static Task<bool> Save(string path, Func<byte[]?> content)
    {
        lock (Unsaved)
        {
            Changed[System.IO.Path.GetFullPath(path)] = content;
            _frameIsSaved ??= new TaskCompletionSource<bool>(TaskCreationOptions.RunContinuationsAsynchronously);
            return _frameIsSaved.Task;
        }
    }

    /// <summary>Tries every pending save again. The answer is whether they were written.</summary>
    public static Task<bool> RetryUnsaved() => InTurn(JournalPath, WriteUnsaved);

    /// <summary>
    /// Ends what a kill or a power cut has interrupted. Call it before anything is read that gets saved. What cannot be written
    /// yet is pending like any other save, and is read from there. A journal that cannot be read is a <see cref="DataFolderException"/>.
    /// One whose files were changed since, by an older version of the game or from a backup, is out of date.
    /// </summary>
    public static void FinishSaves()
    {
        if (!File.Exists(JournalPath))
        {
            return;
        }

        Require(JournalPath, "read", OpenForReading);
        try
        {
            var files = Unpack(ReadNow(JournalPath));
            if (files.Exists(static file => IsChangedSince(file.Path, file.Former, file.Content)))
            {
                Log.Warning($"{JournalPath} will be ignored, as files were changed after it");
            }
            else
            {
                files.ForEach(static file => Unsaved[file.Path] = () => file.Content);
            }
        }
        catch (Exception damage) when (damage is JsonException or FormatException or InvalidOperationException)
        {
            Log.Error($"{JournalPath} is damaged and will be ignored: {damage.Message}");
        }

        WriteUnsaved(JournalPath);
    }

    /// <summary>Every frame ends with this: now nothing is changed by half.</summary>
    internal static void SaveFrame()
    {
        if (_frameIsSaved == null)
        {
            return;
        }

        lock (Unsaved)
        {
            foreach (var (path, content) in Changed)
            {
                Unsaved[path] = content;
            }

            Changed.Clear();
            var answer = _frameIsSaved;
            _frameIsSaved = null;
            InTurn(JournalPath, WriteUnsaved).ContinueWith(written => answer.SetResult(written.Result), TaskScheduler.Default);
        }
    }

    /// <summary>
    /// Writes everything twice, first into the journal. A single file needs none, as it is replaced as a whole; but a journal that
    /// is still there must not outlive it.
    /// </summary>
    private static bool WriteUnsaved(string journal)
    {
        (string Path, byte[]? Content)[] contents = [];
        try
        {
            KeyValuePair<string, Func<byte[]?>>[] changes;
            lock (Unsaved)
            {
                changes = [.. Unsaved];
            }

            contents = Array.ConvertAll(changes, static change => (Path: change.Key, Content: change.Value()));
            HasDroppedUnsaved |= contents.Any(static file => file.Content == null && Failed.Contains(file.Path));
            var isJournaled = contents.Length > 1 || File.Exists(journal);
            if (isJournaled)
            {
                Replace(journal, Pack(contents));
                Settle(Path);
            }

            // Disks flush many files at once as fast as one, and one that is blocked holds up no other.
            Task.WhenAll(contents.Select(static file => Task.Run(() => Put(file.Path, file.Content)))).Wait();
            foreach (var folder in contents.Select(static file => System.IO.Path.GetDirectoryName(file.Path)!).Distinct())
            {
                Settle(folder);
            }

            if (isJournaled)
            {
                File.Delete(journal);
                Settle(Path);
            }

            lock (Unsaved)
            {
                // What was saved again meanwhile has another content.
                Array.ForEach(changes, static change => ((ICollection<KeyValuePair<string, Func<byte[]?>>>)Unsaved).Remove(change));
            }

            Failed.Clear();
            HasUnsaved = false;
            return true;
        }
        catch (Exception failure)
        {
            if (!HasUnsaved)
            {
                Log.Error($"The player's data could not be saved and will be tried again: {failure.GetBaseException().Message}");
                HasDroppedUnsaved = false;
            }

            Failed.UnionWith(contents.Where(static file => file.Content != null).Select(static file => file.Path));
            HasUnsaved = true;
            return false;
        }
    }

    private static void Put(string path, byte[]? content)
    {
        if (File.Exists(path) && !StillInPlace.ContainsKey(path))
        {
            Patiently(path, OpenForReading);
        }

        if (content != null)
        {
            Replace(path, content);
        }
        else if (File.Exists(path))
        {
            File.Delete(path);
        }
    }

    /// <summary>The names are relative, as the folder may have moved until they are read.</summary>
    private static byte[] Pack((string Path, byte[]? Content)[] files)
    {
        using var packed = new MemoryStream();
        using (var writer = new Utf8JsonWriter(packed))
        {
            writer.WriteStartObject();
            foreach (var (path, content) in files)
            {
                writer.WriteStartObject(System.IO.Path.GetRelativePath(Path, path).Replace('\\', '/'));
                writer.WriteString("former", Fingerprint(path));
                if (content != null)
                {
                    writer.WriteBase64String("content", content);
                }

                writer.WriteEndObject();
            }

            writer.WriteEndObject();
        }

        return packed.ToArray();
    }

    /// <summary>Fails on a journal that is not whole, and on one that leads out of this folder.</summary>
    private static List<(string Path, string? Former, byte[]? Content)> Unpack(byte[] packed)
    {
        using var journal = JsonDocument.Parse(packed);
        return journal.RootElement.EnumerateObject().Select(static file =>
        {
            var path = System.IO.Path.GetFullPath(file.Name, Path);
            if (!path.StartsWith(Path + System.IO.Path.DirectorySeparatorChar, StringComparison.Ordinal))
            {
                throw new FormatException($"{file.Name} lies elsewhere");
            }

            return (path, file.Value.TryGetProperty("former", out var former) ? former.GetString() : null, file.Value.TryGetProperty("content", out var content) ? content.GetBytesFromBase64() : null);
        }).ToList();
    }

    /// <summary>A file that is gone, or that cannot be read now or then, may well be the former one.</summary>
    private static bool IsChangedSince(string path, string? former, byte[]? content) =>
        former != null && Fingerprint(path) is { Length: > 0 } present && present != former && present != Fingerprint(content);

    /// <summary>Null for a file that cannot be read.</summary>
    private static string? Fingerprint(string path)
    {
        try
        {
            return Fingerprint(File.Exists(path) ? File.ReadAllBytes(path) : null);
        }
        catch (Exception failure) when (failure is IOException or UnauthorizedAccessException)
        {
            return null;
        }
    }

    private static string Fingerprint(byte[]? content) => content == null ? "" : Convert.ToHexString(SHA256.HashData(content));

    /// <summary>For whoever changes a file in another way: what was saved before counts no more.</summary>
    private static void Forget(string path)
    {
        path = System.IO.Path.GetFullPath(path);
        lock (Unsaved)
        {
            Changed.Remove(path);
            Unsaved.Remove(path);
        }
    }

    private static Func<byte[]?>? FindUnsaved(string path)
    {
        lock (Unsaved)
        {
            return Changed.GetValueOrDefault(path) ?? Unsaved.GetValueOrDefault(path);
        }
    }
}
