using System.Collections;
using System.Reflection;
using System.Text.RegularExpressions;
using System.Xml.Linq;
using ExcelAsset;
using R3;
using Tempolane.Engine;
using Vay;
using Xunit;

namespace Tempolane.Tests.Master;

/// <summary>Walks through everything that the game ships with and names what is referred to and does not exist.</summary>
public sealed partial class StarterWorldTests : IDisposable
{
    /// <summary>Where a number in a column of this name leads. What comes first in the list counts.</summary>
    private static readonly (string Column, string Table)[] References =
    [
        (@"^heroInfoId\d?$|^targetHeroInfoId$|^haveHeroId$", "HeroInfoTable"),
        (@"^cardInfoId\d?$", "CardInfoTable"),
        (@"^songInfoId$", "SongInfoTable"),
        (@"[dD]atetime(Info)?Id$", "DatetimeInfoTable"),
        (@"^cardRarityId$", "CardRarityTable"),
        (@"^(song)?[aA]ttributeColorId$", "AttributeColorTable"),
        (@"^cardParameterSetId$", "CardParameterSetTable"),
        (@"^cardPowerRateId$", "CardParameterRateTable"),
        (@"^cardLevelUpId$", "CardLevelUpTable"),
        (@"^cardLimitBreakLevelId$", "CardLimitBreakLevelTable"),
        (@"^cardMotifId$", "CardMotifTable"),
        (@"^skillId$|^skillInfoId$", "SkillInfoTable"),
        (@"^skillTypeId$", "SkillTypeTable"),
        (@"[iI]tem(Frame)?InfoId\d?$|^ItemFrameInfoId$", "ItemInfoTable"),
        (@"^noteBonusInfoId$", "NoteBonusInfoTable"),
        (@"^noteBorderId$|^abilityParamBorderId\d$", "NoteBorderTable"),
        (@"^comboBonusId$", "ComboBonusTable"),
        (@"^scoreRateId$", "ScoreRateTable"),
        (@"^scoreRankBorderId$", "ScoreRankBorderTable"),
        (@"^scoreRankId$", "ScoreRankTable"),
        (@"AvPartsInfoId\d?$|^avPartsInfoId$", "AvPartsInfoTable"),
        (@"^avBrandInfoId$", "AvBrandInfoTable"),
        (@"^avSetInfoId$", "AvSetInfoTable"),
        (@"LabelInfoId$", "ProfileLabelInfoTable"),
        (@"^profileLabelGroup$", "ProfileLabelGroupTable"),
        (@"^storyGroupId$", "StoryGroupTable"),
        (@"[sS]toryInfoId$", "StoryInfoTable"),
        (@"[bB]annerInfoId$", "BannerTable"),
        (@"^gachaCostId$", "GachaCostTable"),
        (@"^goodsGroupId$", "StoreGetItemTable"),
        (@"^conditionId$", "ReactionConditionTable"),
    ];

    /// <summary>What a column names beside pictures, and the end of its file.</summary>
    private static readonly Dictionary<string, string> Files = new()
    {
        ["chartDataAsset"] = ".notes",
        ["cameraDataAsset"] = ".lanes",
        ["tempoCodeAsset"] = ".tempo",
        ["cueSheet"] = ".bank.xml",
        ["lyricsVoiceCueSheet"] = ".bank.xml",
    };

    private readonly List<string> _faults = [];
    private readonly HashSet<string> _cues = Directory.EnumerateFiles(AssetFolder.Find(), "*.bank.xml", SearchOption.AllDirectories)
        .SelectMany(path => XDocument.Load(path).Descendants("Cue"))
        .Select(cue => cue.Attribute("name")!.Value)
        .ToHashSet();
    private readonly SceneObject _object;

    public StarterWorldTests()
    {
        Loop.Reset();
        GameFiles.Add();
        _object = new SceneObject("Masters");
        _object.Add<MasterManager>();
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
        var tables = MasterManager.Instance!.MasterProperties.ToDictionary(master => master.TableEAName, RowsOf);
        var keys = tables.ToDictionary(table => table.Key, table => table.Value.Select(row => KeyOf(row, 1)).ToHashSet());
        foreach (var (table, rows) in tables)
        {
            foreach (var row in rows)
            {
                foreach (var column in row.GetType().GetFields())
                {
                    Check($"{table} {KeyOf(row, 1)}", column.Name, column.GetValue(row)!, keys);
                }

                CheckRewards($"{table} {KeyOf(row, 1)}", row, keys);
            }

            CheckOrder(table, rows);
        }

        // The opening has no group record on purpose: that keeps it out of the story list.
        _faults.Remove("StoryInfoTable 99901: there is no storyGroupId 99901");
        Assert.True(_faults.Count == 0, string.Join("\n", _faults));
    }

    /// <summary>A heading of the label list with nothing below it looks like a fault.</summary>
    [Fact]
    public void Every_kind_of_label_has_some_for_everybody_and_all_others_can_be_earned()
    {
        var rewards = MasterManager.Instance!.MasterProperties.SelectMany(RowsOf)
            .SelectMany(row => row.GetType().GetFields().Where(field => field.GetValue(row) is PBCommonObject.ComIdType.ProfLabel)
                .Select(kind => (int)row.GetType().GetField(kind.Name.Replace("omIdType", "omId"))!.GetValue(row)!)).ToHashSet();
        var labels = MasterManager.ProfileLabelInfoMaster.Records.Values;
        Assert.Equal(Enum.GetValues<ProfileLabelCategory>(), labels.Where(label => label.IsDefaultLabel).Select(label => label.Category).Distinct().Order());
        Assert.Empty(labels.Where(label => !label.IsDefaultLabel && !rewards.Contains(label.Id)).Select(label => label.Id));
    }

    /// <summary>An id whose end is filled in at run time cannot be looked up here.</summary>
    [Fact]
    public void Every_text_that_code_and_scenes_name_exists()
    {
        var repository = Directory.GetParent(AssetFolder.Find())!.FullName;
        var files = Directory.EnumerateFiles(Path.Combine(repository, "src"), "*.cs", SearchOption.AllDirectories)
            .Where(path => !path.Contains($"{Path.DirectorySeparatorChar}obj{Path.DirectorySeparatorChar}"))
            .Concat(Directory.EnumerateFiles(AssetFolder.Find(), "*.xml", SearchOption.AllDirectories));
        foreach (var path in files)
        {
            foreach (Match id in WrittenTextId().Matches(File.ReadAllText(path)))
            {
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
        var wordings = Directory.EnumerateFiles(game, "*.cs", SearchOption.AllDirectories)
            .Where(path => !path.Split(Path.DirectorySeparatorChar).Intersect(["obj", "Tools", "Gallery", "Unused"]).Any() && !path.EndsWith("IngameDebugManager.cs", StringComparison.Ordinal))
            .SelectMany(File.ReadLines).Where(line => !line.Contains("throw new"))
            .SelectMany(line => JapaneseWording().Matches(line)).Select(match => match.Groups[1].Value)
            .Where(wording => wording != ZRNStoryTextManager.PlayerNamePlaceholder).ToList();
        Assert.NotEmpty(wordings);
        Assert.DoesNotContain(wordings, wording => MasterManager.GetFixedText(wording, "?") == wording.Replace("{0}", "?"));
    }

    [Fact]
    public void No_scene_shows_a_text_whose_places_nobody_fills()
    {
        foreach (var path in Directory.EnumerateFiles(AssetFolder.Find(), "*.xml", SearchOption.AllDirectories))
        {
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
            _faults.AddRange(lines.Where(line => line.Count('"') % 2 == 1).Select(line => $"{name}: a cell spans lines at {line}"));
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
        for (var difficulty = Difficulty.Easy; difficulty <= Difficulty.ExtraPlus; difficulty++)
        {
            foreach (var window in windows[difficulty].Values)
            {
                Assert.True(0 < window.Perfect && window.Perfect < window.Great && window.Great < window.Good && window.Good < window.Miss);
            }

            Assert.Equal(2, windows[difficulty].Count);
        }

        Assert.All(MasterManager.SongChart2DMaster.Records.Values.SelectMany(charts => charts.Values), chart =>
            Assert.Equal(MasterManager.ScoreRankMaster.Records.Keys, MasterManager.ScoreRankBorderMaster.Records[chart.ScoreRankBorderId].Keys));
        Assert.All(MasterManager.SongInfoMaster.Records.Keys, song => Assert.NotNull(MasterManager.SongSoundMaster.GetRecord(song, SongSoundMaster.DefaultVocalIndex)));
        Assert.All(MasterManager.CardInfoMaster.Records.Values, card =>
        {
            Assert.DoesNotContain("TXT_", MasterManager.SkillInfoMaster.GetSkillDescriptionText(card.SkillId, 1));
            Assert.True(MasterManager.CardImageVoiceMaster.Records[card.Id].ContainsKey(1));
        });
        Assert.Distinct(Enum.GetValues<PBCommon.NoteBonusType>().Select(SkillParameterMasterRecord.GetNoteTypeName));
        Assert.Equal(Enumerable.Range(1, MasterManager.PlayerExpMaster.Records.Count), MasterManager.PlayerExpMaster.Records.Keys);
        for (var category = 1; category <= 5; category++)
        {
            Assert.NotNull(MasterManager.FindDefaultErrorCodeRecord(category));
        }
    }

    /// <summary>The rows as they stand in the file: records no longer know all columns.</summary>
    private static List<VayTableRecordBase> RowsOf(IMaster master)
    {
        var type = master.GetType();
        while (!type.IsGenericType || type.GetGenericTypeDefinition() != typeof(MasterBase<,,>))
        {
            type = type.BaseType!;
        }

        var types = type.GetGenericArguments();
        var read = typeof(TableFile).GetMethod(nameof(TableFile.Read), BindingFlags.Static | BindingFlags.Public)!.MakeGenericMethod(types[1], types[2]);
        var table = read.Invoke(null, [master.TableEAName]);
        return table is null ? [] : ((IEnumerable)table.GetType().GetProperty("Records")!.GetValue(table)!).Cast<VayTableRecordBase>().ToList();
    }

    private static bool Exists(string picture) => Assets.FindFile(picture + ".svg") is not null || Assets.FindFile(picture + ".png") is not null;

    private static object? KeyOf(object row, int number) => row.GetType().GetProperty($"Key{number}")?.GetValue(row);

    private void Check(string row, string column, object value, Dictionary<string, HashSet<object?>> keys)
    {
        if (value is string text)
        {
            if (TextId().IsMatch(text) ? MasterManager.GetText(text) == text : text != "" && column.EndsWith("TextId", StringComparison.Ordinal))
            {
                _faults.Add($"{row}: there is no text \"{text}\" ({column})");
            }
            else if (text != "" && Picture().IsMatch(column) && !Exists(column == "standingImageAssetName" ? text + "_L" : text))
            {
                _faults.Add($"{row}: there is no picture \"{text}\" ({column})");
            }
            else if (text != "" && Files.TryGetValue(column, out var ending) && Assets.FindFile(text + ending) is null)
            {
                _faults.Add($"{row}: there is no file \"{text}{ending}\" ({column})");
            }
            else if (text != "" && column.EndsWith("CueId", StringComparison.Ordinal) && !_cues.Contains(text))
            {
                _faults.Add($"{row}: there is no sound \"{text}\" ({column})");
            }
        }
        else if (value is int id and > 0 && TableOf(row, column) is { } target && !keys[target].Contains(id))
        {
            _faults.Add($"{row}: there is no {column} {id}");
        }
    }

    /// <summary>Rewards name their kind in one column and the id in the next.</summary>
    private void CheckRewards(string row, object values, Dictionary<string, HashSet<object?>> keys)
    {
        foreach (var kind in values.GetType().GetFields().Where(field => field.FieldType == typeof(PBCommonObject.ComIdType)))
        {
            var id = (int)values.GetType().GetField(kind.Name.Replace("omIdType", "omId"))!.GetValue(values)!;
            var table = kind.GetValue(values) switch
            {
                PBCommonObject.ComIdType.Card => "CardInfoTable",
                PBCommonObject.ComIdType.Item => "ItemInfoTable",
                PBCommonObject.ComIdType.Song => "SongInfoTable",
                PBCommonObject.ComIdType.AvatarParts => "AvPartsInfoTable",
                PBCommonObject.ComIdType.Story => "StoryInfoTable",
                PBCommonObject.ComIdType.Note => "NotePatternTable",
                PBCommonObject.ComIdType.ProfLabel => "ProfileLabelInfoTable",
                PBCommonObject.ComIdType.AvatarSet => "AvSetInfoTable",
                _ => null,
            };
            if (table is not null && !keys[table].Contains(id))
            {
                _faults.Add($"{row}: there is no reward {kind.GetValue(values)} {id}");
            }
        }
    }

    /// <summary>The tables of sub characters have the heroes' columns.</summary>
    private static string? TableOf(string row, string column) =>
        row.StartsWith("Sub", StringComparison.Ordinal) && column == "heroInfoId" ? "SubCharacterInfoTable" : References.FirstOrDefault(r => Regex.IsMatch(column, r.Column)).Table;

    /// <summary>Nothing sorts rows at run time, and a sorted file shows small changes as small differences.</summary>
    private void CheckOrder(string table, List<VayTableRecordBase> rows)
    {
        for (var i = 1; i < rows.Count; i++)
        {
            var order = 0;
            for (var key = 1; order == 0 && KeyOf(rows[i], key) is { } value; key++)
            {
                order = value is string text ? string.CompareOrdinal((string)KeyOf(rows[i - 1], key)!, text) : Comparer.Default.Compare(KeyOf(rows[i - 1], key), value);
            }

            if (order >= 0)
            {
                _faults.Add($"{table}: {KeyOf(rows[i], 1)} does not come after {KeyOf(rows[i - 1], 1)}");
            }
        }
    }

    /// <summary>The numbered ones of avatar parts are templates.</summary>
    [GeneratedRegex("^(?!imageAsset[1-4]$).*([iI]mage|[iI]con|^story(Group)?Asset)")]
    private static partial Regex Picture();

    [GeneratedRegex("TXT_[A-Z]+@[A-Za-z0-9_-]+(?![A-Za-z0-9_{-])")]
    private static partial Regex WrittenTextId();

    [GeneratedRegex("\"([^\"]*[\\p{IsHiragana}\\p{IsKatakana}\\p{IsCJKUnifiedIdeographs}][^\"]*)\"")]
    private static partial Regex JapaneseWording();

    [GeneratedRegex("\\btextId=\"(TXT_[^\"]+)\"")]
    private static partial Regex ShownTextId();

    [GeneratedRegex("^TXT_[A-Z]+@")]
    private static partial Regex TextId();
}
