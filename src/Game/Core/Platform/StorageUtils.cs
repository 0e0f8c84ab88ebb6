using Tempolane.Engine;

namespace Vay;

public static class StorageUtils
{
    public static long GetFreeDiscSpace() => GetAvailableStorageByte();

    /// <summary>Free bytes of the drive that holds the player's data.</summary>
    public static long GetAvailableStorageByte() => new DriveInfo(DataFolder.Path).AvailableFreeSpace;
}
