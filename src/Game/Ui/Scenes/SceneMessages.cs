namespace Gpf;

/// <summary>Published after the destination of a main-scene change has started.</summary>
public sealed class MainSceneChangedMessage(string prevKey, Type? prevType, SceneExitParamBase? prevExitParam, string nextKey, Type nextType)
{
    public string PrevMainSceneKey { get; } = prevKey;
    public Type? PrevMainSceneType { get; } = prevType;
    public SceneExitParamBase? PrevMainSceneExitParam { get; } = prevExitParam;
    public string NextMainSceneKey { get; } = nextKey;
    public Type NextMainSceneType { get; } = nextType;
}

public sealed class SceneLoadedMessage(string key, Type type)
{
    public string LoadedSceneKey { get; } = key;
    public Type LoadedSceneType { get; } = type;
}

/// <summary>Published once for every scene that went away, after it left the list of loaded scenes.</summary>
public sealed class SceneUnloadedMessage(string key, Type type, SceneExitParamBase? exitParam, string destinationKey)
{
    public string UnloadedSceneKey { get; } = key;
    public Type UnloadedSceneType { get; } = type;
    public SceneExitParamBase? UnloadedSceneExitParam { get; } = exitParam;
    public string DestinationSceneKey { get; } = destinationKey;
}

/// <summary>The loading screen has finished: the destination may be loaded.</summary>
public sealed class LoadingAssetsMessage;

public sealed class ChangeMainSceneResponse<T>(T mainScene, string prevKey, Type? prevType, SceneExitParamBase? prevExitParam)
    where T : SceneBase
{
    public T MainScene { get; } = mainScene;
    public string PrevMainSceneKey { get; } = prevKey;
    public Type? PrevMainSceneType { get; } = prevType;
    public SceneExitParamBase? PrevMainSceneExitParam { get; } = prevExitParam;
}

public sealed class LoadSubSceneResponse<T>(T loadedScene) where T : SceneBase
{
    public T LoadedScene { get; } = loadedScene;
}

/// <summary>The answer of an unload; its key is empty when there was nothing to unload.</summary>
public sealed class UnloadSubSceneResponse(string key = "", Type? type = null, SceneExitParamBase? exitParam = null)
{
    public string UnloadedSceneKey { get; } = key;
    public Type? UnloadedSceneType { get; } = type;
    public SceneExitParamBase? UnloadedSceneExitParam { get; } = exitParam;
}

public sealed class UnloadAllSubScenesResponse;
