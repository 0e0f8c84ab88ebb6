using System.Numerics;
using Tempolane.Engine;

namespace Vay;

/// <summary>A settings file by its key, for those that load it when they need it.</summary>
public class SettingsAssetReference(string guid)
{
    public string AssetGUID { get; } = guid;

    public ResourceAssetHandle<T> LoadAssetAsync<T>() where T : class => ResourceManager.RequestLoadAssetAsync<T>(AssetGUID);
}

/// <summary>A template by its key, of which one component counts.</summary>
public class ComponentReference<TComponent>(string guid) where TComponent : Component
{
    public string AssetGUID { get; } = guid;

    /// <summary>The sleeping original's component: its fields can be read.</summary>
    public async Task<TComponent?> LoadAssetAsync() => (await ResourceManager.RequestLoadAssetAsync<SceneTemplate>(AssetGUID))?.Root.Get<TComponent>();

    public async Task<TComponent?> InstantiateAsync(Transform parent, bool instantiateInWorldSpace = false) =>
        (await ResourceManager.RequestInstantiateAsync(AssetGUID, parent, instantiateInWorldSpace))?.Get<TComponent>();

    public async Task<TComponent?> InstantiateAsync(Vector3 position, Quaternion rotation, Transform parent)
    {
        var made = await InstantiateAsync(parent);
        if (made != null)
        {
            made.Transform.Position = position;
            made.Transform.Rotation = rotation;
        }

        return made;
    }

    public bool ValidateAsset(object? asset) => asset is SceneTemplate template && template.Root.Get<TComponent>() != null;

    public bool ValidateAsset(string path) => false;
}
