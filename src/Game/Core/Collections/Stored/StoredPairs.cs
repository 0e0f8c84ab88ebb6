namespace SerializableCollections;

/// <summary>The content of a stored collection, as files give it: a list of keys, and one of as many values.</summary>
internal static class StoredPairs
{
    public static IEnumerable<(TKey Key, TValue Value)> Of<TKey, TValue>(TKey[] keys, TValue[] values) =>
        keys.Length == values.Length ? keys.Zip(values) : throw new FormatException($"There are {keys.Length} keys and {values.Length} values");
}
