using PBCommonSong;
using Tempolane.Engine;

namespace Vay;

/// <summary>A song: its texts, its versions, and how the player has done on it.</summary>
public sealed partial class SongModel : ICachedModel<int>
{
    public const string SurpriseJacket = "Jacket_Random";

    private static SongModel? _empty;
    private SongInfoMasterRecord _record = SongInfoMasterRecord.Empty;

    public static SongModel Empty => _empty ??= new SongModel();

    public int Id { get; private set; }
    public bool Favorite { get; set; }

    /// <summary>An id without a song is not empty: only "no song" is.</summary>
    public bool IsEmpty => Id == 0;

    public int SortOrder => _record.SortOrder;
    public string TitleId => _record.TitleTextId;
    public string Title => MasterManager.GetText(_record.TitleTextId, this);
    public string ArtistTypeText => MasterManager.GetText(_record.ArtistTypeTextId, this);
    public string Artist => MasterManager.GetText(_record.ArtistTextId, this);
    public string Description => MasterManager.GetText(_record.DescriptionTextId, this);

    /// <summary>The table holds the id of a text, and the text names the picture. While a server still has that, the song looks like a surprise.</summary>
    public string JacketImageAsset => JacketOrSurprise("");

    public string SmallJacketImageAsset => JacketOrSurprise("_S");
    public string Choreographer => MasterManager.GetText(_record.ChoreographerTextId, this);
    public int AttributeColorId => _record.AttributeColorId;
    public int ValidDatetimeInfoId => _record.ValidDatetimeInfoId;
    public bool IsCollab => _record.IsCollab;
    public int EventPointBase => _record.EventPointBase;
    public bool IsExtraMode => _record.isExtraMode;
    public int ExtraBonus => _record.extraBonus;

    /// <summary>On which stages the song can be played.</summary>
    public SongDimensionMode IsTwoDimentionsMode => (SongDimensionMode)_record.isTwoDimensionsMode;

    /// <summary>The versions by index, as a map of the caller's own. Asked for another index, it makes up a version without sound.</summary>
    public AutoCreateDictionary<int, SongVocalModel> Vocals => SongVocalModel.GetAll(Id).ToAutoCreateDictionary();

    public static SongModel Get(int songInfoId) => Key1ModelCache<SongModel>.Get(songInfoId);

    public static Dictionary<int, SongModel> GetAll() => ModelCacheHelper.GetAll(new Dictionary<int, SongModel>(), MasterManager.SongInfoMaster.Records);

    public static void SetFavorite(int songInfoId, bool isFavorite) => Get(songInfoId).Favorite = isFavorite;

    public static void AllSongEnable()
    {
    }

    public static void DebugLog()
    {
    }

    public void SetId(int songInfoId)
    {
        Id = songInfoId;
        _record = MasterManager.SongInfoMaster.Records.GetValueOrDefault(songInfoId, SongInfoMasterRecord.Empty);
    }

    /// <summary>One of the versions that can be played now is new to the player.</summary>
    public bool IsNew() => MasterManager.SongSoundMaster.Records.TryGetValue(Id, out var vocals)
        && vocals.Any(vocal => IsOut(vocal.Value.ValidDatetimeInfoId) && IsNew(vocal.Key));

    /// <summary>The player has neither looked at this version nor played or opened it.</summary>
    public bool IsNew(int vocalIndex)
    {
        if (SongDataModel.Get().GetSongData(Id).focusedVocalIndexList.Contains(vocalIndex))
        {
            return false;
        }

        if (MasterManager.SongSoundMaster.GetRecord(Id, vocalIndex) is null)
        {
            return true;
        }

        var vocal = SongVocalModel.Get(Id, vocalIndex);
        return vocal.PlayFinishCount <= 0
            && (!vocal.Inventory.Owned || IsFree(vocal))
            && !vocal.IsHiddenFromStream;
    }

    private string JacketOrSurprise(string ending) =>
        MasterManager.GetText(_record.JacketImageAsset, this) + ending is var jacket && Assets.Exists<Sprite>(jacket) ? jacket : SurpriseJacket;

    private static bool IsOut(int datetimeInfoId)
    {
        var period = MasterManager.DatetimeInfoMaster.Records.GetValueOrDefault(datetimeInfoId, DatetimeInfoMasterRecord.Empty);
        return TimeUtils.CheckPeriod(period.StartDt, period.EndDt);
    }
}
