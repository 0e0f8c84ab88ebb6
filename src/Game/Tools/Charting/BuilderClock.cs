using Vay.BeatSync;

namespace Vay.ChartBuilder;

/// <summary>The tempo map through which all clips convert. Without one, every conversion gives 0.</summary>
public static class BuilderClock
{
    public static MusicTimeInfo? Current => BeatSyncManager.Instance?.CurrentMusicTime;

    public static float BeatToSec(float beat) => Current?.BeatToSec(beat) ?? 0;

    public static float SecToBeat(float second) => Current?.SecToBeat(second) ?? 0;

    /// <summary>How long some beats last from a start, across tempo changes.</summary>
    public static float LengthToSec(float startBeat, float beats) => BeatToSec(startBeat + beats) - BeatToSec(startBeat);

    public static float LengthToBeat(float startSecond, float seconds) => SecToBeat(startSecond + seconds) - SecToBeat(startSecond);

    /// <summary>Replaces the music clock by one with this tempo map until the result is disposed, for tools that run no game.</summary>
    public static IDisposable Use(TempoCodeAsset tempo)
    {
        var before = BeatSyncManager.Instance;
        BeatSyncManager.Instance = new BeatSyncManager();
        BeatSyncManager.Instance.SetTempoMap(tempo);
        return R3.Disposable.Create(() => BeatSyncManager.Instance = before);
    }
}
