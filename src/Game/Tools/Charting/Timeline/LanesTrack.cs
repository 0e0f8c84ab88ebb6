using Tempolane.Engine;

namespace Vay.ChartBuilder;

/// <summary>The segments of the lane. Each starts where the one before it ends and lasts until the next one's second.</summary>
public sealed class LanesTrack : BuilderTrack<LanePlayableAsset, BuilderLaneData>
{
    private BuilderLaneSetting _laneSetting = new();

    public BuilderLaneSetting LaneSetting { get => _laneSetting; set => _laneSetting = value; }

    public override void DeleteClip(BuilderClip<LanePlayableAsset> clip)
    {
        clip.Asset.DestroyLaneSet();
        base.DeleteClip(clip);
    }

    /// <summary>Puts the clips in time order. With a container it also lays out their lane sets, which derive lengths and scales.</summary>
    public void UpdateChain(LaneSetsContainer? container, bool drawMovableArea)
    {
        Clips = [.. Clips.OrderBy(clip => clip.Start)];
        var lanes = BuilderClips.Select(clip => clip.Asset).ToList();
        var start = _laneSetting.StartPosition;
        foreach (var (i, lane) in lanes.Index())
        {
            var duration = i + 1 < lanes.Count ? lanes[i + 1].BuilderAssetData.second - lane.BuilderAssetData.second : 0;
            lane.UpdateLaneSet(duration, lanes.Count, i, start, container, drawMovableArea);
            if (container != null)
            {
                lane.LaneSet = lane.LaneSet.Alive() ?? container.CreateLaneSet(lane);
                lane.LaneSet.UpdateAsset(i, start, duration, _laneSetting.referenceSpeed, drawMovableArea);
                start = lane.MyEndPosition;
            }
        }
    }

    protected override void UpdateClip(BuilderClip<LanePlayableAsset> clip) => clip.Asset.UpdateClip(clip, _laneSetting);
}
