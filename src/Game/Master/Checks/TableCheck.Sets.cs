/*
 * Looks for rows that are each readable but do not fit together, within one table or across
 * several: songs without charts, heroes placed twice, cards without pictures, skills without
 * numbers. CheckTables drives it, calling CheckPeriods for one sheet at a time and the other
 * checks once after that loop. They read _sheets and _texts, which the constructor fills, and put
 * each finding into _faults through Add or AddAlike, so the order of the calls is the order of the
 * messages. Tables are fetched by name with the indexer, so a name that has no sheet throws
 * instead of giving a fault.
 */
using System.Text;
using ExcelAsset;
using Tempolane.Engine;
using Vay.Ingame;
using Vay.Utils;

namespace Vay;

// Rows that only work together.
internal sealed partial class TableCheck
{
    /// <summary>For each row of a table the others must have one with the same first key.</summary>
    private static readonly (string Table, string[] Others)[] Partners =
    [
        ("SongInfoTable", ["SongSoundTable", "SongStageTable", "SongVocalStageTable"]),
        ("SkillInfoTable", ["SkillParameterTable"]),
        ("CardInfoTable", ["CardImageVoiceTable"]),
        ("HeroInfoTable", ["CostumeInfoTable", "HeroMedalStepTable"]),
        ("LogboReserveInfoTable", ["LogboReserveRewardTable"]),
        ("LogboSerialInfoTable", ["LogboSerialRewardTable"]),
        ("ScoreRankingTable", ["ScoreRankingSongTable"]),
    ];

    /// <summary>Cells without which a song cannot be played, a page shows nothing, or a mission cannot be fulfilled.</summary>
    private static readonly (string Table, string[] Columns)[] Needed =
    [
        ("SongInfoTable", ["titleTextId", "jacketImageAsset"]),
        ("SongSoundTable", ["tempoCodeAsset", "cueSheet", "musicCueId"]),
        ("CardInfoTable", ["cardNameTextId", "cardRarityId", "attributeColorId", "cardParameterSetId", "skillId", "cardMotifId"]),
        ("SkillInfoTable", ["skillTypeId"]),
        ("SkillTypeTable", ["skillNameTextId", "skillDescriptionTextId"]),
        ("SkillParameterTable", ["duration"]),
        ("HeroInfoTable", ["heroFullName", "heroShortName", "faceIconImageAssetName"]),
        ("MissionInfoTable", ["missionType", "titleTextId", "descTextId", "missionTask", "taskClearValue", "rewardComIdType", "rewardComCount"]),
        ("MissionV2InfoTable", ["missionType", "titleTextId", "descTextId", "missionTask", "taskClearValue", "missionV2RewardGroupId"]),
        ("StoryInfoTable", ["storyNameTextId", "storyAsset"]),
        ("StoryGroupTable", ["storyGroupNameTextId", "storyGroupAsset"]),
        ("AvPartsInfoTable", ["avPartsNameTextId", "avPartsType", "iconImageAsset"]),
    ];

    /// <summary>The compiled files of a song's show.</summary>
    private static readonly string[] ShowColumns =
    [
        "motionTimelinAsset", "lightingColorTimelineAsset", "directorDataAsset", "penLightDataAsset",
        "gimmickDataAsset", "throughColorDataAsset", "activationDataAsset", "musicItemDataAsset",
    ];

    private static readonly string[] ItemTexts = ["Effect", "Explain"];

    /// <summary>
    /// CheckNeeded looks for these in each table whose row type knows the column, so a new table
    /// with such a column is covered without an entry in Needed.
    /// </summary>
    private static readonly string[] Periods = ["datetimeInfoId", "validDatetimeInfoId", "canPlayDatetimeInfoId", "sellDatetimeInfoId"];

    /// <summary>What an item's dialog says is found by the name of its picture.</summary>
    private void CheckItems()
    {
        var items = _sheets["ItemInfoTable"];
        // While a text table could not be read, a text that is not found proves nothing, so no
        // item is looked at. An item without a picture has no name to build an id from.
        foreach (var item in items.Rows.Where(item => _hasAllTexts && items.Cell(item, "imageAsset").Length > 0))
        {
            // A picture named abc asks for TXT_UI@abc_Effect and TXT_UI@abc_Explain, and each
            // missing one gives a fault of its own.
            foreach (var text in ItemTexts.Select(ending => $"TXT_UI@{items.Cell(item, "imageAsset")}_{ending}").Where(text => !_texts.ContainsKey(text)))
            {
                Add(items, item, "imageAsset", $"there is no text \"{text}\"");
            }
        }
    }

    /// <summary>Each presentation that a song offers needs charts, and the 3D one a show.</summary>
    private void CheckSongs()
    {
        var (songs, stages) = (_sheets["SongInfoTable"], _sheets["SongStageTable"]);
        foreach (var song in songs.Rows)
        {
            var modes = ModesOf(song);
            // Each chart table is paired with the one mode that can do without it. A song in mode
            // TWO needs no row in SongChartTable, one in mode THREE none in SongChart2DTable, and
            // any other mode needs both.
            foreach (var (charts, without) in new[] { ("SongChart2DTable", MVModes.THREE), ("SongChartTable", MVModes.TWO) })
            {
                if (modes != without && Lacks(charts, song.Keys[0]))
                {
                    Add(songs, song, "isTwoDimensionsMode", NoRow(charts, song.Keys[0]));
                }
            }

            // Keys are boxed objects, so they are compared with Equals; == would compare
            // references. A song with no stage row is passed over here because CheckPartners
            // reports it.
            if (modes != MVModes.TWO && stages.Rows.FirstOrDefault(stage => stage.Keys[0].Equals(song.Keys[0])) is { } row)
            {
                if (stages.Cell(row, "stageAsset").Length == 0)
                {
                    Add(stages, row, "stageAsset", "the song has no stage to be danced on");
                }

                // Cell also gives the empty text for a column that the file leaves out, so such a
                // column is reported for each song that has a show.
                foreach (var column in ShowColumns.Where(column => stages.Cell(row, column).Length == 0))
                {
                    Add(stages, row, column, "the song's show has no file here, so First Lantern's is played");
                }
            }
        }
    }

    /// <summary>A hero can only be in one place.</summary>
    private void CheckHeroes()
    {
        var stages = _sheets["SongStageTable"];
        // Places are found by the start of the column name, so a further heroInfoId column is
        // checked without a change here.
        string[] places = [.. stages.Columns.Where(static column => column.StartsWith("heroInfoId", StringComparison.Ordinal))];
        foreach (var row in stages.Rows)
        {
            // Grouping the places of one row by their cell brings equal heroes together. Empty
            // cells and 0 stand for no hero and may repeat.
            foreach (var hero in places.GroupBy(place => stages.Cell(row, place)).Where(static hero => hero.Key is not ("" or "0")))
            {
                // The first place keeps the hero and each later one is reported: a hero in three
                // places gives two faults.
                foreach (var place in hero.Skip(1))
                {
                    Add(stages, row, place, $"hero {hero.Key} dances in this song already");
                }
            }
        }
    }

    /// <summary>A card needs all the appearances that its limit breaks open.</summary>
    private void CheckCards()
    {
        var (cards, rarities, levels, looks) = (_sheets["CardInfoTable"], _sheets["CardRarityTable"], _sheets["CardLimitBreakLevelTable"], _sheets["CardImageVoiceTable"]);
        // Maps the id of each rarity to the picture indexes that its limit break levels name. Ids
        // are turned into text because they are matched with cells, which are text. DistinctBy
        // keeps the first of rows that share a key, as ToDictionary would throw on the second.
        var opened = rarities.Rows.DistinctBy(static rarity => rarity.Keys[0]).ToDictionary(static rarity => $"{rarity.Keys[0]}", rarity => levels.Rows
            .Where(level => $"{level.Keys[0]}" == rarities.Cell(rarity, "cardLimitBreakLevelId")).Select(level => levels.Cell(level, "cardImageVoiceIndex")).Distinct().ToList());
        var there = looks.Rows.ToLookup(static look => look.Keys[0], static look => $"{look.Keys[1]}");
        // Cards with no picture row at all are left to CheckPartners, which would otherwise be
        // repeated here for each index.
        foreach (var card in cards.Rows.Where(card => there.Contains(card.Keys[0])))
        {
            // If the rarity opens 1, 2 and 3 and the card has rows 1 and 2, only 3 is reported. An
            // unknown rarity falls back to an empty list and gives no fault here.
            foreach (var missing in opened.GetValueOrDefault(cards.Cell(card, "cardRarityId"), []).Except(there[card.Keys[0]]))
            {
                Add(cards, card, "cardRarityId", $"a card of this rarity needs the row {card.Keys[0]},{missing} in CardImageVoiceTable.csv");
            }
        }
    }

    private void CheckPeriods(TableSheet sheet)
    {
        var dates = new TableDates(string.Join(',', sheet.Rows.SelectMany(static row => row.Cells)));
        // A comparison with null is false, so a row with only one date, or a table without these
        // columns, passes. Equal dates are reported, as the period would have no length.
        foreach (var row in sheet.Rows.Where(row => DateOf(row, "startDt") >= DateOf(row, "endDt")))
        {
            Add(sheet, row, "endDt", "this is not after the start, so it never begins");
        }

        DateTimeOffset? DateOf(TableSheet.Row row, string column) => dates.Read(sheet.Cell(row, column)) is { Length: > 0 } date ? TimeUtils.ParseToDateTime(date, 0) : null;
    }

    /// <summary>
    /// A cell that does not parse gives the zero value of the enum, so callers get a mode in any
    /// case.
    /// </summary>
    private MVModes ModesOf(TableSheet.Row song) => EnumText.TryParse(_sheets["SongInfoTable"].Cell(song, "isTwoDimensionsMode"), out MVModes modes) ? modes : default;

    /// <summary>A song that is played in 2D only may name files of a show that is still to come.</summary>
    private bool IsLeftOut(TableSheet sheet, TableSheet.Row row) => sheet.Name is "SongChartTable" or "SongStageTable" or "SongVocalStageTable"
        && _sheets["SongInfoTable"].Rows.FirstOrDefault(song => song.Keys[0].Equals(row.Keys[0])) is { } song && ModesOf(song) == MVModes.TWO;

    /// <summary>What has no period is never there.</summary>
    private void CheckNeeded()
    {
        // CanHave asks the row type and not the file. A period column that the file lacks is
        // therefore still checked, and reads as empty in each row.
        var periods = _sheets.Values.SelectMany(static sheet => Periods.Where(sheet.CanHave), static (sheet, column) => (Table: sheet.Name, column));
        foreach (var (table, column) in Needed.SelectMany(static needed => needed.Columns, static (needed, column) => (needed.Table, column)).Concat(periods))
        {
            // Rows with the same gap share one message: five empty cells name the first line and
            // add "as in 4 more rows". The count must be above zero because AddAlike reads the
            // first row.
            if (_sheets[table].Rows.Where(row => _sheets[table].Cell(row, column).Length == 0).ToList() is { Count: > 0 } empty)
            {
                AddAlike(_sheets[table], empty, column, "this must not be empty");
            }
        }
    }

    /// <summary>Only Extra may be left out of a song. A score earns one of all ranks, and every difficulty has its windows of time, in 2D and in 3D.</summary>
    private void CheckSets()
    {
        string[] difficulties = [.. Enum.GetNames<ChartPlayer.Difficulty>().Where(static name => !name.StartsWith(nameof(ChartPlayer.Difficulty.Extra), StringComparison.Ordinal))];
        CheckSet("SongChartTable", "difficulty", difficulties);
        CheckSet("SongChart2DTable", "difficulty", difficulties);
        // The wanted ranks come from the table itself, so a new rank is asked for at once. If
        // ScoreRankTable has no rows, nothing is wanted and nothing reported.
        CheckSet("ScoreRankBorderTable", "scoreRankId", [.. _sheets["ScoreRankTable"].Rows.Select(row => $"{row.Keys[0]}")]);
        // These texts must look just like the joined keys in CheckSet: the difficulty, a blank,
        // then False or True as .NET writes a bool.
        CheckSet("NoteBorderTable", "difficulty", [.. Enum.GetValues<Difficulty>().Where(difficulty => difficulty != Difficulty.None).SelectMany(difficulty => new[] { $"{difficulty} {false}", $"{difficulty} {true}" })]);
    }

    /// <summary>Each first key of the table needs rows with all of these further keys.</summary>
    private void CheckSet(string table, string column, string[] wanted)
    {
        // Only first keys that have at least one row form a group. One that is absent altogether
        // is not noticed here; for songs, CheckSongs does that.
        foreach (var set in _sheets[table].Rows.GroupBy(row => row.Keys[0]))
        {
            // All keys after the first are joined with blanks and compared as text, so wanted must
            // follow the order of the key columns.
            foreach (var missing in wanted.Except(set.Select(row => string.Join(' ', row.Keys.Skip(1)))))
            {
                Add(_sheets[table], set.Last(), column, $"{set.Key} has no row for {missing}");
            }
        }
    }

    /// <summary>
    /// Gives the column name without the number of its pair, or null if the condition needs no
    /// value. The range goes by the numeric values of the enum, so a member added between its ends
    /// asks for a grade, and one added elsewhere for conditionParamInt.
    /// </summary>
    private static string? NumberOf(SkillConditionType condition) => condition switch
    {
        SkillConditionType.NONE or SkillConditionType.SKILL_COND_EVERY => null,
        SkillConditionType.SKILL_COND_NOTE => "conditionParamNoteType",
        SkillConditionType.SKILL_COND_SONGCOLOR => "conditionParamAttributeColor",
        >= SkillConditionType.SKILL_COND_EVALUATION and <= SkillConditionType.SKILL_COND_END_EVALUATION_LESS => "conditionParamGrade",
        _ => "conditionParamInt",
    };

    /// <summary>
    /// Works like the overload for conditions; an ability not named here asks for
    /// abilityParamFloat.
    /// </summary>
    private static string? NumberOf(SkillAbilityType ability) => ability switch
    {
        SkillAbilityType.NONE or SkillAbilityType.SKILL_ABILITY_NOBREAKCOMBO => null,
        SkillAbilityType.SKILL_ABILITY_GETSCORE or SkillAbilityType.SKILL_ABILITY_ADDPOWER => "abilityParamInt",
        SkillAbilityType.SKILL_ABILITY_REPLACEEVALUATION => "abilityParamGrade",
        SkillAbilityType.SKILL_ABILITY_REPLACEEVALUATIONBORDER => "abilityParamBorderId",
        _ => "abilityParamFloat",
    };

    /// <summary>Each pair of a kind asks for numbers in columns of its own.</summary>
    private void CheckSkillNumbers(TableSheet.Row kind)
    {
        var (kinds, skills, numbers) = (_sheets["SkillTypeTable"], _sheets["SkillInfoTable"], _sheets["SkillParameterTable"]);
        // The number of the pair is appended to the name: SKILL_COND_NOTE in pair 2 gives
        // conditionParamNoteType2. Null plus the number leaves just "2", which the filter on
        // length drops, and so does a cell that does not parse.
        var columns = Enumerable.Range(1, 3).SelectMany(pair => new[]
        {
            (EnumText.TryParse(kinds.Cell(kind, $"skillCondition{pair}"), out SkillConditionType condition) ? NumberOf(condition) : null) + pair,
            (EnumText.TryParse(kinds.Cell(kind, $"skillAbility{pair}"), out SkillAbilityType ability) ? NumberOf(ability) : null) + pair,
        }).Where(static column => column.Length > 1).ToList();
        var ids = skills.Rows.Where(skill => skills.Cell(skill, "skillTypeId") == $"{kind.Keys[0]}").Select(static skill => skill.Keys[0]).ToHashSet();
        foreach (var row in numbers.Rows.Where(row => ids.Contains(row.Keys[0])))
        {
            // None counts as missing just like an empty cell, whereas 0 is accepted as a value.
            foreach (var column in columns.Where(column => numbers.Cell(row, column) is "" or "None"))
            {
                Add(numbers, row, column, $"skills of the kind {kind.Keys[0]} need a value here");
            }
        }
    }

    /// <summary>The numbers of a skill fill seven places of its description.</summary>
    private void CheckSkills()
    {
        var kinds = _sheets["SkillTypeTable"];
        kinds.Rows.ToList().ForEach(CheckSkillNumbers);
        foreach (var kind in kinds.Rows)
        {
            var id = kinds.Cell(kind, "skillDescriptionTextId");
            // FaultOfFormat has to come first, as Parse throws on a malformed text.
            // MinimumArgumentCount is the highest index plus one: with seven places, {6} gives 7
            // and passes, {7} gives 8 and is reported. An id without a text is skipped.
            if (_texts.TryGetValue(id, out var text) && FaultOfFormat(text) == null && CompositeFormat.Parse(text).MinimumArgumentCount > SkillInfoMaster.DescriptionPlaces)
            {
                Add(kinds, kind, "skillDescriptionTextId", $"{id} has a place above {{{SkillInfoMaster.DescriptionPlaces - 1}}}");
            }
        }
    }
}
