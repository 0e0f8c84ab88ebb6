/*
 * Lets one Store method serve both directions: each field goes by reference, a writer reads it and
 * a reader replaces it. Compound values break down into the int, float and string fields that a
 * subclass implements, and lists put their length in front. The order of the calls is the file
 * format, so reordering them makes stored files unreadable.
 */
using System.Globalization;
using System.Numerics;
using Tempolane.Engine;

namespace Vay;

/// <summary>A record that names its stored fields once, in order, for reading and writing alike.</summary>
public interface IStoredRecord
{
    void Store(RecordStream stream);
}

/// <summary>Carries stored fields to a file or back from it.</summary>
public abstract class RecordStream
{
    public abstract void Field(ref int value);

    public abstract void Field(ref float value);

    public abstract void Field(ref string value);

    public void Field(ref bool value)
    {
        // Stored as 1 or 0; on reading, any other number than 0 counts as true.
        var number = value ? 1 : 0;
        Field(ref number);
        value = number != 0;
    }

    public void Field(ref Vector3 value)
    {
        Field(ref value.X);
        Field(ref value.Y);
        Field(ref value.Z);
    }

    public void Field(ref Color value)
    {
        // The channels travel through locals, and the colour is rebuilt from them afterwards.
        var (r, g, b, a) = value;
        Field(ref r);
        Field(ref g);
        Field(ref b);
        Field(ref a);
        value = new Color(r, g, b, a);
    }

    public void Choice<T>(ref T value) where T : struct, Enum
    {
        var number = Convert.ToInt32(value, CultureInfo.InvariantCulture);
        Field(ref number);
        value = (T)Enum.ToObject(typeof(T), number);
    }

    public void Record<T>(ref T record) where T : IStoredRecord, new()
    {
        // A null record is created in both directions, so writing one stores the fields of a new T
        // and leaves that object with the caller.
        record ??= new T();
        Begin();
        record.Store(this);
    }

    public void List<T>(List<T> records) where T : IStoredRecord, new()
    {
        var count = Count(records.Count);
        // Fills up only when reading; a writer's Count returns the list's own length, so nothing
        // is added.
        while (records.Count < count)
        {
            records.Add(new T());
        }

        foreach (var record in records)
        {
            Begin();
            record.Store(this);
        }
    }

    public void Array<T>(ref T[] records) where T : IStoredRecord, new()
    {
        // Works on a copy and hands back a new array, even after writing; null becomes an empty
        // one.
        var list = new List<T>(records ?? []);
        List(list);
        records = [.. list];
    }

    public void List(List<int> numbers)
    {
        var count = Count(numbers.Count);
        for (var i = 0; i < count; i++)
        {
            var number = i < numbers.Count ? numbers[i] : 0;
            Field(ref number);
            // True only past the existing numbers, when reading: a list [7] read with count 2 has
            // its 7 carried but not replaced, then the second number appended.
            if (i == numbers.Count)
            {
                numbers.Add(number);
            }
        }
    }

    public void Array(ref string[] texts)
    {
        var result = texts ?? [];
        // A different length makes a new array, whose empty slots are null until the loop sets
        // them to an empty text.
        System.Array.Resize(ref result, Count(result.Length));
        for (var i = 0; i < result.Length; i++)
        {
            result[i] ??= "";
            Field(ref result[i]);
        }

        texts = result;
    }

    /// <summary>A copy through the stored fields alone; of a derived record it keeps what its base stores.</summary>
    public static T Copy<T>(IStoredRecord record) where T : IStoredRecord, new()
    {
        // The reader sees just the words that the writer made, so the copy shares no nested
        // objects with the source.
        var writer = new RecordWriter();
        record.Store(writer);
        var copy = new T();
        copy.Store(new RecordReader(writer.ToString()));
        return copy;
    }

    /// <summary>Carries the length of a list.</summary>
    protected abstract int Count(int count);

    /// <summary>A record begins.</summary>
    protected virtual void Begin() { }
}
