/*
 * Describes a class for the writer: a record's Store, or the writer's own lambda, calls the Field
 * methods, which note name, kind and type and ignore the values. Write then puts it all out in the
 * layout the stream wants. A shape serves one class, and its calls must come in the order in which
 * the values will follow.
 */
using Grade = Vay.Ingame.NoteControllerBase.Grade;

namespace Vay;

/// <summary>Collects the names and types of a record's fields, which stand in the stream before its first values.</summary>
internal sealed class ReplayShape(int gameLibraryId) : IReplayFields
{
    /// <summary>
    /// The three lists run in step: the same index in each belongs to the same field.
    /// </summary>
    private readonly List<string> _names = [];
    private readonly List<byte> _kinds = [];
    /// <summary>
    /// Holds a Primitive, a type's name or, for a text, just its Kind.
    /// </summary>
    private readonly List<object> _details = [];

    /// <summary>What the stream says of a field beside its name.</summary>
    private enum Kind : byte
    {
        Primitive = 0,
        Text = 1,
        SystemClass = 3,
        GameClass = 4,
        PrimitiveArray = 7,
    }

    /// <summary>The stream's numbers for plain values.</summary>
    public enum Primitive : byte
    {
        Boolean = 1,
        Int32 = 8,
        Int64 = 9,
        Single = 11,
    }

    public void Field(string name, ref int value) => Add(name, Kind.Primitive, Primitive.Int32);

    public void Field(string name, ref long value) => Add(name, Kind.Primitive, Primitive.Int64);

    public void Field(string name, ref float value) => Add(name, Kind.Primitive, Primitive.Single);

    public void Field(string name, ref bool value) => Add(name, Kind.Primitive, Primitive.Boolean);

    public void Field(string name, ref string? value) => Add(name, Kind.Text);

    public void Field(string name, ref Grade value) => Add(name, Kind.GameClass, ReplayTypes.Grade);

    public void Field(string name, ref float[] value) => Add(name, Kind.PrimitiveArray, Primitive.Single);

    public void Struct<T>(string name, ref T value) where T : struct, IReplayRecord => Add(name, Kind.GameClass, T.StreamName);

    public void Object<T>(string name, ref T? value) where T : class, IReplayRecord, new() => Add(name, Kind.GameClass, T.StreamName);

    public void List(string name, ref List<int>? value) => Add(name, Kind.SystemClass, ReplayTypes.ListOfNumbers);

    public void List(string name, ref List<Grade>? value) => Add(name, Kind.SystemClass, ReplayTypes.ListOf(ReplayTypes.Grade));

    public void List<T>(string name, ref List<T>? value) where T : IReplayRecord, new() => Add(name, Kind.SystemClass, ReplayTypes.ListOf(T.StreamName));

    public void Nothing(string name, string type) => Add(name, Kind.SystemClass, type);

    /// <summary>The array inside of a list.</summary>
    public void Items(string? gameClass)
    {
        // A null class stands for a list of integers, the one list whose items are plain values.
        if (gameClass == null)
        {
            Add("_items", Kind.PrimitiveArray, Primitive.Int32);
        }
        else
        {
            Add("_items", Kind.GameClass, gameClass + "[]");
        }
    }

    public void Write(BinaryWriter stream)
    {
        // Names, kinds and details go out as three blocks, not field by field. A list of integers
        // has _items, _size and _version, which gives the count 3, the three names, the kinds 7,
        // 0, 0 and the details 8, 8, 8.
        stream.Write(_names.Count);
        _names.ForEach(stream.Write);
        _kinds.ForEach(stream.Write);
        for (var i = 0; i < _details.Count; i++)
        {
            switch (_details[i])
            {
                case Primitive primitive:
                    stream.Write((byte)primitive);
                    break;
                case string type:
                    stream.Write(type);
                    // Only a class of the game is followed by its library's id.
                    if ((Kind)_kinds[i] == Kind.GameClass)
                    {
                        stream.Write(gameLibraryId);
                    }

                    break;
            }
        }
    }

    private void Add(string name, Kind kind, object? detail = null)
    {
        _names.Add(name);
        _kinds.Add((byte)kind);
        // A text needs no further detail. Its kind fills the place so that the indices stay in
        // step, and Write passes over it because it matches neither case.
        _details.Add(detail ?? kind);
    }
}
