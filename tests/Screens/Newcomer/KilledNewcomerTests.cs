/*
 * Plays one first start across ten runs, nine of which end by killing the program, to show that
 * progress is kept at the step reached. The test passes the names of the Script methods to one
 * GameProcess, which plays them in turn against the same server. Each method picks up where the
 * previous one stopped, so neither the list nor a method's opening calls can change alone.
 */
using Tempolane.StandIn;
using Vay;

namespace Tempolane.Tests.Screens;

public sealed class KilledNewcomerTests
{
    /// <summary>Online, because that road has every step.</summary>
    [Fact]
    public async Task A_game_that_is_killed_in_any_step_goes_on_there()
    {
        using var online = new OnlineSession();
        online.Server.PublishSampleContent();
        // Declared after the session and so disposed before it, which keeps the server there as
        // long as the game.
        using var game = new GameProcess(online.Server);
        string[] runs =
        [
            nameof(Script.UntilTheNameIsAsked), nameof(Script.UntilTheNameIsGiven), nameof(Script.UntilTheNameIsSaid), nameof(Script.UntilTheTutorialLive), nameof(Script.UntilTheDraw),
            nameof(Script.UntilTheCard), nameof(Script.UntilTheFirstSong), nameof(Script.UntilTheFirstResult), nameof(Script.UntilTheHero), nameof(Script.UntilTheHome),
        ];
        foreach (var run in runs)
        {
            await game.PlayAsync<Script>(run);
        }
    }

    /// <summary>Each run begins with the step in which the one before was killed.</summary>
    public sealed class Script : OnlineNewcomerFixture
    {
        public void UntilTheNameIsAsked()
        {
            Use("AcceptButton");
            Use("Download");
            ReachName();
            ProgramScript.Kill();
        }

        public void UntilTheNameIsGiven()
        {
            // The name was not given before the kill, so the story leads to the registration
            // again.
            ReachName();
            Type("InputField", "Mira");
            Use("DecideButton");
            ProgramScript.Kill();
        }

        public void UntilTheNameIsSaid()
        {
            ChooseAvatar();
            HearName();
            ProgramScript.Kill();
        }

        public void UntilTheTutorialLive()
        {
            ChooseAvatar();
            FinishStory();
            StartTutorialStage();
            ProgramScript.Kill();
        }

        public void UntilTheDraw()
        {
            // The kill came inside the song, so its two pages are shown again.
            StartTutorialStage();
            Use("SkipTutorial");
            StartFirstDraw();
            Until(() => IsShown("TapScreenMessage"), "the draw");
            ProgramScript.Kill();
        }

        public void UntilTheCard()
        {
            DrawFirstCards();
            OpenFirstCard();
            LongPress("LevelUpButton", seconds: 6);
            ProgramScript.Kill();
        }

        public void UntilTheFirstSong()
        {
            // The long press of the previous run was cut off before its closing messages, so the
            // card lesson is played again in full.
            RaiseFirstCard();
            ChooseFirstSong();
            StartTutorialStage();
            ProgramScript.Kill();
        }

        public void UntilTheFirstResult()
        {
            ReachFirstResult();
            ProgramScript.Kill();
        }

        public void UntilTheHero()
        {
            OpenFirstHero();
            WaitFor("CloseButton");
            ProgramScript.Kill();
        }

        public void UntilTheHome()
        {
            OpenFirstHero();
            ReadMessages(4, "hero");
            ArriveAtHome();
            // Typed in the second run and checked in the tenth, so the name has outlived eight
            // kills.
            Assert.Equal("Mira", PlayerController.PlayerName);
        }
    }
}
