using Grade = Vay.Ingame.NoteControllerBase.Grade;

namespace Vay;

/// <summary>A class of the replay's stream.</summary>
internal interface IReplayRecord
{
    /// <summary>Its full name in the stream.</summary>
    static abstract string StreamName { get; }

    /// <summary>Hands over its fields in the order of the stream. The same lines read and write them.</summary>
    void Store(IReplayFields fields);
}

/// <summary>Reads or writes the fields of a record.</summary>
internal interface IReplayFields
{
    void Field(string name, ref int value);

    void Field(string name, ref long value);

    void Field(string name, ref float value);

    void Field(string name, ref bool value);

    void Field(string name, ref string? value);

    void Field(string name, ref Grade value);

    void Field(string name, ref float[] value);

    void Struct<T>(string name, ref T value) where T : struct, IReplayRecord;

    void Object<T>(string name, ref T? value) where T : class, IReplayRecord, new();

    void List(string name, ref List<int>? value);

    void List(string name, ref List<Grade>? value);

    void List<T>(string name, ref List<T>? value) where T : IReplayRecord, new();

    /// <summary>A field that never holds anything, but has its place in the stream.</summary>
    void Nothing(string name, string type);
}
