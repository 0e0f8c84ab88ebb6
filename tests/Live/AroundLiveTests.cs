/*
 * Checks two moments before a live starts: the notice for a live that cannot be played, and the
 * menu between choosing a song and playing it. Both tests drive the screens through the fixture,
 * by opening, tapping and waiting for a condition, and read the result from visible texts and
 * buttons. The second test sets flags on the shared VolatileContext first, because they decide
 * what the menu offers.
 */
using R3;
using Tempolane.Engine;
using Vay;
using Vay.Ingame;

namespace Tempolane.Tests.Live;

/// <summary>What covers a live before it begins, without the live.</summary>
public sealed class AroundLiveTests : ScreenFixture
{
    [Fact]
    public void A_live_that_cannot_be_played_uncovers_the_screen_to_say_so_and_leads_home()
    {
        // Black screen and blocked input come first, so the checks below show that both are lifted
        // once the message is there.
        TransitionManager.FadeOut(0, Color.Black).Subscribe();
        var guard = GlobalCanvasManager.Instance!.InputGuard;
        guard.Activate();
        CannotPlayNotice.Show(new SceneObject("Live").Transform);
        Until(() => TopDialog != null && TransitionManager.LastTransition == null, "the message");
        Settle();
        Assert.False(guard.IsActive);
        Assert.Contains(MasterManager.GetText("TXT_SYS@Ingame_CannotPlay"), Texts());
        TapText("TXT_SYS@Button_ToHome");
        Until(() => CanTap("ToSongSelect"), "the home");
    }

    [Theory]
    [InlineData(false, false, true)]
    [InlineData(true, false, false)]
    [InlineData(false, true, false)]
    public void Nobody_chooses_before_the_stage_is_there_but_who_plays_alone_may_turn_back(bool isAlone, bool isRanking, bool isWaiting)
    {
        var home = Open<ZRNHomeMenuController>(SceneKeyDef.HomeMenu);
        UseFakeServer();
        var context = VolatileContext.Instance;
        context.SetSongSelectedInfoForLetsPlay(100100, SongSoundMaster.DefaultVocalIndex);
        (context.isSoloMode, context.IsScoreRankingMode) = (isAlone, isRanking);
        Assert.Null(LiveMatchingMenu.Find());
        Finish(LiveMatchingMenu.OpenAsync(home, context.Terms, () => { }));
        var menu = LiveMatchingMenu.Find()!.Object;
        // Neither flag set gives (true, false, false): the waiting text and no way back. Either
        // flag set gives (false, false, true).
        Assert.Equal((isWaiting, false, !isWaiting), (Texts(menu).Contains(MasterManager.GetText("TXT_UI@Matching_Waiting")), CanTap("Decide", menu), CanTap("BackButton", menu)));
    }
}
