/*
 * Holds one static instance of each table and lists them in Registry. Code that wants a certain
 * table reads its property, while code that goes over the tables, such as
 * CreateMasterTableVerList, walks Registry. Registry builds its list anew at each access, so it
 * shows the instances that the properties hold at that moment. A new table needs both a property
 * and an entry in the list: without the entry it still compiles, but is missing from the version
 * list and from anything else that walks Registry.
 */
namespace Vay;

/// <summary>The tables by name. They exist from the first use of the class on and are never replaced, only filled.</summary>
public sealed partial class MasterManager
{
    /// <summary>
    /// The initializers run once, from here down in the order written. A table whose constructor
    /// read a property further down would find null there, so the constructors must not depend on
    /// one another in that direction.
    /// </summary>
    public static AvPartsInfoMaster AvPartsInfoMaster { get; set; } = new();
    public static AvBrandInfoMaster AvBrandInfoMaster { get; set; } = new();
    public static AvSetInfoMaster AvSetInfoMaster { get; set; } = new();
    public static RandomAvatarMaster RandomAvatarMaster { get; set; } = new();
    public static AttributeColorMaster AttributeColorMaster { get; set; } = new();
    public static BoostRateMaster BoostRateMaster { get; set; } = new();
    public static CommonFloatInfoMaster CommonFloatInfoMaster { get; set; } = new();
    public static CommonIntInfoMaster CommonIntInfoMaster { get; set; } = new();
    public static DatetimeInfoMaster DatetimeInfoMaster { get; set; } = new();
    public static RandomNameMaster RandomNameMaster { get; set; } = new();
    public static PlayerExpMaster PlayerExpMaster { get; set; } = new();
    public static ChatPhraseInfoMaster ChatPhraseInfoMaster { get; set; } = new();
    public static ProfileLabelInfoMaster ProfileLabelInfoMaster { get; set; } = new();
    public static ProfileLabelGroupMaster ProfileLabelGroupMaster { get; set; } = new();
    public static CommonUrlInfoMaster CommonUrlInfoMaster { get; set; } = new();
    public static ConfigImageAssetMaster ConfigImageAssetMaster { get; set; } = new();
    /// <summary>
    /// The property has the name of its type, as the others here do. C# allows this and picks the
    /// instance or the type by how the name is used.
    /// </summary>
    public static HeroInfoMaster HeroInfoMaster { get; set; } = new();
    public static CostumeInfoMaster CostumeInfoMaster { get; set; } = new();
    public static SubCostumeInfoMaster SubCostumeInfoMaster { get; set; } = new();
    /// <summary>
    /// Nested by pattern id and moment, with a list of lines at the end. The rates count only
    /// within such a list: with rates 30 and 10 the first line has three chances in four.
    /// </summary>
    public static HeroVoicePatternMaster HeroVoicePatternMaster { get; set; } = new();
    /// <summary>
    /// The medals needed for a step add up over the steps before it. If steps 1 to 3 have a
    /// NeedItemCount of 5, 10 and 20, the third is reached with 35 medals, not 20.
    /// </summary>
    public static HeroMedalStepMaster HeroMedalStepMaster { get; set; } = new();
    /// <summary>
    /// Medal steps refer to these rows by NoteBonusInfoId. A value of 5000 adds 5000/100000, which
    /// is 5% of the points of a note. GetInfo gives null for an id without a row.
    /// </summary>
    public static NoteBonusInfoMaster NoteBonusInfoMaster { get; set; } = new();
    public static ReactionInfoMaster ReactionInfoMaster { get; set; } = new();
    /// <summary>
    /// Has the same record class as ReactionInfoMaster but its own rows, so a reaction of a side
    /// character isn't found in the table of the heroes.
    /// </summary>
    public static SubReactionInfoMaster SubReactionInfoMaster { get; set; } = new();
    /// <summary>
    /// Reactions of heroes and of side characters both carry a ConditionId instead of times of
    /// their own, so changing one condition can move several reactions.
    /// </summary>
    public static ReactionConditionMaster ReactionConditionMaster { get; set; } = new();
    public static HeroFriendMaster HeroFriendMaster { get; set; } = new();
    /// <summary>
    /// Uses the record class of HeroInfoMaster but is a separate dictionary. Code that may get
    /// either kind of character has to ask both tables, as neither GetInfo looks in the other.
    /// </summary>
    public static SubCharacterInfoMaster SubCharacterInfoMaster { get; set; } = new();
    public static FavoLabelInfoMaster FavoLabelInfoMaster { get; set; } = new();
    /// <summary>
    /// GetRecord walks the steps from the last to the first, so it needs them in rising order of
    /// ComboNum. With steps at 10, 50 and 100, a combo of 60 stops at 50, and a combo of 3 falls
    /// through to 10. An unknown id gives a rate of 1, which leaves a multiplied score as it is.
    /// </summary>
    public static ComboBonusMaster ComboBonusMaster { get; set; } = new();
    /// <summary>
    /// A row here picks the rows of other tables through NoteBorderId, ComboBonusId and
    /// ScoreRateId. When GetRecord falls back on its built-in rules, all three are 1, so sets with
    /// that id are then the ones asked for.
    /// </summary>
    public static IngameConfigMaster IngameConfigMaster { get; set; } = new();
    /// <summary>
    /// Needs three keys: set, difficulty and the 2D flag. The difficulty is the enum that starts
    /// with None, so Easy is 1 here. A window reaches to both sides of a note: a Perfect of 0.04
    /// covers 0.08 seconds in all.
    /// </summary>
    public static NoteBorderMaster NoteBorderMaster { get; set; } = new();
    /// <summary>
    /// Nested by set and then by rank. The ranks run from 1 without a gap, so code can count
    /// upwards until a rank is missing.
    /// </summary>
    public static ScoreRankBorderMaster ScoreRankBorderMaster { get; set; } = new();
    public static ScoreRankMaster ScoreRankMaster { get; set; } = new();
    /// <summary>
    /// The shares multiply the points of a note: with the built-in row, 1000 points give 650 for a
    /// Great and 150 for a Good. Miss isn't set in that row and so stays 0.
    /// </summary>
    public static ScoreRateMaster ScoreRateMaster { get; set; } = new();
    public static FeverConditionMaster FeverConditionMaster { get; set; } = new();
    /// <summary>
    /// The outer key isn't the real number of players: a live with three players has its rows under
    /// 5, and only a live alone uses 1.
    /// </summary>
    public static AvatarReactionTensionMaster AvatarReactionTensionMaster { get; set; } = new();
    public static NotePatternMaster NotePatternMaster { get; set; } = new();
    public static CardInfoMaster CardInfoMaster { get; set; } = new();
    public static CardCostumeMaster CardCostumeMaster { get; set; } = new();
    public static CardImageVoiceMaster CardImageVoiceMaster { get; set; } = new();
    public static CardLimitBreakLevelMaster CardLimitBreakLevelMaster { get; set; } = new();
    public static CardParameterRateMaster CardParameterRateMaster { get; set; } = new();
    public static CardParameterSetMaster CardParameterSetMaster { get; set; } = new();
    public static CardRarityMaster CardRarityMaster { get; set; } = new();
    public static CardLevelUpMaster CardLevelUpMaster { get; set; } = new();
    public static CardLuckGrowMaster CardLuckGrowMaster { get; set; } = new();
    public static CardMotifMaster CardMotifMaster { get; set; } = new();
    public static ItemInfoMaster ItemInfoMaster { get; set; } = new();
    public static LogboInfoMaster LogboInfoMaster { get; set; } = new();
    /// <summary>
    /// Belongs with LogboReserveRewardMaster below: this one gives the period and texts of an id,
    /// the other its rewards by day.
    /// </summary>
    public static LogboReserveInfoMaster LogboReserveInfoMaster { get; set; } = new();
    public static LogboReserveRewardMaster LogboReserveRewardMaster { get; set; } = new();
    /// <summary>
    /// GetLogboSerialPlayStartDt answers an unknown id with the smallest date, so a check for
    /// whether the start has passed comes out true. Use GetRecord where a missing series must be
    /// noticed.
    /// </summary>
    public static LogboSerialInfoMaster LogboSerialInfoMaster { get; set; } = new();
    public static LogboSerialRewardMaster LogboSerialRewardMaster { get; set; } = new();
    public static MissionInfoMaster MissionInfoMaster { get; set; } = new();
    public static MissionV2InfoMaster MissionV2InfoMaster { get; set; } = new();
    public static MissionV2RewardGroupMaster MissionV2RewardGroupMaster { get; set; } = new();
    public static DeckBonusMaster DeckBonusMaster { get; set; } = new();
    public static SkillInfoMaster SkillInfoMaster { get; set; } = new();
    public static SkillParameterMaster SkillParameterMaster { get; set; } = new();
    public static SkillTypeMaster SkillTypeMaster { get; set; } = new();
    public static SongInfoMaster SongInfoMaster { get; set; } = new();
    public static SongChartMaster SongChartMaster { get; set; } = new();
    public static SongChart2DMaster SongChart2DMaster { get; set; } = new();
    public static SongStageMaster SongStageMaster { get; set; } = new();
    public static SongVocalStageMaster SongVocalStageMaster { get; set; } = new();
    public static SongSoundMaster SongSoundMaster { get; set; } = new();
    public static TextGeneralMaster TextGeneralMaster { get; set; } = new();
    public static TextCardMaster TextCardMaster { get; set; } = new();
    public static TextLabelMaster TextLabelMaster { get; set; } = new();
    public static TextSongMaster TextSongMaster { get; set; } = new();
    public static TextUIMaster TextUIMaster { get; set; } = new();
    public static TipsMaster TipsMaster { get; set; } = new();
    public static TextErrorCodeMaster TextErrorCodeMaster { get; set; } = new();
    public static TextSystemMaster TextSystemMaster { get; set; } = new();
    public static TutorialPopupMaster TutorialPopupMaster { get; set; } = new();
    public static CommonDialogMaster CommonDialogMaster { get; set; } = new();
    public static GachaInfoMaster GachaInfoMaster { get; set; } = new();
    public static GachaCostMaster GachaCostMaster { get; set; } = new();
    public static GachaPointTradeMaster GachaPointTradeMaster { get; set; } = new();
    public static StorePurchaseGoodsMaster StorePurchaseGoodsMaster { get; set; } = new();
    public static StoreGetItemMaster StoreGetItemMaster { get; set; } = new();
    public static EventMaster EventMaster { get; set; } = new();
    public static EventCardMaster EventCardMaster { get; set; } = new();
    public static EventSongMaster EventSongMaster { get; set; } = new();
    public static EventHowToMaster EventHowToMaster { get; set; } = new();
    public static EventPointRewardMaster EventPointRewardMaster { get; set; } = new();
    public static EventRankingRewardMaster EventRankingRewardMaster { get; set; } = new();
    public static EventRankingRewardGroupMaster EventRankingRewardGroupMaster { get; set; } = new();
    public static StoryInfoMaster StoryInfoMaster { get; set; } = new();
    public static StoryGroupMaster StoryGroupMaster { get; set; } = new();
    public static ScoreRankingMaster ScoreRankingMaster { get; set; } = new();
    public static ScoreRankingSongMaster ScoreRankingSongMaster { get; set; } = new();
    public static ScoreRankingPlayRewardMaster ScoreRankingPlayRewardMaster { get; set; } = new();
    public static ScoreRankingRewardMaster ScoreRankingRewardMaster { get; set; } = new();
    public static ScoreRankingRewardGroupMaster ScoreRankingRewardGroupMaster { get; set; } = new();
    public static ScoreRankingBonusSongMaster ScoreRankingBonusSongMaster { get; set; } = new();
    public static InformationMaster InformationMaster { get; set; } = new();
    public static BannerMaster BannerMaster { get; set; } = new();
    /// <summary>
    /// FindErrorCodeRecord searches this table and the four below it for the first whose Category
    /// matches. "03-0001-0002" is taken apart into 3, 1 and 2, so the table with category 3 is
    /// asked for major code 1 and minor code 2. A further error table also has to be added to the
    /// array in that method, or its codes give null.
    /// </summary>
    public static ErrorCodeApplicationMaster ErrorCodeApplicationMaster { get; set; } = new();
    public static ErrorCodeSaveDataMaster ErrorCodeSaveDataMaster { get; set; } = new();
    public static ErrorCodeAddressablesMaster ErrorCodeAddressablesMaster { get; set; } = new();
    public static ErrorCodePermissionMaster ErrorCodePermissionMaster { get; set; } = new();
    /// <summary>
    /// Like the other error tables, it is asked for major code 9999 and minor code 1 when
    /// FindDefaultErrorCodeRecord wants the general row of its category. Without such a row callers
    /// have to cope with null.
    /// </summary>
    public static ErrorCodeNetworkMaster ErrorCodeNetworkMaster { get; set; } = new();

    /// <summary>All tables, in the order in which they load.</summary>
    private static IEnumerable<IMaster> Registry =>
    [
        AvPartsInfoMaster,
        AvBrandInfoMaster,
        AvSetInfoMaster,
        RandomAvatarMaster,
        AttributeColorMaster,
        BoostRateMaster,
        CommonFloatInfoMaster,
        CommonIntInfoMaster,
        DatetimeInfoMaster,
        RandomNameMaster,
        PlayerExpMaster,
        ChatPhraseInfoMaster,
        ProfileLabelInfoMaster,
        ProfileLabelGroupMaster,
        CommonUrlInfoMaster,
        ConfigImageAssetMaster,
        HeroInfoMaster,
        CostumeInfoMaster,
        SubCostumeInfoMaster,
        HeroVoicePatternMaster,
        HeroMedalStepMaster,
        NoteBonusInfoMaster,
        ReactionInfoMaster,
        SubReactionInfoMaster,
        ReactionConditionMaster,
        HeroFriendMaster,
        SubCharacterInfoMaster,
        FavoLabelInfoMaster,
        ComboBonusMaster,
        IngameConfigMaster,
        NoteBorderMaster,
        ScoreRankBorderMaster,
        ScoreRankMaster,
        ScoreRateMaster,
        FeverConditionMaster,
        AvatarReactionTensionMaster,
        NotePatternMaster,
        CardInfoMaster,
        CardCostumeMaster,
        CardImageVoiceMaster,
        CardLimitBreakLevelMaster,
        CardParameterRateMaster,
        CardParameterSetMaster,
        CardRarityMaster,
        CardLevelUpMaster,
        CardLuckGrowMaster,
        CardMotifMaster,
        ItemInfoMaster,
        LogboInfoMaster,
        LogboReserveInfoMaster,
        LogboReserveRewardMaster,
        LogboSerialInfoMaster,
        LogboSerialRewardMaster,
        MissionInfoMaster,
        MissionV2InfoMaster,
        MissionV2RewardGroupMaster,
        DeckBonusMaster,
        SkillInfoMaster,
        SkillParameterMaster,
        SkillTypeMaster,
        SongInfoMaster,
        SongChartMaster,
        SongChart2DMaster,
        SongStageMaster,
        SongVocalStageMaster,
        SongSoundMaster,
        TextGeneralMaster,
        TextCardMaster,
        TextLabelMaster,
        TextSongMaster,
        TextUIMaster,
        TipsMaster,
        TextErrorCodeMaster,
        TextSystemMaster,
        TutorialPopupMaster,
        CommonDialogMaster,
        GachaInfoMaster,
        GachaCostMaster,
        GachaPointTradeMaster,
        StorePurchaseGoodsMaster,
        StoreGetItemMaster,
        EventMaster,
        EventCardMaster,
        EventSongMaster,
        EventHowToMaster,
        EventPointRewardMaster,
        EventRankingRewardMaster,
        EventRankingRewardGroupMaster,
        StoryInfoMaster,
        StoryGroupMaster,
        ScoreRankingMaster,
        ScoreRankingSongMaster,
        ScoreRankingPlayRewardMaster,
        ScoreRankingRewardMaster,
        ScoreRankingRewardGroupMaster,
        ScoreRankingBonusSongMaster,
        InformationMaster,
        BannerMaster,
        ErrorCodeApplicationMaster,
        ErrorCodeSaveDataMaster,
        ErrorCodeAddressablesMaster,
        ErrorCodePermissionMaster,
        ErrorCodeNetworkMaster,
    ];
}
