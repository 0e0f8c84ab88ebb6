using Tempolane.Engine;
using Vay;

namespace Tempolane.Tests.Screens;

public sealed class DeveloperToolsOnlineTests : OnlineScreenFixture
{
    [Fact]
    public void Copying_the_server_data_asks_first_and_fills_the_store()
    {
        Open<BootMenuController>(SceneKeyDef.BootMenu);
        Press(Key.F1);
        Tap("CopyServer");
        Assert.False(Directory.Exists(Path.Combine(DataFolder.Path, "SavedServerData.backup1")));
        TapText("OK");
        Until(() => Texts().Contains("Copied the server data"), "the copy");

        Assert.Contains(Account.Name, ServerDataSave.GetJson("PlayerLogin") + ServerDataSave.GetJson("UserProfile"));
    }
}
