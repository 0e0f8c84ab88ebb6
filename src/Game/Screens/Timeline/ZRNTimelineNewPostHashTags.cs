using PBCommonTweet;
using Tempolane.Engine;

namespace Vay;

/// <summary>The hash tags of a new post. Toggle i stands for tag number i + 1.</summary>
public sealed partial class ZRNTimelineNewPostHashTags : Component
{
    [FromScene] private List<Toggle> _hashTagToggles;

    public float Height => Rect.Height;

    public void ResetToggles() => _hashTagToggles.ForEach(toggle => toggle.IsOn = false);

    public void AddHashTagsToRequestList(ICollection<HashTagNo> tags)
    {
        foreach (var (i, _) in _hashTagToggles.Index().Where(entry => entry.Item.IsOn))
        {
            tags.Add((HashTagNo)(i + 1));
        }
    }
}
