/*
 * Keeps the filter and the sorting of the song list, together with the enums they are made of.
 * Init sets everything, InitFilterOnly empties the three filter lists, and CopyTo and CopyFrom
 * carry a state from one entity to another. The inherited Migrate keeps a file of version 0 and
 * starts over for others.
 */
namespace Vay;

/// <summary>How the list of songs is filtered and sorted.</summary>
public sealed class SongFilterEntity : PlayerDataEntity
{
    public List<SongSelectConditionType> conditionFilter = [];
    public List<int> attributeColorFilter = [];
    public List<int> heroFilter = [];
    public SongSelectSortType sortType;
    public SongSelectSortOrder sortOrder;
    public SongSelectSortTypeDifficulty sortDiff;

    public override int LatestVersion => 0;

    public override void Init()
    {
        InitFilterOnly();
        sortType = SongSelectSortType.Default;
        // Set explicitly, since the enum's zero value is None.
        sortOrder = SongSelectSortOrder.Ascending;
        sortDiff = SongSelectSortTypeDifficulty.Default;
    }

    /// <summary>
    /// Sort type, order and difficulty survive this.
    /// </summary>
    public void InitFilterOnly()
    {
        conditionFilter = [];
        attributeColorFilter = [];
        heroFilter = [];
    }

    public void CopyTo(SongFilterEntity destination)
    {
        // The lists are copied into new ones, so the two entities can be edited apart; version is
        // not carried over.
        destination.conditionFilter = [.. conditionFilter];
        destination.attributeColorFilter = [.. attributeColorFilter];
        destination.heroFilter = [.. heroFilter];
        destination.sortType = sortType;
        destination.sortOrder = sortOrder;
        destination.sortDiff = sortDiff;
    }

    public void CopyFrom(SongFilterEntity source) => source.CopyTo(this);
}

public enum SongSelectConditionType { None, Favorite, NewSong, EventBonus, ScoreBonus, Extra }

public enum SongSelectSortType { Default, StartDate, SongName, SongLevel, HighScore, ClearStatus }

public enum SongSelectSortOrder { None, Ascending, Descending }

/// <summary>The difficulty whose level, score or status the songs are sorted by.</summary>
public enum SongSelectSortTypeDifficulty { Default, Easy, Normal, Hard, VeryHard, Extra }
