/*
 * Bundles two, three or four values in abstract classes that compare by content. A derived class
 * fills the protected fields through the constructor with arguments or leaves them at their
 * defaults through the empty one. Equality and hash read the same fields through TupleItems, so
 * both must change together when a field is added. The operator == is not overloaded in these
 * classes and still compares references.
 */
using Tempolane.Engine;

namespace SerializableCollections;

/// <summary>Two values that belong together. What is stored is always of a derived type of its own.</summary>
[SceneData]
public abstract class SerializableTuple<T1, T2> : IEquatable<SerializableTuple<T1, T2>>
{
    /// <summary>
    /// The hash is worked out from the fields at each call. A derived class that changes one while
    /// the tuple is a key in a dictionary makes that entry impossible to find.
    /// </summary>
    [FromScene] protected T1? item1;
    [FromScene] protected T2? item2;

    protected SerializableTuple()
    {
    }

    protected SerializableTuple(T1 item1, T2 item2) => (this.item1, this.item2) = (item1, item2);

    public T1? Item1 => item1;

    public T2? Item2 => item2;

    /// <summary>
    /// Runtime types are not compared: two different derived types with equal items are equal.
    /// </summary>
    public bool Equals(SerializableTuple<T1, T2>? other) => other != null && TupleItems.AreEqual(item1, other.item1) && TupleItems.AreEqual(item2, other.item2);

    /// <summary>
    /// Null and objects of other types become null in the cast and so count as unequal.
    /// </summary>
    public override bool Equals(object? other) => Equals(other as SerializableTuple<T1, T2>);

    public override int GetHashCode() => TupleItems.Mix(TupleItems.Hash(item1), TupleItems.Hash(item2));

    public override string ToString() => $"({item1}, {item2})";
}

[SceneData]
public abstract class SerializableTuple<T1, T2, T3> : IEquatable<SerializableTuple<T1, T2, T3>>
{
    [FromScene] protected T1? item1;
    [FromScene] protected T2? item2;
    [FromScene] protected T3? item3;

    protected SerializableTuple()
    {
    }

    protected SerializableTuple(T1 item1, T2 item2, T3 item3) => (this.item1, this.item2, this.item3) = (item1, item2, item3);

    public T1? Item1 => item1;

    public T2? Item2 => item2;

    public T3? Item3 => item3;

    public bool Equals(SerializableTuple<T1, T2, T3>? other) =>
        other != null && TupleItems.AreEqual(item1, other.item1) && TupleItems.AreEqual(item2, other.item2) && TupleItems.AreEqual(item3, other.item3);

    public override bool Equals(object? other) => Equals(other as SerializableTuple<T1, T2, T3>);

    public override int GetHashCode() => TupleItems.Mix(TupleItems.Mix(TupleItems.Hash(item1), TupleItems.Hash(item2)), TupleItems.Hash(item3));

    public override string ToString() => $"({item1}, {item2}, {item3})";
}

[SceneData]
public abstract class SerializableTuple<T1, T2, T3, T4> : IEquatable<SerializableTuple<T1, T2, T3, T4>>
{
    [FromScene] protected T1? item1;
    [FromScene] protected T2? item2;
    [FromScene] protected T3? item3;
    [FromScene] protected T4? item4;

    protected SerializableTuple()
    {
    }

    protected SerializableTuple(T1 item1, T2 item2, T3 item3, T4 item4) => (this.item1, this.item2, this.item3, this.item4) = (item1, item2, item3, item4);

    public T1? Item1 => item1;

    public T2? Item2 => item2;

    public T3? Item3 => item3;

    public T4? Item4 => item4;

    public bool Equals(SerializableTuple<T1, T2, T3, T4>? other) =>
        other != null && TupleItems.AreEqual(item1, other.item1) && TupleItems.AreEqual(item2, other.item2)
        && TupleItems.AreEqual(item3, other.item3) && TupleItems.AreEqual(item4, other.item4);

    public override bool Equals(object? other) => Equals(other as SerializableTuple<T1, T2, T3, T4>);

    /// <summary>
    /// The third item goes in last, on the multiplied side. The ints (1, 2, 3, 4) give Mix(1, 2) =
    /// 35, then Mix(35, 4) = 1159, then Mix(3, 1159) = 1252.
    /// </summary>
    public override int GetHashCode() => TupleItems.Mix(TupleItems.Hash(item3), TupleItems.Mix(TupleItems.Mix(TupleItems.Hash(item1), TupleItems.Hash(item2)), TupleItems.Hash(item4)));

    public override string ToString() => $"({item1}, {item2}, {item3}, {item4})";
}

internal static class TupleItems
{
    /// <summary>
    /// The default comparer accepts null on both sides: two nulls are equal, null and a value are
    /// not.
    /// </summary>
    public static bool AreEqual<T>(T? one, T? other) => EqualityComparer<T?>.Default.Equals(one, other);

    /// <summary>
    /// Null hashes to 0, in step with AreEqual, which takes two nulls for equal.
    /// </summary>
    public static int Hash<T>(T? item) => item?.GetHashCode() ?? 0;

    /// <summary>
    /// The factor makes order count: Mix(1, 2) is 35, Mix(2, 1) is 67. Overflow wraps instead of
    /// throwing.
    /// </summary>
    public static int Mix(int first, int second) => unchecked(first * 33) ^ second;
}
