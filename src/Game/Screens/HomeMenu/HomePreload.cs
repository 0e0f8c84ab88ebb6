using R3;
using Tempolane.Engine;
using Vay.ZRNAvatar;

namespace Vay;

/// <summary>Reads what the home needs in the background while the screen before it fades out.</summary>
internal static class HomePreload
{
    private static Preloaded? _preloaded;
    private static CompositeDisposable? _screenFiles;

    static HomePreload() => Statics.OnReset(End);

    /// <summary>The visitors of the next home, in random order; none when nothing was preloaded.</summary>
    internal static int[]? NpcIds => _preloaded?.NpcIds;

    /// <summary>The files of the home and its five screens need no player, so the splash can have them read.</summary>
    internal static void BeginScreens() => _screenFiles ??= new CompositeDisposable(HomeScreens.MenuSceneKeys.Select(SceneLoader.Preload).ToList());

    internal static void Begin()
    {
        _preloaded?.Assets.Dispose();
        var preloaded = _preloaded = new Preloaded(MasterManager.RandomAvatarMaster.Records.Keys.Shuffled(), []);
        BeginScreens();
        var visitors = DebugSettingsAsset.IsOffline ? preloaded.NpcIds.Take(ZRNHomeMenuController.MaxAvatarNum).Skip(1) : [];
        foreach (var name in visitors.SelectMany(PartTemplatesOf).Distinct().Where(Assets.Exists<SceneTemplate>))
        {
            preloaded.Assets.Add(Assets.Load<SceneTemplate>(name));
        }
    }

    internal static void End()
    {
        _preloaded?.Assets.Dispose();
        _screenFiles?.Dispose();
        (_preloaded, _screenFiles) = (null, null);
    }

    private static IEnumerable<string> PartTemplatesOf(int npcId)
    {
        AvatarContext? look = null;
        AvatarContext.SetOfflineNpc(ref look, npcId);
        return look.avPartsInfoIds.Values.Select(AvatarContext.Find).OfType<AvPartsInfoMasterRecord>()
            .SelectMany(part => (string[])[part.PartDataAsset1, part.PartDataAsset2, part.PartDataAsset3, part.PartDataAsset4]);
    }

    private sealed record Preloaded(int[] NpcIds, CompositeDisposable Assets);
}
