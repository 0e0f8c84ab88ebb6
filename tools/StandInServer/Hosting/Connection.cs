using System.Threading.Channels;

namespace Tempolane.StandIn;

/// <summary>One open socket of one client.</summary>
public sealed class Connection
{
    private readonly Channel<byte[]> _outbox = Channel.CreateUnbounded<byte[]>();
    private readonly Action _abort;
    private List<byte[]>? _heldPushes;

    internal Connection(SocketProtocol protocol, Action abort) => (Protocol, _abort) = (protocol, abort);

    public SocketProtocol Protocol { get; }

    /// <summary>The player named in the header of the last request; always set inside a handler.</summary>
    public ServerPlayer Player { get; internal set; } = null!;

    internal int Handled { get; set; }

    internal int Sent { get; private set; }

    internal bool IsCut { get; private set; }

    internal ChannelReader<byte[]> Outbox => _outbox.Reader;

    /// <summary>Sends a push. While this connection's own request is being handled, it goes out after the response.</summary>
    public void Push(IMessage push)
    {
        var frame = Protocol.Pack(push);
        if (_heldPushes != null)
        {
            _heldPushes.Add(frame);
        }
        else
        {
            Send(frame);
        }
    }

    /// <summary>Drops the connection without a close handshake.</summary>
    public void Cut()
    {
        IsCut = true;
        _abort();
    }

    internal void Respond(Func<IMessage?> handle, bool sendsResponse)
    {
        var pushes = _heldPushes = [];
        try
        {
            if (handle() is { } response)
            {
                pushes.Insert(0, Protocol.Pack(response));
            }

            if (sendsResponse)
            {
                pushes.ForEach(Send);
            }
        }
        finally
        {
            _heldPushes = null;
        }
    }

    internal void Complete() => _outbox.Writer.TryComplete();

    private void Send(byte[] frame)
    {
        Sent++;
        _outbox.Writer.TryWrite(frame);
    }
}
