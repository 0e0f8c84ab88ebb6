namespace Tempolane.Songs;

/// <summary>Finds the project's assets from wherever in it the tool is started.</summary>
public static class Folders
{
    public static string Songs => Assets("songs");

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
