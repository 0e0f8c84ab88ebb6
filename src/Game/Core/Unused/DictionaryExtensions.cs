namespace Vay;

public static class DictionaryExtensions
{
    /// <summary>The stored value, or a new one that is not stored.</summary>
    public static TValue GetValueOrNew<TKey, TValue>(this IReadOnlyDictionary<TKey, TValue> dictionary, TKey key) where TValue : new() =>
        dictionary.TryGetValue(key, out var value) ? value : new TValue();

    public static Dictionary<TKey, TValue>? AsDictionary<TKey, TValue>(this IReadOnlyDictionary<TKey, TValue>? dictionary) where TKey : notnull =>
        dictionary as Dictionary<TKey, TValue>;

    /// <summary>Removes all entries for which the test holds; the test may read the dictionary.</summary>
    public static void RemoveAll<TKey, TValue>(this IDictionary<TKey, TValue> dictionary, Func<TKey, TValue, bool> predicate)
    {
        var keys = new List<TKey>();
        foreach (var (key, value) in dictionary)
        {
            if (predicate(key, value))
            {
                keys.Add(key);
            }
        }

        foreach (var key in keys)
        {
            dictionary.Remove(key);
        }
    }
}
