namespace Tempolane.Songs.Synth;

/// <summary>Seeded noise: the same score gives the same file on every machine.</summary>
public struct Dice(uint seed)
{
    private uint _state = seed * 2654435761u + 0x9E3779B9u | 1;

    /// <summary>From -1 to 1.</summary>
    public float Next()
    {
        _state ^= _state << 13;
        _state ^= _state >> 17;
        _state ^= _state << 5;
        return (int)_state * (1f / int.MaxValue);
    }

    /// <summary>From 0 to 1.</summary>
    public float Share() => (Next() + 1) * 0.5f;

    /// <summary>A number that depends on the text alone.</summary>
    public static uint Seed(string text)
    {
        var hash = 2166136261u;
        foreach (var letter in text)
        {
            hash = (hash ^ letter) * 16777619u;
        }

        return hash;
    }
}
