/*
 * Checks the helpers for dictionaries, sequences, bit arrays and pooled lists, and the pool of
 * scene objects. The plain helpers are compared by value or by reference on small inputs. The two
 * tests of ObjectPool reset the Loop first, then read the state of the pool from the children of
 * its parent object.
 */
using System.Collections;
using Tempolane.Engine;
using Vay;
using Xunit;

namespace Tempolane.Tests.Core;

public class CollectionTests
{
    [Fact]
    public void Missing_keys_give_new_values_that_only_one_dictionary_keeps()
    {
        var plain = new Dictionary<int, List<int>>();
        // Each miss makes another list and stores none. The auto-creating dictionary has to store
        // it, or the 5 added below would be lost, and it does so without touching the plain one.
        Assert.NotSame(plain.GetValueOrNew(1), plain.GetValueOrNew(1));
        Assert.Empty(plain);
        var auto = plain.ToAutoCreateDictionary();
        auto[1].Add(5);
        Assert.Equal([5], auto[1]);
        Assert.Empty(plain);
    }

    [Fact]
    public void Entries_go_by_a_test_that_may_read_the_dictionary()
    {
        var ages = new Dictionary<int, string> { [1] = "a", [2] = "b", [3] = "c" };
        // Keys 1 and 2 go because 2 and 3 are there; 3 stays, as there is no 4.
        ages.RemoveAll((key, _) => ages.ContainsKey(key + 1));
        Assert.Equal([3], ages.Keys);
    }

    [Fact]
    public void Of_each_key_the_first_element_stays() =>
        Assert.Equal(["a1", "b2"], new[] { "a1", "b2", "c1" }.Distinct(text => text[1]));

    [Fact]
    public void Rows_go_back_to_their_pool_and_come_again_in_order()
    {
        var rows = Enumerable.Range(0, 5).Select(number => new Row { Number = number }).ToList();
        var pool = new Stack<Row>();
        ListPoolUtils.ResizeDataList(rows, pool, 2);
        // A stack is listed from its top, so row 4 went in first and row 2 comes out first. That
        // is what restores the old order when the list grows again; the sixth row is new and has
        // the default number -1.
        Assert.Equal([2, 3, 4], pool.Select(row => row.Number));
        Assert.All(pool, row => Assert.True(row.IsBlank));
        ListPoolUtils.ResizeDataList(rows, pool, 6);
        Assert.Equal([0, 1, 2, 3, 4, -1], rows.Select(row => row.Number));
    }

    [Fact]
    public void A_bit_array_knows_whether_all_any_or_none_are_set()
    {
        // With no bits at all, All and None both hold.
        var none = new BitArray(0);
        Assert.Equal((true, false, true), (none.All(), none.Any(), none.None()));
        var some = new BitArray(3);
        some.Flip(1);
        Assert.Equal((false, true, false), (some.All(), some.Any(), some.None()));
        Assert.ThrowsAny<ArgumentException>(() => some.Flip(3));
    }

    [Fact]
    public void A_pool_hands_out_the_first_free_object_and_grows()
    {
        Loop.Reset();
        var template = SceneObject.Create("Dot", rect: false).Add<Dot>();
        var parent = new SceneObject("Parent").Transform;
        var pool = new ObjectPool<Dot>();
        pool.CreatePool(template, parent, 3);
        Assert.Equal(["Dot1", "Dot2", "Dot3"], parent.Children.Select(child => child.Name));
        Assert.DoesNotContain(parent.Children, child => child.Object.IsActive);
        // The fourth request finds none of the three free, so the pool makes Dot4.
        var taken = Enumerable.Range(0, 4).Select(_ => pool.GetObject()).ToList();
        Assert.Equal(["Dot1", "Dot2", "Dot3", "Dot4"], taken.Select(dot => dot.Name));
        pool.Return(taken[1]);
        Assert.Same(taken[1], pool.GetObject());
        pool.ReturnAll();
        Assert.DoesNotContain(parent.Children, child => child.Object.IsActive);
    }

    [Fact]
    public void The_warm_up_shows_each_free_object_once_and_leaves_used_ones_alone()
    {
        Loop.Reset();
        var template = SceneObject.Create("Dot", rect: false).Add<Dot>();
        var parent = new SceneObject("Parent").Transform;
        var pool = new ObjectPool<Dot>();
        pool.CreatePool(template, parent, 3, useDelayActivate: true);
        var seen = new List<string>();
        void Look() => seen.Add(string.Concat(parent.Children.Select(child => child.Object.ActiveSelf ? 'x' : '.')));
        Look();
        Assert.Equal("Dot2", pool.GetObject().Name);
        for (var i = 0; i < 5; i++)
        {
            Loop.Current.RunFrame();
            Look();
        }

        // Dot1 is shown at once, so the request gets Dot2. The first frame hides Dot1 and passes
        // over Dot2, the second shows Dot3, the third hides it, and Dot2 stays active throughout.
        Assert.Equal(["x..", ".x.", ".xx", ".x.", ".x.", ".x."], seen);
    }

    public sealed class Dot : Component;

    private sealed class Row : IListPoolModel
    {
        public int Number { get; init; } = -1;

        public bool IsBlank { get; private set; }

        public void Reset() => IsBlank = true;
    }
}
