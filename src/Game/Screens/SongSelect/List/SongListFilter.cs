/*
 * Decides for each song id whether it passes the player's filter. CalcFilterResult joins three
 * groups with "and": conditions, which must all hold, then colours and heroes, where one match is
 * enough. The event and ranking given to the constructor serve only the two bonus conditions.
 */
using static Vay.SongSelect.Utils;

namespace Vay;

/// <summary>The player's filter: all conditions, any of the colours, any of the heroes.</summary>
public sealed class SongListFilter(SongFilterModel setting, EventModel? currentEvent, ScoreRankingEventModel? currentRanking)
{
    public static bool IsFavorite(int songInfoId) => SongModel.Get(songInfoId) is { IsEmpty: false, Favorite: true };

    /// <summary>
    /// An empty group lets every song through, and the random entry skips all tests. With Favorite
    /// and Extra set, colours 1 and 3 and no heroes, a song must be a favourite, have the extra
    /// mode and be of colour 1 or 3.
    /// </summary>
    public bool CalcFilterResult(int songInfoId) =>
        songInfoId == RandomSongId
        || (setting.ConditionFilter.TrueForAll(condition => Meets(songInfoId, condition))
            && (setting.AttributeColorFilter.Count == 0 || setting.AttributeColorFilter.Exists(id => FilterAttribute(songInfoId, id)))
            && (setting.HeroFilter.Count == 0 || setting.HeroFilter.Exists(id => FilterHeros(songInfoId, id))));

    public static bool FilterCollabSong(int songInfoId) => SongModel.Get(songInfoId) is { IsEmpty: false, IsCollab: true };

    private static bool FilterPlayedSong(int songInfoId) => SongModel.Get(songInfoId).IsAnyDifficultyPlayed();

    private static bool FilterExtraMode(int songInfoId) => SongModel.Get(songInfoId).IsExtraMode;

    private static bool FilterAttribute(int songInfoId, int attributeId) => MasterManager.SongInfoMaster.Records.GetValueOrDefault(songInfoId)?.AttributeColorId == attributeId;

    /// <summary>
    /// HeroesOf writes 0 for an empty place; requiring a hero record keeps an id without one from
    /// matching it.
    /// </summary>
    private static bool FilterHeros(int songInfoId, int heroInfoId) =>
        MasterManager.HeroInfoMaster.Records.ContainsKey(heroInfoId) && SongAvailability.HeroesOf(songInfoId).Contains(heroInfoId);

    private bool FilterEventBounuSong(int songInfoId) => EventBounusSong(currentEvent, songInfoId, alltime: false);

    /// <summary>
    /// Without a ranking no song meets this condition.
    /// </summary>
    private bool FilterScoreBounuSong(int songInfoId) => currentRanking?.IsScoreBonusSong(songInfoId) == true;

    /// <summary>
    /// NewSong means not yet played on any difficulty, whatever the release date. An unknown
    /// condition narrows nothing.
    /// </summary>
    private bool Meets(int songInfoId, SongSelectConditionType condition) => condition switch
    {
        SongSelectConditionType.Favorite => IsFavorite(songInfoId),
        SongSelectConditionType.NewSong => !FilterPlayedSong(songInfoId),
        SongSelectConditionType.EventBonus => FilterEventBounuSong(songInfoId),
        SongSelectConditionType.ScoreBonus => FilterScoreBounuSong(songInfoId),
        SongSelectConditionType.Extra => FilterExtraMode(songInfoId),
        _ => true,
    };
}
