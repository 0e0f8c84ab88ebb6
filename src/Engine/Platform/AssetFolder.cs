namespace Tempolane.Engine;

/// <summary>Finds the folder that holds everything the game shows: beside the program, or above it in a working copy.</summary>
public static class AssetFolder
{
    /// <summary>Whether a file is the game's own, or that of whoever makes it. All others come from outside: downloads and what they unpack to.</summary>
    public static bool Holds(string path) => Path.GetFullPath(path).StartsWith(Find() + Path.DirectorySeparatorChar, StringComparison.Ordinal);

    public static string Find()
    {
        for (var folder = new DirectoryInfo(AppContext.BaseDirectory); folder != null; folder = folder.Parent)
        {
            var assets = Path.Combine(folder.FullName, "assets");
            if (Directory.Exists(assets))
            {
                return assets;
            }
        }

        throw new PlatformException("The folder \"assets\" is neither beside the program nor above it");
    }
}
