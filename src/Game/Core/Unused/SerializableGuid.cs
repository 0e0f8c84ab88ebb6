using Tempolane.Engine;

namespace Vay;

/// <summary>An identity that data files can hold, as its bytes or, when it is empty, as none.</summary>
[SceneData]
public sealed class SerializableGuid : IAfterDeserialize
{
    private const int Length = 16;

    private Guid _guid;

    [FromScene(Optional = true)]
    private byte[]? _serializedGuid;

    public SerializableGuid()
    {
    }

    public SerializableGuid(Guid guid) => _guid = guid;

    public Guid Value => _guid;

    public void OnBeforeSerialize() => _serializedGuid = _guid == Guid.Empty ? null : _guid.ToByteArray();

    /// <summary>Bytes of another length are no identity and change nothing.</summary>
    public void OnAfterDeserialize()
    {
        if (_serializedGuid is { Length: Length })
        {
            _guid = new Guid(_serializedGuid);
        }
    }
}
