/*
 * Checks which songs the song select lets through, how it sorts them, which it may draw at random,
 * and what the wheel ends up holding. The constructor lays down small master tables for songs 1 to
 * 3, and single tests put further rows over them, mark vocals as owned or move the clock. Filter,
 * sort and availability are asked directly, while the wheel tests go through SongList, where
 * Refresh has to come before Arrange and the result is read from Shown. Number 0 stands in the
 * wheel for the random entry, not for a song.
 */
using R3;
using Vay;

namespace Tempolane.Tests.Models;

/// <summary>What the song select lets through, and what it draws.</summary>
public sealed class SongListTests : ModelsFixture
{
    /// <summary>
    /// Only song 1 has a stage, with hero 1. Songs 1 and 3 have a chart in SongChart2DTable, song 2
    /// has one only in SongChartTable, and the draw test rests on that difference.
    /// </summary>
    public SongListTests()
    {
        Put("SongInfoTable", """{"songInfoId":1,"attributeColorId":2},{"songInfoId":2,"attributeColorId":2},{"songInfoId":3,"attributeColorId":2}""");
        Put("SongStageTable", """{"songInfoId":1,"heroInfoId1":1}""");
        Put("SongSoundTable", """{"songInfoId":1,"vocalIndex":100,"cueSheet":"Song_100100"},{"songInfoId":2,"vocalIndex":100,"cueSheet":"Song_100100"},{"songInfoId":3,"vocalIndex":100,"cueSheet":"Song_100100"}""");
        Put("SongChart2DTable", """{"songInfoId":1,"difficulty":"Easy","chartDataAsset":"Song_100100_Easy"},{"songInfoId":3,"difficulty":"Easy","chartDataAsset":"Song_100100_Easy"}""");
        Put("SongChartTable", """{"songInfoId":2,"difficulty":"Easy","chartDataAsset":"Song_100100_Easy"}""");
        // Models keep what they once read, so the cache is emptied after the last Put; otherwise a
        // model built from earlier tables could answer.
        ModelCacheManager.Instance.ClearCacheAll();
    }

    /// <summary>
    /// Song 1 has colour 2 and hero 1. Within one list a single match is enough, so "2 3" passes,
    /// and an empty list lets everything through. Both lists have to agree: "3" with hero "1" fails
    /// although the hero fits.
    /// </summary>
    [Theory]
    [InlineData("", "", true)]
    [InlineData("2 3", "", true)]
    [InlineData("3", "", false)]
    [InlineData("", "1 2", true)]
    [InlineData("", "2", false)]
    [InlineData("3", "1", false)]
    public void One_of_the_colours_and_one_of_the_heroes_are_enough(string colors, string heroes, bool isShown)
    {
        var filter = new SongFilterModel();
        filter.AttributeColorFilter.AddRange(Ids(colors));
        filter.HeroFilter.AddRange(Ids(heroes));
        Assert.Equal(isShown, new SongListFilter(filter, null, null).CalcFilterResult(1));

        // An empty text must give no ids. Without RemoveEmptyEntries the split would return one
        // empty string, and int.Parse would throw on it.
        static IEnumerable<int> Ids(string text) => text.Split(' ', StringSplitOptions.RemoveEmptyEntries).Select(int.Parse);
    }

    [Fact]
    public void What_is_chosen_after_a_filter_was_taken_over_does_not_change_it()
    {
        var (chosen, used) = (new SongFilterModel(), new SongFilterModel());
        chosen.HeroFilter.Add(1);
        // CopyTo has to copy the entries and not hand over the list itself, or the 2 added next
        // would turn up in the filter already in use.
        chosen.CopyTo(used);
        chosen.HeroFilter.Add(2);
        Assert.Equal([1], used.HeroFilter);
    }

    /// <summary>
    /// No song has a score here, so they all tie. Descending order may therefore not be a plain
    /// reversal of the ascending one: ties fall back to the rising number either way, with 0 in
    /// front.
    /// </summary>
    [Theory]
    [InlineData(SongSelectSortOrder.Ascending)]
    [InlineData(SongSelectSortOrder.Descending)]
    public void Songs_that_are_alike_stand_by_their_numbers_in_both_directions(SongSelectSortOrder order) =>
        Assert.Equal([0, 1, 2, 3], SongListOrder.Sort([2, 3, 0, 1], new SongFilterModel { SortType = SongSelectSortType.HighScore, SortOrder = order }));

    /// <summary>After the time in which it could be had, a guest's song stays for those who still hold its ticket.</summary>
    [Theory]
    [InlineData(0, false)]
    [InlineData(1, false)]
    [InlineData(2, true)]
    public void A_late_ticket_still_opens_its_song(int tickets, bool isListed)
    {
        DebugSettingsAsset.AllowsOnline = true;
        DebugSettingsAsset.UseAsset.ChangeOffline(false);
        // This window closed on 2 May, a month before the fixture's clock, so only the ticket can
        // still make the song listable.
        Put("DatetimeInfoTable", """{"datetimeInfoId":1,"startDt":"2026-05-01 12:00:00","endDt":"2026-05-02 12:00:00"}""");
        Put("SongInfoTable", """{"songInfoId":1,"isCollab":true,"validDatetimeInfoId":1}""");
        // The vocal asks for two of item 5, which is why one ticket is not enough and two are.
        Put("SongSoundTable", """{"songInfoId":1,"vocalIndex":100,"cueSheet":"Song_100100","openItemInfoId":5,"openItemCount":2}""");
        ItemModel.Get(5).count = tickets;
        Assert.Equal(isListed, SongAvailability.IsListable(MasterManager.SongInfoMaster.Records[1], isInIDRoom: false));
    }

    [Fact]
    public void A_surprise_is_a_song_that_the_player_has_and_that_can_be_played()
    {
        // Songs 1 and 2 are owned, but 2 has no 2D chart, and song 3 has one without being owned.
        // That leaves song 1 as the only valid draw, and twenty draws make a lucky hit unlikely.
        SongVocalModel.Get(1, 100).Inventory.Own();
        SongVocalModel.Get(2, 100).Inventory.Own();
        Assert.All(Enumerable.Range(0, 20), _ => Assert.Equal(1, SongAvailability.DrawOwnedSong(is2DMode: true)));
    }

    [Fact]
    public void The_wheel_holds_the_random_entry_and_the_players_songs_or_the_song_of_a_running_ranking_alone()
    {
        RunRankingOn(2);
        var list = new SongList();
        Assert.Equal([0, 1, 2], Arranged(isInIDRoom: false, isRanking: false));
        Assert.Equal([2], Arranged(isInIDRoom: false, isRanking: true));
        Assert.Equal([0], Arranged(isInIDRoom: true, isRanking: false));
        // Two hours on, the ranking that ended at 13:00 is over, so asking for the ranking wheel
        // gives the ordinary one again.
        SetTime(Noon.AddHours(2));
        Assert.Equal([0, 1, 2], Arranged(isInIDRoom: false, isRanking: true));
        // Song 3 is not in the wheel, and its index is 0, the place of the random entry, rather
        // than -1.
        Assert.Equal((2, 0), (list.IndexOf(2), list.IndexOf(3)));

        // Refreshes and arranges anew on each call, so a changed clock or room takes effect. Shown
        // is compared before the next call rearranges the list.
        IReadOnlyList<int> Arranged(bool isInIDRoom, bool isRanking)
        {
            list.Refresh(isInIDRoom);
            list.Arrange(isRanking);
            return list.Shown;
        }
    }

    [Fact]
    public void Conditions_leave_the_filter_when_their_event_is_over_and_an_empty_wheel_says_why()
    {
        RunRankingOn(2);
        var conditions = SongFilterModel.Get().ConditionFilter;
        conditions.AddRange([SongSelectConditionType.EventBonus, SongSelectConditionType.ScoreBonus, SongSelectConditionType.Favorite]);
        var list = new SongList();
        list.Refresh(isInIDRoom: false);
        list.Arrange(isRanking: false);
        // EventTable is empty, so EventBonus drops out, while ScoreBonus stays as long as the
        // ranking runs.
        Assert.Equal([SongSelectConditionType.ScoreBonus, SongSelectConditionType.Favorite], conditions);
        // Neither owned song is a favourite yet, so the filter leaves no song over. The ranking
        // wheel below is not counted as filtered away.
        Assert.True(list.IsFilteredAway);
        list.Arrange(isRanking: true);
        Assert.False(list.IsFilteredAway);

        SetTime(Noon.AddHours(2));
        SongModel.SetFavorite(1, true);
        list.Refresh(isInIDRoom: false);
        list.Arrange(isRanking: false);
        Assert.Equal([SongSelectConditionType.Favorite], conditions);
        Assert.Equal([0, 1], list.Shown);
        Assert.False(list.IsFilteredAway);

        // Emptied only in memory. Loading the player data brings Favorite back alone, which shows
        // that the shortened list had been stored too.
        conditions.Clear();
        Finish(PlayerController.Player.PlayerDataAccessorUseCase.LoadPlayerData(PlayerController.Player.SongFilterUseCase).LastAsync());
        Assert.Equal([SongSelectConditionType.Favorite], SongFilterModel.Get().ConditionFilter);
    }

    /// <summary>Online, until an hour from now. The player has the first two songs.</summary>
    private static void RunRankingOn(int song)
    {
        Put("EventTable", "");
        Put("ScoreRankingTable", """{"scoreRankingId":3,"startDt":"2026-06-01 11:00:00","endDt":"2026-06-01 13:00:00"}""");
        Put("ScoreRankingSongTable", $$"""{"scoreRankingId":3,"songInfoId":{{song}}}""");
        DebugSettingsAsset.AllowsOnline = true;
        DebugSettingsAsset.UseAsset.ChangeOffline(false);
        SongVocalModel.Get(1, 100).Inventory.Own();
        SongVocalModel.Get(2, 100).Inventory.Own();
    }
}
