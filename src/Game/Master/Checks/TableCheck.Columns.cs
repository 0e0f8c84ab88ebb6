/*
 * Chooses the rule by which the cells of a master table's column are checked, as a function that
 * returns a fault text or null. RuleOf tries the cases in a fixed order, from texts, files, sounds
 * and pictures to dates, costumes, ids and text ids, and the first that fits decides, so moving a
 * case can change the rule of a column that fits several. TableOf and KindOf find the table for an
 * id, and the FaultOf methods judge the single cell. _assets and _cues are read once, when the
 * object is made.
 */
using System.Globalization;
using System.Text;
using System.Text.RegularExpressions;
using PBCommon;
using PBCommonMission;
using PBCommonObject;
using Tempolane.Engine;
using Vay.Utils;

namespace Vay;

// What a column refers to follows from its name, as tables and columns are named alike: "heroInfoId2" is a row of HeroInfoTable.
internal sealed partial class TableCheck
{
    private const string Picture = ".svg";

    /// <summary>Columns that are not named after their table.</summary>
    private static readonly Dictionary<string, string> OtherNames = new(StringComparer.OrdinalIgnoreCase)
    {
        ["datetimeId"] = "DatetimeInfoTable",
        ["haveHeroId"] = "HeroInfoTable",
        ["skillId"] = "SkillInfoTable",
        ["cardPowerRateId"] = "CardParameterRateTable",
        ["itemFrameInfoId"] = "ItemInfoTable",
        ["abilityParamBorderId"] = "NoteBorderTable",
        ["mainLabelInfoId"] = "ProfileLabelInfoTable",
        ["subLabelInfoId"] = "ProfileLabelInfoTable",
        ["profileLabelGroup"] = "ProfileLabelGroupTable",
        ["conditionId"] = "ReactionConditionTable",
        ["voicePatternId"] = "HeroVoicePatternTable",
        ["goodsGroupId"] = "StoreGetItemTable",
        ["songPlayRewardGroupId"] = "ScoreRankingPlayRewardTable",
    };

    /// <summary>The files that a column names, by the ends of their names.</summary>
    private static readonly Dictionary<string, string[]> Files = new()
    {
        ["chartDataAsset"] = [".notes"],
        ["cameraDataAsset"] = [".lanes"],
        ["cameraTimelineAseet"] = [".xml"],
        ["tempoCodeAsset"] = [".tempo"],
        ["cueSheet"] = [SoundBank.FileEnding],
        ["lyricsVoiceCueSheet"] = [SoundBank.FileEnding],
        ["voiceBank"] = [SoundBank.FileEnding],
        ["tapReactionVoiceBank"] = [SoundBank.FileEnding],
        ["voiceId"] = [SoundBank.FileEnding],
        ["memberVoiceId"] = [SoundBank.FileEnding],
        ["stageAsset"] = [".scene.xml"],
        ["monitorDataAsset"] = [".xml"],
        ["jacketImageAsset"] = [Picture, "_S" + Picture],
        ["standingImageAssetName"] = ["_L" + Picture],
    };

    /// <summary>The names of all files, without their endings.</summary>
    private readonly HashSet<string> _assets = new(Assets.FilesEndingWith("").Select(static file => file.Split('.')[0]), StringComparer.OrdinalIgnoreCase);

    /// <summary>The file of every sound.</summary>
    private readonly ILookup<string, string> _cues = Assets.FilesEndingWith(SoundBank.FileEnding)
        .SelectMany(name => CueFile().Matches(File.ReadAllText(Assets.FindFile(name)!))).ToLookup(cue => cue.Groups[1].Value, cue => cue.Groups[2].Value);

    /// <summary>What is wrong with a cell of this column, if it is not empty; null for a column without a rule.</summary>
    private Func<TableSheet.Row, string, string?>? RuleOf(TableSheet sheet, string column)
    {
        if (column == "textJa")
        {
            return static (_, text) => FaultOfFormat(text);
        }

        // In its own table the id names a story file. Elsewhere the column falls through to
        // TableOf, which looks for a row of StoryInfoTable.
        if (column == "storyInfoId" && sheet.Name == "StoryInfoTable")
        {
            return static (_, id) => Assets.FindFile(id + ".story") == null ? $"there is no file {id}.story" : null;
        }

        // All endings of a column are needed: a jacket "abc" takes abc.svg and abc_S.svg. Columns
        // known only from ShowColumns take an .xml. The first missing file is told, unless
        // IsLeftOut excuses the row.
        if (Files.TryGetValue(column, out var endings) || ShowColumns.Contains(column))
        {
            return (row, name) => (endings ?? [".xml"]).Select(ending => name + ending).FirstOrDefault(file => Assets.FindFile(file) == null) is { } missing && !IsLeftOut(sheet, row)
                ? $"there is no file {missing}" : null;
        }

        if (CueColumn().IsMatch(column))
        {
            // The sound must be known first, and then each file listed under its name must exist;
            // a name can occur more than once, so the lookup may hold several.
            return (_, cue) => !_cues.Contains(cue) ? $"there is no sound \"{cue}\""
                : _cues[cue].FirstOrDefault(static file => Assets.FindFile(file) == null) is { } missing ? $"there is no file {missing} for the sound \"{cue}\"" : null;
        }

        // Stands before the asset rule, because iconImageAsset fits both and that rule would
        // accept a file of any kind.
        if (PictureColumn().IsMatch(column))
        {
            return static (_, name) => Assets.FindFile(name + Picture) != null || Assets.FindFile(name + ".png") != null ? null : $"there is no picture \"{name}\"";
        }

        if (AssetColumn().IsMatch(column))
        {
            // The ending does not count: "intro" and "intro.xml" both pass if there is an
            // intro.svg, in capitals or not.
            return (_, name) => _assets.Contains(Path.GetFileNameWithoutExtension(name)) ? null : $"there is no file of the name \"{name}\"";
        }

        if (column.EndsWith("PeriodStart", StringComparison.Ordinal) || column.EndsWith("PeriodEnd", StringComparison.Ordinal))
        {
            // The invariant culture reads the month first, so 12/24 passes and 24/12 does not,
            // whatever the machine's language.
            return static (_, date) => DateTime.TryParse(date, CultureInfo.InvariantCulture, out var _) ? null : $"\"{date}\" is neither a day like 12/24 nor a time like 18:00";
        }

        // costumeInfoId2 belongs to the hero in heroInfoId2 if the sheet has that column,
        // otherwise to the one in heroInfoId. The tables that define costumes are left to the
        // later rules.
        if (CostumeColumn().Match(column) is { Success: true, Groups: [_, var place] } && !sheet.Name.EndsWith("CostumeInfoTable", StringComparison.Ordinal))
        {
            var hero = sheet.Columns.Contains("heroInfoId" + place.Value) ? "heroInfoId" + place.Value : "heroInfoId";
            return (row, costume) => FaultOfCostume(sheet.Cell(row, hero), costume);
        }

        var (kindColumn, tableOf) = KindOf(column);
        // Applies only if the sheet has the column that tells the kind. The table is chosen anew
        // for each row, and a kind that leads to no table leaves the id unchecked.
        if (Array.IndexOf(sheet.Columns, kindColumn) is >= 0 and var kind)
        {
            return (row, id) => tableOf(row.Cells[kind]) is { } table ? FaultOfId(table, id) : null;
        }

        // One bad piece would empty the whole list.
        if (column.StartsWith("conditionParamNoteType", StringComparison.Ordinal))
        {
            return static (_, kinds) => MasterUtils.TryDeserializeEnumSerial<NoteBonusType>(kinds, ',', out var _) ? null
                : $"\"{kinds}\" is no list of {string.Join(", ", Enum.GetNames<NoteBonusType>())}";
        }

        if (column.StartsWith("conditionParamAttributeColor", StringComparison.Ordinal))
        {
            // Every number in the list is looked up, and the first without a row is told.
            return (_, colors) => !MasterUtils.TryDeserializeIntSerial(colors, ',', out var ids) ? $"\"{colors}\" is no list of numbers"
                : ids.Exists(id => Lacks("AttributeColorTable", id)) ? NoRow("AttributeColorTable", ids.Find(id => Lacks("AttributeColorTable", id))) : null;
        }

        if (TableOf(sheet, column) is { } target)
        {
            return (_, id) => FaultOfId(target, id);
        }

        // What is left may be a text id. Names that end in TextId must hold a known one; in other
        // columns only a cell with an @ is taken for one. Unless all texts are loaded nothing is
        // told, since a missing text would prove nothing.
        var mustBeText = column.EndsWith("TextId", StringComparison.Ordinal);
        return (_, text) => _hasAllTexts && (mustBeText || text.Contains('@')) && !_texts.ContainsKey(text) ? $"there is no text \"{text}\"" : null;
    }

    /// <summary>The tables of sub characters have the heroes' columns.</summary>
    private string? TableOf(TableSheet sheet, string column)
    {
        // Makes heroInfoId2 into heroInfoId, so that numbered columns share a table.
        var name = column.TrimEnd('0', '1', '2', '3', '4', '5', '6', '7', '8', '9');
        if (sheet.Name.StartsWith("Sub", StringComparison.Ordinal) && name == "heroInfoId")
        {
            return "SubCharacterInfoTable";
        }

        // Fixed names go first. Otherwise a table fits if the column ends in its name with Id or
        // InfoId for Table, so eventInfoId finds EventTable. The longest name wins, being the
        // closest fit. The sheet itself is left out, or its own key would be looked up in itself.
        // If none fits the result is null, and the column is not treated as an id.
        return OtherNames.TryGetValue(name, out var other) ? other : _sheets.Keys
            .Where(table => table != sheet.Name && (name.EndsWith(table.Replace("Table", "Id"), StringComparison.OrdinalIgnoreCase) || name.EndsWith(table.Replace("Table", "InfoId"), StringComparison.OrdinalIgnoreCase)))
            .MaxBy(table => table.Length);
    }

    /// <summary>0 stands for none.</summary>
    private string? FaultOfId(string table, string id) => int.TryParse(id, out var number) && number != 0 && Lacks(table, number) ? NoRow(table, number) : null;

    /// <summary>A missing hero is told at their own column.</summary>
    private string? FaultOfCostume(string hero, string costume) => !int.TryParse(hero, out var id) || Lacks("HeroInfoTable", id) || costume == "0" || _sheets["CostumeInfoTable"].Columns.Length == 0
        || _sheets["CostumeInfoTable"].Rows.Any(row => id.Equals(row.Keys[0]) && costume == $"{row.Keys[1]}") ? null : $"hero {hero} has no costume {costume} in CostumeInfoTable.csv";

    /// <summary>For an id that can belong to several tables: the column that tells which, and how it does.</summary>
    private static (string Column, Func<string, string?> TableOf) KindOf(string column) => column switch
    {
        "taskValue1" => ("missionTask", TableOfTask),
        "bannerActionParam" => ("bannerAction", TableOfBanner),
        _ when column.Contains("omId", StringComparison.Ordinal) => (column.Replace("omId", "omIdType", StringComparison.Ordinal), TableOfReward),
        _ => ("", static _ => null),
    };

    /// <summary>
    /// An unknown task, or one whose subject has no table here, gives null, and its value goes
    /// unchecked.
    /// </summary>
    private static string? TableOfTask(string kind) => EnumText.TryParse<MissionTask>(kind, out var task) ? MissionSubjects.Of(task) switch
    {
        MissionSubject.Color => "AttributeColorTable",
        MissionSubject.Song => "SongInfoTable",
        MissionSubject.Hero => "HeroInfoTable",
        _ => null,
    } : null;

    /// <summary>
    /// Compared letter by letter with the enum's names, so "gacha" in small letters finds no table.
    /// </summary>
    private static string? TableOfBanner(string kind) => kind switch
    {
        nameof(BannerActionType.Gacha) => "GachaInfoTable",
        nameof(BannerActionType.Event) => "EventTable",
        _ => null,
    };

    /// <summary>
    /// The kind stands in a column named after that of the id, as comIdType2 for comId2. For a
    /// HeroCostume the id is looked up among the heroes.
    /// </summary>
    private static string? TableOfReward(string kind) => EnumText.TryParse<ComIdType>(kind, out var type) ? type switch
    {
        ComIdType.Card => "CardInfoTable",
        ComIdType.Item => "ItemInfoTable",
        ComIdType.Song => "SongInfoTable",
        ComIdType.AvatarParts => "AvPartsInfoTable",
        ComIdType.Story => "StoryInfoTable",
        ComIdType.Note => "NotePatternTable",
        ComIdType.ProfLabel => "ProfileLabelInfoTable",
        ComIdType.AvatarSet => "AvSetInfoTable",
        ComIdType.HeroCostume => "HeroInfoTable",
        _ => null,
    } : null;

    /// <summary>Places that have a name are filled in their own way.</summary>
    private static string? FaultOfFormat(string text)
    {
        // A decoder puts this character where bytes are not valid in its encoding, so it shows
        // that the table was saved in another one.
        if (text.Contains('\uFFFD'))
        {
            return "letters are lost; save the table as UTF-8";
        }

        // A single named place such as {name} exempts the whole text, because the parser below
        // accepts only numbered places.
        if (!text.AsSpan().ContainsAny('{', '}') || NamedPlace().IsMatch(text))
        {
            return null;
        }

        try
        {
            // Called only for its exception: "{0} of {1}" passes, "{0} of {1" throws.
            CompositeFormat.Parse(text);
            return null;
        }
        catch (FormatException)
        {
            return $"the braces do not fit together in \"{text}\"";
        }
    }

    /// <summary>
    /// Fits cue and cueId at the end of a name, but not cueSheet, which Files covers.
    /// </summary>
    [GeneratedRegex("[cC]ue(Id)?$")]
    private static partial Regex CueColumn();

    /// <summary>
    /// Also takes imageAsset1 to imageAsset4, which the picture rule leaves out.
    /// </summary>
    [GeneratedRegex("(Asset[1-4]?|MT)$")]
    private static partial Regex AssetColumn();

    /// <summary>
    /// Lacks the first letter so that it fits both costumeId and heroCostumeId2; the group is empty
    /// if there is no number.
    /// </summary>
    [GeneratedRegex("ostume(?:Info)?Id([1-5]?)$")]
    private static partial Regex CostumeColumn();

    /// <summary>The numbered ones of avatar parts are templates.</summary>
    [GeneratedRegex("^(?!imageAsset[1-4]$|.*(Id|Priority[1-5])$).*([iI]mage|[iI]con|^story(Group)?Asset)")]
    private static partial Regex PictureColumn();

    /// <summary>
    /// Expects name and file in this order, one space apart and in double quotes; a cue written
    /// otherwise counts as missing.
    /// </summary>
    [GeneratedRegex("<Cue name=\"([^\"]+)\" file=\"([^\"]+)\"")]
    private static partial Regex CueFile();

    /// <summary>
    /// Letters only, so {0} still goes to the parser.
    /// </summary>
    [GeneratedRegex("\\{[A-Za-z]+\\}")]
    private static partial Regex NamedPlace();
}
