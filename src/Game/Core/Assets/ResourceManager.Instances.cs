using R3;
using Tempolane.Engine;

namespace Vay;

public sealed partial class ResourceManager
{
    /// <summary>Makes a copy of the template that the first of the two keys names that names any.</summary>
    public static ResourceAssetHandle<SceneObject> RequestInstantiateAsync(string addressableName, string label, Transform parent, bool worldPositionStays = false) =>
        RequestInstantiateAsync(Assets.Exists<SceneTemplate>(addressableName) || !Assets.Exists<SceneTemplate>(label) ? addressableName : label, parent, worldPositionStays);

    /// <summary>Gives an asset back by the promise it came with.</summary>
    public static void Release<T>(ResourceAssetHandle<T>? operation) where T : class => operation?.Release();
}

public static class AssetOperationExtensions
{
    /// <summary>Gives the finished operation once, and tells meanwhile how far it is. Files of the game come whole: 0, then 1.</summary>
    public static Observable<ResourceAssetHandle<T>> AsObservable<T>(this ResourceAssetHandle<T> operation, IProgress<float>? progress) where T : class => Observable.FromAsync(async token =>
    {
        if (!operation.IsCompleted)
        {
            progress?.Report(0);
            await Wait.Until(() => operation.IsCompleted, token);
        }

        progress?.Report(1);
        return operation;
    });
}
