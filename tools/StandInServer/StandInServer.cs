using System.Collections.Concurrent;
using Tempolane.Engine;

namespace Tempolane.StandIn;

/// <summary>A server for development and tests. It speaks the game's real protocols, on loopback only.</summary>
public sealed partial class StandInServer : IDisposable
{
    private static readonly TimeSpan TickInterval = TimeSpan.FromMilliseconds(250);

    private readonly Lock _gate = new();
    private readonly ConcurrentQueue<string> _errors = new();
    private readonly Routes _routes;
    private readonly Timer _ticker;
    private long _fixedTime;

    private StandInServer(long now, bool isRecording)
    {
        _requests = isRecording ? [] : null;
        (_fixedTime, Random) = (now, now == 0 ? Random.Shared : new Random(1));
        Tables = new Tables(AssetFolder.Find());
        Players = new Players(this);
        _routes = new Routes(this);
        WriteCatalog();
        _ticker = new Timer(_ => TickInRealTime(), null, TickInterval, TickInterval);
    }

    public event Action<string>? ErrorLogged;

    public Tables Tables { get; }

    public Players Players { get; }

    /// <summary>Seeded where a test sets the time, so that the same requests always draw the same results.</summary>
    public Random Random { get; }

    /// <summary>Unix seconds: the machine's clock until a test sets a time, which then stands still.</summary>
    public long Now
    {
        get => Interlocked.Read(ref _fixedTime) is > 0 and var time ? time : DateTimeOffset.UtcNow.ToUnixTimeSeconds();
        set
        {
            if (Interlocked.Exchange(ref _fixedTime, value) != value)
            {
                Tick();
            }
        }
    }

    /// <summary>Requests without a handler, and handlers that threw. A test fails if there are any.</summary>
    public IReadOnlyCollection<string> Errors => _errors;

    /// <summary>Starts listening; port 0 takes any free one.</summary>
    /// <param name="keepFile">Where players and what they share are kept from one run to the next. Without it everything ends with the server.</param>
    /// <param name="now">What <see cref="Now"/> begins with; 0 for the machine's clock.</param>
    /// <param name="isRecording">For <see cref="Received"/>. A server that players use for hours has no use for it.</param>
    /// <param name="prepare">Runs before anybody can connect: a game that is waiting for a restarted server asks at once.</param>
    public static StandInServer Start(int port = 0, string? keepFile = null, long now = 0, bool isRecording = false, Action<StandInServer>? prepare = null)
    {
        var server = new StandInServer(now, isRecording);
        try
        {
            server.Edit(() =>
            {
                if (keepFile != null)
                {
                    server.ReadKept(keepFile);
                }

                prepare?.Invoke(server);
            });
        }
        catch
        {
            server._ticker.Dispose();
            throw;
        }

        // On a pool thread, so that nothing is posted to the frame loop of a game in the same process.
        Task.Run(() => server.ListenAsync(port)).GetAwaiter().GetResult();
        return server;
    }

    public T Group<T>() where T : EndpointGroup => _routes.Groups.OfType<T>().Single();

    /// <summary>Lets a test's own group hear the hooks, after all others.</summary>
    public void AddListener(EndpointGroup listener)
    {
        listener.Server = this;
        Edit(() => _routes.Groups.Add(listener));
    }

    /// <summary>Calls a hook of every group, in the order of their class names.</summary>
    public void Notify(Action<EndpointGroup> hook) => _routes.Groups.ForEach(hook);

    /// <summary>Reads or changes the server's state from another thread, while no request is being handled. What it pushes leaves at the end.</summary>
    public void Edit(Action edit)
    {
        lock (_gate)
        {
            edit();
            if (_outbox.Count > 0 && Keep())
            {
                _outbox.ForEach(message => message.Connection.Send(message.Frame));
                _outbox.Clear();
            }
        }
    }

    /// <summary>A time that a test has set ticks when it changes.</summary>
    private void TickInRealTime()
    {
        if (Interlocked.Read(ref _fixedTime) == 0)
        {
            Tick();
        }
    }

    private void Tick()
    {
        try
        {
            Edit(() => Notify(group => group.OnTick()));
        }
        catch (Exception failure)
        {
            LogError($"Checking the deadlines failed: {failure}");
        }
    }

    private void LogError(string text)
    {
        // A full disk fails every request in the same way.
        if (text != _errors.LastOrDefault())
        {
            _errors.Enqueue(text);
            ErrorLogged?.Invoke(text);
        }
    }
}
