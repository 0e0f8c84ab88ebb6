/*
 * Walks a dictionary's entries, or only its keys or values, without copying them first. The
 * enumerator steps through the entry arrays from place 0 up to count, skips freed places and hands
 * out pairs; the key and value views wrap that enumerator and pick one half of each pair. A view
 * holds only the dictionary, so it shows the present content, while an enumerator remembers the
 * version at its start and throws from MoveNext or Reset once that differs. Freed places are
 * refilled, so the order can differ from the order of adding.
 */
using System.Collections;

namespace SerializableCollections;

/// <summary>Walking through the entries, in the order of their places.</summary>
public abstract partial class SerializableDictionary<TKey, TValue>
{
    /// <summary>
    /// Made on first use and then kept: a view copies nothing, so one can serve again and again.
    /// </summary>
    private KeyCollection? keys;
    private ValueCollection? values;

    public KeyCollection Keys => keys ??= new KeyCollection(this);

    public ValueCollection Values => values ??= new ValueCollection(this);

    public Enumerator GetEnumerator() => new(this, isEntry: false);

    private static void Check(Array? array, int index, int needed)
    {
        ArgumentNullException.ThrowIfNull(array);
        if (index < 0 || index > array.Length)
        {
            throw new ArgumentOutOfRangeException(nameof(index), index, SR.ArgumentOutOfRange_Index);
        }

        // Subtracting cannot overflow, since index is already within 0 to Length. An index equal
        // to Length passes only when nothing is needed; length 5, index 3 and needed 3 leave 2
        // places and throw.
        if (array.Length - index < needed)
        {
            throw new ArgumentException(SR.Arg_ArrayPlusOffTooSmall);
        }
    }

    private static void CheckUntyped(Array? array, int index, int needed)
    {
        ArgumentNullException.ThrowIfNull(array);
        if (array.Rank != 1)
        {
            throw new ArgumentException(SR.Arg_RankMultiDimNotSupported, nameof(array));
        }

        if (array.GetLowerBound(0) != 0)
        {
            throw new ArgumentException(SR.Arg_NonZeroLowerBound, nameof(array));
        }

        Check(array, index, needed);
    }

    private static void CopyUntyped(IEnumerable items, Array array, int index)
    {
        try
        {
            // The cast fails for arrays of value types such as int[], and storing fails when an
            // item does not fit, as a number in a string[]. Both become one ArgumentException, and
            // items stored before the failure stay in the array.
            foreach (var item in items)
            {
                ((object?[])array)[index++] = item;
            }
        }
        catch (Exception failure) when (failure is InvalidCastException or ArrayTypeMismatchException)
        {
            throw new ArgumentException(SR.Argument_InvalidArrayType, nameof(array));
        }
    }

    public struct Enumerator : IEnumerator<KeyValuePair<TKey, TValue>>, IDictionaryEnumerator
    {
        private readonly SerializableDictionary<TKey, TValue> _dictionary;
        private readonly bool _isEntry;
        private readonly int _version;
        /// <summary>
        /// 0 before the first MoveNext, then one past the current entry, and count + 1 after the
        /// end. With count 3 the last entry leaves it at 3 and the end at 4, so the two can be told
        /// apart.
        /// </summary>
        private int _index;

        internal Enumerator(SerializableDictionary<TKey, TValue> dictionary, bool isEntry)
        {
            _dictionary = dictionary;
            _isEntry = isEntry;
            _version = dictionary.version;
        }

        /// <summary>
        /// A pair copied by MoveNext. Before the start and after the end it gives the default,
        /// where the untyped members throw through Started.
        /// </summary>
        public KeyValuePair<TKey, TValue> Current { get; private set; }

        readonly object IEnumerator.Current => _isEntry ? ((IDictionaryEnumerator)this).Entry : Started();

        /// <summary>
        /// Started runs first, as arguments are evaluated from left to right, so Current.Value is
        /// read only once the position has been checked.
        /// </summary>
        readonly DictionaryEntry IDictionaryEnumerator.Entry => new(Started().Key!, Current.Value);

        readonly object IDictionaryEnumerator.Key => Started().Key!;

        readonly object? IDictionaryEnumerator.Value => Started().Value;

        public bool MoveNext()
        {
            CheckVersion();
            while ((uint)_index < (uint)_dictionary.count)
            {
                var entry = _index++;
                if (_dictionary.entriesHashCode[entry] >= 0)
                {
                    Current = new(_dictionary.entriesKey[entry], _dictionary.entriesValue[entry]);
                    return true;
                }
            }

            _index = _dictionary.count + 1;
            Current = default;
            return false;
        }

        void IEnumerator.Reset()
        {
            CheckVersion();
            _index = 0;
            Current = default;
        }

        public readonly void Dispose() { }

        private readonly void CheckVersion()
        {
            if (_version != _dictionary.version)
            {
                throw new InvalidOperationException(SR.InvalidOperation_EnumFailedVersion);
            }
        }

        private readonly KeyValuePair<TKey, TValue> Started() => _index == 0 || _index == _dictionary.count + 1
            ? throw new InvalidOperationException(SR.InvalidOperation_EnumOpCantHappen)
            : Current;
    }

    /// <summary>The keys or the values, always as they are now. Nobody changes a dictionary through its view.</summary>
    public abstract class View<T> : ICollection<T>, ICollection, IReadOnlyCollection<T>
    {
        private protected readonly SerializableDictionary<TKey, TValue> dictionary;
        private readonly string _refusal;

        private protected View(SerializableDictionary<TKey, TValue> dictionary, string refusal)
        {
            ArgumentNullException.ThrowIfNull(dictionary);
            this.dictionary = dictionary;
            _refusal = refusal;
        }

        public int Count => dictionary.Count;

        bool ICollection<T>.IsReadOnly => true;

        bool ICollection.IsSynchronized => false;

        object ICollection.SyncRoot => ((ICollection)dictionary).SyncRoot;

        public abstract bool Contains(T item);

        public void CopyTo(T[] array, int index)
        {
            Check(array, index, Count);
            foreach (var item in this)
            {
                array[index++] = item;
            }
        }

        public ViewEnumerator GetEnumerator() => new(dictionary.GetEnumerator(), Pick);

        IEnumerator<T> IEnumerable<T>.GetEnumerator() => GetEnumerator();

        IEnumerator IEnumerable.GetEnumerator() => GetEnumerator();

        void ICollection.CopyTo(Array array, int index)
        {
            CheckUntyped(array, index, Count);
            // An int[] for int items goes this way, since the untyped copy could not cast it to
            // object[].
            if (array is T[] typed)
            {
                CopyTo(typed, index);
            }
            else
            {
                CopyUntyped(this, array, index);
            }
        }

        void ICollection<T>.Add(T item) => throw new NotSupportedException(_refusal);

        void ICollection<T>.Clear() => throw new NotSupportedException(_refusal);

        bool ICollection<T>.Remove(T item) => throw new NotSupportedException(_refusal);

        private protected abstract T Pick(KeyValuePair<TKey, TValue> pair);

        public struct ViewEnumerator(Enumerator entries, Func<KeyValuePair<TKey, TValue>, T> pick) : IEnumerator<T>
        {
            /// <summary>
            /// Must not be readonly: MoveNext would then advance a hidden copy, and the walk would
            /// never leave its start.
            /// </summary>
            private Enumerator _entries = entries;

            public readonly T Current => pick(_entries.Current);

            /// <summary>
            /// Goes through the untyped Current for its check of the position. The cast holds
            /// because GetEnumerator asks for pairs, not dictionary entries.
            /// </summary>
            readonly object? IEnumerator.Current => pick((KeyValuePair<TKey, TValue>)((IEnumerator)_entries).Current);

            public bool MoveNext() => _entries.MoveNext();

            void IEnumerator.Reset()
            {
                // Reset can be reached only through the interface, which boxes a copy of the
                // struct; that copy is reset and then written back.
                IEnumerator entries = _entries;
                entries.Reset();
                _entries = (Enumerator)entries;
            }

            public readonly void Dispose() { }
        }
    }

    public sealed class KeyCollection(SerializableDictionary<TKey, TValue> dictionary) : View<TKey>(dictionary, SR.NotSupported_KeyCollectionSet)
    {
        public override bool Contains(TKey item) => dictionary.ContainsKey(item);

        private protected override TKey Pick(KeyValuePair<TKey, TValue> pair) => pair.Key;
    }

    public sealed class ValueCollection(SerializableDictionary<TKey, TValue> dictionary) : View<TValue>(dictionary, SR.NotSupported_ValueCollectionSet)
    {
        /// <summary>
        /// Looks through the entries one by one, where the key view follows a single chain.
        /// </summary>
        public override bool Contains(TValue item) => dictionary.ContainsValue(item);

        private protected override TValue Pick(KeyValuePair<TKey, TValue> pair) => pair.Value;
    }
}
