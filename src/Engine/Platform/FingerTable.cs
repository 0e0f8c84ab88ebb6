namespace Tempolane.Engine;

/// <summary>Gives every touching finger the smallest free number from 1 up, whatever number the system uses for it.</summary>
internal sealed class FingerTable
{
    private readonly List<ulong?> _systemIds = [];

    public int Down(ulong systemId)
    {
        var known = Find(systemId);
        if (known > 0)
        {
            return known;
        }

        var free = _systemIds.IndexOf(null);
        if (free < 0)
        {
            free = _systemIds.Count;
            _systemIds.Add(null);
        }
        _systemIds[free] = systemId;
        return free + 1;
    }

    /// <summary>0 when the finger never went down.</summary>
    public int Find(ulong systemId) => _systemIds.IndexOf(systemId) + 1;

    public int Up(ulong systemId)
    {
        var finger = Find(systemId);
        if (finger > 0)
        {
            _systemIds[finger - 1] = null;
        }

        return finger;
    }
}
