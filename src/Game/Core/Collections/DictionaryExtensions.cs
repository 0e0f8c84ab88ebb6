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

/// <summary>A dictionary that makes the value of a missing key when it is read.</summary>
public class AutoCreateDictionary<TKey, TValue> : Dictionary<TKey, TValue>
    where TKey : notnull
    where TValue : new()
{
    public AutoCreateDictionary()
    {
    }

    public AutoCreateDictionary(Dictionary<TKey, TValue> entries) : base(entries)
    {
    }

    public new TValue this[TKey key]
    {
        get
        {
            if (!TryGetValue(key, out var value))
            {
                base[key] = value = new TValue();
            }

            return value;
        }
        set => base[key] = value;
    }
}

public static class AutoCreateDictionaryExtentions
{
    public static AutoCreateDictionary<TKey, TValue> ToAutoCreateDictionary<TKey, TValue>(this Dictionary<TKey, TValue> entries)
        where TKey : notnull
        where TValue : new() => new(entries);
}
