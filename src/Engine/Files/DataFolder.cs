using System.Collections.Concurrent;

namespace Tempolane.Engine;

/// <summary>
/// The one folder a user's data lies in. Files are written beside the old one and moved into place. What has to last goes through
/// <see cref="Save"/>; caches are written, read and deleted in the order in which it was asked for, one operation per path at a time.
/// </summary>
public static partial class DataFolder
{
    private static readonly ConcurrentDictionary<string, Task> Turns = new();
    private static string? _path;

    /// <summary>The folder; settable before the first use, by "--data" or a test.</summary>
    public static string Path
    {
        get
        {
            // Not verified: without a home folder the answer would be empty, and nobody could tell the player which one is missing.
            _path ??= System.IO.Path.GetFullPath(System.IO.Path.Combine(Environment.GetFolderPath(Environment.SpecialFolder.LocalApplicationData, Environment.SpecialFolderOption.DoNotVerify), "Tempolane"));
            Directory.CreateDirectory(_path);
            return _path;
        }
        set
        {
            _path = System.IO.Path.TrimEndingDirectorySeparator(System.IO.Path.GetFullPath(value));
            Changed.Clear();
            Unsaved.Clear();
            Failed.Clear();
            HasUnsaved = false;
            DamagedFiles.Clear();
            StillInPlace.Clear();
        }
    }

    /// <summary>Replaces the file at a full path as a whole: after a crash the old or the new one is there, never half of one.</summary>
    public static Task Write(string path, byte[] content) => Write(path, () => content);

    public static Task Write(string path, string text) => Write(path, System.Text.Encoding.UTF8.GetBytes(text));

    /// <summary>Asks for the content only when the turn of this write has come: whoever writes often can hand over the latest.</summary>
    public static Task Write(string path, Func<byte[]> content)
    {
        Forget(path);
        return InTurn(path, full =>
        {
            Replace(full, content());
            return true;
        });
    }

    /// <summary>Reads a file after the writes that were asked for before; null when there is none.</summary>
    public static Task<byte[]?> Read(string path) => InTurn(path, static full => Exists(full) ? ReadNow(full) : null);

    /// <summary>Deletes a file after the writes that were asked for before; false when there was none.</summary>
    public static Task<bool> Delete(string path)
    {
        Forget(path);
        return InTurn(path, static full =>
        {
            if (!File.Exists(full))
            {
                return false;
            }

            File.Delete(full);
            return true;
        });
    }

    /// <summary>Completes when every operation that was asked for so far has ended, well or not. What this frame saves is written after it.</summary>
    public static Task WhenIdle()
    {
        lock (Unsaved)
        {
            return Task.WhenAll([.. Turns.Values, _frameIsSaved?.Task ?? Task.CompletedTask]).ContinueWith(static all => { _ = all.Exception; }, TaskScheduler.Default);
        }
    }

    /// <summary>Blocks until the queue is empty, and gives failed saves another try. False when some remain unsaved.</summary>
    public static bool Flush()
    {
        SaveFrame();
        WhenIdle().Wait();
        RetryUnsaved().Wait();
        return !HasUnsaved;
    }

    private static Task<T> InTurn<T>(string path, Func<string, T> work)
    {
        path = System.IO.Path.GetFullPath(path);
        lock (Turns)
        {
            var before = Turns.GetValueOrDefault(path, Task.CompletedTask);
            var turn = Task.Run(async () =>
            {
                await before.ContinueWith(static _ => { }, TaskScheduler.Default);
                return work(path);
            });
            Turns[path] = turn;
            turn.ContinueWith(done => Turns.TryRemove(new KeyValuePair<string, Task>(path, turn)), TaskScheduler.Default);
            return turn;
        }
    }

    private static void Replace(string path, byte[] content)
    {
        Directory.CreateDirectory(System.IO.Path.GetDirectoryName(path)!);
        var beside = path + ".new";

        // One that was left behind may be read-only, or another user's.
        AllowReplacing(beside);
        File.Delete(beside);
        File.WriteAllBytes(beside, content);
        if (StillInPlace.ContainsKey(path))
        {
            MoveAside(path);
        }

        PutInPlace(beside, path);
    }
}
