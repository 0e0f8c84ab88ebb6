using Tempolane.Engine;

namespace Tempolane.Songs;

/// <summary>Finds the project's assets from wherever in it the tool is started.</summary>
public static class Folders
{
    public static string Songs => Assets("songs");

    /// <summary>The name of a film, if there is one.</summary>
    public static string Film(string name) =>
        File.Exists(Path.Combine(Assets("videos"), name + VideoClip.Ending)) ? name : throw new FormatException($"there is no film \"{name}\" in assets/videos");

    public static string Assets(string name)
    {
        for (var folder = new DirectoryInfo(Environment.CurrentDirectory); folder != null; folder = folder.Parent)
        {
            var assets = Path.Combine(folder.FullName, "assets", name);
            if (File.Exists(Path.Combine(folder.FullName, "Tempolane.slnx")))
            {
                return assets;
            }
        }

        throw new IOException("Start the tool inside the project's folder.");
    }
}
