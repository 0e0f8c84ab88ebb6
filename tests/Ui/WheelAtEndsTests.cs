/*
 * Checks how often WheelAtEnds reports a wheel that keeps turning at the top or the end of a list.
 * The test binds a real scroller, collects the PushedAtTop and PushedAtEnd calls in order and
 * compares them with the expected words.
 */
using System.Numerics;
using Tempolane.Engine;
using Tempolane.Tests.Engine;
using Tempolane.Tests.Engine.Ui;
using Vay;

namespace Tempolane.Tests.Ui;

public sealed class WheelAtEndsTests
{
    /// <param name="turns">Up (+) or down (-), one after the other.</param>
    [Theory]
    [InlineData(3, "-----", 0.2, "end")]
    [InlineData(3, "--", 0.6, "end end")]
    [InlineData(3, "+++", 0.2, "top")]
    [InlineData(100, "---", 0.6, "")]
    public void A_wheel_that_goes_on_turning_at_an_end_asks_once(int rows, string turns, double pause, string asked)
    {
        FreshGame.Start();
        GameFiles.Add();
        var stage = new UiStage();
        var list = SceneText.Template("""<List template="KitList" anchor="center" size="400 500"><Viewport><WheelAtEnds _scroller="List"/></Viewport></List>""").Instantiate(stage.Root.Transform);
        var row = stage.Add<ListScrollerCellView>("Row", 0, 0, 400, 50);
        // Three rows of 50 fit in the 500 high list, so it is at both ends at once; 100 rows make
        // 5000, and three turns stay short of the end.
        list.Get<ListScroller>()!.Bind([.. Enumerable.Range(0, rows)], row, (_, _) => { });
        var heard = new List<string>();
        var wheel = list.GetInChildren<WheelAtEnds>()!;
        wheel.PushedAtTop = () => heard.Add("top");
        wheel.PushedAtEnd = () => heard.Add("end");
        stage.Frame(2);
        foreach (var turn in turns)
        {
            stage.Send(InputKind.Scroll, 400, 300, scroll: new Vector2(0, turn == '+' ? 1 : -1));
            // The pause decides the count: five turns 0.2 apart ask once, two turns 0.6 apart ask
            // twice.
            stage.Frame(seconds: pause);
        }

        Assert.Equal(asked, string.Join(' ', heard));
    }
}
