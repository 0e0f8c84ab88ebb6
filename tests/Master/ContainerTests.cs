/*
 * Feeds small tables as JSON or CSV text to the parsers and checks which rows survive and how
 * their cells are read. JSON goes through OverwriteWithJsonString of a master, whose records are
 * then looked up. CSV goes through Parse to TableFile and comes back as a plain list. Where a bad
 * cell must be told, a LogRecorder catches the line. The last tests call the readers of dates and
 * of enum lists directly, and each test builds its own objects.
 */
using ExcelAsset;
using Vay;
using Vay.Ingame;
using Vay.Net;
using Vay.Utils;
using Xunit;

namespace Tempolane.Tests.Master;

/// <summary>How rows become records, whatever the table.</summary>
public class ContainerTests
{
    private static List<TRow> Parse<TRow>(string text) where TRow : VayTableRecordBase, new() => TableFile.Parse<TRow>("Test", text);

    [Fact]
    public void Of_rows_with_one_key_a_map_keeps_the_first_and_a_list_all_in_their_order()
    {
        // The two rows with boostNum 2 differ in scoreRate. 1500 is read as 1.5, so the first row
        // won over the 9 of the last. Key 7 has no row and yields 0.
        var levels = new BoostRateMaster();
        levels.OverwriteWithJsonString(3, """{"BoostRateTable":[{"boostNum":2,"scoreRate":1500},{"boostNum":1},{"boostNum":2,"scoreRate":9}]}""", VayServerEndpoint.Real);
        Assert.Equal([2, 1], levels.Records.Keys);
        Assert.Equal((1.5f, 0f), (levels.GetScoreRate(2), levels.GetScoreRate(7)));

        var costs = new GachaCostMaster();
        costs.OverwriteWithJsonString(3, """{"GachaCostTable":[{"gachaCostId":1,"gachaCostNum":2},{"gachaCostId":1,"gachaCostNum":1},{"gachaCostId":1,"gachaCostNum":2}]}""", VayServerEndpoint.Real);
        Assert.Equal([2, 1, 2], costs.GetRecords(1)!.Select(r => r.GachaCostNum));
        // A key without rows gives null and not an empty list, so callers must check.
        Assert.Null(costs.GetRecords(2));
    }

    [Fact]
    public void Rows_nest_by_their_keys()
    {
        // The rows differ in twoDFlag, the innermost key. Difficulty 3 is Hard in this enum, while
        // ChartPlayer.Difficulty has Hard at 2 and VeryHard at 3.
        var borders = new NoteBorderMaster();
        borders.OverwriteWithJsonString(1, """
            {"NoteBorderTable":[{"noteBorderId":1,"difficulty":3,"twoDFlag":true,"perfect":0.05},{"noteBorderId":1,"difficulty":3,"twoDFlag":false,"perfect":0.06}]}
            """, VayServerEndpoint.Real);
        Assert.Equal(0.05f, borders.Records[1][Difficulty.Hard][true].Perfect);
        Assert.Equal(0.06f, borders.Records[1][Difficulty.Hard][false].Perfect);

        var pages = new TutorialPopupMaster();
        pages.OverwriteWithJsonString(1, """
            {"TutorialPopupTable":[{"tutorialId":1,"popupIndex":2,"pageNum":2,"imageAsset":"b"},{"tutorialId":1,"popupIndex":2,"pageNum":1,"imageAsset":"a"}]}
            """, VayServerEndpoint.Real);
        // A list keeps the order of its rows: pageNum 2 stays in front of 1.
        Assert.Equal(["b", "a"], pages.Records[1][2].Select(p => p.ImageAsset));
    }

    [Fact]
    public void An_update_replaces_all_rows_that_can_be_read_or_none()
    {
        var songs = new SongChartMaster();
        // The level is written as text and still read as 9, and the unknown field "new" is passed
        // over. The row names only Alpha in deployKeys, yet an update for Real holds it.
        songs.OverwriteWithJsonString(5, """{"SongChartTable":[{"deployKeys":"A","songInfoId":7,"difficulty":2,"songLevel":"9","new":1}]}""", VayServerEndpoint.Real);
        Assert.Equal(9, songs.TryGetRecord(7, ChartPlayer.Difficulty.Hard)!.SongLevel);

        Assert.Throws<ArgumentException>(() => songs.OverwriteWithJsonString(6, """{"SongChartTable":[{"songInfoId":8},""", VayServerEndpoint.Real));
        // Broken JSON throws, but the version has moved to 6 by then, while the rows of update 5
        // stay.
        Assert.Equal(6, songs.CurrentVersion);
        Assert.Equal([7], songs.Records.Keys);

        using (var log = new LogRecorder())
        {
            songs.OverwriteWithJsonString(7, """{"SongChartTable":[{"songInfoId":7},{"songInfoId":"x"}]}""", VayServerEndpoint.Real);
            // The unreadable second row costs itself and one log line, and row 1 is still taken.
            // Rows are counted from 1.
            Assert.Contains("row 2, songInfoId: \"x\" is no whole number", Assert.Single(log.Lines), StringComparison.Ordinal);
        }

        // An update that lacks the table's name changes nothing, whereas an empty array empties
        // the records.
        songs.OverwriteWithJsonString(8, "{}", VayServerEndpoint.Real);
        Assert.Equal([7], songs.Records.Keys);
        songs.OverwriteWithJsonString(9, """{"SongChartTable":[]}""", VayServerEndpoint.Real);
        Assert.Empty(songs.Records);
    }

    [Theory]
    [InlineData("A/T/B/R", "ATBR")]
    [InlineData("R/", "R")]
    [InlineData("A/ T", "A")]
    [InlineData("r", "")]
    [InlineData("", "")]
    public void A_row_exists_only_in_the_environments_that_it_names(string deployKeys, string where)
    {
        var row = new BoostRateTableRecord { deployKeys = deployKeys };
        VayServerEndpoint[] endpoints = [VayServerEndpoint.Alpha, VayServerEndpoint.Test, VayServerEndpoint.Beta, VayServerEndpoint.Real];
        // Names are compared exactly, so " T" with its space and a small "r" match nothing. The
        // initials of the matching endpoints are joined in the order of the array, which is why
        // the expected string reads "ATBR".
        Assert.Equal(where, string.Concat(endpoints.Where(row.MatchesEndpoint).Select(e => e.ToString()[0])));
        Assert.Equal(where.Contains('A'), row.MatchesEndpoint((VayServerEndpoint)3));
    }

    [Fact]
    public void A_table_file_takes_what_spreadsheets_write()
    {
        // The byte order mark must not become part of the first column's name, and the blank line
        // must not become a row. Inside quotes a comma and a line break belong to the cell, and
        // two quotes stand for one. Empty cells turn into "", false and 0.
        var rows = Parse<SongChartTableRecord>("\uFEFFsongInfoId,difficulty,chartDataAsset,chartLock,playerExpRate\r\n1,Hard,\"a, \"\"b\"\"\nc\",TRUE,1.5\r\n\r\n2,3,,,");
        Assert.Equal(2, rows.Count);
        Assert.Equal((1, ChartPlayer.Difficulty.Hard, "a, \"b\"\nc", true, 1.5), (rows[0].songInfoId, rows[0].difficulty, rows[0].chartDataAsset, rows[0].chartLock, rows[0].playerExpRate));
        Assert.Equal((2, ChartPlayer.Difficulty.VeryHard, "", false, 0.0), (rows[1].songInfoId, rows[1].difficulty, rows[1].chartDataAsset, rows[1].chartLock, rows[1].playerExpRate));
        // Without a deployKeys column a row belongs to Real, unlike a row whose deployKeys are
        // empty.
        Assert.True(rows[0].MatchesEndpoint(VayServerEndpoint.Real));
    }

    [Fact]
    public void A_bad_row_is_left_out_and_the_others_stay()
    {
        var rows = Parse<SongChartTableRecord>("difficulty,songInfoId,colour\nHrad,1,red\nHard,2,red\nHard,x,red\nHard,3\n");
        Assert.Equal([2, 3], rows.Select(r => r.songInfoId));
        // The quote before 1 does not swallow the 2 below it. The lines with stray quotes are
        // dropped and the plain one between them stays.
        Assert.Equal(2, Assert.Single(Parse<SongChartTableRecord>("songInfoId\n\"1\n2\n\"3\" and more")).songInfoId);
        Assert.Throws<FormatException>(() => Parse<SongChartTableRecord>(""));
    }

    /// <summary>The text would end at its comma, and nobody would notice.</summary>
    [Theory]
    [InlineData("1,Hello, you", true)]
    [InlineData("1,\"Hello, you\"", false)]
    [InlineData("1,Hello,,", false)]
    public void A_text_with_a_comma_outside_quotes_is_named(string row, bool isNamed)
    {
        using var log = new LogRecorder();
        // The row is kept in each case. Only " you", a filled cell behind the last column, is
        // told; empty cells there are not.
        Assert.Single(Parse<SongChartTableRecord>($"songInfoId,chartDataAsset\n{row}"));
        Assert.Equal(isNamed, log.Lines.Any(line => line.Contains("line 2", StringComparison.Ordinal)));
    }

    [Theory]
    [InlineData("2022-04-01 12:00:00", "2022-04-01T03:00:00Z")]
    [InlineData("2022-04-01", "2022-03-31T15:00:00Z")]
    [InlineData("2022-04-01T12:00:00+01:00", "2022-04-01T03:00:00Z")]
    [InlineData("2022/04/01", null)]
    [InlineData("0001-01-01", null)]
    [InlineData("", null)]
    public void Dates_are_clock_times_of_the_games_zone(string text, string? moment)
    {
        // The 9 is the zone's offset in hours: 12:00 becomes 03:00 UTC, and a bare date is
        // midnight, 15:00 UTC of the day before. An offset in the text is ignored, so "+01:00"
        // changes nothing. MinValue stands for no date.
        var date = TimeUtils.ParseToDateTime(text, 9);
        Assert.Equal(moment is null ? DateTimeOffset.MinValue : DateTimeOffset.Parse(moment), date);
        Assert.Equal(moment is not null, TimeUtils.IsValid(date));
    }

    [Theory]
    [InlineData("Easy, Hard", true, 2)]
    [InlineData("Easy,,Hard", false, 0)]
    [InlineData("Easy,2", false, 0)]
    [InlineData("easy", false, 0)]
    [InlineData("", false, 0)]
    public void One_bad_piece_empties_a_list(string text, bool isRead, int count)
    {
        // Spaces around a name are allowed, but numbers, other casing and empty pieces are not.
        // After a failure the list is empty and not null, without the pieces read before the bad
        // one.
        Assert.Equal(isRead, MasterUtils.TryDeserializeEnumSerial<ChartPlayer.Difficulty>(text, ',', out var values));
        Assert.Equal(count, values.Count);
    }
}
