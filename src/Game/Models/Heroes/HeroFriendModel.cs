/*
 * Holds the text that belongs to a pair of hero and card. Get takes a pair from the cache, while
 * GetAll collects a hero's texts by card, which is how HeroModel fills its HeroFriend.
 */
namespace Vay;

/// <summary>What a hero says about a card.</summary>
public sealed class HeroFriendModel : ICachedModel<int, int>
{
    private static HeroFriendModel? _empty;
    private HeroFriendMasterRecord _record = HeroFriendMasterRecord.Empty;

    public static HeroFriendModel Empty => _empty ??= new HeroFriendModel();

    /// <summary>The hero.</summary>
    public int Id => _record.Id;
    public int CardId => _record.CardId;
    public string Description => _record.Description;
    public bool IsEmpty => Id == 0;

    public static HeroFriendModel Get(int heroInfoId, int cardId) => Key2ModelCache<HeroFriendModel>.Get(heroInfoId, cardId);

    public static Dictionary<int, HeroFriendModel> GetAll(int heroInfoId, Dictionary<int, HeroFriendModel>? buffer = null)
        => ModelCacheHelper.GetAllSecondary(heroInfoId, buffer ?? [], MasterManager.HeroFriendMaster.Records, HeroFriendMasterRecord.Empties);

    /// <summary>
    /// Looks up the hero first and the card second. Either one missing ends in the empty record, so
    /// Id becomes that record's id and not the one asked for.
    /// </summary>
    public void SetId(int heroInfoId, int cardId) => _record = MasterManager.HeroFriendMaster.Records
        .GetValueOrDefault(heroInfoId, HeroFriendMasterRecord.Empties)
        .GetValueOrDefault(cardId, HeroFriendMasterRecord.Empty);
}
