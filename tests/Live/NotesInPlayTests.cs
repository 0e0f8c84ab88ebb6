/*
 * Hands presses and seconds to a NotesInPlay and records which notes they reach. Begin gives it a
 * chart with one PlainNote for each note, and UpdateTrack has to bring the notes into play before
 * GiveToNotes or GiveToAdLibs can reach them. The PlainNotes write the ids of their notes into the
 * lists of the test, and only the one named by _hit answers with a grade. Ids count from 1 in the
 * order of the chart.
 */
using Vay;
using Vay.Ingame;
using Difficulty = Vay.Ingame.ChartPlayer.Difficulty;

namespace Tempolane.Tests.Live;

/// <summary>Notes that hear whatever they are given until their end, one of which is hit by it.</summary>
public sealed class NotesInPlayTests : LiveFixture
{
    private static readonly IngameInputManager.InputInfo Press = new();
    private readonly NotesInPlay _notes = new((judge, note) => judge.Setup(null, note, null!), _ => { });
    private readonly List<int> _heard = [];
    private readonly List<int> _silenced = [];
    private readonly NoteBorderMasterRecord _border;
    /// <summary>
    /// The id of the note that a press hits. The default of 0 matches none, as ids start at 1.
    /// </summary>
    private int _hit;

    public NotesInPlayTests()
    {
        // The record must be in the table before the next line looks it up: the difficulty of 3 is
        // found there as Hard.
        Put("NoteBorderTable", """{"noteBorderId":1,"difficulty":3,"twoDFlag":false,"miss":0.2,"extensionSecond":0.2}""");
        _border = MasterManager.NoteBorderMaster.Records[1][ExcelAsset.Difficulty.Hard][false];
    }

    /// <summary>
    /// The press comes at 5. The note at 5.1 hears it only on the very hard charts and after a
    /// rest: a last tap at 1 is 4 s ago, one at 4.5 only half a second. The note at 5.3 lies beyond
    /// the border of 0.2 and stays out.
    /// </summary>
    [Theory]
    [InlineData(Difficulty.Hard, 1, "1")]
    [InlineData(Difficulty.VeryHard, 1, "1 2")]
    [InlineData(Difficulty.VeryHardPlus, 1, "1 2")]
    [InlineData(Difficulty.VeryHard, 4.5f, "1")]
    public void After_a_rest_a_press_reaches_the_near_notes_of_very_hard_charts(Difficulty difficulty, float lastTap, string heard)
    {
        Begin("Tap 5, Tap 5.1, Tap 5.3", difficulty);
        _notes.UpdateTrack(5, _border);
        _notes.GiveToNotes(Press, 5, lastTap, _border);
        Assert.Equal(heard, string.Join(' ', _heard));
    }

    [Theory]
    [InlineData(true, "1 2")]
    [InlineData(false, "1")]
    public void Ad_libs_are_tried_in_turn_until_one_is_hit(bool goesOnUntilHit, string heard)
    {
        // The first ad-lib hears the press without being hit, so the second gets its turn; it is
        // hit, and the third hears nothing.
        _hit = 2;
        Begin("Tap 5 adlib, Tap 5.1 adlib, Tap 5.2 adlib");
        _notes.UpdateTrack(5, _border);
        _notes.GiveToAdLibs(Press, 5, goesOnUntilHit);
        Assert.Equal(heard, string.Join(' ', _heard));
    }

    [Fact]
    public void A_song_that_begins_in_its_midst_leaves_out_what_lies_behind_and_still_ends()
    {
        Begin("Tap 1, Hold 2 1, Tap 50, Tap 90");
        _notes.UpdateTrack(49.5f, _border);
        // The tap of 1 and the hold that ends at 3 lie behind 49.5, so the third note is next.
        Assert.Equal(3, _notes.Next?.id);
        _notes.UpdateTrack(90, _border);
        // A PlainNote finishes only after its end has passed, so at exactly 90 the last tap is
        // still active.
        Assert.False(_notes.HasEnded);
        _notes.UpdateTrack(91, _border);
        Assert.True(_notes.HasEnded);
    }

    [Fact]
    public void Long_notes_are_known_by_their_kind_fall_silent_together_and_come_again_with_the_song()
    {
        const string Song = "Hold 5 2 adlib, Hold 5 2, Repeatedly 5 2, Tap 6";
        Begin(Song);
        _notes.UpdateTrack(5, _border);
        // The plain hold 2 is listed before the ad-lib hold 1, although it comes later in the
        // chart. The tap is in neither list.
        Assert.Equal("2 1, 3", Long());
        _notes.StopSounds();
        // The tap of 6 is silenced too, though the song is only at 5. Order makes the sequence of
        // the calls irrelevant.
        Assert.Equal([1, 2, 3, 4], _silenced.Order());

        _notes.Clear();
        Assert.Equal((", ", null), (Long(), _notes.Next));
        // Rewind goes before the second Begin, after which the same second must bring the same
        // notes again.
        _notes.Rewind();
        Begin(Song);
        _notes.UpdateTrack(5, _border);
        Assert.Equal("2 1, 3", Long());

        string Long()
        {
            List<NoteData> holds = [], mashes = [];
            _notes.CollectLong(holds, mashes);
            return $"{string.Join(' ', holds.Select(note => note.id))}, {string.Join(' ', mashes.Select(note => note.id))}";
        }
    }

    private void Begin(string chart, Difficulty difficulty = Difficulty.Hard)
    {
        var notes = Chart(chart).tracks[0].notes;
        // Each note is paired with the controller at its own index, so both lists must have the
        // same length and order.
        _notes.Begin(notes, [.. notes.Select(_ => new PlainNote(this))], difficulty);
    }

    private sealed class PlainNote(NotesInPlayTests test) : NoteControllerBase
    {
        public override NoteSEType NoteSEType => default;

        public override void OnGesture(float musicSecond, IngameInputManager.IInputInfo inputInfo)
        {
            test._heard.Add(MyNoteData.id);
            // None tells the caller that the press was heard but hit nothing, which lets it try
            // the next ad-lib.
            SetCurrentGrade(MyNoteData.id == test._hit ? Grade.Perfect : Grade.None);
        }

        public override void UpdateController(float musicSecond) => ChangeState(musicSecond > MyNoteData.EndSecond ? State.Finish : State.Active);

        public override void StopSE() => test._silenced.Add(MyNoteData.id);
    }
}
