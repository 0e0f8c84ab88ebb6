/*
 * Plays the shipped charts from start to end with simulated hands, once for each song and
 * difficulty. Each test loads a chart, builds a live from it, feeds it a list of timed key events
 * and reads the grades, combo or score afterwards. PerfectHands supplies the ideal strokes, which
 * the tests then disturb by adding strokes, leaving notes out or shifting them. The last two tests
 * compare scores with the rank borders in the master data, so they depend on the deck that
 * UseCards has set before.
 */
using System.Globalization;
using Tempolane.Engine;
using Tempolane.Songs;
using Vay;
using Vay.Ingame;
using Difficulty = Vay.Ingame.ChartPlayer.Difficulty;

namespace Tempolane.Tests.Live;

/// <summary>Two hands on the keyboard, always in time, reach every note that our charts ask for.</summary>
public sealed class EveryChartTests : LiveFixture
{
    /// <summary>The cards that everybody starts with.</summary>
    private static readonly int[] StartingCards = [1003, 1009, 1012, 1018, 1027];

    /// <summary>What a lucky draw and some evenings of raising cards bring together.</summary>
    private static readonly int[] StrongCards = [1001, 1007, 1019, 1028, 1010];
    private const int RaisedLevel = 20;

    /// <summary>
    /// Songs come from ChartCommands, whose names must be whole numbers, and are paired with each
    /// value of Difficulty. A new song is therefore tested without a change here.
    /// </summary>
    public static TheoryData<int, Difficulty> Charts()
    {
        var charts = new TheoryData<int, Difficulty>();
        foreach (var song in ChartCommands.Songs.Select(name => int.Parse(name, CultureInfo.InvariantCulture)))
        {
            foreach (var difficulty in Enum.GetValues<Difficulty>())
            {
                charts.Add(song, difficulty);
            }
        }

        return charts;
    }

    [Theory]
    [MemberData(nameof(Charts))]
    public void Perfect_hands_play_it_perfectly(int song, Difficulty difficulty)
    {
        var (chart, lanes) = Load(song, difficulty);
        var live = Live(chart, lanes);
        Play(live, 60, PerfectHands.OnKeys(chart.tracks));

        // Grades lists one group per note in the order of the track, so the position leads back to
        // the note. Trimming P leaves nothing of a perfect group, and what remains is reported
        // with type and second.
        var missed = Grades(live).Split(", ").Select((grades, id) => (grades, Note: chart.tracks[0].notes[id]))
            .Where(played => played.grades.Trim('P').Length > 0)
            .Select(played => $"{played.Note.type} at {played.Note.second:0.00}: {played.grades}");
        Assert.Empty(missed);
        Assert.InRange(live.ComboManager.BestComboCount, live.SpecifiedNoteCombos, int.MaxValue);
    }

    /// <summary>Whoever stops mashing a little late does not lose the note that follows.</summary>
    [Theory]
    [MemberData(nameof(Charts))]
    public void A_stroke_too_many_after_a_mash_hits_nothing(int song, Difficulty difficulty)
    {
        var (chart, lanes) = Load(song, difficulty);
        foreach (var late in new[] { 0.02, 0.06 })
        {
            var live = Live(chart, lanes);
            // Each mash gets one more press, 20 or 60 ms after its end, held for 40 ms. Sorting by
            // second puts these strokes among those of the perfect hands.
            var strokes = chart.tracks[0].notes.Where(note => note.type == NoteData.Type.Repeatedly).SelectMany(mash => new[]
            {
                (Second: mash.EndSecond + late, new InputEvent(InputKind.KeyDown, 0) { Key = Key.D }),
                (Second: mash.EndSecond + late + 0.04, new InputEvent(InputKind.KeyUp, 0) { Key = Key.D }),
            });
            Play(live, 60, [.. PerfectHands.OnKeys(chart.tracks).Concat(strokes).OrderBy(input => input.Second)]);
            Assert.DoesNotContain(Grades(live), grade => grade is '-' or 'o');
        }
    }

    /// <summary>In a run every press would go to the note before its own, if notes stood as far apart as an early press may miss.</summary>
    [Theory]
    [MemberData(nameof(Charts))]
    public void A_note_left_out_costs_no_run(int song, Difficulty difficulty)
    {
        var (chart, lanes) = Load(song, difficulty);
        var notes = chart.tracks[0].notes.OrderBy(note => note.second).ToList();
        // Candidates are taps with less than 0.2 s to the next note. Of these the ones at places
        // 5, 17, 29 and so on are left out, so a chart with fewer than six candidates loses none
        // and may then show no miss at all.
        var forgotten = notes.Zip(notes.Skip(1)).Where(pair => pair.Second.second - pair.First.EndSecond < 0.2 && pair.First.type == NoteData.Type.Tap)
            .Select(pair => pair.First).Where((_, place) => place % 12 == 5).ToHashSet();
        var live = Live(chart, lanes);
        Play(live, 60, PerfectHands.OnKeys(chart.tracks, note => forgotten.Contains(note) ? null : 0));
        // Leaving out a note may cost its neighbour too, but not a chain: 4 forgotten notes allow
        // at most 10 misses.
        Assert.InRange(Grades(live).Count(grade => grade == '-'), 0.0, forgotten.Count * 2.5);
    }

    /// <summary>When a chart has changed, the borders of its ranks must follow.</summary>
    [Theory]
    [MemberData(nameof(Charts))]
    public void Its_highest_rank_is_in_reach_of_a_newcomer(int song, Difficulty difficulty)
    {
        var (chart, lanes) = Load(song, difficulty);
        UseCards(StartingCards);
        var live = Live(chart, lanes);
        // The live plays itself in this mode, so the list of inputs stays empty.
        live.PlayModeInUserAutoButtonOff = ChartPlayer.PlayMode.APAuto;
        Play(live, 60, []);

        // Ranks are numbered from 1 without a gap, which is why the count of ranks is also the
        // number of the highest one.
        var ranks = MasterManager.ScoreRankBorderMaster.Records[MasterManager.SongChartMaster.Records[song][difficulty].ScoreRankBorderId];
        Assert.InRange(ranks[ranks.Count].BaseDeckPower / live.ScoreManager.Score, 0.7, 1.2);
        Assert.Equal(live.SpecifiedNoteCombos, ranks[ranks.Count].AssumeMaxCombo, live.SpecifiedNoteCombos * 0.1);
    }

    /// <summary>Drumming on all keys without a look earns no B, at any pace and in the song's own tempo. A run with nearly nine of ten notes in time and a few left out earns an A.</summary>
    [Theory]
    [MemberData(nameof(Charts))]
    public void Ranks_tell_playing_from_drumming(int song, Difficulty difficulty)
    {
        const int rankB = 3, rankA = 4;
        var (chart, lanes) = Load(song, difficulty);
        var notes = chart.tracks[0].notes.OrderBy(note => note.second).ToList();
        var ranks = MasterManager.ScoreRankBorderMaster.Records[MasterManager.SongChartMaster.Records[song][difficulty].ScoreRankBorderId];
        var windows = Live(chart, lanes).CurrentNoteBorder;

        // Drumming gets the strong deck and honest play the weak one, the harder case for both
        // claims. ScoreOf uses the deck that was set last, and Max runs its lives at once, so they
        // are over before the deck changes.
        UseCards(StrongCards, RaisedLevel);
        // The length of one beat in seconds. With 0.5 s, one to four strokes per beat are 2, 4, 6
        // and 8 a second, and the filter below drops the 2.
        var beat = BeatSyncManager.Instance!.CurrentMusicTime.BeatToSec(41) - BeatSyncManager.Instance.CurrentMusicTime.BeatToSec(40);
        // Nobody drums on all keys faster than nine times a second.
        var steady = new[] { 1, 2, 3, 4 }.Select(perBeat => perBeat / beat).Where(perSecond => perSecond is > 2.4f and < 9);
        var drumming = new[] { 3f, 4, 5, 6, 8 }.Select(perSecond => (perSecond, Varies: 0.3)).Concat(steady.Select(perSecond => (perSecond, Varies: 0.15)))
            .Max(hands => Enumerable.Range(1, 2).Max(luck => ScoreOf(Drumming(hands.perSecond, hands.Varies, luck))));
        UseCards(StartingCards);
        // The worst of four seeded runs has to reach the A, as the best of the drumming runs has
        // to stay below the B.
        var playing = Enumerable.Range(1, 4).Min(seed => ScoreOf(PerfectHands.OnKeys(chart.tracks, Honest(new Random(seed)))));
        Assert.InRange(drumming, 0, ranks[rankB].BaseDeckPower - 1);
        Assert.InRange(playing, ranks[rankA].BaseDeckPower, int.MaxValue);

        int ScoreOf(List<(double Second, InputEvent Input)> hands)
        {
            var live = Live(chart, lanes);
            Play(live, 60, hands);
            return live.ScoreManager.Score;
        }

        List<(double Second, InputEvent Input)> Drumming(double perSecond, double varies, int luck)
        {
            var (random, strokes) = (new Random(song + luck), new List<(double, InputEvent)>());
            for (double second = random.NextDouble() / perSecond, length; second < notes[^1].EndSecond; second += length)
            {
                // At 4 strokes a second and a variation of 0.3 a stroke lasts between 0.175 and
                // 0.325 s. Keys go up after half of it, before the next press.
                length = (1 + (varies * ((2 * random.NextDouble()) - 1))) / perSecond;
                foreach (var key in (Key[])[Key.F, Key.J, Key.E, Key.U])
                {
                    strokes.Add((second, new InputEvent(InputKind.KeyDown, 0) { Key = key }));
                    strokes.Add((second + (length / 2), new InputEvent(InputKind.KeyUp, 0) { Key = key }));
                }
            }

            return strokes;
        }

        // In quick passages nobody mixes up the order of the notes.
        Func<NoteData, double?> Honest(Random random) => note =>
        {
            var (luck, place) = (random.NextDouble(), notes.IndexOf(note));
            // An error takes at most 0.4 of the gap to the nearer neighbour, so two notes moving
            // towards each other still keep a fifth of their gap. The first and last note count 1
            // s on their open side.
            var room = 0.4 * Math.Min(place == 0 ? 1 : note.second - notes[place - 1].EndSecond, place + 1 == notes.Count ? 1 : notes[place + 1].second - note.second);
            // One draw decides the note: below 0.015 it is left out, up to 0.12 it lands between
            // Great and Good, up to 0.35 between Perfect and Great, otherwise within Perfect. The
            // sign then makes it early or late.
            var (from, to) = luck < 0.12 ? (windows.Great, windows.Good) : luck < 0.35 ? (windows.Perfect, windows.Great) : (0, windows.Perfect);
            return luck < 0.015 ? null : Math.Min(room, from + ((to - from) * random.NextDouble())) * (random.Next(2) == 0 ? -1 : 1);
        };
    }

    /// <summary>
    /// The level is written for each card along with the deck, so a call without a level sets its
    /// cards to 1.
    /// </summary>
    private static void UseCards(int[] cards, int level = 1)
    {
        Array.ForEach(cards, card => CardModel.Get(card).cardLevel = level);
        DeckDataModel.Get().SetDeck(cards);
    }
}
