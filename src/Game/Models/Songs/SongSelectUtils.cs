namespace Vay.SongSelect;

/// <summary>Small rules that the song select, the deck, the result and the start share.</summary>
public static partial class Utils
{
    public const int RandomSongId = 0;

    /// <summary>What a player opens.</summary>
    public enum OpenTarget { Song, Vocal }

    /// <summary>While the player is led through the first live, screens ignore the back key and lock what would lead astray.</summary>
    public static bool IsInLiveTutorial() =>
        PlayerController.Player.LiveTutorialProgress is not (LiveTutorialProgress.NotStarted or LiveTutorialProgress.Finished);

    /// <summary>The heroes of a stage as their icons stand; without any priority in the order of their places.</summary>
    public static int[] GetPrioritySortedSongStageHeroIds(SongStageMasterRecord stage) =>
    [
        .. new[]
        {
            (Id: stage.HeroInfoId1, Priority: stage.IconPriority1),
            (Id: stage.HeroInfoId2, Priority: stage.IconPriority2),
            (Id: stage.HeroInfoId3, Priority: stage.IconPriority3),
            (Id: stage.HeroInfoId4, Priority: stage.IconPriority4),
            (Id: stage.HeroInfoId5, Priority: stage.IconPriority5),
        }.OrderBy(hero => hero.Priority).Select(hero => hero.Id),
    ];

    /// <summary>The first vocal is never locked; one that the song does not have is.</summary>
    public static bool CheckIsLocked(int songId, int vocalIndex) =>
        vocalIndex != 0 && SongModel.Get(songId).Vocals is { Count: > 0 } vocals && !(vocals.TryGetValue(vocalIndex, out var vocal) && vocal.Inventory.Owned);

    public static bool CheckIsLocked(int songId) => !GetOpenTarget(songId);

    /// <summary>Whether any vocal of the song is owned.</summary>
    public static bool GetOpenTarget(int songInfoId) => SongModel.Get(songInfoId).Vocals.Values.Any(vocal => vocal.Inventory.Owned);

    /// <summary>Whether a song earns more in an event, now or at any time of it.</summary>
    public static bool EventBounusSong(EventModel? eventModel, int songId, bool alltime)
    {
        if (eventModel == null || eventModel.Period == EventModel.PeriodType.End || !eventModel.SongInfoList.TryGetValue(songId, out var song))
        {
            return false;
        }

        var now = ServerDateTime.AppNow;
        return alltime || (now > song.EnableStart && now < song.EnableEnd);
    }

    public static bool ScoreRankingEventSong(ScoreRankingEventModel? eventModel, int songId, bool alltime) =>
        eventModel != null && eventModel.Period != EventModel.PeriodType.End && eventModel.SongInfo.Id == songId;
}
