/*
 * Brings together a hero's master record, medals, voice lines, card texts, stories and costumes.
 * SetId loads the master data and resets the player's side, which TranslateFromServerData fills
 * afterwards on the cached instances. Stories are looked up only when first asked for and then
 * kept. SubCharacterModel builds on this class by replacing InfoRecord after the base has loaded,
 * and the plain properties follow because they read through that record.
 */
using ExcelAsset;

namespace Vay;

/// <summary>A hero: names, pictures and voice, and how the player stands with them.</summary>
public partial class HeroModel : ICachedModel<int>
{
    private static HeroModel? _empty;
    /// <summary>
    /// Both lists are kept for as long as the instance lives, and SetId does not clear them. The id
    /// has to be settled before the first call of GetStories or GetStoryGroups.
    /// </summary>
    private List<StoryModel>? _stories;
    private List<StoryGroupMasterRecord>? _storyGroups;

    public HeroModel()
    {
    }

    public HeroModel(int heroInfoId) => SetId(heroInfoId);

    public static HeroModel Empty => _empty ??= new HeroModel(0);

    /// <summary>
    /// Comes from the record, so an id without master data reads as the empty record's id, not as
    /// the one asked for.
    /// </summary>
    public int Id => InfoRecord.Id;
    public bool IsEmpty => Id == 0;
    public string HeroFullName => MasterManager.GetText(InfoRecord.HeroFulloName, this);
    public string HeroShortName => MasterManager.GetText(InfoRecord.HeroShortName, this);
    public int ViewOrder => InfoRecord.ViewOrder;
    public string HeroCV => InfoRecord.HeroCV;
    public string ImageAssetName => InfoRecord.ImageAssetName;
    public string FaceIconImageAssetName => InfoRecord.FaceIconImageAssetName;
    public string StandingImageAssetName => InfoRecord.StandingImageAssetName;
    public string VerticalHeroNameImageAssetName => InfoRecord.VerticalHeroNameImageAssetName;

    /// <summary>The sound bank of the hero's lines.</summary>
    public string VoiceBank => InfoRecord.VoiceBank;
    public string TapReactionVoiceBank => InfoRecord.TapReactionVoiceBank;

    /// <summary>The event that introduces the hero, or 0.</summary>
    public int EventId => InfoRecord.EventId;
    public string DetailBackImage => InfoRecord.DetailBackImage;
    public string DesignerName => InfoRecord.DesignerName;
    public string ThemeName => InfoRecord.ThemeName;

    /// <summary>What the hero says about cards, by card.</summary>
    public Dictionary<int, HeroFriendModel> HeroFriend { get; private set; } = [];

    /// <summary>Whether lists show the hero: not before the event that introduces them.</summary>
    public bool IsShowList { get; set; }

    /// <summary>
    /// Settable by derived classes: SubCharacterModel puts a record from its own table here once
    /// the base has done its lookups.
    /// </summary>
    protected HeroInfoMasterRecord InfoRecord { get; set; } = HeroInfoMasterRecord.Empty;

    public static HeroModel Get(int heroInfoId) => Key1ModelCache<HeroModel>.Get(heroInfoId);

    public static Dictionary<int, HeroModel> GetAll(Dictionary<int, HeroModel>? buffer = null)
        => ModelCacheHelper.GetAll(buffer ?? [], MasterManager.HeroInfoMaster.Records);

    /// <summary>
    /// The list goes by the master records, so setting IsShowList or picking a random speaker
    /// covers heroes that nobody has asked for before.
    /// </summary>
    public static List<HeroModel> GetAllModels(List<HeroModel>? buffer = null)
        => ModelCacheHelper.GetAllModels(buffer ?? [], MasterManager.HeroInfoMaster.Records);

    public static List<int> GetAllIds(List<int>? buffer = null)
        => ModelCacheHelper.GetAllIds(buffer ?? [], MasterManager.HeroInfoMaster.Records);

    public static void DebugLog()
    {
    }

    /// <summary>
    /// The constructor with an id calls this too, so an override runs before the constructor of its
    /// own class has; it must not rely on anything set there.
    /// </summary>
    public virtual void SetId(int heroInfoId)
    {
        InfoRecord = MasterManager.HeroInfoMaster.Records.GetValueOrDefault(heroInfoId, HeroInfoMasterRecord.Empty);
        MedalItemModel = ItemModel.Get(InfoRecord.HeroMedalItemInfoId);
        // Stays null for a hero without steps. ReachedSteps checks for that and then reaches none,
        // so the medal methods need no check of their own.
        MedalStepMaster = MasterManager.HeroMedalStepMaster.Records.GetValueOrDefault(heroInfoId);
        // Found through the pattern id in InfoRecord, so that record has to be set first. The
        // medal item depends on it in the same way.
        VoicePattern = MasterManager.HeroVoicePatternMaster.Records.GetValueOrDefault(InfoRecord.VoicePatternId);
        HeroFriend = HeroFriendModel.GetAll(heroInfoId);
        // The player's side starts over here; after a reload the server data has to be taken over
        // again, or the hero has no medals and stays out of lists.
        UsedMedalCount = 0;
        IsShowList = false;
    }

    /// <summary>
    /// Hands out the kept list itself, not a copy: a caller who changes it changes it for
    /// everybody.
    /// </summary>
    public List<StoryModel> GetStories() => _stories ??= StoryModel.GetAllModelsByHeroId(Id, []);

    /// <summary>The stories that the hero's episodes belong to, in the order of the episodes.</summary>
    public List<StoryGroupMasterRecord> GetStoryGroups() => _storyGroups ??= GetStories()
        .Select(story => story.GroupId)
        .Distinct()
        .Select(MasterManager.StoryGroupMaster.GetRecord)
        .OfType<StoryGroupMasterRecord>()
        .ToList();

    public Dictionary<int, CostumeModel> GetAllCostumes(Dictionary<int, CostumeModel>? buffer = null) => CostumeModel.GetAll(Id, buffer);

    public CostumeModel GetDefaultCostume() => CostumeModel.GetDefault(Id);
}
