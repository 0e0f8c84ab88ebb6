using ExcelAsset;
using Vay.Ingame;

namespace Vay;

/// <summary>The songs.</summary>
[Table("SongInfoTable")]
public sealed partial class SongInfoMaster : Master_Dic<SongInfoMasterRecord, SongInfoTableEA, SongInfoTableRecord, int>
{
    /// <summary>The level shown for a difficulty, 0 where a song has no such chart. The extra difficulties always count as in the plane presentation.</summary>
    public int GetSongLevel(int songInfoId, ChartPlayer.Difficulty difficulty, bool is2DMode, bool extraErrorLog = false)
    {
        if (!Records.TryGetValue(songInfoId, out var song))
        {
            return 0;
        }

        var isPlane = is2DMode
            || song.isTwoDimensionsMode == MVModes.TWO
            || difficulty is ChartPlayer.Difficulty.Extra or ChartPlayer.Difficulty.ExtraPlus;
        var chart = isPlane
            ? MasterManager.SongChart2DMaster.TryGetRecord(songInfoId, difficulty)
            : MasterManager.SongChartMaster.TryGetRecord(songInfoId, difficulty);
        return chart?.SongLevel ?? 0;
    }
}

/// <summary>A song.</summary>
[TableRecord]
public sealed partial class SongInfoMasterRecord
{
    [Key] public int SongInfoId { get; private set; }
    public int SortOrder { get; private set; }
    public string TitleTextId { get; private set; } = "";
    public string ArtistTypeTextId { get; private set; } = "";
    public string ArtistTextId { get; private set; } = "";
    public string DescriptionTextId { get; private set; } = "";
    public string JacketImageAsset { get; private set; } = "";
    public string ChoreographerTextId { get; private set; } = "";
    public int AttributeColorId { get; private set; }

    /// <summary>When the song comes out.</summary>
    public int ValidDatetimeInfoId { get; private set; }

    /// <summary>After the end of this period the song is gone.</summary>
    public int CanPlayDatetimeInfoId { get; private set; }

    public int EventPointBase { get; private set; }
    public int SongScoreRewardId { get; private set; }
    public int SongScoreHeroMedalRewardId { get; private set; }
    public int SongLuckRewardId { get; private set; }
    public int SongLuckRewardId2 { get; private set; }
    public int BlankSongLuckRewardId { get; private set; }
    public int BlankSongLuckRewardId2 { get; private set; }
    public int AutoMatchingRate { get; private set; }
    public bool IsCollab { get; private set; }

    /// <summary>On which stages the song can be played.</summary>
    public MVModes isTwoDimensionsMode { get; private set; }

    public bool isExtraMode { get; private set; }

    /// <summary>Score on the extra difficulties, in ten-thousandths.</summary>
    public int extraBonus { get; private set; }
}
