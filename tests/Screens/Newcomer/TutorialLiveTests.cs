/*
 * Checks that the tutorial's song and its lessons stay together whatever interrupts them: late
 * sound, a lost focus, a cut in the sound or the Escape key. The first test plays nothing and
 * compares the notes of the chart with the pauses of the lesson timeline. The others open the
 * stage, start the song and let time pass with Seconds and Until, reading the music time before
 * and after an interruption to see whether the song was held.
 */
using Tempolane.Engine;
using Vay;
using Vay.Ingame;
using Vay.Timeline;

namespace Tempolane.Tests.Screens;

public sealed class TutorialLiveTests : NewcomerFixture
{
    protected override bool SkipsRegistration => true;

    /// <summary>
    /// The position within the song, not the time passed: it stands still while the song is held,
    /// so two equal readings mean that nothing was missed.
    /// </summary>
    private static float MusicSecond => BeatSyncManager.Instance!.CurrentMusicTime.Second;

    /// <summary>A player lets go of the key to read, and needs a bar to find it again.</summary>
    [Fact]
    public void Lessons_cut_no_note_and_come_before_the_first_of_their_kind()
    {
        const double restBefore = 0.8;
        const double readyAfter = 1.8;
        var notes = ((ChartDataAsset)ChartFiles.Notes.Read(Assets.FindFile("CD_M001_DRD_Arr00_Tutorial.notes")!)).tracks.SelectMany(track => track.notes).ToList();
        Open<IngameTutorialStageController>("VayStgTutorial");
        var lessons = MainScene!.Object.Scene!.FindObject("Lessons")!.Get<TimelinePlayer>()!.Asset!;
        // Sorted by start, because the loop below pairs the pauses with the cards by position.
        var pauses = lessons.Tracks.OfType<TutorialPauseTrack>().SelectMany(track => track.Clips).OrderBy(pause => pause.Start).ToList();
        (string Card, NoteData.Type Teaches)[] cards = [("HoldLesson", NoteData.Type.Hold), ("FlickLesson", NoteData.Type.Flick), ("RapidLesson", NoteData.Type.Repeatedly)];
        Assert.Equal(pauses.Count, cards.Length);
        for (var i = 0; i < cards.Length; i++)
        {
            var pause = pauses[i];
            // A pause takes time on the timeline but none in the song, so the earlier ones are
            // subtracted. With pauses of 5 seconds at 20 and 40, the second one would fall at
            // second 35 of the song.
            var second = pause.Start - pauses.Take(i).Sum(before => before.Duration);
            // This is an overlap test, so it also finds a long note that spans the whole gap. For
            // a lesson at second 23, no note may sound between 22.2 and 24.8.
            Assert.DoesNotContain(notes, note => note.second < second + readyAfter && note.EndSecond > second - restBefore);
            // Both starts are timeline times, so no pauses are subtracted here. Single also
            // demands exactly one track for the card and one clip on it.
            Assert.Equal(pause.Start, lessons.Tracks.Single(track => track.Target == cards[i].Card).Clips.Single().Start);
            Assert.InRange(notes.First(note => note.type == cards[i].Teaches).second - second, readyAfter, 5);
        }
    }

    /// <summary>A sound server may deliver late, or a machine stall: the lessons wait for the song.</summary>
    [Fact]
    public void Lessons_stay_with_the_song_when_its_sound_is_late()
    {
        Open<IngameTutorialStageController>("VayStgTutorial");
        StartTutorialStage();
        Seconds(5);
        // Just the music stops here while the game runs on, as if the sound were delivered ten
        // seconds late.
        BeatSyncManager.Instance!.Pause();
        Seconds(10);
        BeatSyncManager.Instance.UnPause();
        while (IsPlaying)
        {
            // Frames of 0.3 seconds imitate a stalling machine. The loop ends when the lesson
            // halts the song.
            Loop.Current.RunFrame(0.3);
        }

        Seconds(0.2);
        Assert.True(IsShown("HoldLesson"));
        // A lesson timed by the clock would have come ten seconds too early in the song.
        Assert.InRange(MusicSecond, 22.75, 23.1);
    }

    [Fact]
    public void A_player_who_switches_to_another_window_misses_neither_notes_nor_lessons()
    {
        Open<IngameTutorialStageController>("VayStgTutorial");
        StartTutorialStage();
        Seconds(8);
        Leave(seconds: 30, MusicSecond);
        Picture("tutorial-coming-back");
        Until(() => IsPlaying, "the song to go on");

        Until(() => IsShown("HoldLesson"), "the lesson");
        var second = MusicSecond;
        Seconds(6);
        Leave(seconds: 30, second);
        Until(() => IsShown("HoldLesson"), "the lesson again");
        Seconds(6.5);
        Picture("tutorial-lesson-again");
        // Six seconds of the lesson had passed before the player left, and it must still stand 6.5
        // seconds after it came back, with the song at exactly the same second.
        Assert.Equal((true, second), (IsShown("HoldLesson"), MusicSecond));
        Until(() => IsPlaying, "the song to go on");
        Until(() => !IsPlaying, "the next lesson");
        Seconds(0.2);
        Assert.Equal((true, 31.0), (IsShown("FlickLesson"), Math.Round(MusicSecond, 1)));
    }

    [Fact]
    public void A_song_that_falls_silent_waits_until_the_player_goes_on()
    {
        Open<IngameTutorialStageController>("VayStgTutorial");
        StartTutorialStage();
        Seconds(8);
        var second = MusicSecond;
        AudioSystem.ReportCut();
        Seconds(5);
        Picture("tutorial-silent");
        Assert.Equal(second, MusicSecond, 0.1f);
        Press(Key.Return);
        Until(() => TopDialog == null && IsPlaying, "the song to go on");
        // Read as soon as the song plays again: it goes on from where it fell silent and does not
        // skip the five seconds.
        Assert.Equal(second, MusicSecond, 0.1f);
    }

    [Fact]
    public void Escape_offers_a_newcomer_to_skip_the_song_and_holds_it_meanwhile()
    {
        Open<IngameTutorialStageController>("VayStgTutorial");
        TutorialModel.Get(TutorialID.HeroDetail).Passed = false;
        WaitFor("NextButton");
        Back();
        // Before the song starts there is nothing to skip, so going back brings only this message.
        Assert.Contains(MasterManager.GetText("TXT_UI@Tutorial_NotBack"), Texts());
        StartTutorialStage();
        Seconds(8);
        var second = MusicSecond;
        Back();
        Seconds(5);
        Assert.Equal(second, MusicSecond, 0.1f);
        Back();
        Until(() => TopDialog == null && IsPlaying, "the song to go on");
        Assert.Equal(second, MusicSecond, 0.1f);

        // Who only goes on by Enter keeps the song.
        Back();
        Press(Key.Return);
        Until(() => TopDialog == null && IsPlaying, "the song to go on");

        Back();
        // Enter alone takes the choice that keeps the song, so Right has to move to the other one
        // first.
        Press(Key.Right, Key.Return);
        Until(() => MainScene is ZRNHomeMenuController, "the home");
    }

    [Fact]
    public void After_the_last_note_Escape_leaves_the_first_result_alone()
    {
        Open<IngameTutorialStageController>("VayStgTutorial");
        StartTutorialStage();
        Until(() => !IsShown("SkipTutorial"), "the last note");
        Back();
        Assert.Null(TopDialog);
        Until(() => SceneSystem.Instance!.IsSubSceneExist(SceneKeyDef.Result), "the result");
        Back();
        Seconds(2);
        // Escape neither closes the result nor opens a dialog, even after two seconds.
        Assert.Equal((SceneKeyDef.Result, null), (TopScene, TopDialog));
    }

    /// <summary>Comes back to a count-down.</summary>
    private static void Leave(double seconds, float expected)
    {
        // The caller reads the expected second before the focus goes. The song must stand there
        // after the absence and still one second after the return.
        Loop.Current.ReportFocus(false);
        Seconds(seconds);
        Assert.Equal(expected, MusicSecond, 0.05f);
        Loop.Current.ReportFocus(true);
        Seconds(1);
        Assert.Equal(expected, MusicSecond, 0.05f);
    }
}
