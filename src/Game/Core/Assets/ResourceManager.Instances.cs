using R3;
using Tempolane.Engine;

namespace Vay;

public sealed partial class ResourceManager
{
    /// <summary>Makes a copy of the one template that the first of the two names stands for that names any.</summary>
    public static ResourceAssetHandle<SceneObject> RequestInstantiateAsync(string addressableName, string label, Transform parent, bool worldPositionStays = false)
    {
        return FindKeys<SceneTemplate>(addressableName, label) switch
        {
            [var key] => RequestInstantiateAsync(key, parent, worldPositionStays),
            null => Refuse("There are no Instantiate target."),
            _ => Refuse("There are multiple Instantiate targets."),
        };

        static ResourceAssetHandle<SceneObject> Refuse(string reason) =>
            Track(new ResourceAssetHandle<SceneObject>(NothingAsync(), static () => null, static _ => { }, new InvalidOperationException(reason)));

        static async Task<SceneObject?> NothingAsync()
        {
            await Wait.Frame();
            return null;
        }
    }

    /// <summary>Gives an asset back by the promise it came with.</summary>
    public static void Release<T>(ResourceAssetHandle<T>? operation) where T : class => operation?.Release();

    /// <summary>Gives back one use of an asset that was requested without a responsible object.</summary>
    public static void Release<T>(T? asset) where T : class => HeldAssets.ReleaseNewest(asset);
}

public static class AssetOperationExtensions
{
    /// <summary>Gives the finished operation once, and tells meanwhile how far it is. Files of the game come whole: 0, then 1.</summary>
    public static Observable<ResourceAssetHandle<T>> AsObservable<T>(this ResourceAssetHandle<T> operation, IProgress<float>? progress) where T : class =>
        Watch(operation, () => operation.IsCompleted, progress);

    /// <summary>The same for the load of a scene.</summary>
    public static Observable<Task<T>> AsObservable<T>(this Task<T> operation, IProgress<float>? progress) => Watch(operation, () => operation.IsCompleted, progress);

    private static Observable<T> Watch<T>(T operation, Func<bool> isCompleted, IProgress<float>? progress) => Observable.FromAsync(async token =>
    {
        if (!isCompleted())
        {
            progress?.Report(0);
            await Wait.Until(isCompleted, token);
        }

        progress?.Report(1);
        return operation;
    });
}
