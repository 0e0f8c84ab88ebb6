/*
 * Checks that TryClose closes a HomePanel once and reports false afterwards, even with the home
 * above its screen switched off.
 */
using Tempolane.Engine;
using Vay;

namespace Tempolane.Tests.Screens;

public sealed class HomePanelTests
{
    public HomePanelTests() => FreshGame.Start();

    [Fact]
    public void An_open_panel_closes_once_also_while_the_home_is_covered()
    {
        var home = SceneObject.Create("Home", rect: false);
        var screen = SceneObject.Create("Screen", rect: false);
        screen.Transform.SetParent(home.Transform);
        var closings = 0;
        var panel = new HomePanel(screen.Add<InputGuard>(), _ =>
        {
            closings++;
            screen.SetActive(false);
        }, SceneObject.Create("Mark", rect: false), static () => true);
        home.SetActive(false);
        // The screen is still active itself under the inactive home; tuple elements run left to
        // right, so closings is read after both calls.
        Assert.Equal((true, false, 1), (panel.TryClose(), panel.TryClose(), closings));
    }
}
