using Tempolane.Engine;

namespace Vay.ChartBuilder;

/// <summary>The place of an element on the authoring timeline.</summary>
public sealed class BuilderClip<TAsset>(TAsset asset) : TimelineClip where TAsset : BuilderPlayableAsset
{
    public TAsset Asset => asset;
    public override bool Blends => asset.Blends;

    public override TimelineBehaviour CreateBehaviour(TimelinePlayer player) => asset.CreatePlayable(player);
}

/// <summary>What all tracks of the authoring timeline do.</summary>
public interface IBuilderTrack
{
    void UpdateClips();

    void SnapBeat(int snapBeatInterval, int allowableBeat);
}

/// <summary>A track whose clips each edit one element of a chart.</summary>
public abstract class BuilderTrack<TAsset, TData> : TimelineTrack, IBuilderTrack where TAsset : BuilderPlayableAsset<TData>, new()
{
    private const double DefaultSeconds = 5;

    public IEnumerable<BuilderClip<TAsset>> BuilderClips => Clips.Cast<BuilderClip<TAsset>>();

    /// <summary>In time order, because the live takes pictures and camera ranges one after the other.</summary>
    public List<TData> Elements => [.. BuilderClips.OrderBy(clip => clip.Start).Select(clip => clip.Asset.BuilderAssetData)];

    /// <summary>Adds a clip with a new element, which takes the clip's times at the next update.</summary>
    public BuilderClip<TAsset> CreateClip(double start = 0)
    {
        var clip = new BuilderClip<TAsset>(new TAsset()) { Start = start, Duration = DefaultSeconds };
        Clips.Add(clip);
        OnCreateClip(clip);
        return clip;
    }

    /// <summary>Adds a clip for each element; they move to their elements' times at the next update.</summary>
    public void Bind(IEnumerable<TData> elements)
    {
        foreach (var element in elements)
        {
            CreateClip().Asset.SetBuilderAssetData(element);
        }
    }

    public virtual void DeleteClip(BuilderClip<TAsset> clip) => Clips.Remove(clip);

    public void UpdateClips()
    {
        foreach (var clip in BuilderClips)
        {
            UpdateClip(clip);
        }
    }

    public void SnapBeat(int snapBeatInterval, int allowableBeat)
    {
        foreach (var clip in BuilderClips)
        {
            (clip.Asset as ISnapableBeat)?.SnapBeat(snapBeatInterval, allowableBeat);
        }
    }

    protected virtual void OnCreateClip(BuilderClip<TAsset> clip) => clip.Asset.OnCreated(clip);

    protected abstract void UpdateClip(BuilderClip<TAsset> clip);
}
