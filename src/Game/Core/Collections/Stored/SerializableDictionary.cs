using Tempolane.Engine;

namespace SerializableCollections;

/// <summary>A dictionary that files can hold. What is stored is always of a derived type of its own.</summary>
[SceneData]
public abstract class SerializableDictionary<TKey, TValue> : Dictionary<TKey, TValue>, IAfterDeserialize where TKey : notnull
{
    private TKey[] _readKeys = [];
    private TValue[] _readValues = [];

    protected SerializableDictionary()
    {
    }

    protected SerializableDictionary(int initialCapacity) : base(initialCapacity)
    {
    }

    [FromScene(Optional = true)]
    private TKey[] keys { get => [.. Keys]; set => _readKeys = value; }

    [FromScene(Optional = true)]
    private TValue[] values { get => [.. Values]; set => _readValues = value; }

    public void OnAfterDeserialize()
    {
        foreach (var (key, value) in StoredPairs.Of(_readKeys, _readValues))
        {
            this[key] = value;
        }

        (_readKeys, _readValues) = ([], []);
    }
}
