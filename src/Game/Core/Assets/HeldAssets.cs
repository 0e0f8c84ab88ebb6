using System.Runtime.CompilerServices;

namespace Vay;

/// <summary>Finds the handles that hold an asset, so that it can be released without its handle.</summary>
internal static class HeldAssets
{
    private static readonly ConditionalWeakTable<object, List<Action>> Releases = [];

    public static void Add(object asset, Action release) => Releases.GetOrCreateValue(asset).Add(release);

    public static void Remove(object? asset, Action release) => Find(asset)?.Remove(release);

    public static void ReleaseNewest(object? asset) => Find(asset)?.LastOrDefault()?.Invoke();

    private static List<Action>? Find(object? asset) => asset != null && Releases.TryGetValue(asset, out var releases) ? releases : null;
}
