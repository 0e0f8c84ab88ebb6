namespace Tempolane.Engine;

/// <summary>A group of cues with one volume, which can be ducked while another group plays.</summary>
public sealed class AudioCategory(string name)
{
    private float _dip = 1;

    public string Name { get; } = name;
    public float Volume { get; set; } = 1;

    /// <summary>The category that ducks this one, and the volume that remains meanwhile.</summary>
    internal AudioCategory? DuckedBy { get; set; }
    internal float DuckedVolume { get; set; } = 1;
    internal float DuckSeconds { get; set; }

    internal int Sounding { get; set; }
    internal float Gain => Volume * _dip;

    internal void Update(double elapsed)
    {
        if (DuckedBy is null)
        {
            return;
        }
        var target = DuckedBy.Sounding > 0 ? DuckedVolume : 1;
        var step = DuckSeconds > 0 ? (float)elapsed / DuckSeconds : 1;
        _dip = _dip < target ? Math.Min(target, _dip + step) : Math.Max(target, _dip - step);
    }
}
