/*
 * Checks how HomeScreens loads and closes the scenes beside the home, with a bare object standing
 * where the home would be. _closings counts the calls of the callback given to the constructor,
 * which shows whether a close really took place.
 */
using R3;
using Tempolane.Engine;
using Vay;

namespace Tempolane.Tests.Screens;

public sealed class HomeScreensTests : ScreenFixture
{
    private readonly SceneObject _home;
    private readonly HomeScreens _screens;
    private int _closings;

    public HomeScreensTests()
    {
        _home = SceneObject.Create("Home", rect: false);
        _screens = new HomeScreens(_home.Add<InputGuard>(), () => _closings++);
    }

    [Fact]
    public void Screens_that_arrive_after_the_home_s_end_are_unloaded()
    {
        var before = Scene.All.Count;
        var loads = new List<Task>();
        _screens.LoadGrandMenuScenes(loads);
        // The home is destroyed before the loads are awaited, so what arrives has no owner left.
        _home.Destroy();
        Finish(Task.WhenAll(loads));
        Assert.Equal((before, null), (Scene.All.Count, _screens.SongSelect));
    }

    [Fact]
    public void The_open_screen_closes_once_and_the_home_is_current_again()
    {
        var loads = new List<Task>();
        _screens.LoadGrandMenuScenes(loads);
        Finish(Task.WhenAll(loads));
        Close();
        Assert.Equal(0, _closings);

        _screens.StoryList!.Open(immediate: true);
        _screens.Current = ZRNGrandMenuEnum.StoryList;
        Settle();
        Close();
        // The first close has set Current back to Home, so this one finds nothing to close.
        Close();
        Assert.Equal((1, ZRNGrandMenuEnum.Home), (_closings, _screens.Current));

        void Close() => Finish(_screens.ClosePartedSceneAsObservable().LastOrDefaultAsync());
    }
}
