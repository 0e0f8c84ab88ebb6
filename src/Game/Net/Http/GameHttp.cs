using System.Globalization;
using Google.Protobuf;
using PBCommon;
using Tempolane.Engine;

namespace Vay.Network;

/// <summary>
/// Asked about every failed call; true sends it again. Takes the outcome, the server's kind, the endpoint's path and number,
/// the server's common code, the endpoint's own result, and what else the failure's dialog may need.
/// </summary>
public delegate Task<bool> GameHttpFailure(ResultCode code, ServerType srvType, string apiPath, int apiPathNo, int commErrCode, int errCode, ErrorOption errorOption);

/// <summary>The client of the game API: headers, request key, one typed call for every endpoint, and the game's clock.</summary>
public sealed partial class GameHttp : Singleton<GameHttp>
{
    private const int FirstKeys = 0x3FFFFFFF;

    private readonly ReqHeader _reqHeader = new();
    private readonly RequestLine _line;
    private readonly ErrorOption _errorOption = new();
    private readonly CancellationTokenSource _end = new();
    private GameHttpSetting? _setting;
    private IGameApi? _server;
    private int _requestId;
    private int _answersDue;

    public GameHttp() => _line = new(isBusy => OnBusy(isBusy), HoldFor);

    /// <summary>All handlers are asked, in the order in which they were added; the last answer counts.</summary>
    public event GameHttpFailure OnFailedSend = static (_, _, _, _, _, _, _) => Task.FromResult(false);

    /// <summary>True when an attempt or the pause before it begins, false when an attempt has ended.</summary>
    public event Action<bool> OnBusy = static _ => { };

    /// <summary>Shared by all requests after the login: what is written here goes with every request not yet sent.</summary>
    public AReqHeader AReqHeader { get; set; } = new();

    /// <summary>The header of requests that need no login, refreshed by each reading.</summary>
    public ReqHeader ReqHeader
    {
        get
        {
            _reqHeader.AppVer = AReqHeader.AppVer;
            _reqHeader.StoreType = AReqHeader.StoreType;
            return _reqHeader;
        }
    }

    /// <summary>Answers in place of the server while the game is in its offline mode.</summary>
    public IGameApi? OfflineApi { get; set; } = new LocalGameApi();

    /// <summary>The last request that was posted; completes when its response has arrived.</summary>
    internal Task? PendingPost { get; private set; }

    /// <summary>No call is on its way.</summary>
    public bool IsEmpty => _line.IsFree;

    /// <summary>Nothing is on its way that changes what the player has. A request whose failure they are asked about is not.</summary>
    internal bool IsSettled => _answersDue == 0;

    private IGameApi? Api => DebugSettingsAsset.UseAsset.Offline ? OfflineApi : _server;

    public void Setup(GameHttpSetting setting)
    {
        _setting = setting;
        _server = new HttpGameApi(setting);
        _requestId = Random.Shared.Next(FirstKeys);
    }

    /// <summary>What the last <see cref="Setup"/> was given.</summary>
    public GameHttpSetting GetSetting() => _setting!;

    /// <summary>Sends the calls of the online mode to another server than the one that was set up.</summary>
    internal void UseServer(IGameApi server) => _server = server;

    public void IncrementRequestId()
    {
        _requestId = NextKey(_requestId);
        AReqHeader.ReqKey = _requestId.ToString(CultureInfo.InvariantCulture);
    }

    internal static int NextKey(int key) => key == int.MaxValue ? 1 : key + 1;

    /// <summary>Calls an endpoint.</summary>
    /// <param name="request">Filled but for its header.</param>
    /// <param name="ignore">Results that the caller handles itself: they count as a success.</param>
    /// <param name="cancellationToken">Ends the request with who waits for it. None for what changes the player's data: that answer is always taken over, and the game closes only after it.</param>
    public Task<GameHttpResult<TResponse>> Send<TResponse>(IApiRequest<TResponse> request, IReadOnlyCollection<int>? ignore = null, CancellationToken cancellationToken = default)
        where TResponse : class, IMessage<TResponse>, new()
    {
        var call = ApiCall<TResponse>.Of(request);
        call.SetHeader(request, call.NeedsLogin ? AReqHeader : ReqHeader);
        return _Send(call, request, ignore ?? [], cancellationToken).WaitAsync(cancellationToken);
    }

    protected override void OnSingletonCreated()
    {
        // The first frame needs a time already; the time server's follows when it comes.
        UpdateServerTime(NtpWebRequest.DeviceTime());
        TimeGet().Forget("The time query failed");
    }

    protected override void OnSingletonDestroyed() => _end.Cancel();
}
