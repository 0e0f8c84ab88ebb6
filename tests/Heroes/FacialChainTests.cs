/*
 * Plays facial chains, which are lists of rows that each name a time, a command and its values,
 * and checks what they do to the hero. Script loads hero 3 and overwrites its first TapReaction
 * chain, Play starts that chain, and Seconds or Until let frames run before the result is read. So
 * Script or Load has to come before Play. Other tests follow heroes that a chain brings in as
 * guests, the choice of chains by season, hour, event and birthday, and the rows of the shipped
 * tables.
 */
using System.Numerics;
using ExcelAsset;
using Tempolane.Engine;
using Vay;
using Vay.FacialData;
using Xunit;
using static Vay.CharaFacialController;
using Row = ExcelAsset.CharacterFacialRecord;
using SceneType = ExcelAsset.HeroVoicePattern.SceneType;

namespace Tempolane.Tests.Heroes;

public sealed class FacialChainTests : HeroFixture
{
    /// <summary>
    /// Counted up by the end action that Script sets. A chain that is cancelled, replaced or fails
    /// must not count.
    /// </summary>
    private int _ends;

    [Fact]
    public void Rows_run_by_time_and_a_cancelled_chain_runs_no_further()
    {
        // Times are milliseconds from the start of the chain, and rows needn't be sorted. The
        // second row runs at 0 and the other two at 800, in their order, so fc_06 is seen at 0.7
        // seconds and fc_07 at 0.9.
        Script(Face(800, FacialType.FT_05), Face(0, FacialType.FT_06), Face(800, FacialType.FT_07));
        Play();
        Seconds(0.7);
        Assert.Equal("fc_06", FaceState);
        Seconds(0.2);
        Assert.Equal(("fc_07", 1, false), (FaceState, _ends, View.IsProcessingFacial));

        Play();
        View.ResetReaction();
        Assert.False(View.IsProcessingFacial);
        Seconds(1);
        // The row at time 0 ran before the reset and its face stays. The rows at 800 never run,
        // and the count is still 1 from the first play.
        Assert.Equal(("fc_06", 1), (FaceState, _ends));
    }

    [Fact]
    public void A_chain_that_replaces_a_posing_one_waits_for_the_motion_and_ends_once()
    {
        Script(new Row { command = Command.Pose, motionNumber = 4 });
        Play();
        Seconds(0.2);
        Play();
        Play();
        Until(() => !View.IsProcessingFacial, "the last chain");
        // Two more seconds give a replaced chain the time to end wrongly and raise the count.
        Seconds(2);
        Assert.Equal((1, false), (_ends, View.IsPlayingMotion));
    }

    [Fact]
    public void A_pose_without_a_motion_does_not_block_the_next_chain()
    {
        // No motion has the number 99. A chain that waited for its end would hold up the second
        // run, which is why the chain is played twice.
        Script(new Row { command = Command.Pose, motionNumber = 99 });
        Play();
        Until(() => _ends == 1, "the first run");
        Play();
        Until(() => _ends == 2, "the second run");
    }

    [Fact]
    public void A_hero_without_motions_or_voice_bank_still_ends_its_chains()
    {
        Load(3, SceneType.TapReaction);
        // Without an animator controller there is no motion to wait for, and Setup with the empty
        // hero takes the voice away. The hero's own chain must come to its end all the same.
        Hero.Animator.Controller = null;
        View.CharacterVoice!.Setup(HeroModel.Empty, useFacial: true);
        Finish(View.CharacterVoice.Load(TestContext.Current.CancellationToken));
        Play();
        Until(() => !View.IsProcessingFacial, "the end of the chain");
        Assert.False(View.IsPlayingMotion);
    }

    [Fact]
    public void A_failing_chain_does_not_leave_the_hero_busy()
    {
        ExpectError("Playing a facial chain");
        // Look direction 99 makes the chain fail on its first row. The end action isn't called
        // then, but the busy flag has to be cleared.
        Script(new Row { command = Command.LookAt, lookAtDirection = 99 });
        Play();
        Seconds(0.1);
        Assert.Equal((0, false), (_ends, View.IsProcessingFacial));
    }

    [Fact]
    public void A_face_chosen_during_a_blink_wins()
    {
        Script(Face(0, FacialType.FT_09));
        View.blinkAct = true;
        // The chain has to start in the middle of a blink. If the blink's end restored the face
        // from before it, fc_09 would be lost.
        Until(() => View.PlayBlinkFlag, "a blink");
        Play();
        Seconds(0.3);
        Assert.Equal("fc_09", FaceState);
    }

    [Fact]
    public void A_chain_waits_for_its_look_and_its_voice()
    {
        // The three rows share time 0, yet the chain is still busy at 0.4 seconds: the look takes
        // 500 milliseconds and the voice must finish too. The item is already active by then, so
        // the rows don't wait for each other.
        Script(
            new Row { command = Command.LookAt, lookAtDirection = 3, commandDuration = 500 },
            new Row { command = Command.Voice, cueId = "V_Hero_03_Tap", lipSync = 700, lipSyncPattern = 1 },
            new Row { command = Command.Item, motionNumber = -1, additiveIdleDuration = 1 });
        Play();
        Seconds(0.4);
        Assert.True(View.IsProcessingFacial && Hero.AttachItems[0].AttachNode!.Object.IsActive);
        Until(() => _ends == 1, "the end");
        Assert.Equal((new Vector3(6, 1.6f, 3.6f), -30), (Hero.LookAtIKController!.Solver!.Target!.LocalPosition, Hero.VayLipsShape!.SilenceThreshold));
        Assert.False(Hero.IsPlayingPlayback());
    }

    [Fact]
    public void An_added_hero_appears_after_its_pose_and_replaces_the_one_before()
    {
        // In an OtherHero row additiveIdleDuration carries the id of the hero to add. Hero 5 is
        // called at 0 and hero 6 at 100 milliseconds, and one guest may remain. Inactive objects
        // are searched too, so that a hidden hero 5 would be noticed.
        Script(new Row { command = Command.OtherHero, additiveIdleDuration = 5 }, new Row { time = 100, command = Command.OtherHero, additiveIdleDuration = 6 });
        var guests = View.SubCharaContainer!;
        Play();
        Until(() => _ends == 1, "both guests");
        Assert.Equal(6, Assert.Single(guests.Object.GetAllInChildren<Character3DModel>(includeInactive: true)).HeroModel!.Id);
        // The container reaches its zero position when the guest is revealed; the chain can end
        // before that.
        Until(() => guests.LocalPosition == Vector3.Zero, "the reveal");
        View.Unload();
        Seconds(0.05);
        Assert.Equal(0, guests.ChildCount);
    }

    [Fact]
    public void An_added_hero_with_more_to_say_than_the_host_stays_to_the_end()
    {
        Script(new Row { command = Command.OtherHero, additiveIdleDuration = 5 });
        Play();
        // The guest's chains are there once it plays one. Only then can the first be overwritten
        // with a row at 6000 milliseconds and started again.
        Until(() => View.CharacterFacial!.AddedHero is { IsProcessingFacial: true }, "the guest's chain");
        var guest = View.CharacterFacial!.AddedHero!;
        guest.CharacterFacial!.FacialDatas[SceneType.CalledAsSub][0].TranslateFrom(new CharacterFacialEntity { Records = [Face(6000, FacialType.FT_05)] });
        guest.PlayReaction(SceneType.CalledAsSub, 0);
        Seconds(5);
        // After five seconds the host has ended but the guest's row is still to come, so it must
        // be the same guest at full size.
        Assert.Equal((1, guest, 1), (_ends, View.CharacterFacial.AddedHero, guest.Transform.LocalScale.X));
        Until(() => View.CharacterFacial.AddedHero == null, "the farewell");
    }

    [Fact]
    public void An_added_hero_leaves_when_everybody_is_quiet()
    {
        Script(new Row { command = Command.OtherHero, additiveIdleDuration = 5 });
        Play();
        Until(() => _ends == 1, "the guest");
        Assert.NotNull(View.CharacterFacial!.AddedHero);
        Until(() => View.CharacterFacial.AddedHero == null, "the farewell");
        Seconds(0.05);
        Assert.Equal(0, View.SubCharaContainer!.ChildCount);
    }

    [Fact]
    public void An_added_hero_who_is_still_on_the_way_when_the_chain_is_cut_short_does_not_come()
    {
        Script(new Row { command = Command.OtherHero, additiveIdleDuration = 5 });
        Play();
        // AddedHero is set as soon as the guest is called, before it can be seen, so the reset
        // comes while it is on its way. It must then be dropped rather than revealed.
        Until(() => View.CharacterFacial!.AddedHero != null, "the guest");
        View.ResetReaction();
        Until(() => View.CharacterFacial!.AddedHero == null, "an empty place");
    }

    [Fact]
    public void An_added_sub_character_takes_its_model_and_chain_from_the_sub_tables()
    {
        // Gives sub character 1001 a voice, a model and a chain. The row below sets lipSync to 1,
        // which makes the chain look up the guest in these sub tables instead of those of the
        // heroes.
        Put("SubCharacterInfoTable", """{"heroInfoId":1001,"voiceBank":"V_Hero_05"}""");
        Put("SubCostumeInfoTable", """{"heroInfoId":1001,"costumeInfoId":1,"modelDataAsset":"HeroModel_05_2"}""");
        Put("SubReactionInfoTable", """{"heroInfoId":1001,"number":1,"conditionId":2301,"facialDataAsset":"HeroChain_05_Guest"}""");
        Script(new Row { command = Command.OtherHero, additiveIdleDuration = 1001, lipSync = 1 });
        Play();
        Until(() => View.CharacterFacial!.AddedHero is { IsProcessingFacial: true }, "the guest's chain");
        Assert.Equal("HeroModel_05_2", View.CharacterFacial!.AddedHero!.CharacterController!.Name);
        Assert.Equal(Vector3.Zero, View.SubCharaContainer!.LocalPosition);

        static void Put(string table, string row) => MasterManager.OverwriteMasterWithJsonString(table, 1, $$"""{"{{table}}":[{{row}}]}""");
    }

    [Fact]
    public void Chains_are_chosen_by_scene_and_birthday_and_sorted_by_priority()
    {
        Load(3, SceneType.TapReaction, SceneType.HeroWait);
        var (chains, usual) = (View.CharacterFacial!, View.ReactionNum);
        // One entry for each of the two scenes asked for. An index past the last chain of a scene
        // gives 0 instead of failing.
        Assert.Equal((2, 3500, 0), (chains.FacialDatas.Count, chains.GetSceneParam(SceneType.HeroWait, 0), chains.GetSceneParam(SceneType.HeroWait, 5)));

        // Chains are picked when the hero is loaded, so the birthday takes effect after the second
        // Load. It adds one chain, which has priority 9 and therefore comes first.
        ProfileModel.GetList().Single(profile => profile.IsSelf).Avatar.SetBirthday(Noon.Month, Noon.Day);
        Load(3, SceneType.TapReaction);
        var priorities = chains.FacialDatas[SceneType.TapReaction].ConvertAll(chain => chain.Priority);
        Assert.Equal((usual + 1, 9), (View.ReactionNum, priorities[0]));
        Assert.Equal(priorities.OrderDescending(), priorities);
    }

    /// <summary>
    /// The moment tested is 12:00 on June 1. A season whose start lies after its end runs over New
    /// Year, so 12/31 to 06/02 holds; 12/31 to 06/01 doesn't, as its end is midnight of that day.
    /// An empty end sets no limit, and dates that can't be read never hold.
    /// </summary>
    [Theory]
    [InlineData("06/01", "06/02", "", "", true)]
    [InlineData("05/01", "06/01 12:00", "", "", false)]
    [InlineData("12/24", "", "", "", true)]
    [InlineData("12/31", "06/02", "", "", true)]
    [InlineData("05/31", "01/05", "", "", true)]
    [InlineData("12/31", "06/01", "", "", false)]
    [InlineData("soon", "later", "", "", false)]
    [InlineData("", "", "12:00", "12:01", true)]
    [InlineData("", "", "05:00", "12:00", false)]
    public void Seasons_and_hours_include_their_start_but_not_their_end(string from, string to, string fromHour, string toHour, bool holds)
    {
        var now = new ReactionConditions(Noon, TimeSpan.FromHours(12), false, "");
        Assert.Equal(holds, now.IsInSeason(from, to) && now.IsInHours(fromHour, toHour));
    }

    /// <summary>20001 greets an event, 30001 a birthday.</summary>
    [Theory]
    [InlineData(20001, true, "", true)]
    [InlineData(20001, false, "", false)]
    [InlineData(30001, true, "", false)]
    [InlineData(1501, false, "", true)]
    public void A_greeting_waits_for_its_occasion(int condition, bool isEventOpen, string birthday, bool holds) =>
        Assert.Equal(holds, new ReactionConditions(Noon, TimeSpan.FromHours(12), isEventOpen, birthday).Hold(MasterManager.ReactionConditionMaster.Records[condition]));

    [Fact]
    public void Every_season_comes_and_goes_within_a_year()
    {
        // One noon for each of 365 days, without event or birthday. A yearly condition must hold
        // on at least one of them and on no more than 60.
        var days = Enumerable.Range(0, 365).Select(day => new ReactionConditions(Noon.AddDays(day), default, false, "")).ToList();
        foreach (var condition in MasterManager.ReactionConditionMaster.Records.Values.Where(condition => condition.EveryYearPeriodStart.Length > 0))
        {
            Assert.InRange(days.Count(day => day.Hold(condition)), 1, 60);
        }
    }

    [Fact]
    public void Every_chain_in_the_tables_names_texts_sounds_and_guests_that_exist()
    {
        MakeView();
        foreach (var (isGuest, id) in HeroModel.GetAllIds().Select(id => (false, id)).Concat(SubCharacterModel.GetAllIds().Select(id => (true, id))))
        {
            View.Setup(id, CostumeModel.DefaultCostumeId, false, [], isGuest);
            // The view has to be loaded before the cues are checked, because they are looked up in
            // the sound bank of the hero it shows.
            Assert.True(Finish(View.LoadAsync(isMain: true, isGuest)));
            var chains = (isGuest ? MasterManager.SubReactionInfoMaster.Records : MasterManager.ReactionInfoMaster.Records)[id];
            foreach (var row in chains.SelectMany(record => Assets.Get<CharacterFacialEntity>(record.FacialDataAsset)!.Records))
            {
                Assert.True(row.command != Command.YushaDialog || MasterManager.HasText(row.cueId), row.cueId);
                Assert.True(row.command != Command.Voice || SoundManager.Instance!.ContainsCueId(row.cueId, View.HeroModel!.VoiceBank), row.cueId);
                Assert.True(row.command != Command.SE || SoundManager.Instance!.ContainsCueId(row.cueId, "SE_SYS"), row.cueId);
                // A guest row with lipSync other than 0 means a sub character:
                // additiveIdleDuration is its id and cheekRate the index of its reaction, which
                // must be below the number it has.
                Assert.True(row.command != Command.OtherHero || row.lipSync == 0 || row.cheekRate < MasterManager.SubReactionInfoMaster.Records[row.additiveIdleDuration].Count);
            }
        }
    }

    private static Row Face(int time, FacialType face) => new() { time = time, command = Command.Face, facialType = face };

    private void Play() => View.PlayReaction(SceneType.TapReaction, 0);

    /// <summary>
    /// Changes the loaded chain in memory and leaves the asset's table alone. The end action is set
    /// here too, so a test that uses Load instead has no count of ends.
    /// </summary>
    private void Script(params Row[] rows)
    {
        Load(3, SceneType.TapReaction);
        View.CharacterFacial!.FacialDatas[SceneType.TapReaction][0].TranslateFrom(new CharacterFacialEntity { Records = [.. rows] });
        View.CharacterFacial.SetEndAction(() => _ends++);
    }
}
