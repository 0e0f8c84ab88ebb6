/*
 * Pins down how the serializable dictionary, lookup and tuples behave: growth, order of places,
 * error messages, versions and hash codes. The collections are used through small private
 * subclasses at the end of the class, which fix the type arguments. One test plays random steps
 * against the standard Dictionary as a model, while the others compare with literal values, so a
 * change of capacities, messages or hashes shows up here.
 */
using System.Collections;
using SerializableCollections;
using Xunit;

namespace Tempolane.Tests.Core;

public class StoredCollectionTests
{
    /// <summary>
    /// Gives each key half its value, so key 1 holds 0.5, which the misuse test relies on. A
    /// duplicate in keys would throw, because Add is used.
    /// </summary>
    private static Numbers Of(params int[] keys)
    {
        var numbers = new Numbers();
        foreach (var key in keys)
        {
            numbers.Add(key, key / 2f);
        }

        return numbers;
    }

    [Fact]
    public void The_table_grows_by_its_fixed_capacities()
    {
        var numbers = new Numbers();
        var capacities = new List<int>();
        for (var i = 0; i < 18; i++)
        {
            numbers[i * 3] = i;
            capacities.Add(numbers.Capacity);
        }

        // The table grows when a key finds no place: the fourth key takes it from 3 to 7, the
        // eighth to 17 and the eighteenth to 37. The keys are multiples of 3, so they also collide
        // in the first table.
        Assert.Equal([3, 7, 17, 37], capacities.Distinct());
        Assert.Equal((7, 17, 37), (capacities[3], capacities[7], capacities[17]));
        Assert.Equal(Enumerable.Range(0, 18).Select(i => (float)i), numbers.Values);
        // A requested capacity is rounded up, 8 to 11 and 0 to 3, whereas growth skips 11 and goes
        // from 7 straight to 17.
        Assert.Equal((11, 3, 3), (new Numbers(8).Capacity, new Numbers(0).Capacity, new Numbers(3).Capacity));
        Assert.Equal("Arg_HTCapacityOverflow", Assert.Throws<ArgumentException>(() => new Numbers(-1)).Message);
    }

    [Fact]
    public void It_behaves_like_any_dictionary()
    {
        // The fixed seed repeats the same steps in each run. With 400 possible keys and 5000
        // steps, both present and missing keys get removed and overwritten.
        var random = new Random(5);
        var numbers = new Numbers();
        var expected = new Dictionary<int, float>();
        for (var i = 0; i < 5000; i++)
        {
            var key = random.Next(-200, 200);
            if (random.Next(3) == 0)
            {
                Assert.Equal(expected.Remove(key), numbers.Remove(key));
            }
            else
            {
                numbers[key] = expected[key] = i;
            }
        }

        // Sorted by key, because reused places can make the two enumeration orders differ.
        Assert.Equal(expected.OrderBy(pair => pair.Key), numbers.OrderBy(pair => pair.Key));
        numbers.TrimExcess();
        // Trimming goes down to exactly the number of entries, without rounding up to a table
        // size. Looking up each key afterwards shows that the entries were hashed anew for that
        // size.
        Assert.Equal((expected.Count, expected.Count), (numbers.Count, numbers.Capacity));
        Assert.All(expected, pair => Assert.Equal(pair.Value, numbers[pair.Key]));
    }

    [Fact]
    public void A_freed_place_is_taken_by_the_next_key()
    {
        // Freed places are reused last in, first out: 1 was removed last, so 9 takes the first
        // place, and 8 then takes the one that 2 had. Enumeration follows places, not the order of
        // adding.
        var numbers = Of(1, 2, 3);
        numbers.Remove(2);
        numbers.Remove(1);
        numbers.Add(9, 0);
        Assert.Equal([9, 3], numbers.Keys);
        numbers.Add(8, 0);
        Assert.Equal([9, 8, 3], numbers.Keys);
    }

    [Fact]
    public void Misuse_is_named_and_changes_nothing()
    {
        var numbers = Of(1, 2);
        Assert.Equal("Argument_AddingDuplicate", Assert.Throws<ArgumentException>(() => numbers.Add(1, 5)).Message);
        Assert.Equal(0.5f, numbers[1]);
        Assert.Throws<KeyNotFoundException>(() => numbers[7]);
        // Writing the same value back still counts as a change, so the loop fails when it steps on
        // to the next entry.
        Assert.Equal("InvalidOperation_EnumFailedVersion", Assert.Throws<InvalidOperationException>(() =>
        {
            foreach (var (key, value) in numbers)
            {
                numbers[key] = value;
            }
        }).Message);
        var untyped = (IDictionary)numbers;
        // Through the untyped interface, reading with a key of the wrong type gives null, while
        // writing with one throws.
        Assert.Null(untyped["one"]);
        Assert.StartsWith("Arg_WrongType", Assert.Throws<ArgumentException>(() => untyped["one"] = 1f).Message);
        Assert.Equal("value", Assert.Throws<ArgumentNullException>(() => untyped[3] = null).ParamName);
        Assert.StartsWith("ArgumentOutOfRange_Index", Assert.Throws<ArgumentOutOfRangeException>(() => numbers.CopyTo(new KeyValuePair<int, float>[3], -1)).Message);
        // Two keys do not fit into the single slot left from index 2 of an array of three.
        Assert.Equal("Arg_ArrayPlusOffTooSmall", Assert.Throws<ArgumentException>(() => numbers.Keys.CopyTo(new int[3], 2)).Message);
        Assert.StartsWith("Argument_InvalidArrayType", Assert.Throws<ArgumentException>(() => untyped.CopyTo(new string[3], 0)).Message);
        Assert.Equal("NotSupported_KeyCollectionSet", Assert.Throws<NotSupportedException>(() => ((ICollection<int>)numbers.Keys).Clear()).Message);
        var entries = new DictionaryEntry[3];
        untyped.CopyTo(entries, 1);
        Assert.Equal(2, entries[2].Key);
        // An index equal to the array's length is allowed as long as there is nothing to copy, so
        // this must not throw.
        new Numbers().CopyTo(new KeyValuePair<int, float>[1], 1);
    }

    [Fact]
    public void A_lookup_keeps_all_elements_in_their_order()
    {
        var names = new Names();
        names.Add("x", 1);
        names.Add("y", 2);
        names.Add("x", 3);
        names.TrimExcess();
        // Count and capacity go by elements, not by keys: two under x and one under y make 3.
        // TryGetValue returns the element added last for the key, though a group lists its
        // elements from the oldest on.
        Assert.Equal((3, 3, true), (names.Count, names.Capacity, names.TryGetValue("x", out var newest) && newest == 3));
        Assert.Equal(["x13", "y2"], names.Select(group => group.Key + string.Concat(group)));
        // A group keeps the count it had when it was taken, 2 here, but listing it after a later
        // Add throws. The empty group of an unknown key stays usable.
        var before = names["x"];
        var none = names["z"];
        names.Add("x", 4);
        Assert.Equal((2, 3), (before.Count, names["x"].Count));
        Assert.Equal("InvalidOperation_EnumFailedVersion", Assert.Throws<InvalidOperationException>(() => before.First()).Message);
        Assert.Empty(none);
        names.Clear();
        Assert.Equal((0, false), (names.Count, names.Any()));
    }

    [Fact]
    public void Tuples_have_fixed_hashes()
    {
        // The numbers follow hash * 33 ^ next: 1 * 33 ^ 2 = 35 and 35 * 33 ^ 3 = 1152. Four items
        // are combined as two pairs: 3 * 33 ^ 4 = 103, then 35 * 33 ^ 103 = 1252.
        Assert.Equal((35, 1152, 1252), (new Two(1, 2).GetHashCode(), new Three(1, 2, 3).GetHashCode(), new Four(1, 2, 3, 4).GetHashCode()));
        Assert.Equal(new Two(1, 2), new Two(1, 2));
        Assert.Equal("(1, 2, 3)", new Three(1, 2, 3).ToString());
    }

    private sealed class Numbers : SerializableDictionary<int, float>
    {
        public Numbers()
        {
        }

        public Numbers(int capacity) : base(capacity)
        {
        }
    }

    private sealed class Names : SerializableLookup<string, int>;

    private sealed class Two(int a, int b) : SerializableTuple<int, int>(a, b);

    private sealed class Three(int a, int b, int c) : SerializableTuple<int, int, int>(a, b, c);

    private sealed class Four(int a, int b, int c, int d) : SerializableTuple<int, int, int, int>(a, b, c, d);
}
