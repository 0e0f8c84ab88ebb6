using Tempolane.Engine;
using Tempolane.Tests.Net;
using Vay;

namespace Tempolane.Tests.Screens;

/// <summary>A player on the home server without a home around them, for the classes that lead a room into its live.</summary>
public abstract class HomeRoomFixture : OnlineRoomFixture
{
    protected HomeRoomFixture()
    {
        var menu = Open<ZRNOutgameGlobalMenuController>("GlobalMenu");
        Parts = new HomeParts(menu, new HomeScreens(menu, static () => { }), menu, new SceneObject("Guard").Add<InputGuard>());
        Parts.InputGuard.Deactivate();
        Assert.True(Finish(HomeServer.PrepareAsync()));
    }

    private protected HomeParts Parts { get; }

    protected static int Count(string textId) => Texts().Count(text => text == MasterManager.GetText(textId));

    private protected T Template<T>(string key) where T : Component => Assets.Get<SceneTemplate>(key, Parts.Home)!.Root.Get<T>()!;
}
