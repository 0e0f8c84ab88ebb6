namespace Vay;

/// <summary>How the player filters and sorts the songs.</summary>
public sealed class SongFilterModel : PlayerDataModel<SongFilterEntity>
{
    public override SongFilterEntity Entity { get; } = new();

    /// <summary>Like its neighbours the list itself: change it to change the filter. An empty one lets everything through.</summary>
    public List<SongSelectConditionType> ConditionFilter => Entity.conditionFilter;
    public List<int> AttributeColorFilter => Entity.attributeColorFilter;
    public List<int> HeroFilter => Entity.heroFilter;

    public SongSelectSortType SortType
    {
        get => Entity.sortType;
        set => Entity.sortType = value;
    }

    public SongSelectSortOrder SortOrder
    {
        get => Entity.sortOrder;
        set => Entity.sortOrder = value;
    }

    public SongSelectSortTypeDifficulty SortDiff
    {
        get => Entity.sortDiff;
        set => Entity.sortDiff = value;
    }

    public bool isFiltered => ConditionFilter.Count > 0 || AttributeColorFilter.Count > 0 || HeroFilter.Count > 0;

    public static SongFilterModel Get() => PlayerController.Player.SongFilterUseCase.Model!;

    public static void SaveLocalData() => SaveInBackground(PlayerController.Player.SongFilterUseCase);

    /// <summary>Whether a condition can be met now: those of an event end with it.</summary>
    public static bool IsOffered(SongSelectConditionType condition) => condition switch
    {
        SongSelectConditionType.EventBonus => EventModel.GetCurrent().HasBonusSongs,
        SongSelectConditionType.ScoreBonus => ScoreRankingEventModel.GetCurrent() is { IsEmpty: false, Period: not EventModel.PeriodType.End },
        _ => true,
    };

    /// <summary>Conditions that are no longer offered leave the filter, also the saved one.</summary>
    public void DropEndedConditions()
    {
        if (ConditionFilter.RemoveAll(condition => !IsOffered(condition)) > 0)
        {
            SaveLocalData();
        }
    }

    /// <summary>Clears the filter and keeps the order.</summary>
    public override void Reset() => Entity.InitFilterOnly();

    public SongFilterModel Clone()
    {
        var clone = new SongFilterModel();
        CopyTo(clone);
        return clone;
    }

    public void CopyTo(SongFilterModel target) => Entity.CopyTo(target.Entity);

    public void CopyFrom(SongFilterModel source) => source.CopyTo(this);
}
