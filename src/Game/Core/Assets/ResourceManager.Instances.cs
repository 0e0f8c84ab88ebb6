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
