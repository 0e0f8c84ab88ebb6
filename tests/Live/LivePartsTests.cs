/*
 * Checks the rules behind a live without its scene: counting grades, choosing charts, sharing
 * scores, counting down and setting frame rates. The grade test builds a chart and presses from
 * short texts with Chart and Hands, then steps them through Live and Play of the fixture. The
 * others call one class directly and compare what it returns or leaves in shared models. Several
 * feed a sequence to one object, so the order of the values matters.
 */
using LSCommon;
using PBCommon;
using Tempolane.Engine;
using Vay;
using Vay.BeatSync;
using Vay.Ingame;
using Difficulty = Vay.Ingame.ChartPlayer.Difficulty;
using EffectType = Vay.Ingame.NoteTypeEffectsPooler.EffectType;
using Grade = Vay.Ingame.NoteControllerBase.Grade;

namespace Tempolane.Tests.Live;

/// <summary>The small classes that a live is made of, each by itself.</summary>
public sealed class LivePartsTests : LiveFixture
{
    [Fact]
    public void The_result_counts_every_grade()
    {
        // Ten taps, one a second, with skill notes at 5 and 10.
        var live = Live(Chart(string.Join(", ", Enumerable.Range(1, 10).Select(second => $"Tap {second}{(second % 5 == 0 ? " skill" : "")}"))));
        Play(live, 60, Hands("1 F, 2 F, 3 F, 4.07 F, 5.1 F, 6.1 F"));
        var result = FinishedScore.Collect(live.ScoreManager, live.ComboManager, FullComboState.None);
        // Three presses on time give Perfect, the one 0.07 late Great and the two 0.1 late Good;
        // the taps from 7 to 10 get no press and are missed. Of the skill notes the one at 5 was
        // hit, so the success count is 1.
        Assert.Equal((3, 1, 2, 4), (result.PerfectCount, result.GreatCount, result.GoodCount, result.MissCount));
        Assert.Equal(1, live.ScoreManager.SkillNoteSuccessCount);
    }

    /// <summary>The shipped rule: half a second down, at once up.</summary>
    [Fact]
    public void Notes_that_sound_by_themselves_fade_while_the_player_misses_them()
    {
        var volume = new AutoNoteVolume();
        // One object takes the grades in turn, 0.25 seconds apart: two misses bring 1 to 0.5 and
        // then 0, and the Good restores 1 at once.
        Assert.Equal([1, 0.5f, 0, 1], ((Grade[])[Grade.Perfect, Grade.Miss, Grade.Miss, Grade.Good]).Select(grade =>
        {
            volume.OnJudged(grade);
            Loop.Current.RunFrame(0.25);
            return volume.UpdateVariableNoteSEVolume();
        }));
    }

    /// <summary>
    /// The start counts as a hold and the end as a flick, but a miss shows as a miss even there.
    /// </summary>
    [Theory]
    [InlineData(Grade.Perfect, false, EffectType.HoldStartEnd)]
    [InlineData(Grade.Perfect, true, EffectType.Flick)]
    [InlineData(Grade.Miss, true, EffectType.Miss)]
    public void A_hold_that_ends_with_a_flick_sparkles_like_both(Grade grade, bool isEnd, EffectType effect) =>
        Assert.Equal(effect, HitKind.EffectOf(grade, new NoteData { type = NoteData.Type.HoldFlick }, isEnd));

    [Theory]
    [InlineData(Difficulty.Hard, false, false, true)]
    [InlineData(Difficulty.ExtraPlus, false, true, true)]
    [InlineData(Difficulty.Hard, true, false, false)]
    public void The_hardest_charts_ask_for_sides_and_a_ranking_knows_no_skills(Difficulty difficulty, bool isRanking, bool asksForSides, bool hasSkills)
    {
        // The same note, marked left and skill, is copied for each case: the difficulty decides
        // whether its side counts, and a ranking removes the skill mark.
        var note = Assert.Single(PlayableNotes.Copy(Chart("Tap 1 left skill").tracks, MasterManager.SongChartMaster.Records[100100][difficulty], modulation: 0, hasSkills: !isRanking));
        Assert.Equal((asksForSides, hasSkills), (note.ValidInputLR, note.isSkillJudgement));
    }

    [Theory]
    [InlineData(true, false, "CD_M009_RMK_Arr00_Tutorial")]
    [InlineData(false, true, "CD_M001_DRD_Arr00_Tutorial")]
    [InlineData(false, false, null)]
    public void The_first_lives_of_a_player_have_charts_of_their_own(bool isFirst, bool isSecond, string? notes)
    {
        var (song, terms) = (new LiveSong(), new LiveTerms { SongId = 100100, IsFirstChosenLive = isFirst, IsFirstLive = isSecond });
        // The song and then the chart are taken before FindNotes is asked, since without a
        // tutorial chart the name comes from the chosen record.
        song.Take(terms);
        song.TakeChart(terms, Difficulty.Easy);
        Assert.Equal(notes ?? song.Chart!.ChartDataAsset, song.FindNotes(terms));
        Assert.NotNull(Assets.FindFile(song.FindNotes(terms) + ".notes"));
    }

    [Fact]
    public void The_deck_counts_as_the_live_room_knows_it()
    {
        // Positions in the room count from 1 while the deck counts from 0, so 1 fills the first
        // place and DeckSize the last.
        LiveRoomPlayers.TakeDeck(new PBLivePlayer
        {
            LivePlayerCardList = { new PBLivePlayerCard { DeckPosition = 1, CardInfoId = 1005 }, new PBLivePlayerCard { DeckPosition = DeckDataEntity.DeckSize, CardInfoId = 1004 } },
        });
        var deck = DeckDataModel.Get().GetDeck();
        Assert.Equal((1005, 1004), (deck[0], deck[^1]));
    }

    [Fact]
    public void The_room_hears_a_new_score_after_every_span()
    {
        var shares = new ScoreShares { _sendScoreToServerTime = 1000 };
        (float Seconds, int Score)[] frames = [(0.6f, 10), (0.6f, 20), (0.6f, 30), (0.6f, 20), (1, 40), (0.9f, 50)];
        // 20 is sent at 1.2 seconds, past the span of 1000 milliseconds. The second 20 is due but
        // equals the score last sent, so it is held back. 40 goes out, and 0.9 seconds after it
        // are too short for 50.
        Assert.Equal([20, 40], frames.Where(frame => shares.IsDue(frame.Seconds, frame.Score)).Select(frame => frame.Score));
    }

    [Fact]
    public void After_a_retry_the_time_of_its_loading_counts_and_the_next_song_counts_down_in_full()
    {
        var terms = new LiveTerms { IsSolo = true };
        var numbers = new List<int>();
        // Of the 3 seconds, 1.5 have already gone into loading, so about 1.5 remain.
        Assert.InRange(CountDown(terms.Again(GameTime.RealNow - 1.5)), 1.3, 1.5);
        numbers.Clear();
        Assert.InRange(CountDown(terms), 3, 3.1);
        // A number may be reported more than once while it stands, so repeats are dropped before
        // the order is compared.
        Assert.Equal([3, 2, 1], numbers.Distinct());

        double CountDown(LiveTerms terms)
        {
            var start = GameTime.Now;
            Finish(StageCountDown.RunAsync(terms, 3, numbers.Add, null, () => false, CancellationToken.None));
            return GameTime.Now - start;
        }
    }

    [Fact]
    public void The_frame_rate_of_lives_that_play_themselves_does_not_slow_down_the_others()
    {
        // The low rate is set for lives that play themselves; the player's own choice must still
        // give 30 or 60.
        AutoLiveDetailModel.Get().AutoLiveFPS = AutoLiveDetailEntity.AutoLiveFPS.Low;
        foreach (var (chosen, rate) in new[] { (0, 30), (1, 60) })
        {
            ConfigDataModel.Get().InfoSettingFps = chosen;
            LiveFrameRate.Apply();
            Assert.Equal(rate, GameTime.TargetFrameRate);
        }
    }

    [Fact]
    public void A_dance_that_is_shorter_than_its_song_waits_in_its_last_pose()
    {
        var dance = new SceneObject("Dance").Add<TimelinePlayer>();
        dance.Asset = new TimelineAsset { Length = 20 };
        // Second 5 is taken as it is, while 21 lies past the end and is held at the length of 20.
        Assert.Equal([5, 20], ((float[])[5, 21]).Select(second =>
        {
            dance.MoveTo(second);
            return dance.Time;
        }));
    }
}
