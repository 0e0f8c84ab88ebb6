using Tempolane.Engine;
using Vay;
using Vay.Ingame;

namespace Tempolane.Tests.Screens;

public sealed class TutorialLiveTests : NewcomerFixture
{
    protected override bool SkipsRegistration => true;

    private static float MusicSecond => BeatSyncManager.Instance!.CurrentMusicTime.Second;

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
        Assert.Equal((true, second), (IsShown("HoldLesson"), MusicSecond));
        Until(() => IsPlaying, "the song to go on");
        Until(() => !IsPlaying, "the next lesson");
        Assert.Equal((true, 31.9), (IsShown("FlickLesson"), Math.Round(MusicSecond, 1)));
    }

    [Fact]
    public void Escape_offers_a_newcomer_to_skip_the_song_and_holds_it_meanwhile()
    {
        Open<IngameTutorialStageController>("VayStgTutorial");
        TutorialModel.Get(TutorialID.HeroDetail).Passed = false;
        StartTutorialStage();
        Seconds(8);
        var second = MusicSecond;
        Back();
        Seconds(5);
        Assert.Equal(second, MusicSecond, 0.1f);
        Back();
        Until(() => TopDialog == null && IsPlaying, "the song to go on");
        Assert.Equal(second, MusicSecond, 0.1f);

        Back();
        Press(Key.Return);
        Until(() => MainScene is ZRNHomeMenuController, "the home");
    }

    /// <summary>Comes back to a count-down.</summary>
    private static void Leave(double seconds, float expected)
    {
        Loop.Current.ReportFocus(false);
        Seconds(seconds);
        Assert.Equal(expected, MusicSecond, 0.05f);
        Loop.Current.ReportFocus(true);
        Seconds(1);
        Assert.Equal(expected, MusicSecond, 0.05f);
    }
}
