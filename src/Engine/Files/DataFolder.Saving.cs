using System.Collections.Concurrent;

namespace Tempolane.Engine;

// Writes that must not be lost: a failed one stays pending until it, or a later write of the same file, succeeds.
public static partial class DataFolder
{
    private static readonly ConcurrentDictionary<string, Func<byte[]>> Unsaved = new();

    /// <summary>Whether a save has failed and is still pending.</summary>
    public static bool HasUnsaved => !Unsaved.IsEmpty;

    /// <summary>Like <c>Write</c>, but a failure is logged and kept for <see cref="RetryUnsaved"/>. The answer is whether the file was written.</summary>
    public static Task<bool> Save(string path, Func<byte[]> content) => InTurn(path, full => TrySave(full, content));

    /// <summary>Queues every pending save again.</summary>
    public static Task RetryUnsaved() =>
        Task.WhenAll(Unsaved.Keys.Select(path => InTurn(path, full => !Unsaved.TryGetValue(full, out var content) || TrySave(full, content))));

    private static bool TrySave(string path, Func<byte[]> content)
    {
        try
        {
            if (File.Exists(path) && !StillInPlace.ContainsKey(path))
            {
                Patiently(path, OpenForReading);
            }

            Replace(path, content());
            Unsaved.TryRemove(path, out _);
            return true;
        }
        catch (Exception failure)
        {
            if (!Unsaved.ContainsKey(path))
            {
                Log.Error($"{path} could not be saved and will be tried again: {failure.Message}");
            }

            Unsaved[path] = content;
            return false;
        }
    }
}
