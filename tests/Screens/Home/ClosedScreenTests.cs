using Google.Protobuf;
using PBAApiGachaPlay;
using PBAApiSongConfigGet;
using PBAApiSongOpen;
using R3;
using Tempolane.Engine;
using Tempolane.StandIn;
using Vay;
using Xunit;

namespace Tempolane.Tests.Screens;

/// <summary>A screen of the grand menu closes, as when a room's live begins, while the server still answers what was pressed on it.</summary>
public sealed class ClosedScreenTests : OnlineScreenFixture
{
    [Theory]
    [InlineData("ZRNSongSelect?song=100200", typeof(PBAApiSongConfigGetReq), "SelectButton")]
    [InlineData("ZRNSongSelect?song=100200", typeof(PBAApiSongOpenReq), "VocalButton", "SelectButton", "OkButton")]
    [InlineData("ZRNGacha?gacha=1", typeof(PBAApiGachaPlayReq), "Row/One1", "OkButton")]
    public void What_comes_of_it_is_the_player_s_and_opens_nothing_over_the_home(string scene, Type request, params string[] presses)
    {
        var home = Open<ZRNHomeMenuController>(scene);
        // The chained assignment gives the account and the client's model the same five tickets,
        // so the two sides agree before the first press.
        Account.Items[SongTickets.NormalSongTicketItemId] = ItemModel.Get(SongTickets.NormalSongTicketItemId).count = 5;
        var closing = new Closing(request, () => home.Screens.ClosePartedSceneAsObservable().Subscribe());
        Server.AddListener(closing);
        foreach (var press in presses)
        {
            Until(() => CanTap(press), press);
            Seconds(0.5);
            Tap(press);
        }

        // HasRun shows that the server has handled the request, MenuState that the close posted
        // then has taken effect.
        Until(() => closing.HasRun && home.MenuState == ZRNGrandMenuEnum.Home, "the closed screen");
        // Time for the late answer to arrive; checked at once, a dialog that it opens wrongly
        // would be missed.
        Seconds(3);
        Assert.Equal((null, false, true), (TopDialog, SceneSystem.Instance!.CurrentAllSubScenes.Any(), CanTap("ToSongSelect")));
        Assert.Equal(Account.Cards.Values.Sum(card => card.CardCount), CardModel.GetAllModels().Sum(card => card.count));
        Assert.All(Account.Vocals, vocal => Assert.True(SongVocalModel.Get(vocal.Item1, vocal.Item2).Inventory.Owned));
    }

    [Fact]
    public void A_page_that_it_opened_closes_with_it()
    {
        var home = Open<ZRNHomeMenuController>("ZRNGacha?gacha=1");
        Until(() => CanTap("PolicyButton"), "the page's button");
        Tap("PolicyButton");
        Settle();
        Assert.IsType<WebViewDialog>(TopDialog);
        home.Screens.ClosePartedSceneAsObservable().Subscribe();
        Until(() => home.MenuState == ZRNGrandMenuEnum.Home, "the closed screen");
        Settle();
        Assert.Null(TopDialog);
    }

    private sealed class Closing(Type requestType, Action close) : EndpointGroup
    {
        /// <summary>
        /// Taken at construction, in the test's own context, for OnHandled to post to later.
        /// </summary>
        private readonly Loop _frames = Loop.Current;

        public bool HasRun { get; private set; }

        protected override void OnHandled(ServerPlayer player, IMessage request, IMessage response)
        {
            if (request.GetType() == requestType)
            {
                // Posting lets the close run on the loop and not inside the server's handling, so
                // HasRun means that the close is queued, not done.
                _frames.Post(close);
                HasRun = true;
            }
        }
    }
}
