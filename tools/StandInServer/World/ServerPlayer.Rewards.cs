using PBAApiPlayerAssetsUpdate;
using PBCommonCard;
using PBCommonItem;

namespace Tempolane.StandIn;

// Granting and spending. A Try method changes nothing when the player cannot pay.
public sealed partial class ServerPlayer
{
    [Kept("expUpdate")] private PlayerExpUpdateInfo _expUpdate = new();

    public MoneyInfo Money => new() { MoneyFree = MoneyFree, MoneyStore = MoneyStore };

    /// <summary>The count held now, as responses report it.</summary>
    public ItemInfo Item(int itemId) => new() { ItemInfoId = itemId, ItemCount = Items.GetValueOrDefault(itemId) };

    public CommonObject Grant(CommonObject reward) => Grant(reward.ComIdType, reward.ComId, reward.ComCount);

    /// <summary>Gives a reward and returns it for the response's reward list. For a song the count is the vocal, for a costume the costume id.</summary>
    public CommonObject Grant(ComIdType type, int id, int count)
    {
        switch (type)
        {
            case ComIdType.Card:
                Cards.TryAdd(id, new CardInfo { CardInfoId = id, CardLevel = 1, CardLuck = 1, RegDt = _server.Now, CardViewSeq = Cards.Count + 1 });
                Cards[id].CardCount += count;
                break;
            case ComIdType.Item:
                Items[id] = Items.GetValueOrDefault(id) + count;
                break;
            case ComIdType.Song:
                Vocals.Add((id, count));
                break;
            case ComIdType.AvatarParts:
                AvatarParts.Add(id);
                break;
            case ComIdType.AvatarSet:
                AvatarSets.Add(id);
                AvatarParts.UnionWith(_server.Tables.Get<AvPartsInfoMaster>().Records.Values.Where(part => part.AvSetInfoId == id).Select(part => part.AvPartsInfoId));
                break;
            case ComIdType.MoneyFree:
                MoneyFree += count;
                break;
            case ComIdType.MoneyStore:
                MoneyStore += count;
                break;
            case ComIdType.ProfLabel:
                Labels.Add(id);
                break;
            case ComIdType.HeroCostume:
                Costumes.Add((id, count));
                break;
            case ComIdType.Story:
                Stories.Add(id);
                break;
            case ComIdType.BoostPoint:
                BoostPoints += count;
                break;
            case ComIdType.Note:
                NotePatterns.Add(id);
                break;
            case ComIdType.PrimeDay:
                // Up to now they have come back as they do for everybody.
                RecoverBoostPoints();
                PrimeEndAt = Math.Max(PrimeEndAt, _server.Now) + count * TimeSpan.SecondsPerDay;
                break;
        }

        return new CommonObject { ComIdType = type, ComId = id, ComCount = count };
    }

    /// <summary>Takes free money first, as the game predicts it.</summary>
    public bool TrySpendMoney(int cost, bool storeMoneyOnly = false)
    {
        var free = storeMoneyOnly ? 0 : Math.Min(cost, MoneyFree);
        if (cost < 0 || MoneyStore < cost - free)
        {
            return false;
        }

        MoneyFree -= free;
        MoneyStore -= cost - free;
        return true;
    }

    public bool TrySpendItem(int itemId, int count)
    {
        var held = Items.GetValueOrDefault(itemId);
        if (count < 0 || held < count)
        {
            return false;
        }

        Items[itemId] = held - count;
        return true;
    }

    /// <summary>Adds experience. The next assets update reports it, and grants the rewards of the levels reached.</summary>
    public void AddExp(long exp)
    {
        Exp += exp;
        _expUpdate.AddPlayerExp += exp;
        while (_server.Tables.Get<PlayerExpMaster>().Records.TryGetValue(Level + 1, out var next) && Exp >= next.PlayerExp)
        {
            Level++;
            _expUpdate.AddPlayerLevel++;
            CommonObject[] rewards =
            [
                PresentBox.Reward(next.RewardComIdType, next.RewardComId, next.RewardComCount),
                PrimeEndAt > _server.Now ? PresentBox.Reward(next.PrimeRewardComIdType, next.PrimeRewardComId, next.PrimeRewardComCount) : new(),
            ];
            _expUpdate.RewardCOList.Add(rewards.Where(reward => reward.ComIdType != ComIdType.Invalid));
        }
    }

    /// <summary>What was gained since the last call.</summary>
    internal PlayerExpUpdateInfo TakeExpUpdate()
    {
        (var update, _expUpdate) = (_expUpdate, new PlayerExpUpdateInfo());

        // Granted only now: the game adds them itself, so no earlier balance may contain them.
        update.RewardCOList.ToList().ForEach(reward => Grant(reward));
        (update.PlayerExp, update.PlayerLevel) = (Exp, Level);
        (update.BoostPoint, update.BoostPointRecoveryDt) = (BoostPoints, BoostRecoveryAt);
        return update;
    }
}
