namespace Vay;

/// <summary>Names the story that the story screen plays.</summary>
public sealed partial class ZRNStoryPlaySceneEntryParam : UIMenuEntryParamBase
{
    public int StoryInfoId { get; set; }
}
