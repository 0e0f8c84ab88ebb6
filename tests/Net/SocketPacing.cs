using Tempolane.StandIn;

namespace Tempolane.Tests.Net;

/// <summary>
/// Holds the frames back while a message or the loss of a connection is on its way between a game and the server.
/// Frames run up to a hundred times as fast as real time, so a thread that is late by a second would else miss every time limit.
/// </summary>
public sealed class SocketPacing(StandInServer server)
{
    private const int LongestPauseMilliseconds = 250;

    /// <summary>About half a minute. Then the test's own limits decide.</summary>
    private const int MostPauses = 120;

    private (SocketTraffic Game, (int Handled, int Sent)? Server) _last;
    private int _pauses;

    /// <summary>Call it once a frame. It only slows the frames, since the game needs them to receive.</summary>
    public void Pause(SocketTraffic game)
    {
        var now = (Game: game, Server: game == default ? null : server.TrafficOf(game.PlayerId));
        _pauses = now == _last ? _pauses + 1 : 0;
        _last = now;
        if (now.Server is { } counted && counted != (game.Written, game.Received) && _pauses < MostPauses)
        {
            Thread.Sleep(Math.Min(_pauses * _pauses, LongestPauseMilliseconds));
        }
    }
}
