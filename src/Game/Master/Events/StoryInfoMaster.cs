/*
 * Keeps the episodes of all stories in one table, keyed by the episode's id alone and not by its
 * story.
 */
using ExcelAsset;
using PBCommonObject;

namespace Vay;

/// <summary>The episodes of the stories.</summary>
[Table("StoryInfoTable")]
public sealed partial class StoryInfoMaster : Master_Dic<StoryInfoMasterRecord, StoryInfoTableEA, StoryInfoTableRecord, int>
{
    /// <summary>
    /// Gives null, not an exception, for an id that the table lacks.
    /// </summary>
    public StoryInfoMasterRecord? GetRecord(int storyInfoId) => Records.GetValueOrDefault(storyInfoId);
}

/// <summary>An episode.</summary>
[TableRecord]
public sealed partial class StoryInfoMasterRecord
{
    [Key] public int StoryInfoId { get; private set; }
    public string StoryNameTextId { get; private set; } = "";
    public bool IsDefaultStory { get; private set; }
    public int HeroInfoId { get; private set; }
    /// <summary>
    /// Links to StoryGroupMaster; a story has no list of its episodes, so they are found by
    /// comparing this id.
    /// </summary>
    public int StoryGroupId { get; private set; }
    public int ViewOrder { get; private set; }
    public string StoryAsset { get; private set; } = "";
    public ComIdType RewardComIdType { get; private set; }
    public int RewardComId { get; private set; }
    public int RewardComCount { get; private set; }
}
