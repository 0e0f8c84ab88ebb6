namespace Vay;

/// <summary>A sung version of a song, and whether the player can play it.</summary>
public sealed class SongVocalModel : ICachedModel<int, int>
{
    private static SongVocalModel? _empty;
    private SongSoundMasterRecord _record = SongSoundMasterRecord.Empty;

    public static SongVocalModel Empty => _empty ??= new SongVocalModel();

    public InventoryInfoModel Inventory { get; } = new();

    /// <summary>How often it was played to the end.</summary>
    public long PlayFinishCount { get; set; }

    public int SongInfoId => _record.SongInfoId;
    public int VocalIndex => _record.VocalIndex;
    public string TempoCodeAsset => _record.TempoCodeAsset;
    public string CueSheet => _record.CueSheet;
    public string MusicCueId => _record.MusicCueId;
    public string PreviewCueId => _record.PreviewCueId;
    public string LyricsVoiceCueSheet => _record.LyricsVoiceCueSheet;
    public string VocalName => MasterManager.GetText(_record.VocalNameTextId, this);
    public string VocalIcon => _record.VocalIcon;
    public int ValidDatetimeInfoId => _record.ValidDatetimeInfoId;

    /// <summary>The item that opens this version, or 0 when nobody needs one.</summary>
    public int OpenItemInfoId => _record.OpenItemInfoId;
    public int OpenItemCount => _record.OpenItemCount;
    public bool IsDistributor => _record.IsDistributor;

    /// <summary>The player streams, and this version may not be broadcast.</summary>
    public bool IsHiddenFromStream => !IsDistributor && ConfigDataModel.Get().StreamerMode;

    public int Modulation => _record.Modulation;
    public bool IsEmpty => SongInfoId == 0;

    public static SongVocalModel Get(int songInfoId, int vocalIndex) => Key2ModelCache<SongVocalModel>.Get(songInfoId, vocalIndex);

    /// <summary>The versions of a song, by their index.</summary>
    public static Dictionary<int, SongVocalModel> GetAll(int songInfoId) => ModelCacheHelper.GetAllSecondary(
        songInfoId, new Dictionary<int, SongVocalModel>(), MasterManager.SongSoundMaster.Records, SongSoundMasterRecord.Empties);

    /// <summary>The versions of all songs, by song and index.</summary>
    public static Dictionary<(int SongInfoId, int VocalIndex), SongVocalModel> GetAll()
    {
        foreach (var songInfoId in MasterManager.SongInfoMaster.Records.Keys)
        {
            GetAll(songInfoId);
        }

        return Key2ModelCache<SongVocalModel>.Cache.OrderBy(entry => entry.Key).ToDictionary();
    }

    public static void DebugLog()
    {
    }

    public void SetId(int songInfoId, int vocalIndex)
        => _record = MasterManager.SongSoundMaster.GetRecord(songInfoId, vocalIndex) ?? SongSoundMasterRecord.Empty;
}
