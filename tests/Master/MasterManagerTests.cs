/*
 * Puts a MasterManager on a scene object, overwrites single tables by name with JSON, and checks
 * what the manager's static look-ups make of them. The manager has to exist before a table is
 * overwritten, so the constructor resets the loop and adds it, and Dispose takes it down again.
 * Each test fills just the tables that it reads. Together they fix what a caller gets when nothing
 * fits: the id itself, null or zero, depending on the look-up.
 */
using ExcelAsset;
using R3;
using Tempolane.Engine;
using Vay;
using Vay.Net;
using Xunit;

namespace Tempolane.Tests.Master;

/// <summary>Look-ups that go through the manager, with tables filled by hand.</summary>
public sealed class MasterManagerTests : IDisposable
{
    private readonly SceneObject _object;

    public MasterManagerTests()
    {
        Loop.Reset();
        _object = new SceneObject("Masters");
        _object.Add<MasterManager>();
    }

    public void Dispose()
    {
        _object.Destroy();
        // One frame runs after Destroy, so that whatever the destruction leaves to the loop
        // happens within this test and not in the next.
        Loop.Current.RunFrame(0.01);
    }

    [Fact]
    public void A_text_comes_by_its_whole_id_or_the_id_comes_back()
    {
        // The part before the first @ picks the table, and the whole id is the key in it.
        // TXT_GEN@Lost therefore stays unfound although a row of TextUiTable has it. Prefixes are
        // case-sensitive, and null gives an empty string.
        MasterManager.OverwriteMasterWithJsonString("TextUiTable", 1, """{"TextUiTable":[{"txId":"TXT_UI@Ok","textJa":"Fine"},{"txId":"TXT_UI@A@B","textJa":"Two"},{"txId":"TXT_GEN@Lost","textJa":"?"}]}""");
        (string? Id, string Text)[] cases =
        [
            ("TXT_UI@Ok", "Fine"), ("TXT_UI@A@B", "Two"), ("TXT_UI@Other", "TXT_UI@Other"), ("TXT_GEN@Lost", "TXT_GEN@Lost"),
            ("txt_ui@Ok", "txt_ui@Ok"), ("@Ok", "@Ok"), ("plain", "plain"), ("", ""), (null, ""),
        ];
        foreach (var (id, text) in cases)
        {
            Assert.Equal(text, MasterManager.GetText(id));
        }
    }

    [Fact]
    public void Pages_of_the_game_lie_below_the_servers_address()
    {
        // Only an url of the type WebView is put behind this address; the type Other is returned
        // as written. An unknown id comes back itself, as with texts.
        ZrnNetworkManager.Instance.WebViewURL = "https://pages.example/";
        MasterManager.OverwriteMasterWithJsonString("CommonUrlInfoTable", 1, """{"CommonUrlInfoTable":[{"commonUrlInfoId":"RULES","urlType":"WebView","url":"rules.html"},{"commonUrlInfoId":"SHOP","urlType":"Other","url":"https://shop.example/"}]}""");
        Assert.Equal(["https://pages.example/rules.html", "https://shop.example/", "NONE"], new[] { "RULES", "SHOP", "NONE" }.Select(id => MasterManager.GetUrl(id)));
    }

    [Fact]
    public void Errors_are_found_by_category_and_code()
    {
        const string json = """{"ErrorCodeApplicationTable":[{"major":9999,"minor":1,"title":"general"},{"major":1,"minor":2,"title":"special"}]}""";
        MasterManager.OverwriteMasterWithJsonString("ErrorCodeApplicationTable", 1, json);
        // The arguments are category, major and minor. Category 1 reads the application table,
        // while 6 finds nothing even for a pair that exists there. The default of a category is
        // its row 9999, 1.
        Assert.Equal("special", MasterManager.FindErrorCodeRecord(1, 1, 2)?.Title);
        Assert.Null(MasterManager.FindErrorCodeRecord(1, 1, 3));
        Assert.Null(MasterManager.FindErrorCodeRecord(6, 1, 2));
        Assert.Equal("general", MasterManager.FindDefaultErrorCodeRecord(1)?.Title);

        MasterManager.OverwriteMasterWithJsonString("ErrorCodeNetworkTable", 4, """{"ErrorCodeNetworkTable":[{"major":777,"minor":1}]}""");
        // An update from outside is not taken for this table: its version stays 0 and not 4, and
        // the new code 777 is not found.
        Assert.Null(MasterManager.FindErrorCodeRecord(5, 777, 1));
        Assert.Equal(0, MasterManager.ErrorCodeNetworkMaster.CurrentVersion);

        // The first three parts count, with leading zeros and spaces allowed, and a fourth is
        // ignored. With fewer parts, a part that is no number, or null, all three values are 0, so
        // no half-read code gets out.
        Assert.Equal((3, 1, 2L), MasterManager.SeparateErrorCode("03-0001-0002"));
        Assert.Equal((3, 1, 2L), MasterManager.SeparateErrorCode("03-1- 2-7"));
        Assert.Equal((0, 0, 0L), MasterManager.SeparateErrorCode("03-0001"));
        Assert.Equal((0, 0, 0L), MasterManager.SeparateErrorCode("03-x-1"));
        Assert.Equal((0, 0, 0L), MasterManager.SeparateErrorCode(null));
    }

    [Fact]
    public void Every_table_is_registered_once()
    {
        var versions = MasterManager.CreateMasterTableVerList();
        // Whoever adds or removes a table must change this number, and the order of registration
        // decides which one comes first.
        Assert.Equal(103, versions.DistinctBy(v => v.TableName).Count());
        Assert.Equal("AvPartsInfoTable", versions[0].TableName);
    }

    [Fact]
    public void A_song_level_comes_from_the_plane_where_only_the_plane_has_the_chart()
    {
        // The charts have level 3 in the normal table and 2 in the 2D table, so the result shows
        // which one was read. Song 1 uses both at difficulty 2, as asked, but at difficulty 5 the
        // 2D chart even when the normal one is wanted. Song 2, with mode 3, always takes the 2D
        // chart here. A missing chart or song gives 0.
        MasterManager.OverwriteMasterWithJsonString("SongInfoTable", 1, """{"SongInfoTable":[{"songInfoId":1,"isTwoDimensionsMode":2},{"songInfoId":2,"isTwoDimensionsMode":3}]}""");
        MasterManager.OverwriteMasterWithJsonString("SongChartTable", 1, """{"SongChartTable":[{"songInfoId":1,"difficulty":2,"songLevel":3},{"songInfoId":1,"difficulty":5,"songLevel":3},{"songInfoId":2,"difficulty":2,"songLevel":3}]}""");
        MasterManager.OverwriteMasterWithJsonString("SongChart2DTable", 1, """{"SongChart2DTable":[{"songInfoId":1,"difficulty":2,"songLevel":2},{"songInfoId":1,"difficulty":5,"songLevel":2},{"songInfoId":2,"difficulty":2,"songLevel":2}]}""");
        int Level(int song, int difficulty, bool isPlane) => MasterManager.SongInfoMaster.GetSongLevel(song, (Vay.Ingame.ChartPlayer.Difficulty)difficulty, isPlane);
        Assert.Equal((3, 2, 2, 2, 0, 0), (Level(1, 2, false), Level(1, 2, true), Level(1, 5, false), Level(2, 2, false), Level(1, 0, false), Level(9, 2, false)));
    }

    [Theory]
    [InlineData(0, 1)]
    [InlineData(49, 1)]
    [InlineData(50, 2)]
    [InlineData(100, 3)]
    [InlineData(5000, 3)]
    public void A_combo_earns_the_highest_step_that_it_reached(int combo, float rate)
    {
        // A step counts from its comboNum on: 49 still earns 1 and 50 earns 2. Below the first
        // step, as at 0, the rate of that first step holds, and above the last step the last one
        // stays.
        MasterManager.OverwriteMasterWithJsonString("ComboBonusTable", 1, """{"ComboBonusTable":[{"comboBonusId":1,"comboNum":10,"rate":1},{"comboBonusId":1,"comboNum":50,"rate":2},{"comboBonusId":1,"comboNum":100,"rate":3}]}""");
        Assert.Equal(rate, MasterManager.ComboBonusMaster.GetRate(1, combo));
    }

    [Fact]
    public void A_skill_is_described_by_its_numbers()
    {
        // Place {0} takes the duration, {1} and {2} the first condition and ability, {3} and {4}
        // the second pair. The two note types are named one by one and joined by the format for
        // two, which gives "Tap or Long". The second pair has no parameters, so its places become
        // empty and the separators remain: "5s: Tap or Long, 300; , ".
        MasterManager.OverwriteMasterWithJsonString("TextGeneralTable", 1, """{"TextGeneralTable":[{"txId":"TXT_GEN@S","textJa":"{0}s: {1}, {2}; {3}, {4}"},{"txId":"TXT_GEN@NoteTypeName_01","textJa":"Tap"},{"txId":"TXT_GEN@NoteTypeName_02","textJa":"Long"},{"txId":"TXT_GEN@SkillParameterFormat_NoteType2","textJa":"{0} or {1}"}]}""");
        MasterManager.OverwriteMasterWithJsonString("SkillInfoTable", 1, """{"SkillInfoTable":[{"skillInfoId":1,"skillTypeId":2}]}""");
        MasterManager.OverwriteMasterWithJsonString("SkillTypeTable", 1, $$"""
            {"SkillTypeTable":[{"skillTypeId":2,"skillDescriptionTextId":"TXT_GEN@S",
            "skillCondition1":{{(int)SkillConditionType.SKILL_COND_NOTE}},"skillAbility1":{{(int)SkillAbilityType.SKILL_ABILITY_GETSCORE}},
            "skillCondition2":{{(int)SkillConditionType.SKILL_COND_EVERY}},"skillAbility2":{{(int)SkillAbilityType.SKILL_ABILITY_NOBREAKCOMBO}}}]}
            """);
        MasterManager.OverwriteMasterWithJsonString("SkillParameterTable", 1, """{"SkillParameterTable":[{"skillInfoId":1,"duration":5,"conditionParamNoteType1":"Tap, Long","abilityParamInt1":300}]}""");
        Assert.Equal("5s: Tap or Long, 300; , ", MasterManager.SkillInfoMaster.GetSkillDescriptionText(1, 1));

        // A condition that comes later counts something, as most do.
        Assert.Equal("8", SkillParameterMasterRecord.Empty.GetSkillConditionParameterString(Enum.GetValues<SkillConditionType>().Max() + 1, 8, 0, [], [], default));
    }
}
