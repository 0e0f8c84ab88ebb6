using Tempolane.Engine;
using Tempolane.Tests.Screens;
using Vay;

namespace Tempolane.Tests.Evenings;

/// <summary>The script of the evening against the stand-in server.</summary>
public class OnlineEvening : OnlineNewcomerFixture
{
    protected static int Coins => PlayerInfoModel.Get().MoneyFree;

    public void FirstEvening()
    {
        Album = "evening-online";
        PlayEvening();
    }

    protected void PlayEvening()
    {
        PlayFirstStartOnline();
        DrawTen();
        BuyBundle();
        PlaySong();
        ClaimAll("Missions");
        ClaimAll("Presents");
        VisitEvent();
        WatchReplay();
    }

    protected void PlaySong()
    {
        TurnWheelTo("Paper Comet");
        Use("SelectButton");
        PlayLive(is3D: false);
    }

    /// <summary>
    /// Compares the balance around the draw: with 3000 coins before, 500 must be left. It is read
    /// again only after the return home.
    /// </summary>
    protected void DrawTen()
    {
        var coins = Coins;
        Use("ToGacha");
        Use("Row/Ten1", "gacha");
        Use("OkButton", "draw-price");
        WatchDraw();
        ReturnHome();
        Assert.Equal(coins - 2500, Coins);
    }

    protected void BuyBundle()
    {
        var tickets = ItemModel.Get(30010).count;
        Use("ToShop");
        Use("Tab2");
        Shoot("store");
        TapText("500 bought coins");
        Use("OkButton", "store-price");
        // The count is read only once the mark is shown, because the purchase has to be answered
        // first.
        Until(() => IsShown("Purchased"), "the sold-out mark");
        Shoot("bought");
        Assert.Equal(tickets + 5, ItemModel.Get(30010).count);
        ReturnHome();
    }

    /// <summary>
    /// Needs at least one reward that pays free coins, since an unchanged balance fails.
    /// </summary>
    private void ClaimAll(string panel)
    {
        var coins = Coins;
        Use(panel);
        Use("AllButton", panel);
        Until(() => TopDialog != null, "the rewards");
        Shoot("received");
        ReturnHome();
        Assert.True(Coins > coins, $"{panel} paid nothing");
    }

    protected void VisitEvent()
    {
        Use("EventBannerButton");
        // Windows may lie over the event screen, so they are closed until its button can be
        // reached.
        CloseWindowsUntil(() => CanTap("Actions/RankingButton"));
        Assert.NotEqual("0", Text("PointWell/Point"));
        Use("Actions/RankingButton", "event");
        Until(() => IsShown("SelfCursor"), "the player's row");
        Shoot("ranking");
        ReturnHome();
    }

    private void WatchReplay()
    {
        var score = Context.ResultScore;
        // Cleared so that the comparison below passes only if the replay itself arrives at the
        // score again, not because the old value is still there.
        Context.ResultScore = 0;
        Use("Community");
        Use("ToReplayMenu", "hub");
        Use("PlayButton", "replays");
        Until(() => IsPlaying, "the replay");
        Seconds(20);
        Shoot("replay");
        // Exactly one avatar controller may exist in the scene while the replay runs.
        Assert.Single(MainScene!.Object.Scene!.Roots.SelectMany(root => root.GetAllInChildren<Vay.ZRNAvatar.ZRNAvatarController>()));
        PlayOn();
        Until(() => TopDialog != null, "the end of the replay");
        Shoot("replay-end");
        Assert.Equal(score, Context.ResultScore);
        TapText("TXT_UI@Replay_EndPop_Button02");
        WaitFor("PlayButton");
        ReturnHome();
    }
}
