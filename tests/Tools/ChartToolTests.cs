/*
 * Runs short made-up songs and charts through the reader, compiler, checker, level counter and
 * draft writer, and compares the results with numbers worked out by hand. Most tests go through
 * Read, which writes the fixed song and the given chart into a temporary folder and parses the
 * song first, because the chart is read against its score. The draft tests go the other way: they
 * write a chart from a score and read it back before checking it. Two tests walk through the
 * shipped songs instead, so a wrong asset can fail them as well as wrong code.
 */
using Tempolane.Songs;
using Tempolane.Songs.Charts;
using Tempolane.Songs.Score;
using Vay;
using Xunit;
using Difficulty = Tempolane.Songs.Charts.Difficulty;

namespace Tempolane.Tests.Tools;

public sealed class ChartToolTests : IDisposable
{
    /// <summary>
    /// The expected times hang on this song. The verse has 8 beats of half a second, from 0 to 4 s;
    /// the chorus has 8 beats of a whole second, from 4 to 12 s. Changing a tempo, a bar or a sung
    /// note here shifts numbers in many tests.
    /// </summary>
    private const string Song = """
        tempo 120
        key C major
        voice sing singer-high 0
        beat hats
          hat xxxx xxxx xxxx xxxx
        section verse
          chords C | G
          drums hats
          sing 1- 2- 3- 44 | 5- -- -- ..
        section chorus
          tempo 60
          chords F | C
          drums hats
          sing 6- 5- 4- 3- | 1- -- -- --
        """;

    /// <summary>
    /// xUnit builds a new instance for each test case, so each case gets its own folder and the
    /// fixed file names below cannot collide.
    /// </summary>
    private readonly string _folder = Directory.CreateTempSubdirectory("charts").FullName;

    public void Dispose() => Directory.Delete(_folder, recursive: true);

    /// <summary>
    /// The second bar of the verse starts on beat 4, at 2 s. The hold lasts 1.5 beats, so 0.75 s;
    /// the flick on beat 6 falls at 3 s. In the chorus a beat takes a second, so the four
    /// sixteenths of "m---" last 1 s from 5 s.
    /// </summary>
    [Fact]
    public void A_text_becomes_the_notes_that_the_live_loads()
    {
        var (score, text) = Read("chart Hard\n  verse . . . . | x--. -. ^ X!\n  chorus x m--- . .");
        var path = Path.Combine(_folder, "test.notes");
        ChartFiles.Notes.Write(path, new ChartCompiler(score, text).Notes(text.Charts[0]));
        // The notes are taken from the file and not from the compiler, so a value lost in writing
        // or reading shows up too.
        var notes = ((ChartDataAsset)ChartFiles.Notes.Read(path)).tracks[0].notes;

        Assert.Equal([NoteData.Type.Hold, NoteData.Type.Flick, NoteData.Type.Tap, NoteData.Type.Tap, NoteData.Type.Repeatedly], notes.Select(note => note.type));
        Assert.Equal([2, 3, 3.5f, 4, 5], notes.Select(note => note.second));
        Assert.Equal([0.75f, 0, 0, 0, 1], notes.Select(note => note.length));
        // A note takes the pitch sung at its beat: degree 5 of C major on beat 4 is G4, and degree
        // 6 at the start of the chorus is A4.
        Assert.Equal([TempoCodeAsset.Pitch.G4, TempoCodeAsset.Pitch.A4], [notes[0].pitch, notes[3].pitch]);
        Assert.Equal((InputType.Both, true), (notes[2].InputType, notes[2].isSkillJudgement));
    }

    [Fact]
    public void Calls_fades_and_lucky_extras_reach_the_live()
    {
        var (score, text) = Read("""
            calls
              chorus     front Go
              verse+4.5  3 Hey
            fades
              verse+4    2 clear black
              chorus     4 black clear
            chart Normal
              verse . . . . | x a A .
            """);
        var compiler = new ChartCompiler(score, text);
        var (chart, lanes) = (compiler.Notes(text.Charts[0]), compiler.Lanes());

        // Calls come out in order of time, though the chorus is written first. "verse+4.5" is 4.5
        // beats of 0.5 s, so 2.25 s; the written 3 becomes index 2, and "front" becomes 0.
        Assert.Equal([(2.25f, 2, "V_Call_Hey"), (4, 0, "V_Call_Go")], chart.playVoiceDatas.Select(call => (call.second, call.charaIndexes.Single(), call.defaultCueIdList.Single())));
        // The number of a fade is its length in beats: 2 beats take 1 s in the verse, 4 beats take
        // 4 s in the chorus. "clear" is alpha 0 and "black" alpha 1.
        Assert.Equal([(2, 3, 0, 1), (4, 8, 1, 0)], lanes.fadeSettings.Select(fade => (fade.startTime, fade.endTime, fade.startColor.A, fade.endColor.A)));
        Assert.Equal([(false, false), (true, false), (true, true)], chart.tracks[0].notes.Select(note => (note.isAd_lib, note.isHitFB_UI)));
    }

    /// <summary>A beat lasts half a second. The level is the weight of the notes by their span and by the ten seconds of a passage.</summary>
    [Theory]
    [InlineData("x x x x", false, 4, 1.5)]
    [InlineData("x x x a", false, 3, 1)]
    [InlineData("x X x ^", false, 5, 1.5)]
    [InlineData("x xx . x", false, 5, 1.5)]
    [InlineData("xxxx . . .", false, 5.5, 0.375)]
    [InlineData("ll rr . .", false, 4, 0.75)]
    [InlineData("ll rr . .", true, 5, 0.75)]
    public void The_level_is_counted(string notes, bool honoursSides, double weight, double span)
    {
        var (score, text) = Read("chart Extra\n  verse " + notes);
        // For "x x x x" the span runs from the first note to the last, 3 beats or 1.5 s, which
        // gives 4 / 1.5 + 4 / 10, about 3.067. The "a" in "x x x a" adds neither weight nor span,
        // so 3 stands over 1 s.
        Assert.Equal(weight / span + weight / 10, ChartLevel.Count(text.Charts[0].Notes, score.Tempo.Seconds, honoursSides), 6);
    }

    /// <summary>
    /// The same turn counts as shared even when it belongs to different sections. The answer names
    /// the section of the song that was asked, here the chorus of the second. One degree of
    /// difference, 41 for 40, is enough to tell turns apart, and a shared "ahead" is not reported.
    /// </summary>
    [Fact]
    public void Two_songs_do_not_share_a_turn_of_their_lanes()
    {
        var (_, one) = Read("lanes speed 2\n  verse left 40 right 40\n  chorus ahead");
        var (_, two) = Read("lanes speed 2\n  verse ahead\n  chorus left 40 right 40");
        var (_, three) = Read("lanes speed 2\n  verse left 40 right 41\n  chorus ahead");
        Assert.Equal(["chorus"], two.LanesLike(one));
        Assert.Empty(three.LanesLike(one));
    }

    [Fact]
    public void The_tempo_map_follows_the_score()
    {
        var (score, text) = Read("fever chorus");
        var tempo = new ChartCompiler(score, text).Tempo();
        var lanes = new ChartCompiler(score, text).Lanes();

        // The second entry starts after 8 beats of half a second, so at 4 s, while its beat count
        // runs on from 8.
        Assert.Equal([(120f, 0f, 0f), (60f, 4f, 8f)], tempo.tempoCodeList.Select(code => (code.tempo, code.second, code.calculatedBeat)));
        Assert.Equal((4f, 12f), (lanes.FeverStartTime, lanes.FeverEndTime));
        // The lanes must reach beyond the end of the song at 12 s.
        Assert.True(lanes.lanes[^1].second > 12);
    }

    /// <summary>
    /// Each faulty row breaks one rule, and the rows with null sit just inside it. A sixteenth of
    /// rest after a hold is enough, while "x--- x" leaves none. A rapid note may run over the
    /// border into the chorus. The last row shows that a "+verse" line is laid over the verse from
    /// its first beat, so its note on beat 7 meets the end of the hold.
    /// </summary>
    [Theory]
    [InlineData("verse . . . . | x . . .", null)]
    [InlineData("verse x . . . | . . . .", "after the start")]
    [InlineData("verse . . . . | x--. x . .", null)]
    [InlineData("verse . . . . | x--- x . .", "left the long note")]
    [InlineData("verse . . . . | xxxx . . .", "allows 0.34")]
    [InlineData("verse . . . . | m--- ---- ---- ----\n  chorus -... . . .", null)]
    [InlineData("verse . . . . | m-.. . . .", "a rapid note of")]
    [InlineData("verse . . . . | xxx . . .", "nothing in the score")]
    [InlineData("verse . . . . | x--- - - .\n  +verse . . . . | . . . x", "left the long note")]
    public void Hands_must_be_able_to_play_it(string lines, string? fault) => Check("chart Easy as Sample\n  " + lines, fault);

    /// <summary>
    /// The verse already calls two cards, so the chorus must call exactly two more: one gives "only
    /// 3", and three are one too many.
    /// </summary>
    [Theory]
    [InlineData("x! . x .", "only 3 notes call skills")]
    [InlineData("x! . x! .", null)]
    [InlineData("x! . x! x!", "all cards behind the leader have been called")]
    public void Each_card_behind_the_leader_is_called_once(string chorus, string? fault) => Check("chart Easy\n  verse . . . . | x! . x! .\n  chorus " + chorus, fault);

    /// <summary>
    /// The rows follow the sung verse. Beat 4 is sung for three beats, so a tap there is remarked
    /// and a hold is not. Beat 3 sings degree 4 twice, so "ll" passes while "lr" changes the hand
    /// on one pitch.
    /// </summary>
    [Theory]
    [InlineData(". . . ll | x- -- . .", null)]
    [InlineData(". . . . | x . . .", "sung long are only tapped")]
    [InlineData("^^ ^^ ^^ x", "neither a high note nor an end")]
    [InlineData(". . ...x m- | -. . . .", "half a beat around the rapid note")]
    [InlineData(". . . lr", "change the hand")]
    public void Kinds_and_hands_that_do_not_follow_the_tune_are_told(string notes, string? remark)
    {
        var (score, text) = Read("chart Extra\n  verse " + notes);
        var phrasing = new ChartPhrasing(score);
        var remarks = phrasing.Outside(text.Charts[0].Notes).Concat(phrasing.OutsidePlus(text.Charts[0].Notes));
        // Without an expected remark the search text is empty, which every remark contains, so the
        // count of 0 means no remarks at all. An expected remark must come exactly once, but
        // others may stand beside it.
        Assert.Equal(remark == null ? 0 : 1, remarks.Count(told => told.Contains(remark ?? "", StringComparison.Ordinal)));
    }

    [Fact]
    public void A_song_needs_all_difficulties_but_Extra_of_which_no_old_notes_may_be_left()
    {
        const string Rows = "chart Easy\nchart Normal\nchart Hard\n";
        // The list must match as a whole, so this also shows that a missing Extra is no fault for
        // a song without old notes.
        Assert.Equal(["new.chart: there is no \"chart VeryHard\""], ChartCommands.Missing("new", Read(Rows).Text));
        Assert.Equal("100100.chart: there is no \"chart Extra\"; if that is meant, delete Song_100100_Extra.notes and its rows of the tables",
            Assert.Single(ChartCommands.Missing("100100", Read(Rows + "chart VeryHard\n").Text)));
    }

    /// <summary>
    /// The bad row is always the second line of the chart, under its "chart" line. The last row has
    /// three full bars, 12 beats, for a verse of 8.
    /// </summary>
    [Theory]
    [InlineData("x . .", "3 beats")]
    [InlineData("q . . .", "no note")]
    [InlineData("^- . . .", "cannot be held")]
    [InlineData(". . . . | . . . . | . . . .", "has 8 beats")]
    public void A_mistake_is_named_with_its_line(string notes, string message)
    {
        var failure = Assert.Throws<FormatException>(() => Read("chart Easy\n  verse " + notes));
        Assert.Contains("line 2", failure.Message, StringComparison.Ordinal);
        Assert.Contains(message, failure.Message, StringComparison.Ordinal);
    }

    /// <summary>"songs charts --tables" mends the levels.</summary>
    [Fact]
    public void All_shipped_charts_can_be_played_and_stand_in_the_tables_as_they_are()
    {
        // Without this, an empty list of songs would let the next line pass without checking
        // anything.
        Assert.NotEmpty(ChartCommands.Songs);
        Assert.Empty(ChartCommands.Songs.SelectMany(song => ChartCommands.Faults(song).Concat(ChartCommands.Differences(song))));
    }

    /// <summary>
    /// Each song overwrites the draft of the one before, which works because a draft is read and
    /// checked before the next is written.
    /// </summary>
    [Fact]
    public void A_draft_of_any_song_can_be_played_as_it_is() =>
        Assert.Empty(ChartCommands.Songs.SelectMany(song => FaultsOfDraft(ScoreReader.Read(Path.Combine(Folders.Songs, song + ".song")))));

    /// <summary>Drum rolls lead from section to section, and what begins there follows the mash.</summary>
    [Theory]
    [InlineData(84)]
    [InlineData(112)]
    [InlineData(154)]
    [InlineData(205)]
    public void A_draft_leaves_time_after_a_mash(int tempo)
    {
        // The four tempos stretch the same rolls from about 0.18 s for a sixteenth at 84 to 0.07 s
        // at 205, so the gap after a mash is tested both wide and narrow.
        var song = Path.Combine(_folder, "rolls.song");
        File.WriteAllText(song, $"""
            tempo {tempo}
            key C major
            voice sing singer-high 0
            beat run
              snare .... x... .... x...
              hat xxxx xxxx xxxx xxxx
            beat roll
              snare .... x... x.x. xxxx
              hat xxxx xxxx xxxx xxxx
            section verse
              chords C | G | F | C | C | G | F | C
              drums run*3 roll
              sing 1' 1'7 5 3 | 5 - - 3 | 6 65 4 6 | 5 - - 3 | 1' 1'7 5 3 | 5 - - 3 | 6 65 4 6 | 5 - - 3
            section verse2 like verse
            section chorus like verse
            """);
        var score = ScoreReader.Read(song);
        // The draft must contain a rapid note; otherwise the check below would have no mash to
        // judge.
        Assert.Contains("m-", new ChartDraft(score).Write(), StringComparison.Ordinal);
        Assert.Empty(FaultsOfDraft(score));
    }

    /// <summary>Its notes lie between the sixteenths.</summary>
    [Fact]
    public void A_draft_moves_in_threes_with_its_song()
    {
        var song = Path.Combine(_folder, "threes.song");
        File.WriteAllText(song, """
            tempo 112
            key C major
            voice sing singer-high 0
            beat run
              snare ... x.. ... x..
              hat x.x x.x x.x x.x
            section verse
              chords C | G | F | C | C | G | F | C
              drums run
              sing 1'-1' 7-5 3-3 5-- | 5-- --- --- 3-- | 6-6 5-4 4-6 5-- | 5-- --- --- ... | 1'-1' 7-5 3-3 5-- | 5-- --- --- 3-- | 6-6 5-4 4-6 5-- | 5-- --- --- ...
            section verse2 like verse
            section chorus like verse
            """);
        var score = ScoreReader.Read(song);
        // This call also writes draft.chart, which the next line reads, so it has to come first.
        Assert.Empty(FaultsOfDraft(score));
        var chart = ChartText.Read(Path.Combine(_folder, "draft.chart"), score).Charts.Single(chart => chart.Difficulty == Difficulty.Hard);
        // Three sections of 32 beats at tempo 112 last about 51.4 s, so the Hard chart must have
        // between 78 and 154 notes.
        Assert.InRange(chart.Notes.Count / score.Tempo.Seconds(score.Beats), 1.5, 3);
        // A note on the last third of a beat has the fraction 0.667; sixteenths would give only 0,
        // 0.25, 0.5 or 0.75.
        Assert.Contains(chart.Notes, note => note.Beat % 1 is > 0.6 and < 0.7);
    }

    /// <summary>
    /// Writes the draft to disk and parses it like a chart written by hand, so a draft that cannot
    /// be read throws here. The faults of each chart and of the tables come back in one list.
    /// </summary>
    private List<string> FaultsOfDraft(SongScore score)
    {
        var path = Path.Combine(_folder, "draft.chart");
        File.WriteAllText(path, new ChartDraft(score).Write());
        var text = ChartText.Read(path, score);
        return [.. text.Charts.SelectMany(new ChartCheck(score).Faults), .. new ChartTables(score, text).Faults()];
    }

    /// <summary>
    /// With no fault given the chart must have none at all; otherwise at least one fault must
    /// contain the text.
    /// </summary>
    private void Check(string chart, string? fault)
    {
        var (score, text) = Read(chart);
        var faults = new ChartCheck(score).Faults(text.Charts[0]);
        if (fault == null)
        {
            Assert.Empty(faults);
        }
        else
        {
            Assert.Contains(faults, found => found.Contains(fault, StringComparison.Ordinal));
        }
    }

    /// <summary>
    /// Each call overwrites both files. A test may still call it several times and keep the earlier
    /// results, since these were parsed before.
    /// </summary>
    private (SongScore Score, ChartText Text) Read(string chart)
    {
        var (song, notes) = (Path.Combine(_folder, "test.song"), Path.Combine(_folder, "test.chart"));
        File.WriteAllText(song, Song);
        File.WriteAllText(notes, chart);
        var score = ScoreReader.Read(song);
        return (score, ChartText.Read(notes, score));
    }
}
