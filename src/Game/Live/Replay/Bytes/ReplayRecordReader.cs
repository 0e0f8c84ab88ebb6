/*
 * Turns the bytes of a replay back into a ReplayData. Read decodes the stream into a tree of
 * records and checks the root's name; Make then creates an object and lets its Store call back
 * into a reader that wraps the matching record. Nested structs, objects and list items go through
 * Make again, each with a reader of its own. Fields are found by name, so their order in the
 * stream doesn't matter here. Failures leave Read as InvalidDataException.
 */
using System.Formats.Nrbf;
using Vay.Network;
using Grade = Vay.Ingame.NoteControllerBase.Grade;

namespace Vay;

/// <summary>
/// Reads a replay from its stream. Only the classes of a replay are ever made, whatever types the stream names; fields that
/// it lacks keep their defaults.
/// </summary>
internal sealed class ReplayRecordReader : IReplayFields
{
    /// <summary>No list of a live comes near this.</summary>
    private const int LongestList = 1 << 20;

    private readonly ClassRecord _record;

    private ReplayRecordReader(ClassRecord record) => _record = record;

    /// <exception cref="InvalidDataException">The bytes are no replay.</exception>
    public static ReplayDataManager.ReplayData Read(byte[] bytes)
    {
        // Make runs inside the try too, so a failed cast or a member of another type deep in the
        // tree also ends as InvalidDataException. Those thrown with that type already pass the
        // filter with their own message.
        try
        {
            var root = NrbfDecoder.DecodeClassRecord(new MemoryStream(bytes));
            return root.TypeName.FullName == NameOf<ReplayDataManager.ReplayData>()
                ? Make<ReplayDataManager.ReplayData>(root)
                : throw new InvalidDataException($"The stream holds {root.TypeName.FullName}, no replay");
        }
        catch (Exception failure) when (failure is not InvalidDataException)
        {
            // The decoder has no exception of its own for damaged bytes: it fails with whatever they lead it into.
            throw new InvalidDataException("The bytes are no replay", failure);
        }
    }

    public void Field(string name, ref int value) => value = _record.HasMember(name) ? _record.GetInt32(name) : value;

    public void Field(string name, ref long value) => value = _record.HasMember(name) ? _record.GetInt64(name) : value;

    public void Field(string name, ref float value) => value = _record.HasMember(name) ? _record.GetSingle(name) : value;

    public void Field(string name, ref bool value) => value = _record.HasMember(name) ? _record.GetBoolean(name) : value;

    /// <summary>
    /// A null text keeps the default, like a missing one.
    /// </summary>
    public void Field(string name, ref string? value) => value = _record.HasMember(name) && _record.GetString(name) is { } text ? PlayerTexts.CutName(text) : value;

    public void Field(string name, ref Grade value) => value = FindClass(name) is { } grade ? GradeOf(grade) : value;

    public void Field(string name, ref float[] value)
    {
        // A null array, or one of other items, leaves the record's own array as it is.
        if (_record.HasMember(name) && _record.GetArrayRecord(name) is SZArrayRecord<float> numbers)
        {
            var read = Checked(numbers).GetArray();
            Array.Copy(read, value, Math.Min(read.Length, value.Length));
        }
    }

    public void Struct<T>(string name, ref T value) where T : struct, IReplayRecord => value = FindClass(name) is { } record ? Make<T>(record) : value;

    /// <summary>
    /// Unlike a plain field, a missing object doesn't keep its default but becomes null; lists do
    /// the same.
    /// </summary>
    public void Object<T>(string name, ref T? value) where T : class, IReplayRecord, new() => value = FindClass(name) is { } record ? Make<T>(record) : null;

    public void List(string name, ref List<int>? value) => value = ReadList<int, int>(name, static number => number);

    public void List(string name, ref List<Grade>? value) => value = ReadList<SerializationRecord, Grade>(name, static grade => GradeOf((ClassRecord)grade));

    public void List<T>(string name, ref List<T>? value) where T : IReplayRecord, new() => value = ReadList<SerializationRecord, T>(name, static record => Make<T>((ClassRecord)record));

    public void Nothing(string name, string type)
    {
    }

    private List<T>? ReadList<TItem, T>(string name, Func<TItem, T> make)
    {
        if (FindClass(name) is not { } list)
        {
            return null;
        }

        var items = list.GetArrayRecord("_items") as SZArrayRecord<TItem> ?? throw new InvalidDataException($"The list {name} holds something else");
        // A list's array may have spare places behind its items. With 3 items in an array of 4,
        // only the first 3 are taken, and an empty fourth is no hole; a size of 5 is refused.
        var size = list.GetInt32("_size");
        var all = Checked(items).GetArray();
        if (size < 0 || size > all.Length)
        {
            throw new InvalidDataException($"The list {name} is longer than what it holds");
        }

        return [.. all.Take(size).Select(item => make(item ?? throw new InvalidDataException($"The list {name} has a hole")))];
    }

    private ClassRecord? FindClass(string name) => _record.HasMember(name) ? _record.GetClassRecord(name) : null;

    /// <summary>
    /// Runs before GetArray, which allocates the full length at once. A length of exactly 1,048,576
    /// still passes.
    /// </summary>
    private static SZArrayRecord<T> Checked<T>(SZArrayRecord<T> array) =>
        array.Length <= LongestList ? array : throw new InvalidDataException("A list of the replay is too long");

    private static Grade GradeOf(ClassRecord record)
    {
        // The stream holds an enum as a class whose one member, value__, is its number.
        var grade = (Grade)record.GetInt32("value__");
        return Enum.IsDefined(grade) ? grade : throw new InvalidDataException($"There is no grade {grade}");
    }

    private static T Make<T>(ClassRecord record) where T : IReplayRecord, new()
    {
        var made = new T();
        // Called through the type parameter, so a struct fills itself; through an IReplayRecord
        // variable it would fill a boxed copy, and made would stay empty.
        made.Store(new ReplayRecordReader(record));
        return made;
    }

    private static string NameOf<T>() where T : IReplayRecord => T.StreamName;
}
