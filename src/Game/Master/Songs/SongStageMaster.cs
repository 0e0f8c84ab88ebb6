using ExcelAsset;
using Tempolane.Engine;

namespace Vay;

/// <summary>Who performs a song, and on what stage.</summary>
[Table("SongStageTable")]
public sealed partial class SongStageMaster : Master_Dic<SongStageMasterRecord, SongStageTableEA, SongStageTableRecord, int>
{
    private const int FirstSong = 100100;

    /// <summary>The row that names the show of a song: its own, or that of the first song as long as a part is missing.</summary>
    public SongStageMasterRecord? GetShow(int songInfoId) =>
        Records.GetValueOrDefault(songInfoId) is { } own && own.Show.All(Assets.ExistsAny) ? own : Records.GetValueOrDefault(FirstSong);
}

/// <summary>The stage of a song with its five places.</summary>
[TableRecord]
public sealed partial class SongStageMasterRecord
{
    [Key] public int SongInfoId { get; private set; }

    /// <summary>Key of the stage's scene.</summary>
    public string StageAsset { get; private set; } = "";

    public string ScreenPvAsset { get; private set; } = "";
    public string MotionTimelinAsset { get; private set; } = "";
    public string LightingColorTimelineAsset { get; private set; } = "";
    public string DirectorDataAsset { get; private set; } = "";
    public string PenLightDataAsset { get; private set; } = "";
    public string GimmickDataAsset { get; private set; } = "";
    public string ThroughColorDataAsset { get; private set; } = "";
    public string ActivationDataAsset { get; private set; } = "";
    public string MusicItemDataAsset { get; private set; } = "";

    /// <summary>0 leaves the place empty.</summary>
    public int HeroInfoId1 { get; private set; }

    public int DefaultCostumeId1 { get; private set; }

    /// <summary>The highest one speaks after the live.</summary>
    public int StagePriority1 { get; private set; }

    /// <summary>Place among the icons.</summary>
    public int IconPriority1 { get; private set; }

    public int HeroInfoId2 { get; private set; }
    public int DefaultCostumeId2 { get; private set; }
    public int StagePriority2 { get; private set; }
    public int IconPriority2 { get; private set; }
    public int HeroInfoId3 { get; private set; }
    public int DefaultCostumeId3 { get; private set; }
    public int StagePriority3 { get; private set; }
    public int IconPriority3 { get; private set; }
    public int HeroInfoId4 { get; private set; }
    public int DefaultCostumeId4 { get; private set; }
    public int StagePriority4 { get; private set; }
    public int IconPriority4 { get; private set; }
    public int HeroInfoId5 { get; private set; }
    public int DefaultCostumeId5 { get; private set; }
    public int StagePriority5 { get; private set; }
    public int IconPriority5 { get; private set; }

    /// <summary>The hero who speaks after the live: the one of highest priority, the first place winning a tie; 0 for an empty stage.</summary>
    public int GetHeroInfoIdByHighestStagePriority()
    {
        var (speaker, highest) = (0, int.MinValue);
        foreach (var place in Places)
        {
            if (place.HeroInfoId > 0 && place.StagePriority > highest)
            {
                (speaker, highest) = (place.HeroInfoId, place.StagePriority);
            }
        }

        return speaker;
    }

    /// <summary>The files that make the show.</summary>
    internal IEnumerable<string> Show =>
    [
        MotionTimelinAsset, LightingColorTimelineAsset, DirectorDataAsset, PenLightDataAsset,
        GimmickDataAsset, ThroughColorDataAsset, ActivationDataAsset, MusicItemDataAsset,
    ];

    /// <summary>The five places of the stage in their order.</summary>
    internal IEnumerable<(int HeroInfoId, int DefaultCostumeId, int StagePriority)> Places =>
    [
        (HeroInfoId1, DefaultCostumeId1, StagePriority1),
        (HeroInfoId2, DefaultCostumeId2, StagePriority2),
        (HeroInfoId3, DefaultCostumeId3, StagePriority3),
        (HeroInfoId4, DefaultCostumeId4, StagePriority4),
        (HeroInfoId5, DefaultCostumeId5, StagePriority5),
    ];
}
