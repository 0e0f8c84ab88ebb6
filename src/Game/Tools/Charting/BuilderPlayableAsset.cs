using Vay.BeatSync;

namespace Vay.ChartBuilder;

/// <summary>A clip that edits one element of a chart.</summary>
public abstract class BuilderPlayableAsset<T>
{
    /// <summary>The element that the clip edits.</summary>
    public abstract T BuilderAssetData { get; }

    /// <summary>The clock that turns seconds into beats and back; it must hold the song's tempo map.</summary>
    protected static MusicTimeInfo? Clock => BeatSyncManager.Instance?.CurrentMusicTime;

    public abstract void SetBuilderAssetData(T data);
}

/// <summary>A clip whose element can be moved onto the beat grid.</summary>
public interface ISnapableBeat
{
    void SnapBeat(int snapBeatInterval, int allowableBeat);
}

/// <summary>One track of an authoring asset.</summary>
public interface IBuilderTrackData<T>
{
    bool IsMute { get; set; }

    List<T> ElementDataList { get; set; }
}
