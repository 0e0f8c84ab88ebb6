using System.Runtime.InteropServices;
using Microsoft.Win32.SafeHandles;

namespace Tempolane.Engine;

// Systems write files later than they name them: after a power cut, a new name may stand for an empty file.
public static partial class DataFolder
{
    /// <summary>Waits until the content of a file, or the names in a folder, would outlast a power cut. Tests put something else in its place.</summary>
    public static Action<string> Settle { get; internal set; } = FlushToDisk;

    /// <summary>Gives a file that was written beside another one its name, once its content is on the disk.</summary>
    public static void PutInPlace(string from, string to)
    {
        Settle(from);
        MoveOver(from, to);
    }

    /// <summary>The same for a folder with all that it holds. A virus scanner may be reading it.</summary>
    public static void PutFolderInPlace(string from, string to)
    {
        Parallel.ForEach([from, .. Directory.EnumerateFileSystemEntries(from, "*", SearchOption.AllDirectories)], Settle);
        Patiently(to, _ =>
        {
            Directory.Move(from, to);
            return true;
        });
    }

    private static void FlushToDisk(string path)
    {
        if (OperatingSystem.IsWindows())
        {
            // There, the names are safe by themselves. Only who may write in a file may flush it, and a virus scanner likes new ones.
            if (File.Exists(path))
            {
                Patiently(path, static file =>
                {
                    AllowReplacing(file);
                    using var written = File.OpenHandle(file, FileMode.Open, FileAccess.ReadWrite, FileShare.ReadWrite | FileShare.Delete);
                    RandomAccess.FlushToDisk(written);
                    return true;
                });
            }

            return;
        }

        // The runtime opens no folders.
        using var handle = new SafeFileHandle(OpenToRead(path, 0), ownsHandle: true);
        if (!handle.IsInvalid)
        {
            RandomAccess.FlushToDisk(handle);
        }
    }

    [LibraryImport("libc", EntryPoint = "open", StringMarshalling = StringMarshalling.Utf8)]
    private static partial int OpenToRead(string path, int flags);
}
