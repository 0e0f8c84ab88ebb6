namespace Vay;

/// <summary>Names the story that the story screen plays.</summary>
public sealed partial class ZRNStoryPlaySceneEntryParam : UIMenuEntryParamBase
{
    public int StoryInfoId { get; set; }

    /// <summary>The label at which the episode begins; none for its first line.</summary>
    public string? FromLabel { get; set; }

    /// <summary>What the home receives when the episode ends.</summary>
    public HomeMenu.EntryParam ReturnParam { get; set; } = new();
}
