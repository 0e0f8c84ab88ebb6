/*
 * Turns a song id into a title or jacket, with an empty text or a hidden image for an unknown id,
 * and lights the start of a row of icons.
 */
using Tempolane.Engine;

namespace Vay;

/// <summary>What the views of rooms and groups share.</summary>
internal static class RoomViews
{
    public static string SongTitle(int songId) => MasterManager.SongInfoMaster.Records.TryGetValue(songId, out var song) ? MasterManager.GetText(song.TitleTextId) : "";

    /// <summary>An unknown song has no jacket.</summary>
    public static void ShowJacket(this UIImage image, int songId)
    {
        var isKnown = MasterManager.SongInfoMaster.Records.ContainsKey(songId);
        image.Object.SetActive(isKnown);
        if (isKnown)
        {
            image.LoadHidden(SongModel.Get(songId).JacketImageAsset);
        }
    }

    public static void ShowFirst(this SceneObject[] icons, int count)
    {
        foreach (var (index, icon) in icons.Index())
        {
            // A count of 2 shows places 0 and 1; zero hides all, and too large a count shows all.
            icon.SetActive(index < count);
        }
    }
}
