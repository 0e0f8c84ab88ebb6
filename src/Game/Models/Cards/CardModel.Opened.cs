namespace Vay;

/// <summary>What limit breaks open: further appearances, and costumes for the heroes on the card.</summary>
public sealed partial class CardModel
{
    private int _limitBreakLevelMax = InvalidIntValue;

    /// <summary>By the limit break level that opens them, from the lowest up.</summary>
    public Dictionary<int, CardImageVoiceModel> AllCardImageVoices { get; private set; } = [];

    /// <summary>By the limit break level that opens them, from the lowest up.</summary>
    public Dictionary<int, CostumeModel> AllCostumes { get; private set; } = [];

    public CardImageVoiceModel CurrentCardImageVoice => CardImageVoiceModel.Get(id, ShownImageVoiceIndex);

    public int LimitBreakLevelMax
    {
        get
        {
            if (_limitBreakLevelMax == InvalidIntValue)
            {
                _limitBreakLevelMax = _limitBreakLevelRecords.Values.Select(record => record.CardLimitBreakLevel).DefaultIfEmpty().Max();
            }

            return _limitBreakLevelMax;
        }
    }

    /// <summary>The copies that the next limit break takes, those of the breaks before included; 0 when there is none.</summary>
    public int LimitBreakCardCountSum => limitBreakLevel >= LimitBreakLevelMax
        ? 0
        : _limitBreakLevelRecords.Values.Where(record => record.CardLimitBreakLevel <= limitBreakLevel).Sum(record => record.LimitBreakCardCount);

    private int ShownImageVoiceIndex => cardImageVoiceIndex == 0 ? 1 : cardImageVoiceIndex;

    public List<CardImageVoiceModel> GetOwnedCardImageVoices(List<CardImageVoiceModel>? buffer = null)
        => Fill(buffer, AllCardImageVoices.Where(entry => entry.Key <= limitBreakLevel).Select(entry => entry.Value));

    public int GetOwnedCardImageVoicesCount() => AllCardImageVoices.Keys.Count(level => level <= limitBreakLevel);

    /// <summary>Those that a limit break opens; the others are there from the start.</summary>
    public List<CardImageVoiceModel> GetAllOpenableCardImageVoices(List<CardImageVoiceModel>? buffer = null)
        => Fill(buffer, AllCardImageVoices.Where(entry => entry.Key > 0).Select(entry => entry.Value));

    public int GetAllOpenableCardImageVoicesCount() => AllCardImageVoices.Keys.Count(level => level > 0);

    /// <summary>The latest appearance at a limit break level; the first one before any is open.</summary>
    public CardImageVoiceModel GetCardImageVoiceModelMatchLimitBreakLevel(int level)
    {
        CardImageVoiceModel? match = null;
        foreach (var (openingLevel, voice) in AllCardImageVoices)
        {
            if (match is null || openingLevel <= level)
            {
                match = voice;
            }
        }

        return match ?? CardImageVoiceModel.Empty;
    }

    /// <summary>The costumes that the player has.</summary>
    public List<CostumeModel> GetOpenedCostumes(List<CostumeModel>? buffer = null)
        => Fill(buffer, AllCostumes.Values.Where(costume => costume.Inventory.Owned));

    public int GetOpenedCostumesCount() => AllCostumes.Values.Count(costume => costume.Inventory.Owned);

    public List<CostumeModel> GetClosedCostumes(List<CostumeModel>? buffer = null)
        => Fill(buffer, AllCostumes.Values.Where(costume => !costume.Inventory.Owned));

    public int GetClosedCostumesCount() => AllCostumes.Values.Count(costume => !costume.Inventory.Owned);

    public CostumeModel? GetFirstCostumes(bool needOwned) => AllCostumes.Values.FirstOrDefault(costume => !needOwned || costume.Inventory.Owned);

    public CostumeModel? GetFirstClosedCostumes() => AllCostumes.Values.FirstOrDefault(costume => !costume.Inventory.Owned);

    private static List<T> Fill<T>(List<T>? buffer, IEnumerable<T> items)
    {
        buffer ??= [];
        buffer.Clear();
        buffer.AddRange(items);
        return buffer;
    }
}
