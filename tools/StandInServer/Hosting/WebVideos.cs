using Tempolane.Engine;

namespace Tempolane.StandIn;

/// <summary>Serves the game's own videos under <c>web/videos/NAME.video</c>.</summary>
internal static class WebVideos
{
    /// <summary>The file's bytes; null for any other address.</summary>
    public static byte[]? Find(string path) => path.Split('/') is ["web", "videos", var name]
        && Directory.EnumerateFiles(Path.Combine(AssetFolder.Find(), "videos")).FirstOrDefault(file => Path.GetFileName(file) == name) is { } found
        ? File.ReadAllBytes(found)
        : null;
}
