using SerializableCollections;
using Xunit;

namespace Tempolane.Tests.Core;

public class StoredCollectionTests
{
    [Fact]
    public void A_lookup_keeps_all_elements_in_their_order()
    {
        var names = new Names();
        names.Add("x", 1);
        names.Add("y", 2);
        names.Add("x", 3);
        Assert.Equal((3, true), (names.Count, names.TryGetValue("x", out var newest) && newest == 3));
        Assert.Equal(["x13", "y2"], names.Select(group => group.Key + string.Concat(group)));
        var before = names["x"];
        names.Add("x", 4);
        Assert.Equal([1, 3], before);
        Assert.Equal([1, 3, 4], names["x"]);
        Assert.Empty(names["z"]);
        names.Clear();
        Assert.Equal((0, false), (names.Count, names.Any()));
    }

    [Fact]
    public void Tuples_have_fixed_hashes()
    {
        Assert.Equal((35, 1152, 1252), (new Two(1, 2).GetHashCode(), new Three(1, 2, 3).GetHashCode(), new Four(1, 2, 3, 4).GetHashCode()));
        Assert.Equal(new Two(1, 2), new Two(1, 2));
        Assert.Equal("(1, 2, 3)", new Three(1, 2, 3).ToString());
    }

    private sealed class Names : SerializableLookup<string, int>;

    private sealed class Two(int a, int b) : SerializableTuple<int, int>(a, b);

    private sealed class Three(int a, int b, int c) : SerializableTuple<int, int, int>(a, b, c);

    private sealed class Four(int a, int b, int c, int d) : SerializableTuple<int, int, int, int>(a, b, c, d);
}
