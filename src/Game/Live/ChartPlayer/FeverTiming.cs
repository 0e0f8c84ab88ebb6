namespace Vay.Ingame;

/// <summary>Where the song is relative to its fever. It only goes forward.</summary>
public enum FeverTiming
{
    Before,
    Running,
    After,
}
