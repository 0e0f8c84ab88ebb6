using PBCommonNote;

namespace Vay;

/// <summary>A look for the notes, and whether the player can use it.</summary>
public sealed class NoteUIPatternModel : ICachedModel<int>
{
    /// <summary>0 is a look like any other.</summary>
    private const int NoPattern = -1;

    private static NoteUIPatternModel? _empty;
    private NotePatternMasterRecord _record = NotePatternMasterRecord.Empty;

    public static NoteUIPatternModel Empty => _empty ??= new NoteUIPatternModel { Id = NoPattern };

    public int Id { get; private set; }
    public InventoryInfoModel Inventory { get; } = new();

    /// <summary>Where the live has the shapes of this look.</summary>
    public int NoteArrayNumber => _record.NoteArrayNumber;
    public int SortOrder => _record.SortOrder;

    /// <summary>Everybody has it.</summary>
    public bool DefaultFlag => _record.DefaultFlag;

    /// <summary>In this period everybody can use the look.</summary>
    public DateTimeOffset StartDt => _record.StartDt;
    public DateTimeOffset EndDt => _record.EndDt;
    public string Name => MasterManager.GetText(_record.NameTextId, this);
    public string IconImageAsset => _record.IconImageAsset;
    public bool IsEmpty => Id == NoPattern;

    public static NoteUIPatternModel Get(int patternId) => Key1ModelCache<NoteUIPatternModel>.Get(patternId);

    public static Dictionary<int, NoteUIPatternModel> GetAll()
        => ModelCacheHelper.GetAll(new Dictionary<int, NoteUIPatternModel>(), MasterManager.NotePatternMaster.Records);

    /// <summary>Takes over which looks the player has; offline from the local store, whatever the message says. Nothing is ever taken away.</summary>
    public static void TranslateFromServerData(PlayerNoteInfo? playerNoteInfo)
    {
        foreach (var pattern in GetAll().Values.Where(pattern => pattern.DefaultFlag))
        {
            pattern.Inventory.Own();
        }

        var owned = DebugSettingsAsset.IsOffline
            ? ServerDataSave.GetDocument("PlayerAsset").Ints("playerNoteInfo.notePatternIdList")
            : playerNoteInfo?.NotePatternIdList ?? [];
        foreach (var patternId in owned)
        {
            Get(patternId).Inventory.Own();
        }
    }

    public void SetId(int patternId)
    {
        Id = patternId;
        _record = MasterManager.NotePatternMaster.Records.GetValueOrDefault(patternId, NotePatternMasterRecord.Empty);
    }

    /// <summary>The look has come out, and the player has it or it is still free for all.</summary>
    public bool IsAvailable()
    {
        var now = ServerDateTime.UtcNow;
        return MasterManager.NotePatternMaster.Records.ContainsKey(Id) && StartDt <= now && (Get(Id).Inventory.Owned || now < EndDt);
    }
}
