/*
 * Checks which store tab opens when the sale is over, and that a long tab keeps its scroll
 * position. BeforeStart publishes the changed tables that the test relies on.
 */
using Tempolane.Engine;
using Vay;

namespace Tempolane.Tests.Screens;

/// <summary>A store whose sale period is over and whose boost tab is longer than the screen.</summary>
public sealed class StoreListingTests : OnlineScreenFixture
{
    [Fact]
    public void Outside_the_sale_period_the_boost_tab_opens_and_keeps_its_scroll_position()
    {
        Open<ZRNStoreSceneController>("ZRNStore?page=2");
        Seconds(0.5);
        // Page 2 was asked for, but its tab is disabled outside the period, so the boost tab has
        // to open instead.
        Assert.True(Find<Toggle>("Tab4").IsOn);
        Assert.False(Find<Toggle>("Tab2").Interactable);
        var goods = Find<ScrollArea>("Goods");
        // Position 1 is the top of the list, and scrolling down lowers it.
        Assert.Equal(1, goods.VerticalPosition, 0.01);

        Wheel("Goods", -3);
        Seconds(1);
        var position = goods.VerticalPosition;
        Assert.True(position < 0.9f);
        Tap("Tab5");
        Seconds(0.5);
        Tap("Tab4");
        Seconds(0.5);
        Assert.Equal(position, goods.VerticalPosition, 0.01);
    }

    protected override void BeforeStart()
    {
        base.BeforeStart();
        var periods = Server.Tables.Csv("DatetimeInfoTable").Split('\n').Select(row => row.StartsWith("111000,", StringComparison.Ordinal) ? "111000,2001-01-01 00:00:00,2002-01-01 00:00:00" : row);
        Server.Tables.Publish("DatetimeInfoTable", string.Join('\n', periods));
        var goods = Server.Tables.Csv("StorePurchaseGoodsTable");
        var boost = goods.Split('\n').First(row => row.StartsWith("401,", StringComparison.Ordinal));
        // Cutting off the three digits of 401 leaves the rest of its row, which is appended under
        // the ids 701 to 710 to make the tab overflow.
        Server.Tables.Publish("StorePurchaseGoodsTable", goods + string.Concat(Enumerable.Range(701, 10).Select(id => $"{id}{boost[3..]}\n")));
    }
}
