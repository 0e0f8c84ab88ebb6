/*
 * Reading a missing key through this indexer adds a new value, while TryGetValue, ContainsKey and
 * the indexer of a base-typed reference still treat it as missing, because the indexer is hidden
 * and not overridden.
 */
namespace Vay;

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
                // The new value is stored before it is returned, so changes to a returned object
                // are kept.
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
