/*
 * Damages copies of the shipped tables and checks that the log or TableCheck names the file, line
 * and column of the damage. The constructor registers the shipped files and creates a manager. A
 * test then writes changed copies to its own temporary folder, adds that folder so that its files
 * replace the shipped ones, loads, and calls TableCheck.Report while a LogRecorder listens. The
 * later tests need no changed files: they cover dates, where an ambiguous one is read only if the
 * other dates of the file settle the order of day and month, as well as empty cells and texts with
 * places that do not fit.
 */
using ExcelAsset;
using R3;
using Tempolane.Engine;
using Vay;

namespace Tempolane.Tests.Master;

/// <summary>What whoever edits a table is told.</summary>
public sealed class TableSlipTests : IDisposable
{
    /// <summary>
    /// Each test instance gets a folder of its own, so copies left by one test cannot replace
    /// tables in another.
    /// </summary>
    private readonly string _folder = Directory.CreateTempSubdirectory("tables").FullName;
    private readonly SceneObject _object;

    public TableSlipTests()
    {
        Loop.Reset();
        // The shipped files must be registered first: the tests read them as the source of their
        // copies, and tables without a copy are loaded from them.
        GameFiles.Add();
        _object = new SceneObject("Masters");
        _object.Add<MasterManager>();
    }

    public void Dispose()
    {
        // The folder is taken out of Assets before it is deleted, so that no look-up leads to
        // files that are gone.
        Assets.RemoveFolder(_folder);
        Directory.Delete(_folder, recursive: true);
        _object.Destroy();
        Loop.Current.RunFrame(0.01);
    }

    /// <summary>Each changes one place of a shipped file, as an editor or a spreadsheet would.</summary>
    [Theory]
    [InlineData("SongChartTable", "100100,Hard,", "100100,Hrad,", "SongChartTable.csv, line 4, difficulty: \"Hrad\" is none of Easy, Normal, Hard, ")]
    [InlineData("SongChartTable", "Hard,8,", "Hard,9.5,", "SongChartTable.csv, line 4, songLevel: \"9.5\" is no whole number")]
    [InlineData("SongChartTable", "100100,Easy,", "100100,Easy,,", "SongChartTable.csv, line 2, playerExpRate: \"0.8\" and what follows stand behind the last column")]
    [InlineData("SongChartTable", ",1,0.8\n", ",1\n", "SongChartTable.csv, line 2, playerExpRate: the row ends before this column")]
    [InlineData("SongChartTable", "songLevel", "songLevle", "SongChartTable.csv, line 1, songLevle: the game knows no such column")]
    [InlineData("SongStageTable", "heroInfoId2", "heroInfoId1", "SongStageTable.csv, line 1, heroInfoId1: two columns have this name")]
    [InlineData("CommonIntInfoTable", "commonIntInfoId,value\n", "", "The table CommonIntInfoTable cannot be read: the first line must name its columns")]
    [InlineData("HeroInfoTable", "heroInfoId,", "heroId,", "The table HeroInfoTable cannot be read: no column holds the keys")]
    [InlineData("TextUiTable", "TXT_UI@CardList_Collected,", "TXT_UI@CardList_Colected,", "ZRNCardList.scene.xml, line 15: there is no text \"TXT_UI@CardList_Collected\"")]
    [InlineData("DatetimeInfoTable", "2020-01-01 00:00:00", "2/1/2020 0:00", "DatetimeInfoTable.csv, line 2, startDt: \"2/1/2020 0:00\" is no date, or could be two")]
    [InlineData("CommonIntInfoTable", ",", ";", "The table CommonIntInfoTable cannot be read: commas must separate its cells")]
    [InlineData("TextCardTable", "note earns {2}", "note earns {2", "TextCardTable.csv, line 76, textJa: the braces do not fit together")]
    [InlineData("TextCardTable", "note earns {2}", "note earns {7}", "SkillTypeTable.csv, line 2, skillDescriptionTextId: TXT_CARD@SkillDescription_1 has a place above {6}")]
    [InlineData("SkillParameterTable", "\n1001,", "\n999,", "SkillInfoTable.csv, line 2, skillInfoId: there is no row 1001 in SkillParameterTable.csv")]
    [InlineData("SkillInfoTable", "\n1002,1\n", "\n1002,77\n", "SkillInfoTable.csv, line 3, skillTypeId: there is no row 77 in SkillTypeTable.csv")]
    [InlineData("SkillParameterTable", "\"4,1\"", "\"4,blue\"", "conditionParamAttributeColor1: \"4,blue\" is no list of numbers")]
    [InlineData("SkillParameterTable", "\n1001,,,,", "\n1001,,,Flik,", "SkillParameterTable.csv, line 2, conditionParamNoteType1: \"Flik\" is no list of Invalid, Tap")]
    [InlineData("SongStageTable", "Song_100100_Motion", "", "SongStageTable.csv, line 2, motionTimelinAsset: the song's show has no file here")]
    [InlineData("SongStageTable", "Song_100100_Motion", "Song_100100_Moton", "SongStageTable.csv, line 2, motionTimelinAsset: there is no file Song_100100_Moton.xml")]
    [InlineData("SongSoundTable", "\n100100,", "\n99,", "SongInfoTable.csv, line 2, songInfoId: there is no row 100100 in SongSoundTable.csv")]
    [InlineData("ScoreRankBorderTable", "\n1001000,2,", "\n1001000,7,", "ScoreRankBorderTable.csv, line 6, scoreRankId: 1001000 has no row for 2")]
    [InlineData("IngameConfigTable", "\n1,", "\n2,", "IngameConfigTable.csv: there is no row 1, which the game asks for")]
    [InlineData("StoryGroupTable", "\n3,", "\n4,", "StoryInfoTable.csv, line 4, storyGroupId: there is no row 3 in StoryGroupTable.csv")]
    [InlineData("StoryGroupTable", "\n3,", "\n2,", "StoryGroupTable.csv, line 4, storyGroupId: line 3 has the same keys already")]
    [InlineData("PlayerExpTable", "MoneyFree,0,30", "Card,5,30", "omId: there is no row 5 in CardInfoTable.csv")]
    [InlineData("SongSoundTable", "Song_100100,Song_100100,", "Song_100100,,", "SongSoundTable.csv, line 2, musicCueId: this must not be empty")]
    [InlineData("SongStageTable", "Song_100100_Items,1,1,5,1,5,", "Song_100100_Items,1,1,5,1,1,", "SongStageTable.csv, line 2, heroInfoId2: hero 1 dances in this song already")]
    [InlineData("SongStageTable", "Song_100100_Items,1,1,", "Song_100100_Items,1,9,", "SongStageTable.csv, line 2, defaultCostumeId1: hero 1 has no costume 9")]
    [InlineData("SongStageTable", "\n100100,VayStg101_d,", "\n100100,,", "SongStageTable.csv, line 2, stageAsset: the song has no stage")]
    [InlineData("HeroInfoTable", ",V_Hero_01,", ",V_Hero_O1,", "HeroInfoTable.csv, line 2, voiceBank: there is no file V_Hero_O1.bank.xml")]
    [InlineData("AvPartsInfoTable", ",AvFace_01,", ",AvFace_O1,", "AvPartsInfoTable.csv, line 2, imageAsset1: there is no file of the name \"AvFace_O1\"")]
    [InlineData("MissionInfoTable", "LiveSongCount,100100,", "LiveSongCount,100101,", "taskValue1: there is no row 100101 in SongInfoTable.csv")]
    [InlineData("DatetimeInfoTable", "2020-01-01 00:00:00,3000", "2020-01-01 00:00:00,2019", "DatetimeInfoTable.csv, line 2, endDt: this is not after the start")]
    [InlineData("TextSongTable", ",The Lamplighters", ",\"The\" Lamplighters", "TextSongTable.csv, line 3, textJa: the quotes of \"The\" Lamplighters do not fit together")]
    [InlineData("SongChart2DTable", "\n100100,Hard,", "\n100099,Hard,", "SongChart2DTable.csv, line 8, difficulty: 100100 has no row for Hard")]
    [InlineData("SkillParameterTable", "\n1028,10,,", "\n1028,,10,", "SkillParameterTable.csv, line 29, conditionParamInt1: skills of the kind 5 need a value here")]
    [InlineData("MissionInfoTable", "LiveCount,,,,1,MoneyFree", "LiveCount,,,,,MoneyFree", "MissionInfoTable.csv, line 2, taskClearValue: this must not be empty")]
    [InlineData("MissionInfoTable", "1001,0,,100001,", "1001,0,,,", "MissionInfoTable.csv, line 2, datetimeInfoId: this must not be empty")]
    [InlineData("CardInfoTable", ",datetimeInfoId", ",", "CardInfoTable.csv, line 2, datetimeInfoId: this must not be empty, as in 29 more rows")]
    [InlineData("TextUiTable", "HeroMedal_10_Explain", "HeroMedal_11_Explain", "ItemInfoTable.csv, line 35, imageAsset: there is no text \"TXT_UI@HeroMedal_10_Explain\"")]
    [InlineData("CardImageVoiceTable", "\n1004,2,", "\n1004,3,", "CardInfoTable.csv, line 5, cardRarityId: a card of this rarity needs the row 1004,2 in CardImageVoiceTable.csv")]
    [InlineData("EventThemeTable", "EventName_1,", "EventName_9,", "EventThemeTable.csv, line 3, eventNameTextId: there is no text \"TXT_GEN@EventName_9\"")]
    [InlineData("GachaLotCardRateTable", "\n1,1001,", "\n1,999,", "GachaLotCardRateTable.csv, line 2, cardInfoId: there is no row 999 in CardInfoTable.csv")]
    [InlineData("StoryInfoTable", "\n301,", "\n302,", "StoryInfoTable.csv, line 4, storyInfoId: there is no file 302.story")]
    public void A_slip_is_told_with_its_place(string table, string old, string slip, string told)
    {
        var text = File.ReadAllText(Assets.FindFile(table + ".csv")!);
        // If a shipped table changes and the old piece vanishes, the test stops here with a clear
        // reason, before IndexOf could return -1 and break the slicing.
        Assert.Contains(old, text, StringComparison.Ordinal);
        var place = text.IndexOf(old, StringComparison.Ordinal);
        // An old piece of one character is replaced throughout, which turns all commas of a table
        // into semicolons. A longer one is replaced at its first occurrence alone: of all rows
        // with "Hard,8," just the topmost gets "Hard,9.5,".
        File.WriteAllText(Path.Combine(_folder, table + ".csv"), old.Length == 1 ? text.Replace(old, slip) : text[..place] + slip + text[(place + old.Length)..]);
        // The copy has the same name as the shipped file, and replaces makes it win. It must be in
        // place before the load below.
        Assets.AddFolder(_folder, replaces: true);

        // One recorder spans both steps, since some slips are told while a table is read and
        // others only when TableCheck compares tables with each other.
        using var log = new LogRecorder();
        RunFrames.UntilEnded(MasterManager.LoadMastersFromLocal().LastAsync());
        TableCheck.Report();
        // One matching line is enough. A slip may bring further messages, for instance from rows
        // that refer to a row it removed.
        Assert.Contains(log.Lines, line => line.Contains(told, StringComparison.Ordinal));
    }

    /// <summary>What cannot be read is told once; what refers to it can't be judged.</summary>
    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void A_table_that_cannot_be_read_brings_no_faults_in_others(bool isEmpty)
    {
        // The manager's list gives the names of the tables and is also what FindFaults checks. No
        // load happens here, so the faults come from TableCheck alone.
        var masters = MasterManager.Instance!.MasterProperties;
        var faults = new List<string>();
        foreach (var name in masters.Select(master => master.TableEAName))
        {
            var file = Path.Combine(_folder, name + ".csv");
            // A table becomes unreadable in one of two ways: as an empty file, or with semicolons
            // where commas belong. FindFile reaches the shipped file here, because the folder was
            // removed at the end of the round before.
            File.WriteAllText(file, isEmpty ? "" : File.ReadAllText(Assets.FindFile(name + ".csv")!).Replace(',', ';'));
            Assets.AddFolder(_folder, replaces: true);
            // The prefix names the broken table, as the fault itself names another one that refers
            // to it. For a broken SkillTypeTable, say, the rows of SkillInfoTable must not be
            // blamed for ids that nobody can look up.
            faults.AddRange(TableCheck.FindFaults(masters).Select(fault => $"without {name}: {fault}"));
            // Folder and file go away after each round, so exactly one table is broken at a time.
            Assets.RemoveFolder(_folder);
            File.Delete(file);
        }

        Assert.Empty(faults);
    }

    /// <summary>One word of each column gets a letter too many, a column of all tables at a time. Free text and addresses on a server cannot be checked.</summary>
    [Fact]
    public void A_typo_in_any_word_of_any_table_is_told()
    {
        // These columns hold names, free text and addresses, where an extra letter cannot be told
        // from a right value. A new column of that sort has to be added here, or the test will
        // report it as untold.
        string[] free = ["name", "avBirthday", "selfMessage", "bannerUrl", "bannerActionParam", "videoCommonUrlInfoId", "infoCommonUrlInfoId"];
        // The shipped lines are read once, before the first changed copy hides them. Text tables
        // are left out, since their cells are free text.
        var tables = MasterManager.Instance!.MasterProperties.Select(master => master.TableEAName).Where(name => !name.StartsWith("Text", StringComparison.Ordinal))
            .ToDictionary(name => name, name => File.ReadAllLines(Assets.FindFile(name + ".csv")!));
        var untold = new List<string>();
        // Column 0 is skipped. The widest table sets the number of rounds, and narrower ones
        // simply have nothing to change in the later rounds. One slip per table and round lets a
        // single load test many tables.
        for (var place = 1; place < tables.Values.Max(lines => lines[0].Split(',').Length); place++)
        {
            var slips = new List<string>();
            foreach (var (name, lines) in tables)
            {
                var columns = lines[0].Split(',');
                // A copy is changed, so the next round starts from the shipped lines again and
                // carries no earlier slip.
                var changed = (string[])lines.Clone();
                // The search starts at 1 to pass the heading. Rows are split at plain commas, so
                // one with a comma inside quotes gets more pieces than there are columns and is
                // passed over. A cell without letters does not qualify either. If no row fits, the
                // result is -1 and the table stays unchanged in this round.
                var line = Array.FindIndex(lines, 1, row => row.Split(',') is var cells && cells.Length == columns.Length && place < cells.Length && cells[place].Any(char.IsLetter));
                if (line > 0 && !free.Contains(columns[place]))
                {
                    var cells = lines[line].Split(',');
                    // The letter goes behind the last slash, so that the file name and not its
                    // folder is wrong: "a/b" becomes "a/xb". Without a slash LastIndexOf gives -1
                    // and the letter goes to the front, as in "xHard".
                    cells[place] = cells[place].Insert(cells[place].LastIndexOf('/') + 1, "x");
                    changed[line] = string.Join(',', cells);
                    slips.Add($"{name}.csv, line {line + 1}, {columns[place]}: ");
                }

                // Tables without a slip are written too, which overwrites the damaged copy of the
                // round before.
                File.WriteAllLines(Path.Combine(_folder, name + ".csv"), changed);
            }

            Assets.AddFolder(_folder, replaces: true);
            // A new recorder for each round keeps a message of an earlier round from counting for
            // this one.
            using var log = new LogRecorder();
            RunFrames.UntilEnded(MasterManager.LoadMastersFromLocal().LastAsync());
            TableCheck.Report();
            // Slips that no line mentions are gathered over all rounds, so one run lists every
            // column that goes unchecked.
            untold.AddRange(slips.Where(slip => !log.Lines.Any(line => line.Contains(slip, StringComparison.Ordinal))));
        }

        Assert.Empty(untold);
    }

    /// <summary>Spreadsheets write dates as is usual where they run, and all dates of a file alike.</summary>
    [Theory]
    [InlineData("2026-12-24 18:00:00", "", "2026-12-24 18:00:00")]
    [InlineData("1/1/2020 00:00", "", "2020-01-01 00:00:00")]
    [InlineData("1/1/3000 0:00", "", "3000-01-01 00:00:00")]
    [InlineData("12/24/2026 6:00 PM", "", "2026-12-24 18:00:00")]
    [InlineData("24/12/2026 18:00:00", "", "2026-12-24 18:00:00")]
    [InlineData("24.12.2026 18:00", "", "2026-12-24 18:00:00")]
    [InlineData("1.2.2026", "", "2026-02-01 00:00:00")]
    [InlineData("2026/2/1 9:30", "", "2026-02-01 09:30:00")]
    [InlineData("1/2/2026", "", null)]
    [InlineData("1/2/2026", "12/31/2035 15:00", "2026-01-02 00:00:00")]
    [InlineData("1/2/2026", "31/12/2035 15:00", "2026-02-01 00:00:00")]
    [InlineData("1/2/2026", "31/12/2035, 12/31/2035", null)]
    [InlineData("1/2/26", "31/12/35", null)]
    [InlineData("31/31/2026", "", null)]
    [InlineData("46000", "", null)]
    [InlineData("soon", "", null)]
    public void A_date_is_read_when_it_can_only_be_one(string written, string others, string? date) => Assert.Equal(date, new TableDates(others).Read(written));

    /// <summary>A table without a word for a date must not empty the game.</summary>
    [Fact]
    public void What_has_no_readable_dates_is_there_without_a_limit()
    {
        using var log = new LogRecorder();
        var rows = TableFile.Parse<DatetimeInfoTableRecord>("Test", "datetimeInfoId,startDt,endDt\n1,soon,later\n,,\n");
        // An unreadable start becomes empty and an unreadable end becomes the year 3000, so the
        // row stays and holds without a limit. The row of commas alone is dropped in silence: the
        // two log lines belong to "soon" and "later".
        Assert.Equal((1, "", "3000-01-01"), (Assert.Single(rows).datetimeInfoId, rows[0].startDt, rows[0].endDt));
        Assert.Equal(2, log.Lines.Count);
    }

    [Fact]
    public void Empty_columns_and_rows_of_a_spreadsheet_are_nothing_to_tell()
    {
        using var log = new LogRecorder();
        // Spreadsheets may save unused columns and rows as bare commas. Extra columns without a
        // name are fine as long as their cells are empty too, and the last row does not count as a
        // record.
        Assert.Single(TableFile.Parse<DatetimeInfoTableRecord>("Test", "datetimeInfoId,startDt,endDt,,\n1,2020-01-01,2021-01-01,,\n,,,,\n"));
        Assert.Empty(log.Lines);
    }

    /// <summary>
    /// With the arguments 1 and 2 there are places {0} and {1}. A place {2} or an open brace leaves
    /// the whole text unfilled, even its good places, where string.Format would throw a
    /// FormatException.
    /// </summary>
    [Theory]
    [InlineData("{0} of {1}", "1 of 2")]
    [InlineData("{0} of {2}", "{0} of {2}")]
    [InlineData("{0} of {1", "{0} of {1")]
    public void A_text_whose_places_do_not_fit_is_shown_as_it_is(string text, string shown) => Assert.Equal(shown, TextFormat.Fill(text, 1, 2));
}
