namespace Tempolane.StandIn;

/// <summary>How a request can go wrong on the wire.</summary>
public enum Fault
{
    /// <summary>The request is neither handled nor answered.</summary>
    Silence,

    /// <summary>The connection is cut before the request is handled.</summary>
    Cut,

    /// <summary>The request is handled, then the connection is cut in place of the response.</summary>
    LoseResponse,

    /// <summary>The request is handled, and half of the response arrives as if it were the whole.</summary>
    HalveResponse,

    /// <summary>The request is handled, and its response takes longer than any game waits.</summary>
    DelayResponse,

    /// <summary>The request is handled, and answered with an HTTP error.</summary>
    ReplaceResponse,
}

// Lets a test see the requests and replace what happens to them, on the game API and on the sockets.
public sealed partial class StandInServer
{
    private readonly List<IMessage>? _requests;
    private readonly Dictionary<Type, (Fault Value, int Times)> _faults = [];
    private readonly Dictionary<Type, (Func<IMessage, IMessage> Value, int Times)> _replacements = [];
    private readonly HashSet<Type> _failedOnce = [];
    private Fault? _firstFault;

    /// <summary>The requests of a type, in order. <see cref="IMessage"/> gives all. Only a server that was started to record them has any.</summary>
    public List<TRequest> Received<TRequest>() where TRequest : IMessage
    {
        lock (_gate)
        {
            return [.. _requests!.OfType<TRequest>()];
        }
    }

    /// <summary>Answers the next requests of a type in place of their handler. A missing header is filled in as a success.</summary>
    public void Replace<TRequest>(Func<TRequest, IMessage> respond, int times = int.MaxValue) where TRequest : IMessage =>
        Edit(() => _replacements[typeof(TRequest)] = (request => respond((TRequest)request), times));

    /// <summary>Refuses the next game API requests of a type with a common error code.</summary>
    public void Refuse<TRequest>(CommonResponseCode code, int times = 1, long maintenanceEnd = 0) where TRequest : IMessage =>
        Replace<TRequest>(request => Refusal(request, code, maintenanceEnd), times);

    public void Fail<TRequest>(Fault fault, int times = 1) where TRequest : IMessage => Fail(typeof(TRequest), fault, times);

    public void Fail(Type request, Fault fault, int times = 1) => Edit(() => _faults[request] = (fault, times));

    /// <summary>The first game API request of every type goes wrong from now on.</summary>
    public void FailFirstOfEach(Fault fault) => Edit(() => _firstFault = fault);

    /// <summary>Records a request and returns the fault that a test has ordered for it.</summary>
    private Fault? Receive(IMessage request)
    {
        _requests?.Add(request);
        return TryUse(_faults, request, out var fault) ? fault
            : _firstFault != null && Routes.IsApiRequest(request) && _failedOnce.Add(request.GetType()) ? _firstFault
            : null;
    }

    private IMessage? Replacement(IMessage request) => TryUse(_replacements, request, out var respond) ? respond(request) : null;

    private static bool TryUse<T>(Dictionary<Type, (T Value, int Times)> overrides, IMessage request, out T value)
    {
        (value, var times) = overrides.GetValueOrDefault(request.GetType());
        if (times > 0)
        {
            overrides[request.GetType()] = (value, times - 1);
        }

        return times > 0;
    }
}
