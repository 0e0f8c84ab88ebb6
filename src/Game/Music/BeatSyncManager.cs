using Vay.BeatSync;

namespace Vay;

/// <summary>Holds the clocks of the song that plays. So far it only hands out a clock that others may set.</summary>
public partial class BeatSyncManager
{
    public static BeatSyncManager? Instance { get; set; }

    /// <summary>The music time that notes and stage follow, shifted by the player's timing adjustment.</summary>
    public MusicTimeInfo CurrentMusicTime { get; } = new();
}
