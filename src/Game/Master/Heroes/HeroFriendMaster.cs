using ExcelAsset;

namespace Vay;

/// <summary>What the heroes tell about themselves and the cards.</summary>
[Table("HeroFriendTable")]
public sealed partial class HeroFriendMaster : Master_Dic_Dic<HeroFriendMasterRecord, HeroFriendTableEA, HeroFriendTableRecord, int, int>
{
    public HeroFriendMasterRecord? GetHeroFriend(int heroInfoId, int cardId)
        => Records.TryGetValue(heroInfoId, out var records) ? records.GetValueOrDefault(cardId) : null;
}

/// <summary>What a hero says about a card.</summary>
[TableRecord]
public sealed partial class HeroFriendMasterRecord
{
    [Key, Column("heroInfoId")] public int Id { get; private set; }

    /// <summary>0 for the introduction of the hero.</summary>
    [Key, Column("cardInfoId")] public int CardId { get; private set; }

    public string Description { get; private set; } = "";
}
