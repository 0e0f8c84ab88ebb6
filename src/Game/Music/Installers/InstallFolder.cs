namespace Vay;

/// <summary>Keeps names that come from outside within the folder of the installed files.</summary>
internal static class InstallFolder
{
    /// <summary>The path of a name below the folder; none for an empty name or one that leads outside.</summary>
    public static string? TryGetPath(string folder, string name)
    {
        if (name.Length == 0 || name.Contains('\0'))
        {
            return null;
        }
        var root = Path.GetFullPath(folder) + Path.DirectorySeparatorChar;
        var path = Path.GetFullPath(Path.Combine(root, name.Replace('\\', '/')));
        return path.StartsWith(root, StringComparison.Ordinal) && path.Length > root.Length ? path : null;
    }
}
