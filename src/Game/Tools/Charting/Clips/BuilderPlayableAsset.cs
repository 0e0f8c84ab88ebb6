using Tempolane.Engine;

namespace Vay.ChartBuilder;

/// <summary>What a clip of the authoring timeline holds.</summary>
public abstract class BuilderPlayableAsset
{
    private bool _calledOnCreated;

    /// <summary>Whether clips of this kind may overlap.</summary>
    public virtual bool Blends => false;

    protected bool CalledOnCreated { get => _calledOnCreated; set => _calledOnCreated = value; }

    public abstract TimelineBehaviour CreatePlayable(TimelinePlayer player);

    /// <summary>Sets every cache to its data value plus the offset.</summary>
    public abstract void InitCachedParams(float offset);

    /// <summary>The caches equal the data afterwards, so the next update takes the clip's place into the data.</summary>
    public virtual void OnCreated(TimelineClip clip)
    {
        InitCachedParams(0);
        _calledOnCreated = true;
    }

    public void CheckCalledOnCreated(TimelineClip clip)
    {
        if (!_calledOnCreated)
        {
            OnCreated(clip);
        }
    }

    /// <summary>Makes the caches differ from newly bound data, so that the next update moves the clip to it.</summary>
    protected void LetDataWin()
    {
        InitCachedParams(-1);
        _calledOnCreated = true;
    }
}

/// <summary>A clip asset that edits one element of a chart in place.</summary>
public abstract class BuilderPlayableAsset<T> : BuilderPlayableAsset
{
    public abstract T BuilderAssetData { get; }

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

public enum PreviewPlayState { Paused, Playing, Delayed }
