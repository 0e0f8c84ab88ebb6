/*
 * Writes a replay to memory in one forward pass, without going back to patch anything. WriteAll
 * puts out the header, the library and the root record, then works off a queue until it is empty.
 * Record first has BeginClass announce the class, then runs the record's Store with this writer,
 * so that the values follow in the order of the shape. Refer writes only an id in place and queues
 * the object's content, which may queue more. A writer serves one replay, because ids, known
 * classes and the queue belong to one stream.
 */
using System.Diagnostics.CodeAnalysis;

using Grade = Vay.Ingame.NoteControllerBase.Grade;
using Primitive = Vay.ReplayShape.Primitive;

namespace Vay;

/// <summary>Writes a replay as a stream of [MS-NRBF] records: structs where they stand, objects behind whatever refers to them.</summary>
[SuppressMessage("Design", "CA1001", Justification = "It writes to memory only.")]
internal sealed class ReplayRecordWriter : IReplayFields
{
    private const int GameLibraryId = 1;

    private readonly MemoryStream _bytes = new();
    private readonly BinaryWriter _stream;
    /// <summary>
    /// Maps a class's name to the id of the first object written with it, which later objects of
    /// that class point to for their shape.
    /// </summary>
    private readonly Dictionary<string, int> _known = [];
    private readonly Queue<Action> _waiting = [];
    /// <summary>
    /// The last id given out. It starts at the library's id because both share one range, so the
    /// root record gets 2.
    /// </summary>
    private int _lastId = GameLibraryId;

    private ReplayRecordWriter() => _stream = new BinaryWriter(_bytes);

    /// <summary>
    /// The format's own numbers for its kinds of record, so they can't be renumbered.
    /// </summary>
    private enum Mark : byte
    {
        Header = 0,
        KnownClass = 1,
        SystemClass = 4,
        GameClass = 5,
        Text = 6,
        Array = 7,
        Reference = 9,
        Null = 10,
        End = 11,
        Library = 12,
        PrimitiveArray = 15,
    }

    public static byte[] Write(ReplayDataManager.ReplayData replay)
    {
        var writer = new ReplayRecordWriter();
        writer.WriteAll(replay);
        return writer._bytes.ToArray();
    }

    public void Field(string name, ref int value) => _stream.Write(value);

    public void Field(string name, ref long value) => _stream.Write(value);

    public void Field(string name, ref float value) => _stream.Write(value);

    public void Field(string name, ref bool value) => _stream.Write(value);

    public void Field(string name, ref string? value)
    {
        if (value == null)
        {
            Put(Mark.Null);
            return;
        }

        Put(Mark.Text);
        // A text takes an id like an object does, and equal texts are written again in full.
        _stream.Write(++_lastId);
        _stream.Write(value);
    }

    public void Field(string name, ref Grade value)
    {
        // Each grade gets an id of its own. The lambda only describes the single member, and the
        // number itself follows below.
        BeginClass(Mark.GameClass, ReplayTypes.Grade, ++_lastId, static shape =>
        {
            var number = 0;
            shape.Field("value__", ref number);
        });
        _stream.Write((int)value);
    }

    public void Field(string name, ref float[] value)
    {
        // A lambda can't capture a ref parameter, so the array is held in a local. Its numbers are
        // read only when the queue gets to them.
        var numbers = value;
        Refer(id =>
        {
            BeginPrimitiveArray(id, numbers.Length, Primitive.Single);
            Array.ForEach(numbers, _stream.Write);
        });
    }

    public void Struct<T>(string name, ref T value) where T : struct, IReplayRecord => Record(value, ++_lastId);

    public void Object<T>(string name, ref T? value) where T : class, IReplayRecord, new()
    {
        if (value is { } record)
        {
            Refer(id => Record(record, id));
        }
        else
        {
            Put(Mark.Null);
        }
    }

    public void List(string name, ref List<int>? value) => ListOf(value, ReplayTypes.ListOfNumbers, null, (id, numbers) =>
    {
        BeginPrimitiveArray(id, numbers.Count, Primitive.Int32);
        numbers.ForEach(_stream.Write);
    });

    public void List(string name, ref List<Grade>? value) => ListOf(value, ReplayTypes.ListOf(ReplayTypes.Grade), ReplayTypes.Grade, (id, grades) =>
    {
        BeginArray(id, grades.Count, ReplayTypes.Grade);
        for (var i = 0; i < grades.Count; i++)
        {
            var grade = grades[i];
            // The name isn't used in writing, and the items of an array have none. The local is
            // needed because Field takes a ref.
            Field("", ref grade);
        }
    });

    public void List<T>(string name, ref List<T>? value) where T : IReplayRecord, new() =>
        ListOf(value, ReplayTypes.ListOf(T.StreamName), T.StreamName, (id, records) =>
        {
            BeginArray(id, records.Count, T.StreamName);
            foreach (var record in records)
            {
                // Struct items stand in the array itself, while objects are written as references
                // there and follow later.
                if (typeof(T).IsValueType)
                {
                    Record(record, ++_lastId);
                }
                else
                {
                    Refer(recordId => Record(record, recordId));
                }
            }
        });

    public void Nothing(string name, string type) => Put(Mark.Null);

    private void WriteAll(ReplayDataManager.ReplayData replay)
    {
        var rootId = ++_lastId;
        Put(Mark.Header);
        _stream.Write(rootId);
        _stream.Write(-1);
        _stream.Write(1);
        _stream.Write(0);
        Put(Mark.Library);
        _stream.Write(GameLibraryId);
        _stream.Write(ReplayTypes.GameLibrary);
        Record(replay, rootId);
        // Each step may queue further objects, such as the items of a list, so this runs until
        // nothing is left. The order is first in, first out.
        while (_waiting.TryDequeue(out var write))
        {
            write();
        }

        Put(Mark.End);
        _stream.Flush();
    }

    private void Record<T>(T record, int id) where T : IReplayRecord
    {
        // The description comes from the same Store as the values, but the shape takes only names
        // and types from it.
        BeginClass(Mark.GameClass, T.StreamName, id, record.Store);
        record.Store(this);
    }

    private void ListOf<T>(List<T>? list, string type, string? itemClass, Action<int, List<T>> writeItems)
    {
        if (list == null)
        {
            Put(Mark.Null);
            return;
        }

        Refer(id =>
        {
            BeginClass(Mark.SystemClass, type, id, shape =>
            {
                var number = 0;
                ((ReplayShape)shape).Items(itemClass);
                shape.Field("_size", ref number);
                shape.Field("_version", ref number);
            });

            // The three values follow the order described above: the reference to the items, then
            // the size, then the version, which is 0. The array has exactly as many places as the
            // list has items.
            Refer(itemsId => writeItems(itemsId, list));
            _stream.Write(list.Count);
            _stream.Write(0);
        });
    }

    /// <summary>Writes a class by its number, and what it consists of when it comes for the first time.</summary>
    private void BeginClass(Mark mark, string name, int id, Action<IReplayFields> describe)
    {
        // For two grades with the ids 10 and 11, the first writes its name and shape, and the
        // second only 11 and then 10.
        if (_known.TryGetValue(name, out var known))
        {
            Put(Mark.KnownClass);
            _stream.Write(id);
            _stream.Write(known);
            return;
        }

        _known.Add(name, id);
        Put(mark);
        _stream.Write(id);
        _stream.Write(name);
        var shape = new ReplayShape(GameLibraryId);
        describe(shape);
        shape.Write(_stream);
        // Only classes of the game name their library here; for the generic lists it is part of
        // the type's name.
        if (mark == Mark.GameClass)
        {
            _stream.Write(GameLibraryId);
        }
    }

    private void BeginArray(int id, int length, string itemClass)
    {
        const byte oneDimension = 0;
        const byte gameClass = 4;
        Put(Mark.Array);
        _stream.Write(id);
        _stream.Write(oneDimension);
        _stream.Write(1);
        _stream.Write(length);
        _stream.Write(gameClass);
        _stream.Write(itemClass);
        _stream.Write(GameLibraryId);
    }

    private void BeginPrimitiveArray(int id, int length, Primitive type)
    {
        Put(Mark.PrimitiveArray);
        _stream.Write(id);
        _stream.Write(length);
        _stream.Write((byte)type);
    }

    /// <summary>Writes a reference here and the object later.</summary>
    private void Refer(Action<int> write)
    {
        // The id is taken now, so that the reference and the later object carry the same one,
        // whatever is written between them.
        var id = ++_lastId;
        Put(Mark.Reference);
        _stream.Write(id);
        _waiting.Enqueue(() => write(id));
    }

    private void Put(Mark mark) => _stream.Write((byte)mark);
}
