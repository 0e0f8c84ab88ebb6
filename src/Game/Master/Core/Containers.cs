using ExcelAsset;

namespace Vay;

/// <summary>
/// Fills nested maps level by level. Maps keep the order in which their keys first came, lists the order of the table.
/// </summary>
internal static class Containers
{
    /// <summary>The map under a key, made when the first row with that key arrives.</summary>
    public static Dictionary<TInnerKey, TInner> Map<TKey, TInnerKey, TInner>(
        this Dictionary<TKey, IReadOnlyDictionary<TInnerKey, TInner>> outer, TKey key)
        where TKey : notnull
        where TInnerKey : notnull
    {
        if (outer.TryGetValue(key, out var found))
        {
            return (Dictionary<TInnerKey, TInner>)found;
        }

        var inner = new Dictionary<TInnerKey, TInner>();
        outer.Add(key, inner);
        return inner;
    }

    /// <summary>The list under a key, made when the first row with that key arrives.</summary>
    public static List<T> List<TKey, T>(this Dictionary<TKey, IReadOnlyList<T>> outer, TKey key)
        where TKey : notnull
    {
        if (outer.TryGetValue(key, out var found))
        {
            return (List<T>)found;
        }

        var inner = new List<T>();
        outer.Add(key, inner);
        return inner;
    }
}
