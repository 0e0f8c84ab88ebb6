using Tempolane.Engine;

namespace Vay.Ingame;

/// <summary>Loads the stage of a song for a live that has none in its scene.</summary>
internal static class StageLoader
{
    public static async Task<BeatSync.BackgroundPlayer> LoadAsync(string key, Transform? container, Component owner)
    {
        var stage = key.Length > 0 ? await ResourceManager.RequestLoadAssetAsync<SceneTemplate>(key, owner) : null;
        return stage?.Instantiate(container).GetInChildren<BeatSync.BackgroundPlayer>(includeInactive: true).Alive()
            ?? throw new LiveSetupException($"there is no stage \"{key}\"");
    }
}
