using Tempolane.Engine;

namespace SerializableCollections;

/// <summary>
/// A hash table in plain arrays: the entries are parallel arrays, and each bucket leads to a chain through them.
/// A file gives "keys" and "values". The chains are rebuilt from them, because hashes of texts differ from run to run.
/// </summary>
[SceneData]
public abstract class SerializableTable<TKey, TValue> : IAfterDeserialize
{
    private const int WithoutSign = int.MaxValue;

    /// <summary>The entry at the head of each bucket's chain, or -1.</summary>
    protected int[] buckets = [];

    /// <summary>Entries handed out so far, freed ones included.</summary>
    protected int count;

    /// <summary>The keys' hashes without their sign; -1 for a freed entry.</summary>
    protected int[] entriesHashCode = [];

    /// <summary>The next entry of the same chain, or -1.</summary>
    protected int[] entriesNext = [];
    protected TKey[] entriesKey = [];
    protected TValue[] entriesValue = [];

    /// <summary>Grows with every change of the content. It is not stored.</summary>
    protected int version;

    private TKey[] _readKeys = [];
    private TValue[] _readValues = [];

    /// <summary>Decides which keys are the same.</summary>
    protected virtual IEqualityComparer<TKey> Comparer => EqualityComparer<TKey>.Default;

    internal int Capacity => buckets.Length;

    internal int Version => version;

    [FromScene(Optional = true)]
    private TKey[] keys { get => InUse(entriesKey); set => _readKeys = value; }

    [FromScene(Optional = true)]
    private TValue[] values { get => InUse(entriesValue); set => _readValues = value; }

    public void OnAfterDeserialize()
    {
        if (_readKeys.Length != _readValues.Length)
        {
            throw new FormatException($"There are {_readKeys.Length} keys and {_readValues.Length} values");
        }

        for (var i = 0; i < _readKeys.Length; i++)
        {
            AddRead(_readKeys[i], _readValues[i]);
        }

        (_readKeys, _readValues) = ([], []);
    }

    private protected abstract void AddRead(TKey key, TValue value);

    private protected void Initialize(int capacity, bool forceSize = false)
    {
        capacity = forceSize ? capacity : HashHelpers.GetPrime(capacity);
        buckets = new int[capacity];
        Array.Fill(buckets, -1);
        entriesHashCode = new int[capacity];
        entriesNext = new int[capacity];
        entriesKey = new TKey[capacity];
        entriesValue = new TValue[capacity];
    }

    private protected int HashOf(TKey key) => key is null ? throw new ArgumentNullException(nameof(key)) : Comparer.GetHashCode(key) & WithoutSign;

    /// <summary>The first entry of the key's chain that has it, or -1.</summary>
    private protected int Find(TKey key)
    {
        var hash = HashOf(key);
        return buckets.Length == 0 ? -1 : FindFrom(buckets[hash % buckets.Length], hash, key);
    }

    private protected int FindFrom(int entry, int hash, TKey key)
    {
        while (entry >= 0 && (entriesHashCode[entry] != hash || !Comparer.Equals(entriesKey[entry], key)))
        {
            entry = entriesNext[entry];
        }

        return entry;
    }

    /// <summary>Takes a new entry from the end; the table grows when it is full.</summary>
    private protected int TakeEntry()
    {
        if (count == entriesHashCode.Length)
        {
            Resize();
        }

        return count++;
    }

    private protected void Fill(int entry, int hash, TKey key, TValue value)
    {
        ref var bucket = ref buckets[hash % buckets.Length];
        entriesHashCode[entry] = hash;
        entriesNext[entry] = bucket;
        entriesKey[entry] = key;
        entriesValue[entry] = value;
        bucket = entry;
        version++;
    }

    private protected void Empty()
    {
        Array.Fill(buckets, -1);
        Array.Clear(entriesHashCode, 0, count);
        Array.Clear(entriesNext, 0, count);
        Array.Clear(entriesKey, 0, count);
        Array.Clear(entriesValue, 0, count);
        count = 0;
        version++;
    }

    private protected void TakeOver(SerializableTable<TKey, TValue> other)
    {
        buckets = other.buckets;
        count = other.count;
        entriesHashCode = other.entriesHashCode;
        entriesNext = other.entriesNext;
        entriesKey = other.entriesKey;
        entriesValue = other.entriesValue;
    }

    private T[] InUse<T>(T[] entries) => [.. entries.Take(count).Where((_, entry) => entriesHashCode[entry] >= 0)];

    private void Resize()
    {
        var capacity = HashHelpers.ExpandPrime(count);
        buckets = new int[capacity];
        Array.Fill(buckets, -1);
        Array.Resize(ref entriesHashCode, capacity);
        Array.Resize(ref entriesNext, capacity);
        Array.Resize(ref entriesKey, capacity);
        Array.Resize(ref entriesValue, capacity);
        for (var i = 0; i < count; i++)
        {
            if (entriesHashCode[i] >= 0)
            {
                ref var bucket = ref buckets[entriesHashCode[i] % capacity];
                entriesNext[i] = bucket;
                bucket = i;
            }
        }
    }
}
