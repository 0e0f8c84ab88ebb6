/*
 * Tests how skills change grades, combo and score, at two depths. Some tests write a skill into
 * the master tables with GiveSkill, then play a small chart with scripted hands and read the
 * grades that come out. Others use SkillDeck, which drives IngameSkillManager hit by hit without a
 * live, or call the ability and effect classes directly. Tables, deck and settings are shared
 * state that a live depends on, so each test prepares them before it creates its live.
 */
using ExcelAsset;
using Tempolane.Engine;
using Vay;
using Vay.Ingame;
using Grade = Vay.Ingame.NoteControllerBase.Grade;

namespace Tempolane.Tests.Live;

/// <summary>A deck of a leader and one member, whose skill the chart's skill notes begin.</summary>
public sealed class SkillTests : LiveFixture
{
    // Condition, ability and numbers of the member's skill; hands; grades and combo that come out.
    [Theory]
    [InlineData("SKILL_COND_EVERY", "SKILL_ABILITY_REPLACEEVALUATION", "", "Perfect", "1 F, 2.07 F, 3.07 F", "P, P, P", 3)]
    [InlineData("SKILL_COND_EVERY", "SKILL_ABILITY_REPLACEEVALUATION", "", "Perfect", "2.07 F, 3.07 F", "-, G, G", 2)]
    [InlineData("SKILL_COND_EVERY", "SKILL_ABILITY_REPLACEEVALUATION", "", "Great", "1 F, 2.1 F, 3.01 F", "P, G, P", 3)]
    [InlineData("SKILL_COND_EVERY", "SKILL_ABILITY_NOBREAKCOMBO", "", "Miss", "1 F, 3 F", "P, o, P", 3)]
    [InlineData("SKILL_COND_EVERY", "SKILL_ABILITY_REPLACEEVALUATIONBORDER", "", "Miss", "1 F, 2.06 F, 3.06 F", "P, P, P", 3)]
    [InlineData("SKILL_COND_EVALUATION_LESS", "SKILL_ABILITY_REPLACEEVALUATION", "Good", "Great", "1 F, 2.1 F, 3.01 F", "P, G, P", 3)]
    [InlineData("SKILL_COND_END_EVALUATION_LESS", "SKILL_ABILITY_REPLACEEVALUATION", "Good", "Perfect", "1 F, 2.1 F, 3.07 F", "P, o, G", 3)]
    [InlineData("SKILL_COND_END_EVALUATION_LESS", "SKILL_ABILITY_REPLACEEVALUATION", "Good", "Perfect", "1.1 F, 2.07 F, 3.07 F", "P, P, P", 3)]
    public void A_skill_changes_what_hands_earn(string condition, string ability, string conditionGrade, string abilityGrade, string hands, string grades, int combo)
    {
        // The skill must be in the tables and the deck before the live is created. In the first
        // case the hit at 1 calls it and the late 2.07 becomes P; in the second nobody hits note
        // 1, the skill isn't called and the same 2.07 stays G. A hit better than the promised
        // grade keeps its own, as 3.01 does beside a skill that gives Great. With the END
        // condition the calling hit's own grade decides: 1.1 starts the skill and is itself
        // raised, 1 does not.
        GiveSkill(condition, ability, conditionGrade, abilityGrade);

        var live = Live(Chart("Tap 1 skill, Tap 2, Tap 3"));
        Play(live, 60, Hands(hands));

        // The combo is compared beside the grades because a rescued note, shown as o, must also
        // keep it running: P, o, P still makes 3.
        Assert.Equal((grades, combo), (Grades(live), live.ComboManager.BestComboCount));
    }

    /// <summary>Beside a leader by whom a Great counts as Perfect: the hits, the first of which calls the member, and what he gives at each.</summary>
    [Theory]
    [InlineData(1008, "Great Great", "3000 0 1.15, 0 0 1.15")]
    [InlineData(1011, "Great Great Perfect", "0 0 1, 0 0.3 1, 0 0 1")]
    public void A_hit_that_one_skill_raises_counts_once_for_the_others(int member, string grades, string given)
    {
        // The first card is the leader. With a single member there is nothing to shuffle, so the
        // seed has no influence.
        var deck = new SkillDeck([1019, member], new Random(1));
        Assert.Equal(given, string.Join(", ", grades.Split(' ').Select((grade, hit) =>
        {
            // Only the first hit calls the member; later ones show what remains in force. Join
            // pulls the hits one by one, so each result is read before the next hit changes the
            // effects.
            deck.Judge(Enum.Parse<Grade>(grade), second: 1 + hit, combo: 28 + hit, called: hit == 0 ? member : 0);
            return FormattableString.Invariant($"{deck.Effects.GetScore} {deck.Effects.GetScoreRatio} {deck.Effects.AddScoreRatio}");
        })));
    }

    /// <summary>What members make of a hit follows from who has been called, at whatever places they stand.</summary>
    [Fact]
    public void The_order_of_the_members_changes_no_hit()
    {
        var random = new Random(1);
        // One card for each skill is enough, since cards that share a skill would only repeat a
        // case.
        var cards = MasterManager.CardInfoMaster.Records.Values.DistinctBy(card => card.SkillId).Select(card => card.Id).ToArray();
        for (var time = 0; time < 1000; time++)
        {
            random.Shuffle(cards);
            var (deck, luck) = (cards[..DeckDataEntity.DeckSize], random.Next());
            // Deck and luck are the same in both calls, but the shared random moves on between
            // them, so the members are generally shuffled differently. Equal texts then show that
            // their places don't matter.
            Assert.Equal(Play(deck, luck, random), Play(deck, luck, random));
        }

        static string Play(int[] cards, int luck, Random order)
        {
            // Seeding with luck repeats the same grades and combos in both calls. The text starts
            // with the cards, so a failure shows which deck it was.
            var (deck, random, hits) = (new SkillDeck(cards, order), new Random(luck), string.Join(' ', cards));
            for (var (hit, combo) = (1, random.Next(10, 31)); hit < 20; hit++)
            {
                // Starts at index 1, so the leader is never called; past the last card this gives
                // 0, which calls nobody.
                var called = cards.ElementAtOrDefault(hit);
                // A hit that calls a member is at least Good. The upper bound of Next is
                // exclusive, hence the + 1 that lets Perfect occur.
                var grade = (Grade)random.Next(called > 0 ? (int)Grade.Good : (int)Grade.Miss, (int)Grade.Perfect + 1);
                hits += $"\n{grade}: {deck.Judge(grade, hit / 2f, combo, called)}";
                combo = grade == Grade.Miss ? 0 : combo + 1;
            }

            return hits;
        }
    }

    /// <summary>A song that plays itself perfectly, with the same cards on other places.</summary>
    [Fact]
    public void The_same_hands_earn_the_same_score_again()
    {
        var (chart, lanes) = Load(101400, ChartPlayer.Difficulty.Hard);
        // The first two decks are identical and test plain repetition. The third keeps the leader
        // 1001 and only moves the members.
        var scores = ((int[][])[[1001, 1007, 1019, 1028, 1010], [1001, 1007, 1019, 1028, 1010], [1001, 1010, 1028, 1007, 1019]]).Select(deck =>
        {
            // The deck is shared by all lives, so it is set before each one is created.
            DeckDataModel.Get().SetDeck(deck);
            var live = Live(chart, lanes);
            live.PlayModeInUserAutoButtonOff = ChartPlayer.PlayMode.APAuto;
            Play(live, 60, []);
            return live.ScoreManager.Score;
        });
        Assert.Single(scores.Distinct());
    }

    /// <summary>The live never lowers a grade, so a card that promises it as its price would lie.</summary>
    [Fact]
    public void Skills_of_the_tables_only_raise_grades()
    {
        var replacements = MasterManager.SkillInfoMaster.Records.Keys.SelectMany(id => new IngameNormalSkill(id, level: 1).SkillAbilities)
            .Where(ability => ability.GetSkillAbilityType() == SkillAbilityType.SKILL_ABILITY_REPLACEEVALUATION).ToList();
        // Without this the check below would pass on an empty list.
        Assert.NotEmpty(replacements);
        // Equal grades fail too: turning Great into Great would raise nothing.
        Assert.All(replacements, ability => Assert.True(ability.AbilityParamGrade > ability.ConditionParamGrade));
    }

    /// <summary>Whether a skill takes effect just below its number, at it and just above.</summary>
    [Theory]
    [InlineData(SkillConditionType.SKILL_COND_SCORE, false, true, false)]
    [InlineData(SkillConditionType.SKILL_COND_SCORE_MORE, false, true, true)]
    [InlineData(SkillConditionType.SKILL_COND_SCORE_LESS, true, true, false)]
    [InlineData(SkillConditionType.SKILL_COND_COMBO, false, true, false)]
    [InlineData(SkillConditionType.SKILL_COND_COMBO_MORE, false, true, true)]
    [InlineData(SkillConditionType.SKILL_COND_COMBO_LESS, true, true, false)]
    public void A_skill_knows_its_score_and_its_combo(SkillConditionType condition, params bool[] holds)
    {
        // With 10 as its number the skill is asked at 9, 10 and 11. The plain conditions hold at
        // 10 alone, and both MORE and LESS include 10 itself.
        var skill = new IngameSkillAbility(condition, SkillAbilityType.SKILL_ABILITY_ADDSCORE_RATIO) { ConditionParamInt = 10 };

        // The hit itself counts for the combo already, its points don't yet.
        Assert.Equal(holds, ((int[])[9, 10, 11]).Select(count => skill.CheckCondition(Grade.Perfect, new JudgedNote(count, count - 1, default, IsSkillNote: false, SongColor: 1))));
    }

    [Fact]
    public void Wider_windows_end_with_the_skill_that_brought_them()
    {
        GiveSkill("SKILL_COND_EVERY", "SKILL_ABILITY_REPLACEEVALUATIONBORDER", "", "Miss");
        var live = Live(Chart("Tap 1 skill, Tap 2, Tap 9"));
        // Both later hits are 0.06 late. The skill called at 1 lasts 5 seconds, so it still widens
        // the window at 2.06 and has ended by 9.06, where the same delay earns only G.
        Play(live, 60, Hands("1 F, 2.06 F, 9.06 F"));
        Assert.Equal("P, P, G", Grades(live));
    }

    [Fact]
    public void The_sound_of_a_hold_that_a_skill_rescued_stops_when_the_player_hits_its_end()
    {
        GiveSkill("SKILL_COND_EVERY", "SKILL_ABILITY_NOBREAKCOMBO", "", "Miss");
        IngameSettingsAsset.UseAsset = Assets.Get<IngameSettingsAsset>("IngameSettings")!;
        var sound = new SceneObject("Sound").Add<SoundManager>();
        sound.LoadBank("SE_NOTES");
        // The bank loads over several frames, and the live must not start before its sounds can be
        // played.
        RunFrames.Until(() => sound.IsBankLoaded("SE_NOTES"), "the note sounds");
        var live = Live(Chart("Tap 1 skill, Hold 2 2.5, Tap 30"));

        // The hand leaves the hold before its last quarter beat, and is back for the end.
        Play(live, 60, Hands("1 F, 2 F+, 2.3 F-, 4.4 F+, 4.5 F-"), until: 12);

        // Only the beginning is compared, because the tap at 30 is still ahead when playing stops
        // at 12. The o grades are the part of the hold that the skill carried while the hand was
        // away.
        Assert.StartsWith("P, PPooooooooP", Grades(live), StringComparison.Ordinal);
        Assert.DoesNotContain(AudioSystem.Current.Playbacks, playback => playback.Status == PlaybackStatus.Playing);
    }

    [Fact]
    public void A_live_together_without_a_network_takes_its_fever_skills_from_the_sample_players()
    {
        GiveSkill("SKILL_COND_EVERY", "SKILL_ABILITY_REPLACEEVALUATION", "", "Perfect");
        // These switches and the sample player must be in place before the live is created, which
        // takes its other players from them.
        DebugSettingsAsset.AllowsOnline = true;
        DebugSettingsAsset.UseAsset.ChangeOffline(false);
        Context.isSoloMode = false;
        new SceneObject("Samples").Add<MatchingClientDummyManager>().PlayerList[2] = new() { cardInfo = [new() { CardId = 1009, CardLevel = 1 }] };
        var live = Live(Chart("Tap 1, Tap 2"));
        Assert.Equal([(1009, 1)], live.ReplayManager!.GetAllPlayerLeaderCards());

        // The chart has no skill note, so only the fever can start the skill. Without it, hits
        // 0.07 late would be G.
        live.SkillManager.ActivateFeverSkills(0);
        Play(live, 60, Hands("1.07 F, 2.07 F"));
        Assert.Equal("P, P", Grades(live));
    }

    [Fact]
    public void The_strongest_effect_counts_and_points_add_up()
    {
        // Ratio and grade keep their highest value, 1.5 and Great, though a weaker effect is added
        // last; the points are summed, 100 + 200 + 0 = 300.
        var all = new SkillAbilityEffects();
        all.Reset();
        all.AddOtherEffects(Effects(1.2f, 100, Grade.None));
        all.AddOtherEffects(Effects(1.5f, 200, Grade.Great));
        all.AddOtherEffects(Effects(0.8f, 0, Grade.Good));
        Assert.Equal((1.5f, 300, (int)Grade.Great), (all.AddScoreRatio, all.GetScore, all.ReplaceEvaluation));

        static SkillAbilityEffects Effects(float ratio, int score, Grade grade)
        {
            var effects = new SkillAbilityEffects();
            // Reset gives the remaining effects their starting values before these three are set.
            effects.Reset();
            (effects.AddScoreRatio, effects.GetScore, effects.ReplaceEvaluation) = (ratio, score, (int)grade);
            return effects;
        }
    }

    /// <summary>
    /// Puts one skill under the id 901 into the tables and gives it to the deck's first member. The
    /// rows hang together by their ids: card 1009 names skill 901, whose info names type 901, and
    /// the parameters belong to the same skill. Call it before the live is created.
    /// </summary>
    private void GiveSkill(string condition, string ability, string conditionGrade, string abilityGrade)
    {
        Put("SkillTypeTable", $$"""{"skillTypeId":901,"skillCondition1":"{{condition}}","skillAbility1":"{{ability}}"}""");
        Put("SkillInfoTable", """{"skillInfoId":901,"skillTypeId":901}""");
        // A condition that needs no grade is passed as an empty text and stored as Miss, so the
        // field always holds a grade's name. The border and the duration of 5 are the same for
        // every ability; only some make use of them.
        Put("SkillParameterTable", $$"""{"skillInfoId":901,"conditionParamGrade1":"{{(conditionGrade == "" ? "Miss" : conditionGrade)}}","abilityParamGrade1":"{{abilityGrade}}","abilityParamBorderId1":2,"duration":5}""");
        // Card 1003 is given another skill id, so that 1009 alone carries the skill under test.
        Put("CardInfoTable", """{"cardInfoId":1003,"skillId":902},{"cardInfoId":1009,"skillId":901}""");
        // Place 0 is the leader's, so 1 is the first member.
        DeckDataModel.Get().GetDeck()[1] = 1009;
    }

    /// <summary>The skills of a deck in its fever, whose members a record names in some order. A hit can call one of them.</summary>
    private sealed class SkillDeck
    {
        /// <summary>
        /// Members in the order of the record, without the leader. An index into it is what a skill
        /// note carries to name its member.
        /// </summary>
        private readonly int[] _members;
        private readonly IngameSkillManager _skills = new();

        public SkillDeck(int[] cards, Random order)
        {
            // Slicing an array copies it, so the shuffle leaves the caller's deck in its order.
            _members = cards[1..];
            order.Shuffle(_members);
            var record = new SceneObject("Record").Add<IngameReplayManager>();
            // Recorded after the shuffle and before Initialize, which is handed this record: its
            // order and that of _members must agree, or a note would call the wrong member.
            record.RecordMemberCardAfterShuffle([.. _members.Select(card => (card, 1))]);
            _skills.Initialize(100100, new LiveTerms { Deck = cards, IsSolo = true, IsReplay = true }, new LiveRoom(), null, record);
            _skills.ActivateFeverSkills(0);
        }

        public ISkillAbilityEffects Effects => _skills.SkillAbilityEffects;

        /// <returns>All that the skills do to the hit.</returns>
        public string Judge(Grade grade, float second, int combo, int called)
        {
            // Gives -1 for 0 and for the leader, which makes the hit an ordinary note below.
            var place = Array.IndexOf(_members, called);
            _skills.UpdateOnTick(second);
            // Read between the tick and the judgement, because these are the windows the hit
            // itself meets; a skill it calls may change them for the next one.
            var windows = Effects.ReplaceBorderId;
            _skills.UpdateOnJudged(second, grade, 1000, combo, new NoteData { isSkillJudgement = place >= 0, SkillJudgementIndex = place }, PBCommon.NoteBonusType.Tap);
            return $"{Effects.GetScore} {Effects.GetScoreRatio} {Effects.AddPower} {Effects.AddScoreRatio} {Effects.AddComboRatio} {Effects.NoBreakCombo} {Effects.ReplaceEvaluation} {windows}";
        }
    }
}
