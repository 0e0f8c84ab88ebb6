using System.Collections;
using System.Diagnostics.CodeAnalysis;

namespace SerializableCollections;

/// <summary>Any number of elements for each key, in the order in which they were added, stored like <see cref="SerializableDictionary{TKey, TValue}"/>.</summary>
public abstract class SerializableLookup<TKey, TElement> : SerializableTable<TKey, TElement>, IEnumerable<SerializableLookup<TKey, TElement>.Grouping>
{
    protected SerializableLookup() => Initialize(0);

    protected SerializableLookup(int initialCapacity) => Initialize(initialCapacity);

    private SerializableLookup(int staticCapacity, bool forceSize) => Initialize(staticCapacity, forceSize);

    /// <summary>All elements, not keys.</summary>
    public int Count => count;

    /// <summary>The key's elements as they are now, the oldest first.</summary>
    public LookupCollection this[TKey key] => new(this, key);

    public void Add(TKey key, TElement element)
    {
        var hash = HashOf(key);
        if (buckets.Length == 0)
        {
            Initialize(0);
        }

        Fill(TakeEntry(), hash, key, element);
    }

    public bool Contains(TKey key) => FindEntry(key) >= 0;

    /// <summary>Gives the key's newest element.</summary>
    public bool TryGetValue(TKey key, [MaybeNullWhen(false)] out TElement element)
    {
        var entry = FindEntry(key);
        element = entry >= 0 ? entriesValue[entry] : default;
        return entry >= 0;
    }

    public void Clear()
    {
        if (count > 0)
        {
            Empty();
        }
    }

    /// <summary>Packs the table to exactly as many entries as it holds, key by key.</summary>
    public void TrimExcess()
    {
        var packed = new Packed(Count);
        foreach (var group in this)
        {
            foreach (var element in group)
            {
                packed.Add(group.Key, element);
            }
        }

        TakeOver(packed);
    }

    /// <summary>The elements by key, in the order in which the keys came.</summary>
    public IEnumerator<Grouping> GetEnumerator()
    {
        var seen = new HashSet<TKey>(Comparer);
        for (var i = 0; i < count; i++)
        {
            if (seen.Add(entriesKey[i]))
            {
                yield return new Grouping(this, entriesKey[i]);
            }
        }
    }

    IEnumerator IEnumerable.GetEnumerator() => GetEnumerator();

    internal int FindEntry(TKey key) => Find(key);

    /// <summary>All entries of a key, the newest first.</summary>
    internal IEnumerable<int> FindEntries(TKey key)
    {
        var hash = HashOf(key);
        for (var entry = Find(key); entry >= 0; entry = FindFrom(entriesNext[entry], hash, key))
        {
            yield return entry;
        }
    }

    private protected override void AddRead(TKey key, TElement value) => Add(key, value);

    public sealed class Grouping(SerializableLookup<TKey, TElement> lookup, TKey key) : IGrouping<TKey, TElement>
    {
        public TKey Key => key;

        public IEnumerator<TElement> GetEnumerator() => lookup[key].GetEnumerator();

        IEnumerator IEnumerable.GetEnumerator() => GetEnumerator();
    }

    /// <summary>The elements of a key as they were at one moment. It refuses to go on once the lookup has changed.</summary>
    public sealed class LookupCollection : ICollection<TElement>
    {
        private readonly SerializableLookup<TKey, TElement> _lookup;
        private readonly int _version;
        private readonly List<int> _indexes;

        internal LookupCollection(SerializableLookup<TKey, TElement> lookup, TKey key)
        {
            _lookup = lookup;
            _indexes = [.. lookup.FindEntries(key).Reverse()];
            _version = lookup.version;
        }

        public int Count => _indexes.Count;

        public bool IsReadOnly => true;

        public bool Contains(TElement item) => this.Any(element => EqualityComparer<TElement>.Default.Equals(element, item));

        public void CopyTo(TElement[] array, int arrayIndex)
        {
            CheckVersion();
            foreach (var index in _indexes)
            {
                array[arrayIndex++] = _lookup.entriesValue[index];
            }
        }

        public IEnumerator<TElement> GetEnumerator()
        {
            foreach (var index in _indexes)
            {
                CheckVersion();
                yield return _lookup.entriesValue[index];
            }
        }

        IEnumerator IEnumerable.GetEnumerator() => GetEnumerator();

        void ICollection<TElement>.Add(TElement item) => throw new NotSupportedException();

        void ICollection<TElement>.Clear() => throw new NotSupportedException();

        bool ICollection<TElement>.Remove(TElement item) => throw new NotSupportedException();

        private void CheckVersion()
        {
            if (_version != _lookup.version)
            {
                throw new InvalidOperationException(SR.InvalidOperation_EnumFailedVersion);
            }
        }
    }

    private sealed class Packed(int capacity) : SerializableLookup<TKey, TElement>(capacity, forceSize: true);
}
