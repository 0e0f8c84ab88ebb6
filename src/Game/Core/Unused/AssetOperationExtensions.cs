using R3;
using Tempolane.Engine;

namespace Vay;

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
