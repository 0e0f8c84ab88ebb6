using Tempolane.Engine;
using Vay.ZRNAvatar;

namespace Vay;

/// <summary>What the views of rooms and groups share.</summary>
internal static class RoomViews
{
    /// <summary>A copy of the look in which a player stands on the square; null when they are not there.</summary>
    public static AvatarContext? LookOnSquare(long playerId) =>
        SceneUtils.TryGetHomeMenuScene(out var home) ? ZRNAvatarManager.Instance.GetAvatarController(home.GetPlayerAvatarIndex(playerId))?.GetCopyContext() : null;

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
            icon.SetActive(index < count);
        }
    }
}
