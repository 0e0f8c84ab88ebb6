using System.Net.WebSockets;
using Google.Protobuf;
using Tempolane.Engine;

namespace Vay.Network;

/// <summary>
/// Asked about every failed request; true sends it again. Takes the outcome, the server's kind, the message id,
/// the answer's common code and its own result.
/// </summary>
public delegate Task<bool> WebSocketFailure(ResultCode code, int serverType, int msgId, int commErrCode, int errCode);

/// <summary>
/// One connection to a game server. It opens when the first request needs it, hands one received message a frame
/// to the game, and keeps one request waiting for its answer at a time.
/// </summary>
public abstract partial class CommonWebSocket<T> : Singleton<T> where T : CommonWebSocket<T>
{
    private readonly RequestLine _line;
    private WebSocketSetting? _setting;
    private double _lastTick;
    private NetworkReachability _reachability;

    protected CommonWebSocket() => _line = new(isBusy => OnBusy(isBusy));

    /// <summary>All handlers are asked, in the order in which they were added; the last answer counts.</summary>
    public event WebSocketFailure OnFailedSend = static (_, _, _, _, _) => Task.FromResult(false);

    /// <summary>True when an attempt or the pause before it begins, false when an attempt has ended.</summary>
    public event Action<bool> OnBusy = static _ => { };

    public event Action OnConnect = static () => { };

    /// <summary>The connection was lost. The socket waits for all handlers before it connects again.</summary>
    public event Func<Task> OnDisConnect = static () => Task.CompletedTask;

    /// <summary>What failures are reported with; a value of <see cref="PBCommon.ServerType"/>.</summary>
    public abstract int ServerType { get; set; }

    /// <summary>The socket is connected or about to be.</summary>
    public bool IsActive { get; private set; }

    /// <summary>Takes effect when the socket next connects.</summary>
    public void Setup(WebSocketSetting setting) => _setting = setting;

    public WebSocketSetting? GetSetting() => _setting;

    /// <summary>Name of a message id, for people.</summary>
    public abstract string MsgId2String(int msgId);

    /// <summary>Wraps a message for the server.</summary>
    private protected abstract IMessage Pack(int msgId, ByteString body);

    /// <summary>Opens what <see cref="Pack"/> closed; fails on anything else.</summary>
    private protected abstract (int MsgId, ByteString Body) Unpack(byte[] frame);

    /// <summary>Hands a push to who listens for it. Ids that are no push are ignored.</summary>
    private protected abstract void Raise(int msgId, ByteString body);

    private protected static TPush Read<TPush>(MessageParser<TPush> parser, ByteString body) where TPush : IMessage<TPush> => PlayerTexts.Cut(parser.ParseFrom(body));

    /// <summary>Asks the server for a sign of life.</summary>
    protected virtual Task SendHealthCheck() => Task.CompletedTask;

    protected override void OnSingletonCreated() => Tick().Forget($"{Name} stopped ticking");

    protected override void OnSingletonDestroyed()
    {
        _received.Clear();
        Close("Application end.", false).Forget();
    }

    protected override void OnEnable()
    {
        if (_setting != null)
        {
            IsActive = true;
        }
    }

    protected override void OnDisable()
    {
        if (_setting != null)
        {
            Close("OnDisabled.", false).Forget();
        }
    }

    protected override void OnUpdate()
    {
        if (_received.TryDequeue(out var frame))
        {
            _room.Release();
            Dispatch(frame);
        }
        else if (_connection != null)
        {
            FollowTheNetwork();
        }
    }

    private async Task Tick()
    {
        while (true)
        {
            _lastTick = GameTime.Now;
            await Wait.Until(TickFindsWork, DestroyToken);
            if (_connection == null)
            {
                await Open(_setting!);
            }
            else
            {
                SendHealthCheck().Forget();
            }
        }
    }

    /// <summary>Checks once a second within one wait, so that an idle socket allocates nothing during a song.</summary>
    private bool TickFindsWork()
    {
        if (GameTime.Now < _lastTick + 1 - 1e-9)
        {
            return false;
        }

        _lastTick = GameTime.Now;
        return IsActive && _setting != null
            && (_connection == null || (_setting.HealthCheckInterval.Seconds != 0 && NeedsSignOfLife(_setting.HealthCheckInterval)));
    }

    private bool NeedsSignOfLife(TimeSpan silence) =>
        _connection?.State == WebSocketState.Open && IsEmpty && GameTime.RealNow - _lastAnswer > silence.TotalSeconds;

    /// <summary>A connection doesn't survive the change from one network to another, but notices it late.</summary>
    private void FollowTheNetwork()
    {
        var now = Reachability.Now;
        if (now == _reachability)
        {
            return;
        }

        if (now != NetworkReachability.NotReachable && _reachability != NetworkReachability.NotReachable)
        {
            Close("network has changed.", true).Forget();
        }

        _reachability = now;
    }
}
