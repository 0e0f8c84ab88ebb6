/*
 * Joins the table records of one card with the player's progress on it. SetId follows the card's
 * own record to its rarity, parameters, motif and growth tables, and from these prepares the
 * items, appearances and costumes that the rest of the class reads. Progress such as count and
 * cardLevel is kept apart and is filled in by SetServerData. Cards are shared through the cache
 * behind Get, so a change made to one is seen by everyone who asked for the same id.
 */
using PBCommonItem;

namespace Vay;

/// <summary>A card: what the tables say about it, and how far the player has brought it.</summary>
public sealed partial class CardModel : ICachedModel<int>
{
    /// <summary>
    /// CanGrowLuck refuses a card once its luck has reached this value.
    /// </summary>
    public const int CardLuckMax = 20;
    /// <summary>
    /// This and the next constant are only the levels at which the two maximum powers are read;
    /// what stops LevelUp is CardLevelMax, from the limit break record.
    /// </summary>
    public const int CardLimitLevelMax = 70;
    public const int SpecialCardLimitLevelMax = 20;

    /// <summary>Marks a value that was not reckoned yet.</summary>
    public const int InvalidIntValue = int.MinValue;

    /// <summary>
    /// Created on first use, because the constructor already reads the tables through SetId.
    /// </summary>
    private static CardModel? _empty;

    /// <summary>
    /// Starting from empty records instead of null lets the properties be read without null checks,
    /// before SetId and after a failed lookup alike.
    /// </summary>
    private CardInfoMasterRecord _infoRecord = CardInfoMasterRecord.Empty;
    private CardRarityMasterRecord _rarityRecord = CardRarityMasterRecord.Empty;
    private CardParameterSetMasterRecord _parameterSetRecord = CardParameterSetMasterRecord.Empty;
    private CardMotifMasterRecord _motifRecord = CardMotifMasterRecord.Empty;
    private IReadOnlyDictionary<int, CardParameterRateMasterRecord> _parameterRateRecords = CardParameterRateMasterRecord.Empties;
    private IReadOnlyDictionary<int, CardLevelUpMasterRecord> _levelUpRecords = CardLevelUpMasterRecord.Empties;
    private IReadOnlyDictionary<int, CardLimitBreakLevelMasterRecord> _limitBreakLevelRecords = CardLimitBreakLevelMasterRecord.Empties;
    private IReadOnlyDictionary<int, CardLuckGrowMasterRecord> _luckGrowRecords = CardLuckGrowMasterRecord.Empties;
    private IReadOnlyDictionary<int, CardCostumeMasterRecord> _costumeRecords = CardCostumeMasterRecord.Empties;

    public static CardModel Empty => _empty ??= new CardModel(0);

    /// <summary>
    /// Leaves the id at 0 and all records empty, so SetId has to follow before the card describes
    /// anything.
    /// </summary>
    public CardModel()
    {
    }

    public CardModel(int cardInfoId) => SetId(cardInfoId);

    /// <summary>
    /// Setting this alone leaves the records of the former card in place; SetId changes both
    /// together.
    /// </summary>
    public int id { get; set; }

    /// <summary>Copies; the player has the card from the first one on.</summary>
    public int count { get; set; }
    public int cardLevel { get; set; } = 1;
    public int luck { get; set; } = 1;
    public int limitBreakLevel { get; set; }

    /// <summary>When the first copy came, in Unix seconds.</summary>
    public long entryDateTime { get; set; }

    /// <summary>Tells apart cards that came at the same time.</summary>
    public int cardViewSeq { get; set; }

    /// <summary>The chosen appearance; 0 stands for the first one.</summary>
    public int cardImageVoiceIndex { get; set; }

    /// <summary>An id without a card is not empty: only "no card" is.</summary>
    public bool IsEmpty => id == 0;

    public string CardName => MasterManager.GetText(_infoRecord.CardNameTextId, this);
    public string ArtistName => MasterManager.GetText(_infoRecord.CardArtistTextId, this);
    public int SortOrder => _infoRecord.SortOrder;
    public int CardNumber => _infoRecord.CardNumber;
    public bool IsAlmighty => _infoRecord.IsAlmighty;
    public int DatetimeInfoId => _infoRecord.DatetimeInfoId;
    public int StarNum => _rarityRecord.StarNum;
    public string StarNumString { get; private set; } = "";
    public AttributeColorModel AttributeColor => AttributeColorModel.Get(_infoRecord.AttributeColorId);
    public SkillModel Skill => SkillModel.Get(_infoRecord.SkillId);

    /// <summary>Who is on the card.</summary>
    public CardMotifMasterRecord Motif => _motifRecord;

    public int LimitMaxCardCount => _rarityRecord.LimitMaxCardCount;
    public int LimitMaxRewardItemCount => _rarityRecord.LimitMaxItemCount;
    public ItemModel LimitMaxRewardItem => ItemModel.Get(_rarityRecord.LimitMaxItemInfoId);

    public int BaseCardPower => _parameterSetRecord.BaseCardPower;
    /// <summary>
    /// Follows cardLevel at once, including levels from LevelUp that the server has not confirmed
    /// yet.
    /// </summary>
    public int CardPower => PowerAt(cardLevel);
    public int CardMaxPower => PowerAt(CardLimitLevelMax);
    public int SpecialCardMaxPower => PowerAt(SpecialCardLimitLevelMax);

    public static CardModel Get(int cardInfoId) => Key1ModelCache<CardModel>.Get(cardInfoId);

    /// <summary>The cards that somebody has asked for so far.</summary>
    public static Dictionary<int, CardModel> GetCacheDictionary() => Key1ModelCache<CardModel>.Cache;

    public static Dictionary<int, CardModel> GetAll(Dictionary<int, CardModel>? buffer = null)
        => ModelCacheHelper.GetAll(buffer ?? [], MasterManager.CardInfoMaster.Records);

    public static List<CardModel> GetAllModels(List<CardModel>? buffer = null)
        => ModelCacheHelper.GetAllModels(buffer ?? [], MasterManager.CardInfoMaster.Records);

    public static List<int> GetAllCardIds(List<int>? buffer = null)
        => ModelCacheHelper.GetAllIds(buffer ?? [], MasterManager.CardInfoMaster.Records);

    /// <summary>The cards that the player has.</summary>
    public static List<int> GetInventoryCardIds(List<int>? buffer = null)
    {
        // A list passed in loses its former content and is also the one returned.
        buffer ??= [];
        buffer.Clear();
        // Walking the cache is enough because TranslateFromServerData fetches each card it takes
        // over through Get. Cards that were merely looked at have a count of 0 and drop out, as
        // does the entry for id 0.
        foreach (var (id, card) in GetCacheDictionary())
        {
            if (id != 0 && card.count > 0)
            {
                buffer.Add(id);
            }
        }

        return buffer;
    }

    /// <summary>
    /// Uses the same condition as GetInventoryCardIds without building a list, so the two must be
    /// changed together.
    /// </summary>
    public static int GetInventoryCardCount() => GetCacheDictionary().Count(card => card.Key != 0 && card.Value.count > 0);

    /// <summary>Looks everything up that never changes. What the player has done with the card stays as it is.</summary>
    public void SetId(int cardInfoId)
    {
        id = cardInfoId;
        // The highest limit break level is remembered after its first use and would otherwise
        // still be that of the former card.
        _limitBreakLevelMax = InvalidIntValue;

        // The order matters: this record holds the keys for rarity, parameters and motif, and
        // those for levels, limit breaks and luck come from the rarity. An unknown id gives the
        // empty record, and the lookups below go on with its keys.
        _infoRecord = MasterManager.CardInfoMaster.Records.GetValueOrDefault(cardInfoId, CardInfoMasterRecord.Empty);
        _rarityRecord = MasterManager.CardRarityMaster.Records.GetValueOrDefault(_infoRecord.CardRarityId, CardRarityMasterRecord.Empty);
        _parameterSetRecord = MasterManager.CardParameterSetMaster.Records.GetValueOrDefault(_infoRecord.CardParameterSetId, CardParameterSetMasterRecord.Empty);
        _motifRecord = MasterManager.CardMotifMaster.Records.GetValueOrDefault(_infoRecord.CardMotifId, CardMotifMasterRecord.Empty);
        _parameterRateRecords = MasterManager.CardParameterRateMaster.Records.GetValueOrDefault(_parameterSetRecord.CardPowerRateId, CardParameterRateMasterRecord.Empties);
        _levelUpRecords = MasterManager.CardLevelUpMaster.Records.GetValueOrDefault(_rarityRecord.CardLevelUpId, CardLevelUpMasterRecord.Empties);
        _limitBreakLevelRecords = MasterManager.CardLimitBreakLevelMaster.Records.GetValueOrDefault(_rarityRecord.CardLimitBreakLevelId, CardLimitBreakLevelMasterRecord.Empties);
        _luckGrowRecords = MasterManager.CardLuckGrowMaster.Records.GetValueOrDefault(StarNum, CardLuckGrowMasterRecord.Empties);
        _costumeRecords = MasterManager.CardCostumeMaster.Records.GetValueOrDefault(cardInfoId, CardCostumeMasterRecord.Empties);

        // Limit break and luck items depend on the stars, level-up items on the attribute color.
        // Value2 is the number of items per missing copy: with 2 copies missing and a value of 3,
        // a limit break takes 6.
        var limitBreakItem = GrowthItems.Find(ItemType.Limitbreak, StarNum);
        LimitBreakItem = ItemModel.Get(limitBreakItem.ItemInfoId);
        LimitBreakNeedValue = limitBreakItem.Value2;
        LuckGrowItem = ItemModel.Get(GrowthItems.Find(ItemType.LuckGrow, StarNum).ItemInfoId);
        LevelUpItem = ItemModel.Get(GrowthItems.Find(ItemType.CardLevel, _infoRecord.AttributeColorId).ItemInfoId);

        // Needs the limit break records from above. If index 1 is listed for levels 0 to 2 and
        // index 2 for levels 3 and 4, the result is 0 for the first and 3 for the second. Two
        // entries must not share a lowest level, since ToDictionary throws on a repeated key.
        AllCardImageVoices = ByOpeningLevel(
            _limitBreakLevelRecords.Values.Select(record => (record.CardImageVoiceIndex, record.CardLimitBreakLevel)),
            index => CardImageVoiceModel.Get(cardInfoId, index));
        // Hero and costume form the key together, so the same costume id on two heroes counts as
        // two entries.
        AllCostumes = ByOpeningLevel(
            _costumeRecords.Values.Select(record => ((record.HeroInfoId, record.CostumeInfoId), record.CardLimitBreakLevel)),
            costume => CostumeModel.Get(costume.HeroInfoId, costume.CostumeInfoId));
        // Built once and stored, unlike CardName, which looks its text up at each read.
        StarNumString = string.Concat(Enumerable.Repeat(MasterManager.GetText("TXT_GEN@RarityStar", this), StarNum));
    }

    /// <summary>Everything that limit breaks open, by the first level that does, from the lowest up.</summary>
    private static Dictionary<int, TModel> ByOpeningLevel<TKey, TModel>(IEnumerable<(TKey Key, int Level)> opened, Func<TKey, TModel> get)
        => opened.GroupBy(entry => entry.Key, entry => entry.Level)
            .OrderBy(levels => levels.Min())
            .ToDictionary(levels => levels.Min(), levels => get(levels.Key));

    /// <summary>
    /// The cast drops the fraction: a base of 1001 at a rate of 1.5 gives 1501. A level without a
    /// rate record yields the plain base power.
    /// </summary>
    private int PowerAt(int level) => _parameterRateRecords.TryGetValue(level, out var rate) ? (int)(rate.Value * BaseCardPower) : BaseCardPower;
}
