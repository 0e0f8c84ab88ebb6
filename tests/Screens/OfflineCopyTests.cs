using Vay;

namespace Tempolane.Tests.Screens;

/// <summary>Who has copied an account's data plays them without the server, in the same folder.</summary>
public sealed class OfflineCopyTests : ScreenFixture
{
    private readonly OnlineSession _online = new();
    private bool _isOnline = true;

    public override void Dispose()
    {
        base.Dispose();
        _online.Dispose();
    }

    [Fact]
    public void The_server_still_knows_the_player_after_a_run_without_it()
    {
        var account = PlayerController.PlayerId;
        Finish(ServerDataSave.DownloadServerData());
        _isOnline = false;
        Restart();
        Assert.True(DebugSettingsAsset.IsOffline);
        _isOnline = true;
        Restart();
        Assert.Equal(account, PlayerController.PlayerId);
    }

    protected override void BeforeStart()
    {
        if (_isOnline)
        {
            _online.Connect();
        }
    }
}
