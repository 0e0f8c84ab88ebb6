using Tempolane.Engine;
using Tempolane.StandIn;
using Tempolane.Tests.Net;
using Vay.Network;

namespace Tempolane.Tests;

/// <summary>A stand-in server for one test, on a free port unless told. Disposing it fails the test if the server logged an error.</summary>
public sealed class OnlineSession(string? keepFile = null, int port = 0) : IDisposable
{
    public StandInServer Server { get; } = StandInServer.Start(port, keepFile, now: ScreenFixture.Noon.ToUnixTimeSeconds(), isRecording: true);

    /// <summary>The server's record of the player who is logged in.</summary>
    public ServerPlayer Player => Server.Players.Find(Vay.PlayerController.PlayerId) ?? throw new InvalidOperationException("Nobody is logged in");

    /// <summary>Makes the next start of the game an online one. Call it after the reset and before the start-up scene loads.</summary>
    public void Connect()
    {
        OnlineMode.Select(Server.Address);
        OnlineMode.PaceFrames();
        Vay.NewPlayer.IsAutomatic = true;
        Vay.HomePopUps.SkipsServerPopUps = true;

        // The game's clock follows the frames, which run faster than real time; the server's follows the game's.
        var pacing = new SocketPacing(Server);
        Loop.Current.On(FrameStep.EndOfFrame, () =>
        {
            if (GameHttp.Exists)
            {
                Server.Now = GameHttp.I.UtcNowSeconds;
            }

            pacing.Pause(SocketTraffic.OfThisGame);
        });
    }

    /// <summary>Logs in a new player without the game's start: for a <see cref="Models.ModelsFixture"/>.</summary>
    public ServerPlayer LogIn()
    {
        Vay.DebugSettingsAsset.AllowsOnline = true;
        Vay.DebugSettingsAsset.UseAsset.ChangeOffline(false);
        var player = Server.Players.Create();
        (player.Token, player.DeviceId) = ("token", "device");
        GameHttp.I.Setup(new() { Uri = Server.Address });
        GameHttp.I.AReqHeader = new() { MyPlayerId = player.Id, Token = player.Token, MasterVer = Server.Tables.Version };
        return player;
    }

    public void Dispose()
    {
        Server.Dispose();
        Assert.True(Server.Errors.Count == 0, string.Join('\n', Server.Errors));
    }
}
