/*
 * Adds, finds and removes entries in the hash table of the base class, and reuses freed places.
 * Lookups by key go through FindEntry; adding and setting meet in Insert, which replaces a value,
 * refills the place freed last or takes a new one. Remove takes an entry out of its bucket's chain
 * and puts it at the head of the free chain, which runs through the same entriesNext array.
 * Inserting and removing raise version, which stops running enumerators.
 */
using System.Diagnostics.CodeAnalysis;

namespace SerializableCollections;

/// <summary>A dictionary that a settings asset can store. What is stored is always of a derived type of its own.</summary>
public abstract partial class SerializableDictionary<TKey, TValue> : SerializableTable<TKey, TValue>
{
    protected int freeCount;

    /// <summary>The entry that was freed last: head of a chain through all freed ones.</summary>
    protected int freeList = -1;

    protected SerializableDictionary() => Initialize(0);

    protected SerializableDictionary(int initialCapacity) => Initialize(initialCapacity);

    private SerializableDictionary(int staticCapacity, bool forceSize) => Initialize(staticCapacity, forceSize);

    public int Count => count - freeCount;

    public TValue this[TKey key]
    {
        get => FindEntry(key) is >= 0 and var entry ? entriesValue[entry] : throw new KeyNotFoundException();
        set => Insert(key, value, add: false);
    }

    public void Add(TKey key, TValue value) => Insert(key, value, add: true);

    public bool ContainsKey(TKey key) => FindEntry(key) >= 0;

    public bool ContainsValue(TValue value)
    {
        for (var i = 0; i < count; i++)
        {
            // A freed entry holds default values, so without the hash test a search for 0 or null
            // could find a removed one.
            if (entriesHashCode[i] >= 0 && EqualityComparer<TValue>.Default.Equals(entriesValue[i], value))
            {
                return true;
            }
        }

        return false;
    }

    public bool TryGetValue(TKey key, [MaybeNullWhen(false)] out TValue value)
    {
        var entry = FindEntry(key);
        value = entry >= 0 ? entriesValue[entry] : default;
        return entry >= 0;
    }

    public bool Remove(TKey key)
    {
        var entry = FindEntry(key);
        if (entry < 0)
        {
            return false;
        }

        // Whatever led to the entry now leads past it.
        ref var way = ref buckets[entriesHashCode[entry] % buckets.Length];
        // The reference stands on the bucket or on a link in entriesNext, so one write unlinks the
        // entry in both cases. In the chain 4, 2, removing 2 stops at entriesNext[4].
        while (way != entry)
        {
            way = ref entriesNext[way];
        }

        way = entriesNext[entry];
        entriesHashCode[entry] = -1;
        entriesNext[entry] = freeList;
        entriesKey[entry] = default!;
        entriesValue[entry] = default!;
        freeList = entry;
        freeCount++;
        version++;
        return true;
    }

    public void Clear()
    {
        if (count > 0)
        {
            Empty();
            freeCount = 0;
            freeList = -1;
        }
    }

    /// <summary>Packs the table to exactly as many entries as it holds.</summary>
    public void TrimExcess()
    {
        var packed = new Packed(Count);
        foreach (var (key, value) in this)
        {
            packed.Add(key, value);
        }

        TakeOver(packed);
        freeCount = 0;
        freeList = -1;
    }

    internal int FindEntry(TKey key) => Find(key);

    /// <summary>
    /// Through the indexer, so that of equal keys in a file the last value wins, where Add would
    /// throw.
    /// </summary>
    private protected override void AddRead(TKey key, TValue value) => this[key] = value;

    private void Insert(TKey key, TValue value, bool add)
    {
        var hash = HashOf(key);
        // TrimExcess on an empty dictionary leaves no buckets, and the remainder below would
        // divide by zero.
        if (buckets.Length == 0)
        {
            Initialize(0);
            freeList = -1;
        }

        var entry = FindFrom(buckets[hash % buckets.Length], hash, key);
        if (entry >= 0)
        {
            if (add)
            {
                throw new ArgumentException(SR.Argument_AddingDuplicate);
            }

            entriesValue[entry] = value;
            version++;
            return;
        }

        if (freeCount > 0)
        {
            entry = freeList;
            // Read before Fill overwrites this link. After freeing 1 and then 3, the next new keys
            // go to 3 and then 1.
            freeList = entriesNext[entry];
            freeCount--;
        }
        else
        {
            // This may replace the buckets, so Fill works out the bucket again from the hash.
            entry = TakeEntry();
        }

        Fill(entry, hash, key, value);
    }

    private sealed class Packed(int capacity) : SerializableDictionary<TKey, TValue>(capacity, forceSize: true);
}
