/*
 * Loads the shipped tables from their files as the game does and then checks them against each
 * other, against the source code and against the scene files. The constructor does the loading and
 * puts each line logged meanwhile into _faults, so a test that ends by checking that list also
 * fails for a table that did not load cleanly. Tests add their own findings to it and print them
 * all at once. Other tests assert directly on the records. The regular expressions at the end pick
 * text ids and Japanese wordings out of raw files.
 */
using System.Text.RegularExpressions;
using ExcelAsset;
using R3;
using Tempolane.Engine;
using Vay;
using Xunit;

namespace Tempolane.Tests.Master;

/// <summary>Walks through everything that the game ships with and names what is referred to and does not exist.</summary>
public sealed partial class StarterWorldTests : IDisposable
{
    /// <summary>
    /// xUnit builds a new instance for each test, so findings of one test do not reach another.
    /// </summary>
    private readonly List<string> _faults = [];
    private readonly SceneObject _object;

    public StarterWorldTests()
    {
        Loop.Reset();
        // The asset folders must be known before the manager loads from them.
        GameFiles.Add();
        _object = new SceneObject("Masters");
        _object.Add<MasterManager>();
        // Listening has to begin before the load. The recorder ends with the constructor, so its
        // lines are copied into _faults before that.
        using var log = new LogRecorder();
        RunFrames.UntilEnded(MasterManager.LoadMastersFromLocal().LastAsync());
        _faults.AddRange(log.Lines);
    }

    public void Dispose()
    {
        _object.Destroy();
        Loop.Current.RunFrame(0.01);
    }

    [Fact]
    public void Every_table_loads_and_everything_that_a_row_names_exists()
    {
        _faults.AddRange(TableCheck.FindFaults(MasterManager.Instance!.MasterProperties));
        Assert.True(_faults.Count == 0, string.Join("\n", _faults));
    }

    /// <summary>A heading of the label list with nothing below it looks like a fault.</summary>
    [Fact]
    public void Every_kind_of_label_has_some_for_everybody_and_all_others_can_be_earned()
    {
        // A cell that says ProfLabel has its id in a partner column, found by turning "omIdType"
        // into "omId" in the column's name: ComIdType1 leads to ComId1. Leaving out the first
        // letter lets this work for both casings. The set then holds the label ids that some row
        // of some table gives.
        var rewards = MasterManager.Instance!.MasterProperties.Select(TableSheet.Read)
            .SelectMany(sheet => sheet.Rows.SelectMany(row => sheet.Columns.Where((_, i) => row.Cells[i] == nameof(PBCommonObject.ComIdType.ProfLabel))
                .Select(kind => int.Parse(sheet.Cell(row, kind.Replace("omIdType", "omId")))))).ToHashSet();
        var labels = MasterManager.ProfileLabelInfoMaster.Records.Values;
        // Each category needs at least one label that is there from the start. The categories are
        // sorted because the enum's values come in ascending order.
        Assert.Equal(Enum.GetValues<ProfileLabelCategory>(), labels.Where(label => label.IsDefaultLabel).Select(label => label.Category).Distinct().Order());
        Assert.Empty(labels.Where(label => !label.IsDefaultLabel && !rewards.Contains(label.Id)).Select(label => label.Id));
    }

    /// <summary>An id whose end is filled in at run time cannot be looked up here.</summary>
    [Fact]
    public void Every_text_that_code_and_scenes_name_exists()
    {
        var repository = Directory.GetParent(AssetFolder.Find())!.FullName;
        // Files below obj are left out, since they come from the build and not from an author.
        var files = Directory.EnumerateFiles(Path.Combine(repository, "src"), "*.cs", SearchOption.AllDirectories)
            .Where(path => !path.Contains($"{Path.DirectorySeparatorChar}obj{Path.DirectorySeparatorChar}"))
            .Concat(Directory.EnumerateFiles(AssetFolder.Find(), "*.xml", SearchOption.AllDirectories));
        foreach (var path in files)
        {
            foreach (Match id in WrittenTextId().Matches(File.ReadAllText(path)))
            {
                // GetText gives back an id that it does not find, so getting the same string means
                // that the text is missing.
                if (MasterManager.GetText(id.Value) == id.Value)
                {
                    _faults.Add($"{Path.GetFileName(path)}: there is no text \"{id.Value}\"");
                }
            }
        }

        Assert.True(_faults.Count == 0, string.Join("\n", _faults));
    }

    /// <summary>Developers' tools keep theirs, and so does what only a log or a replacement reads.</summary>
    [Fact]
    public void Every_Japanese_wording_that_the_game_shows_has_a_text_in_its_language()
    {
        var game = Path.Combine(Directory.GetParent(AssetFolder.Find())!.FullName, "src", "Game");
        // Source is read line by line, so a line that throws drops out whole. The placeholder for
        // the player's name is replaced at run time and needs no text.
        var wordings = Directory.EnumerateFiles(game, "*.cs", SearchOption.AllDirectories)
            .Where(path => !path.Split(Path.DirectorySeparatorChar).Intersect(["obj", "Tools", "Gallery", "Unused"]).Any() && !path.EndsWith("IngameDebugManager.cs", StringComparison.Ordinal))
            .SelectMany(File.ReadLines).Where(line => !line.Contains("throw new"))
            .SelectMany(line => JapaneseWording().Matches(line)).Select(match => match.Groups[1].Value)
            .Where(wording => wording != ZRNStoryTextManager.PlayerNamePlaceholder).ToList();
        // Without this, a wrong path or a filter that drops everything would let the next check
        // pass on an empty list.
        Assert.NotEmpty(wordings);
        // A wording without an entry comes back with its place filled and is otherwise unchanged,
        // which is what the comparison looks for.
        Assert.DoesNotContain(wordings, wording => MasterManager.GetFixedText(wording, "?") == wording.Replace("{0}", "?"));
    }

    [Fact]
    public void No_scene_shows_a_text_whose_places_nobody_fills()
    {
        foreach (var path in Directory.EnumerateFiles(AssetFolder.Find(), "*.xml", SearchOption.AllDirectories))
        {
            // A scene's textId is shown without arguments, so a place would appear as "{0}" on the
            // screen. The search leaves out the closing brace to find places with a format, such
            // as {0:N0}, too.
            _faults.AddRange(ShownTextId().Matches(File.ReadAllText(path))
                .Select(id => MasterManager.GetText(id.Groups[1].Value))
                .Where(text => text.Contains("{0"))
                .Select(text => $"{Path.GetFileName(path)} shows \"{text}\""));
        }

        Assert.True(_faults.Count == 0, string.Join('\n', _faults));
    }

    /// <summary>A row that is sorted or merged into a cell of several lines would be lost without a word.</summary>
    [Fact]
    public void Every_row_is_one_line_and_no_text_id_is_doubled()
    {
        foreach (var path in Directory.EnumerateFiles(AssetFolder.Find(), "*.csv", SearchOption.AllDirectories))
        {
            var name = Path.GetFileName(path);
            var lines = File.ReadAllLines(path);
            // Quotes come in pairs within a row, even doubled ones inside a cell, so an odd count
            // means that a cell goes on in the next line.
            _faults.AddRange(lines.Where(line => line.Count('"') % 2 == 1).Select(line => $"{name}: a cell spans lines at {line}"));
            // Text tables are compared by their first cell, the id, and the others by whole lines,
            // as their keys may span several columns.
            var keys = name.StartsWith("Text") ? lines.Select(line => line.Split(',')[0]) : lines;
            _faults.AddRange(keys.CountBy(key => key).Where(key => key.Value > 1).Select(key => $"{name}: {key.Key} is doubled"));
        }

        Assert.True(_faults.Count == 0, string.Join('\n', _faults));
    }

    [Fact]
    public void No_name_that_newcomers_are_given_belongs_to_somebody_on_the_square() =>
        Assert.Empty(MasterManager.RandomNameMaster.Records.Select(record => MasterManager.GetText(record.RandomNameTextId))
            .Intersect(MasterManager.RandomAvatarMaster.Records.Values.Select(person => person.Name)));

    [Fact]
    public void A_live_finds_every_row_that_it_insists_on()
    {
        var config = MasterManager.IngameConfigMaster.Records[1];
        var windows = MasterManager.NoteBorderMaster.Records[config.NoteBorderId];
        // The loop steps through the enum's numbers, and the indexers throw if a difficulty has no
        // windows.
        for (var difficulty = Difficulty.Easy; difficulty <= Difficulty.ExtraPlus; difficulty++)
        {
            foreach (var window in windows[difficulty].Values)
            {
                Assert.True(0 < window.Perfect && window.Perfect < window.Great && window.Great < window.Good && window.Good < window.Miss);
            }

            // One set of windows is for the 2D mode and one for the other, by twoDFlag.
            Assert.Equal(2, windows[difficulty].Count);
        }

        // The borders must list the same ranks in the same order as the rank table, for each 2D
        // chart.
        Assert.All(MasterManager.SongChart2DMaster.Records.Values.SelectMany(charts => charts.Values), chart =>
            Assert.Equal(MasterManager.ScoreRankMaster.Records.Keys, MasterManager.ScoreRankBorderMaster.Records[chart.ScoreRankBorderId].Keys));
        Assert.All(MasterManager.SongInfoMaster.Records.Keys, song => Assert.NotNull(MasterManager.SongSoundMaster.GetRecord(song, SongSoundMaster.DefaultVocalIndex)));
        Assert.All(MasterManager.CardInfoMaster.Records.Values, card =>
        {
            // An unfound text comes back as its id, so "TXT_" in a description gives a missing one
            // away.
            Assert.DoesNotContain("TXT_", MasterManager.SkillInfoMaster.GetSkillDescriptionText(card.SkillId, 1));
            Assert.True(MasterManager.CardImageVoiceMaster.Records[card.Id].ContainsKey(1));
        });
        Assert.Distinct(Enum.GetValues<PBCommon.NoteBonusType>().Select(SkillParameterMasterRecord.GetNoteTypeName));
        // Levels must run from 1 without a gap, in order.
        Assert.Equal(Enumerable.Range(1, MasterManager.PlayerExpMaster.Records.Count), MasterManager.PlayerExpMaster.Records.Keys);
        for (var category = 1; category <= 5; category++)
        {
            Assert.NotNull(MasterManager.FindDefaultErrorCodeRecord(category));
        }
    }

    /// <summary>
    /// The lookahead refuses an id that goes on with a brace. It also forbids further id
    /// characters, or the match would simply shrink: "TXT_UI@Rank_{n}" would then yield
    /// "TXT_UI@Rank".
    /// </summary>
    [GeneratedRegex("TXT_[A-Z]+@[A-Za-z0-9_-]+(?![A-Za-z0-9_{-])")]
    private static partial Regex WrittenTextId();

    /// <summary>
    /// Matches a quoted string with at least one kana or Chinese character; group 1 is the wording
    /// without its quotes.
    /// </summary>
    [GeneratedRegex("\"([^\"]*[\\p{IsHiragana}\\p{IsKatakana}\\p{IsCJKUnifiedIdeographs}][^\"]*)\"")]
    private static partial Regex JapaneseWording();

    [GeneratedRegex("\\btextId=\"(TXT_[^\"]+)\"")]
    private static partial Regex ShownTextId();
}
