namespace Tempolane.Engine;

// One game for each data folder.
public static partial class DataFolder
{
    /// <summary>The file whose lock says that a game runs in the folder.</summary>
    public const string LockName = "lock";

    /// <summary>
    /// Takes the folder for this process until the answer is disposed. The lock is the operating system's, on an open file,
    /// so it ends with the process however that ends. A folder that is in use or not writable is a <see cref="DataFolderException"/>.
    /// </summary>
    public static IDisposable Lock(Func<string, string>? chooseSubfolder = null)
    {
        try
        {
            if (chooseSubfolder != null)
            {
                Path = chooseSubfolder(Path);
            }

            ProbeFolder(Path);
        }
        catch (UnauthorizedAccessException failure) when (_path is { } path && File.Exists(System.IO.Path.Combine(path, LockName)))
        {
            // The game has saved here before.
            throw Refuse(path, "save in", failure);
        }
        catch (Exception failure) when (failure is IOException or UnauthorizedAccessException)
        {
            throw new DataFolderException($"Tempolane cannot save in {_path}. Free some space, make the folder writable, or choose another one with --data. {failure.Message}");
        }

        return OpenLock(FileAccess.Write);
    }

    private static FileStream OpenLock(FileAccess access)
    {
        var path = System.IO.Path.Combine(Path, LockName);
        try
        {
            return new FileStream(path, FileMode.OpenOrCreate, access, FileShare.None);
        }
        catch (UnauthorizedAccessException) when (access == FileAccess.Write)
        {
            // The file is read-only, as a copied backup has it. That will do.
            return OpenLock(FileAccess.Read);
        }
        catch (UnauthorizedAccessException failure)
        {
            throw Refuse(path, "read", failure);
        }
        catch (IOException)
        {
            // The folder has just been written to, so this is the other process's lock.
            throw new DataFolderException($"Tempolane is already running with the data in {_path}. Close that game first.");
        }
    }
}
