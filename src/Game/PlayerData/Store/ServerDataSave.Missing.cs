using Tempolane.Engine;

namespace Vay;

public static partial class ServerDataSave
{
    /// <summary>Written at the first start. Other documents have no file until they are used, so their absence says nothing.</summary>
    internal static readonly string[] AlwaysPresent =
    [
        "PlayerLogin", "PlayerParam", "UserProfile", "PlayerAsset", "PlayerAssetScore", "PlayerAssetAvatar", "PlayerAssetTutorial",
        "PlayLog", "PlayLogSong", "SongFavo", "Story", "Card", "ExpUpdate",
    ];

    /// <summary>
    /// Reports the files that are gone, among the documents and the given ones. That needs a live from an earlier run
    /// as proof that they were ever written: the first start may have been killed halfway.
    /// </summary>
    internal static void ReportMissing(params string[] otherPaths)
    {
        Array.ForEach(AlwaysPresent, name => Find(name));
        if (HasStoredItems("PlayLog", "difficultyPlayLogList") || HasStoredItems("PlayLogSong", "songPlayLogInfoList"))
        {
            foreach (var path in AlwaysPresent.Where(GeneratedNames.Contains).Select(PathOf).Concat(otherPaths.Where(path => !DataFolder.Exists(path))))
            {
                DataFolder.ReportMissing(path);
            }
        }

        GeneratedNames.Clear();

        static bool HasStoredItems(string name, string list) => Find(name) is { IsFromDisk: true } document && document.Root.Items(list).Any();
    }
}
