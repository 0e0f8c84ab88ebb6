/*
 * Adapts the typed dictionary to the generic and untyped collection interfaces, mostly by explicit
 * members that forward to the typed ones. Untyped calls first pass one of two checks. Lookups and
 * removals use Has, for which a key of another type is simply absent; writes use KeyOf, which
 * throws for a key or value of the wrong type. Both throw on a null key.
 */
using System.Collections;

namespace SerializableCollections;

/// <summary>The dictionary as a collection of pairs, and as one of objects of any kind.</summary>
public abstract partial class SerializableDictionary<TKey, TValue> : IDictionary<TKey, TValue>, IDictionary, IReadOnlyDictionary<TKey, TValue>
{
    private object? _syncRoot;

    ICollection<TKey> IDictionary<TKey, TValue>.Keys => Keys;

    ICollection<TValue> IDictionary<TKey, TValue>.Values => Values;

    IEnumerable<TKey> IReadOnlyDictionary<TKey, TValue>.Keys => Keys;

    IEnumerable<TValue> IReadOnlyDictionary<TKey, TValue>.Values => Values;

    ICollection IDictionary.Keys => Keys;

    ICollection IDictionary.Values => Values;

    bool ICollection<KeyValuePair<TKey, TValue>>.IsReadOnly => false;

    bool IDictionary.IsReadOnly => false;

    bool IDictionary.IsFixedSize => false;

    bool ICollection.IsSynchronized => false;

    /// <summary>
    /// CompareExchange returns the earlier content: null if this thread stored its object, which is
    /// then read from the field, or the object another thread stored first. All callers thus get
    /// the same one.
    /// </summary>
    object ICollection.SyncRoot => _syncRoot ?? Interlocked.CompareExchange(ref _syncRoot, new object(), null) ?? _syncRoot;

    object? IDictionary.this[object key]
    {
        // Null stands for a missing key, a key of another type and a stored null alike.
        get => Has(key) && TryGetValue((TKey)key, out var value) ? value : null;
        set => this[KeyOf(key, value)] = (TValue)value!;
    }

    public void CopyTo(KeyValuePair<TKey, TValue>[] array, int index)
    {
        Check(array, index, Count);
        foreach (var pair in this)
        {
            array[index++] = pair;
        }
    }

    void ICollection<KeyValuePair<TKey, TValue>>.Add(KeyValuePair<TKey, TValue> pair) => Add(pair.Key, pair.Value);

    bool ICollection<KeyValuePair<TKey, TValue>>.Contains(KeyValuePair<TKey, TValue> pair) =>
        TryGetValue(pair.Key, out var value) && EqualityComparer<TValue>.Default.Equals(value, pair.Value);

    /// <summary>
    /// Removes only when the stored value matches too; a pair with the right key and another value
    /// leaves the entry in place.
    /// </summary>
    bool ICollection<KeyValuePair<TKey, TValue>>.Remove(KeyValuePair<TKey, TValue> pair) =>
        ((ICollection<KeyValuePair<TKey, TValue>>)this).Contains(pair) && Remove(pair.Key);

    IEnumerator<KeyValuePair<TKey, TValue>> IEnumerable<KeyValuePair<TKey, TValue>>.GetEnumerator() => GetEnumerator();

    IEnumerator IEnumerable.GetEnumerator() => GetEnumerator();

    IDictionaryEnumerator IDictionary.GetEnumerator() => new Enumerator(this, isEntry: true);

    void IDictionary.Add(object key, object? value) => Add(KeyOf(key, value), (TValue)value!);

    bool IDictionary.Contains(object key) => Has(key) && ContainsKey((TKey)key);

    void IDictionary.Remove(object key)
    {
        if (Has(key))
        {
            Remove((TKey)key);
        }
    }

    void ICollection.CopyTo(Array array, int index)
    {
        CheckUntyped(array, index, Count);
        // Pairs and DictionaryEntry are structs, so their arrays are no object[] and need cases of
        // their own. Array covariance lets object[] also match arrays of reference types such as
        // string[], while an int[] ends in the default.
        switch (array)
        {
            case KeyValuePair<TKey, TValue>[] pairs:
                CopyTo(pairs, index);
                break;
            case DictionaryEntry[] entries:
                foreach (var (key, value) in this)
                {
                    entries[index++] = new DictionaryEntry(key!, value);
                }

                break;
            case object[]:
                CopyUntyped(this, array, index);
                break;
            default:
                throw new ArgumentException(SR.Argument_InvalidArrayType, nameof(array));
        }
    }

    private static bool Has(object key) => key == null ? throw new ArgumentNullException(nameof(key)) : key is TKey;

    private static TKey KeyOf(object key, object? value)
    {
        ArgumentNullException.ThrowIfNull(key);
        // The default is non-null only for value types that cannot hold null: a null value is
        // refused for int, but accepted for string or int?.
        if (value == null && default(TValue) != null)
        {
            throw new ArgumentNullException(nameof(value));
        }

        // The value is checked here although only the key is returned, because callers cast the
        // value right afterwards and would otherwise raise an InvalidCastException.
        return key is not TKey typed ? throw new ArgumentException(SR.Arg_WrongType, nameof(key))
            : value is not (null or TValue) ? throw new ArgumentException(SR.Arg_WrongType, nameof(value))
            : typed;
    }
}
