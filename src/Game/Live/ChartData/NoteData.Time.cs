using Vay.BeatSync;
using Vay.Ingame;

namespace Vay;

public partial class NoteData
{
    /// <summary>A note's object is made this long before the note appears.</summary>
    private const float PreSpawnSeconds = 1;

    [NonSerialized] private float _endSecond = -1;
    [NonSerialized] private bool _chachedEndSecond;

    public float EndBeat => beat + length;

    /// <summary>Read every frame for every active note, so it is worked out once.</summary>
    public float EndSecond
    {
        get
        {
            if (!_chachedEndSecond)
            {
                _endSecond = Clock?.BeatToSec(EndBeat) ?? 0;
                _chachedEndSecond = true;
            }

            return _endSecond;
        }
    }

    public float SpawnTimeBeat => beat - LeadTimeBeat;

    public float SpawnTimeSecond => second - LeadTimeSecond;

    public float PreSpawnTimeSecond => SpawnTimeSecond - PreSpawnSeconds;

    private static MusicTimeInfo? Clock => BeatSyncManager.Instance?.CurrentMusicTime;

    private static float LeadTimeBeat =>
        Clock is { } clock ? IngameSettingsAsset.UseAsset?.GetLeadTimeBeat(clock) ?? 0 : 0;

    private static float LeadTimeSecond =>
        Clock is { } clock ? IngameSettingsAsset.UseAsset?.GetLeadTimeSecond(clock) ?? 0 : 0;

    /// <summary>To be called when the tempo map changes.</summary>
    public void ClearEndSecondCache()
    {
        _chachedEndSecond = false;
        _endSecond = -1;
    }

    public bool IsInTimeWindow(float musicSecond) => PreSpawnTimeSecond <= musicSecond && musicSecond <= EndSecond;
}
