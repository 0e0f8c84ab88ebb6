namespace Vay;

/// <summary>What it takes to make a card stronger, and whether the player can pay for it.</summary>
public sealed partial class CardModel
{
    /// <summary>Levels that were gained here and that no server knows of yet, and the items that they took.</summary>
    private int _upCardLevel;
    private int _spentLevelUpItems;

    public ItemModel LevelUpItem { get; private set; } = ItemModel.Empty;
    public ItemModel LimitBreakItem { get; private set; } = ItemModel.Empty;
    public ItemModel LuckGrowItem { get; private set; } = ItemModel.Empty;

    /// <summary>Items that stand in for a missing copy.</summary>
    public int LimitBreakNeedValue { get; private set; }

    public CardLevelUpMasterRecord LevelUpRecord => _levelUpRecords.GetValueOrDefault(cardLevel, CardLevelUpMasterRecord.Empty);
    public CardLimitBreakLevelMasterRecord LimitBreakLevelRecord => _limitBreakLevelRecords.GetValueOrDefault(limitBreakLevel, CardLimitBreakLevelMasterRecord.Empty);
    public CardLuckGrowMasterRecord LuckGrowRecord => _luckGrowRecords.GetValueOrDefault(luck, CardLuckGrowMasterRecord.Empty);
    public int LevelUpItemRequiredCount => LevelUpRecord.ItemCount;
    public int LuckGrowItemRequiredCount => LuckGrowRecord.ItemCount;

    /// <summary>How far the card can rise before the next limit break.</summary>
    public int CardLevelMax => LimitBreakLevelRecord.CardLevelMax;

    public int LimitBreakItemUseCount => Math.Max(0, LimitBreakCardCountSum - count) * LimitBreakNeedValue;

    public bool CanLevelUp() => count > 0 && cardLevel < CardLevelMax && LevelUpItem.count >= LevelUpItemRequiredCount;

    public int GetRequiredItemCountToMaxLevel()
        => _levelUpRecords.Values.Where(record => record.CardLevel >= cardLevel && record.CardLevel < CardLevelMax).Sum(record => record.ItemCount);

    public bool CanLimitBreak() => IsReadyForLimitBreak() && LimitBreakItem.count >= LimitBreakItemUseCount;

    public bool CanLimitBreakWithoutUsingItem() => IsReadyForLimitBreak() && count >= LimitBreakCardCountSum;

    public bool IsMaxLimitBreakLevel() => limitBreakLevel >= LimitBreakLevelMax;

    public bool CanGrowLuck() => count >= 1 && luck < CardLuckMax && LuckGrowItem.count >= LuckGrowItemRequiredCount;

    /// <summary>Raises the card by one level at once; <see cref="SendServerLevelUp"/> makes the gained levels last.</summary>
    public bool LevelUp()
    {
        if (!CanLevelUp())
        {
            return false;
        }

        var price = LevelUpItemRequiredCount;
        LevelUpItem.count -= price;
        _spentLevelUpItems += price;
        cardLevel++;
        _upCardLevel++;
        return true;
    }

    private bool IsReadyForLimitBreak() => count > 0 && !IsMaxLimitBreakLevel() && cardLevel >= CardLevelMax;
}
