using System.Collections;
using System.Collections.ObjectModel;
using System.Diagnostics.CodeAnalysis;
using Tempolane.Engine;

namespace SerializableCollections;

/// <summary>Any number of elements for each key, in the order in which they were added, stored like <see cref="SerializableDictionary{TKey, TValue}"/>.</summary>
[SceneData]
public abstract class SerializableLookup<TKey, TElement> : IEnumerable<SerializableLookup<TKey, TElement>.Grouping>, IAfterDeserialize where TKey : notnull
{
    private readonly Dictionary<TKey, List<TElement>> _groups;
    private TKey[] _readKeys = [];
    private TElement[] _readValues = [];

    protected SerializableLookup() => _groups = [];

    protected SerializableLookup(int initialCapacity) => _groups = new(initialCapacity);

    /// <summary>All elements, not keys.</summary>
    public int Count => _groups.Values.Sum(group => group.Count);

    [FromScene(Optional = true)]
    private TKey[] keys { get => [.. this.SelectMany(group => group.Select(_ => group.Key))]; set => _readKeys = value; }

    [FromScene(Optional = true)]
    private TElement[] values { get => [.. this.SelectMany(group => group)]; set => _readValues = value; }

    /// <summary>The key's elements as they are now, the oldest first.</summary>
    public LookupCollection this[TKey key] => new([.. _groups.GetValueOrDefault(key, [])]);

    public void Add(TKey key, TElement element)
    {
        if (!_groups.TryGetValue(key, out var group))
        {
            _groups.Add(key, group = []);
        }

        group.Add(element);
    }

    public bool Contains(TKey key) => _groups.ContainsKey(key);

    /// <summary>Gives the key's newest element.</summary>
    public bool TryGetValue(TKey key, [MaybeNullWhen(false)] out TElement element)
    {
        var isFound = _groups.TryGetValue(key, out var group);
        element = isFound ? group![^1] : default;
        return isFound;
    }

    public void Clear() => _groups.Clear();

    public void TrimExcess() => _groups.TrimExcess();

    /// <summary>The elements by key, in the order in which the keys came.</summary>
    public IEnumerator<Grouping> GetEnumerator() => _groups.Keys.Select(key => new Grouping(this, key)).GetEnumerator();

    IEnumerator IEnumerable.GetEnumerator() => GetEnumerator();

    public void OnAfterDeserialize()
    {
        foreach (var (key, element) in StoredPairs.Of(_readKeys, _readValues))
        {
            Add(key, element);
        }

        (_readKeys, _readValues) = ([], []);
    }

    public sealed class Grouping(SerializableLookup<TKey, TElement> lookup, TKey key) : IGrouping<TKey, TElement>
    {
        public TKey Key => key;

        public IEnumerator<TElement> GetEnumerator() => lookup[key].GetEnumerator();

        IEnumerator IEnumerable.GetEnumerator() => GetEnumerator();
    }

    /// <summary>The elements of a key as they were at one moment.</summary>
    public sealed class LookupCollection(IList<TElement> elements) : ReadOnlyCollection<TElement>(elements);
}
