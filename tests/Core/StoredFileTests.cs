/*
 * Loads a scene text into a component whose fields are serializable collections, a tuple and a
 * guid, and checks that instantiating the template carries their contents over.
 */
using SerializableCollections;
using Tempolane.Engine;
using Tempolane.Tests.Engine;
using Vay;

namespace Tempolane.Tests.Core;

public sealed class StoredFileTests
{
    [Fact]
    public void Tables_tuples_and_guids_come_from_a_file_and_survive_a_copy()
    {
        Loop.Reset();
        // Keys and values are matched by position, so the repeated a in Days collects Monday and
        // Sunday. The guid is given as sixteen bytes in the order of Guid.ToByteArray, where the
        // first group is little-endian: the leading 1 becomes 00000001.
        var holder = SceneText.Template("""
            <Root>
              <StoredHolder>
                <Rates keys="3, 70, 5" values="0.5, 2, 1"/>
                <Days keys="a, b, a" values="Monday, Friday, Sunday"/>
                <Pair item1="4" item2="four"/>
                <Id _serializedGuid="1,0,0,0,0,0,0,0,0,0,0,0,0,0,0,2"/>
              </StoredHolder>
            </Root>
            """).Instantiate<StoredHolder>(null);

        Assert.Equal((3, 2f), (holder.Rates.Count, holder.Rates[70]));
        Assert.Equal([DayOfWeek.Monday, DayOfWeek.Sunday], holder.Days["a"]);
        Assert.Equal((4, "four"), (holder.Pair.Item1, holder.Pair.Item2));
        Assert.Equal(new Guid("00000001-0000-0000-0000-000000000002"), holder.Id.Value);
        // Lists of unequal length are reported with both counts instead of being cut to the
        // shorter one.
        Assert.Contains("2 keys and 1 values", SceneText.Fault("""<Root><StoredHolder><Rates keys="1, 2" values="1"/></StoredHolder></Root>"""), StringComparison.Ordinal);
    }
}

public sealed class StoredHolder : Component
{
    /// <summary>
    /// Optional lets a text leave fields out, as the faulty one above does with all but Rates.
    /// </summary>
    [FromScene(Optional = true)] public StoredRates Rates = new();
    [FromScene(Optional = true)] public StoredDays Days = new();
    [FromScene(Optional = true)] public StoredPair Pair = new();
    [FromScene(Optional = true)] public SerializableGuid Id = new();
}

public sealed class StoredRates : SerializableDictionary<int, float>;

public sealed class StoredDays : SerializableLookup<string, DayOfWeek>;

public sealed class StoredPair : SerializableTuple<int, string>;
