/*
 * Plays the offline first start and the ways in which a newcomer may interrupt it. One test goes
 * the whole road by keyboard; the others stop at the opening, at a page of the terms or at
 * successive steps, restarting the game in between. The steps come from NewcomerFixture, and a
 * step repeated after a restart shows that the game has come back to it.
 */
using Tempolane.Engine;
using Vay;
using Vay.Ingame;

namespace Tempolane.Tests.Screens;

public sealed class NewcomerTests : NewcomerFixture
{
    [Fact]
    public void The_keyboard_alone_leads_from_an_empty_folder_to_the_home()
    {
        UsesKeys = true;
        PlayFirstStartOffline();

        // Read before the restart, so the comparison shows that the name was stored and not merely
        // kept in memory.
        var name = PlayerController.PlayerName;
        Restart();
        WaitFor("ToStory");
        Assert.Equal(name, PlayerController.PlayerName);
    }

    [Fact]
    public void The_opening_plays_itself_in_about_two_minutes_and_its_lantern_outlasts_a_slow_reader()
    {
        Use("AcceptButton");
        Until(() => MainScene?.Get<ZRNStoryPlayer>() is { IsPlaying: true }, "the opening story");
        MainScene!.Get<ZRNStoryPlayer>()!.SetAutoPlay(true);
        var seconds = SecondsUntil(() => IsShown("Choice1"), "the choice");
        // This minute of the slow reader lies between two measurements and is not added to the
        // total, which covers the story's own pace and has to end up between 100 and 140 seconds.
        Seconds(60);
        Assert.True(Find<ParticleSystem>("StoryLantern").ParticleCount > 0);
        Picture("opening-lantern");
        Player.Key(Key.Return);
        seconds += SecondsUntil(() => TopScene == SceneKeyDef.ZRNPlayerRegistration, "the registration");
        Use("RandomButton");
        Use("DecideButton");
        ChooseAvatar();
        seconds += SecondsUntil(() => !IsShown("StoryLantern"), "the other lanterns");
        seconds += SecondsUntil(() => MainScene is not ZRNStoryPlaySceneController, "the end");
        Assert.InRange(seconds, 100, 140);

        static double SecondsUntil(Func<bool> condition, string what)
        {
            var start = GameTime.RealNow;
            Until(condition, what);
            return GameTime.RealNow - start;
        }
    }

    [Fact]
    public void Escape_closes_a_page_that_a_newcomer_has_opened_and_leaves_no_step()
    {
        Use("ShowTermsOfUseButton");
        Until(() => TopDialog != null, "the terms");
        Seconds(1);
        Back();
        Seconds(1);
        Assert.Null(TopDialog);
        // With no page open, Escape must leave the first screen as it is.
        Back();
        Assert.True(CanTap("AcceptButton"));
    }

    [Fact]
    public void A_game_that_is_closed_at_any_step_goes_on_there()
    {
        WaitFor("AcceptButton");
        Restart();
        Use("AcceptButton");
        ReachName();
        // Goes back to the start within the running game, whereas Restart below begins it anew;
        // both must lead to the name again.
        GameInstance.GotoInitializeScene(isCacheClear: false);
        Until(() => MainScene is not ZRNStoryPlaySceneController, "the restart");
        ReachName();
        Restart();
        ReachName();
        // Spaces alone do not make a name, and those around one are cut off: "  Mira  " is
        // expected as "Mira" at the end.
        Type("InputField", "   ");
        Assert.False(CanTap("DecideButton"));
        Type("InputField", "  Mira  ");
        Use("DecideButton");

        Restart();
        ChooseAvatar();
        HearName();
        Picture("opening-resumed");
        Restart();
        // The avatar was chosen before the restart, but the story was not finished, so the choice
        // comes once more.
        ChooseAvatar();
        FinishStory();
        WaitFor("NextButton");
        Restart();
        Use("NextButton");
        Use("NextButton");
        Use("SkipTutorial");
        ReadMessages(1, "home");
        Use("ToSongSelect");

        Restart();
        ReadMessages(1, "home");
        WaitFor("ToSongSelect");
        Assert.Equal(("Mira", 4), (PlayerController.PlayerName, PlayerInfoModel.Get().Profile.Avatar.HairColor));
    }
}
