using ExcelAsset;

namespace Vay;

/// <summary>Who sings a song, and where its sound is found.</summary>
[Table("SongSoundTable")]
public sealed partial class SongSoundMaster : Master_Dic_Dic<SongSoundMasterRecord, SongSoundTableEA, SongSoundTableRecord, int, int>
{
    /// <summary>The version that plays when nobody chose another.</summary>
    public const int DefaultVocalIndex = 100;

    public SongSoundMasterRecord? GetRecord(int songInfoId, int vocalIndex)
        => Records.TryGetValue(songInfoId, out var records) ? records.GetValueOrDefault(vocalIndex) : null;
}

/// <summary>A sung version of a song.</summary>
[TableRecord]
public sealed partial class SongSoundMasterRecord
{
    [Key] public int SongInfoId { get; private set; }
    [Key] public int VocalIndex { get; private set; }
    public string TempoCodeAsset { get; private set; } = "";
    public string CueSheet { get; private set; } = "";
    public string MusicCueId { get; private set; } = "";
    public string PreviewCueId { get; private set; } = "";
    public string VocalNameTextId { get; private set; } = "";
    public string VocalIcon { get; private set; } = "";
    public int ValidDatetimeInfoId { get; private set; }
    public string LyricsVoiceCueSheet { get; private set; } = "";

    /// <summary>The item that opens this version, or 0.</summary>
    public int OpenItemInfoId { get; private set; }

    public int OpenItemCount { get; private set; }

    /// <summary>Whether the version may be heard in a broadcast.</summary>
    public bool IsDistributor { get; private set; }

    /// <summary>Semitones by which the chart is transposed.</summary>
    public int Modulation { get; private set; }
}
