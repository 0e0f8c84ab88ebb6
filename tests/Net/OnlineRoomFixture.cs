using Tempolane.StandIn;

namespace Tempolane.Tests.Net;

/// <summary>A <see cref="RoomFixture"/> with a stand-in server of its own.</summary>
public abstract class OnlineRoomFixture : RoomFixture
{
    private readonly OnlineSession _online = new();

    protected StandInServer Server => _online.Server;

    protected ServerPlayer Account => _online.Player;

    public override void Dispose()
    {
        base.Dispose();
        _online.Dispose();
    }

    protected override void BeforeStart() => _online.Connect();
}
