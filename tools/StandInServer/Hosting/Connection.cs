using System.Threading.Channels;

namespace Tempolane.StandIn;

/// <summary>One open socket of one client.</summary>
public sealed class Connection
{
    private readonly Channel<byte[]> _sending = Channel.CreateUnbounded<byte[]>();
    private readonly List<(Connection, byte[])> _outbox;
    private readonly Action _abort;

    /// <param name="outbox">The server's.</param>
    internal Connection(SocketProtocol protocol, List<(Connection Connection, byte[] Frame)> outbox, Action abort) => (Protocol, _outbox, _abort) = (protocol, outbox, abort);

    public SocketProtocol Protocol { get; }

    /// <summary>The player named in the header of the last request; always set inside a handler.</summary>
    public ServerPlayer Player { get; internal set; } = null!;

    internal int Handled { get; set; }

    internal int Sent { get; private set; }

    internal bool IsCut { get; private set; }

    internal ChannelReader<byte[]> Sending => _sending.Reader;

    /// <summary>Sends a push, once what it tells of is kept. While this connection's own request is being handled, it goes out after the response.</summary>
    public void Push(IMessage push) => _outbox.Add((this, Protocol.Pack(push)));

    /// <summary>Drops the connection without a close handshake.</summary>
    public void Cut()
    {
        IsCut = true;
        _abort();
    }

    internal void Complete() => _sending.Writer.TryComplete();

    internal void Send(byte[] frame)
    {
        Sent++;
        _sending.Writer.TryWrite(frame);
    }
}
