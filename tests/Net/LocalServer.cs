/*
 * Listens on a free local port and speaks just enough HTTP to serve posts and open websockets. A
 * loop accepts clients and serves each in a task of its own. A request with a websocket key is
 * upgraded and its socket handed to the test through a queue; any other goes to OnPost, whose
 * reply is written back before the connection closes. Clients are remembered so that Dispose can
 * close those still open.
 */
using System.Collections.Concurrent;
using System.Net;
using System.Net.Sockets;
using System.Net.WebSockets;
using System.Security.Cryptography;
using System.Text;

namespace Tempolane.Tests.Net;

/// <summary>A server on this machine that answers as badly as a test wants it to: HTTP posts and websockets, over plain TCP.</summary>
internal sealed class LocalServer : IDisposable
{
    /// <summary>
    /// Port 0 lets the system choose a free port, so the addresses can be read only once the
    /// listener has started.
    /// </summary>
    private readonly TcpListener _listener = new(IPAddress.Loopback, 0);
    private readonly ConcurrentBag<TcpClient> _clients = [];

    public LocalServer()
    {
        _listener.Start();
        _ = Accept();
    }

    public string HttpAddress => $"http://{_listener.LocalEndpoint}/";

    public string SocketAddress => $"ws://{_listener.LocalEndpoint}/";

    /// <summary>Gives the whole answer to a post's path and body; none cuts the connection.</summary>
    public Func<string, byte[], Task<Reply?>> OnPost { get; set; } = static (_, _) => Task.FromResult<Reply?>(null);

    /// <summary>The websockets of the clients, in the order of their connecting.</summary>
    public BlockingCollection<WebSocket> Sockets { get; } = [];

    public void Dispose()
    {
        // Stopping the listener makes the waiting accept throw, which ends the loop. Completing
        // the queue releases a test that still waits for a socket.
        _listener.Stop();
        Sockets.CompleteAdding();
        foreach (var client in _clients)
        {
            client.Dispose();
        }
    }

    private async Task Accept()
    {
        while (true)
        {
            TcpClient client;
            try
            {
                client = await _listener.AcceptTcpClientAsync();
            }
            catch (Exception)
            {
                return;
            }

            _clients.Add(client);
            // Runs apart from the loop, so a post that is answered slowly does not keep the next
            // client waiting.
            _ = Task.Run(() => Serve(client));
        }
    }

    private async Task Serve(TcpClient client)
    {
        var stream = client.GetStream();
        var head = await ReadHead(stream);
        if (Header(head, "Sec-WebSocket-Key") is { } key)
        {
            // The websocket protocol demands this proof: the client's key joined to a fixed text,
            // hashed with SHA-1 and written in Base64. A client rejects the upgrade if it does not
            // match.
            var accept = Convert.ToBase64String(SHA1.HashData(Encoding.ASCII.GetBytes(key + "258EAFA5-E914-47DA-95CA-C5AB0DC85B11")));
            await stream.WriteAsync(Encoding.ASCII.GetBytes(
                $"HTTP/1.1 101 Switching Protocols\r\nUpgrade: websocket\r\nConnection: Upgrade\r\nSec-WebSocket-Accept: {accept}\r\n\r\n"));
            // Queued after the answer has been written, so a test gets a socket whose handshake is
            // already sent. The connection stays open on return.
            Sockets.Add(WebSocket.CreateFromStream(stream, new WebSocketCreationOptions { IsServer = true }));
            return;
        }

        // A request without a length is read as having an empty body.
        var body = new byte[int.Parse(Header(head, "Content-Length") ?? "0")];
        await stream.ReadExactlyAsync(body);
        // The second word of the first line is the path: "POST /a HTTP/1.1" gives "/a". Without a
        // reply nothing is written, and the client sees the connection close.
        if (await OnPost(head.Split(' ')[1], body) is { } reply)
        {
            // The extra header goes in as it is, so it has to bring its own line end, as in "X:
            // 1\r\n".
            await stream.WriteAsync(Encoding.ASCII.GetBytes(
                $"HTTP/1.1 {reply.Status} Because\r\nContent-Length: {reply.Body.Length}\r\n{reply.Header}Connection: close\r\n\r\n"));
            await stream.WriteAsync(reply.Body);
        }

        client.Dispose();
    }

    private static async Task<string> ReadHead(NetworkStream stream)
    {
        var head = new List<byte>();
        var one = new byte[1];
        // Reads single bytes up to the blank line, so that nothing of the body is taken from the
        // stream. It also stops when the client closes early.
        while (!head.TakeLast(4).SequenceEqual("\r\n\r\n"u8.ToArray()) && await stream.ReadAsync(one) == 1)
        {
            head.Add(one[0]);
        }

        return Encoding.ASCII.GetString([.. head]);
    }

    /// <summary>
    /// Gives the first matching line's value without regard to case, or null if there is none. For
    /// "Content-Length: 12" it skips 15 characters and trims the rest to "12".
    /// </summary>
    private static string? Header(string head, string name) =>
        head.Split("\r\n").FirstOrDefault(line => line.StartsWith(name + ":", StringComparison.OrdinalIgnoreCase))?[(name.Length + 1)..].Trim();
}

/// <param name="Header">One more line of the head, with its end.</param>
internal sealed record Reply(int Status, byte[] Body, string Header = "");
