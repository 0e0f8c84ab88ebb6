/*
 * Ties a comment's start and duration to its clip in both directions. An update compares each
 * cached value with the data to see which side changed, then writes the winner to clip, data and
 * cache alike. Binding data shifts the caches by -1, so the data wins the next update.
 */
using Tempolane.Engine;

namespace Vay.ChartBuilder;

/// <summary>The clip of an author's comment. It counts in seconds only.</summary>
public class CommentPlayableAsset : BuilderPlayableAsset<BuilderCommentData>
{
    private BuilderCommentData _commentData = new();
    private double _cachedStart;
    private double _cachedDuration;

    public override bool Blends => true;
    public override BuilderCommentData BuilderAssetData => _commentData;

    public override TimelineBehaviour CreatePlayable(TimelinePlayer player) => new CommentPlayableBehaviour();

    public override void InitCachedParams(float offset) => (_cachedStart, _cachedDuration) = (_commentData.start + offset, _commentData.duration + offset);

    public override void SetBuilderAssetData(BuilderCommentData data)
    {
        _commentData = data;
        LetDataWin();
    }

    public void UpdateClip(TimelineClip clip)
    {
        CheckCalledOnCreated(clip);
        UpdateClipParams(clip);
    }

    public void UpdateClipParams(TimelineClip clip)
    {
        // Changed data wins; otherwise the clip does.
        _cachedStart = _commentData.start = clip.Start = _cachedStart != _commentData.start ? _commentData.start : clip.Start;
        // Judged apart from the start, so one update can move the clip to changed data and still
        // take over a resize made by hand.
        _cachedDuration = _commentData.duration = clip.Duration = _cachedDuration != _commentData.duration ? _commentData.duration : clip.Duration;
        clip.DisplayName = _commentData.comment;
    }
}
