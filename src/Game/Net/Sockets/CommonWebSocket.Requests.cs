using System.Net.WebSockets;
using Google.Protobuf;
using Tempolane.Engine;

namespace Vay.Network;

/// <summary>Requests with their answers, reports without, and the writing of both.</summary>
public abstract partial class CommonWebSocket<T>
{
    private const int FramesBetweenWrites = 5;
    private const int LooksForConnection = 5;

    private Attempt? _attempt;
    private double _lastAnswer;
    private bool _isWriting;

    /// <summary>No request is on its way. One that asks whether to be repeated still is.</summary>
    public bool IsEmpty => _line.IsFree;

    /// <summary>The socket is connecting, or a request is out and nothing has arrived yet.</summary>
    internal bool IsWaitingForServer =>
        _connection != null && _attempt is { Answer: null } attempt && _received.Count == 0 && (attempt.Connection != null || !CanWrite);

    /// <summary>A connection says that it is open a moment before it takes the first message.</summary>
    private bool CanWrite => _connection?.State is WebSocketState.Open or WebSocketState.CloseReceived && Connecting is { IsCompleted: true };

    /// <summary>By the class's name: building a message's descriptor takes milliseconds, and reports are first sent during a song.</summary>
    private protected static int IdOf<TId>(IMessage message) where TId : struct, Enum => (int)(object)Enum.Parse<TId>(message.GetType().Name, ignoreCase: true);

    /// <summary>Sends a request and waits for its answer; the next one starts when this has ended.</summary>
    private protected Task<WebSocketResult> _Send<TResponse>(int msgId, IMessage request, IReadOnlyCollection<int>? ignore, CancellationToken cancellationToken)
        where TResponse : IMessage<TResponse>, new() => Exchange<TResponse>(msgId, request, ignore, cancellationToken).WaitAsync(cancellationToken);

    /// <summary>Sends what has no answer. An inactive socket stays inactive and sends nothing.</summary>
    private protected Task<ResultCode> _Report(int msgId, IMessage report) =>
        IsActive ? Write(msgId, Pack(msgId, report.ToByteString()).ToByteArray()) : Task.FromResult(ResultCode.UnknownError);

    private async Task<WebSocketResult> Exchange<TResponse>(int msgId, IMessage request, IReadOnlyCollection<int>? ignore, CancellationToken cancellationToken)
        where TResponse : IMessage<TResponse>, new()
    {
        var frame = Pack(msgId, request.ToByteString()).ToByteArray();
        var (data, outcome, _, _) = await _line.Send(
            MsgId2String(msgId),
            async isFirst =>
            {
                if (!IsActiveAndEnabled)
                {
                    return (null, ResultCode.UnknownError, 0, 0);
                }

                IsActive |= isFirst;
                var answer = await Try(new Attempt(msgId, static () => new TResponse()), frame);
                var (outcome, code, result) = Judge(answer, ignore);
                return (answer.Data, outcome, code, result);
            },
            async end => end.outcome != ResultCode.Success && IsActiveAndEnabled && await OnFailedSend(end.outcome, ServerType, msgId, end.code, end.result),
            cancellationToken);
        return new() { Code = outcome, Data = data };
    }

    /// <summary>Lasts until the answer is there or overdue, also when nobody waits for it any more: it must not pass for that of the next request.</summary>
    private async Task<WebSocketResult> Try(Attempt attempt, byte[] frame)
    {
        _attempt = attempt;
        var end = GameTime.Now + TimeoutOf(attempt.MsgId, _setting?.MsgIDsResponseTimeout, _setting?.ResponseTimeout).TotalSeconds;
        WriteFor(attempt, frame).Forget();
        await Wait.Until(() => attempt.Answer != null || GameTime.Now >= end || !this.IsAlive());
        _attempt = null;
        return attempt.Answer ?? new() { Code = ResultCode.TimeoutError };
    }

    private (ResultCode Outcome, int Code, int Result) Judge(WebSocketResult answer, IReadOnlyCollection<int>? ignore)
    {
        if (answer.Data == null)
        {
            return (answer.Code, 0, 0);
        }

        _lastAnswer = GameTime.RealNow;
        var code = SocketAnswer.Code(answer.Data);
        if (code != SocketAnswer.Success)
        {
            return (ResultCode.ServerError, code, 0);
        }

        var result = SocketAnswer.Result(answer.Data);
        var succeeded = result == SocketAnswer.Success || ignore?.Contains(result) == true;
        return (succeeded ? ResultCode.Success : ResultCode.ServerError, code, result);
    }

    private async Task WriteFor(Attempt attempt, byte[] frame)
    {
        var code = await Write(attempt.MsgId, frame, attempt);
        if (code != ResultCode.Success)
        {
            attempt.Answer ??= new() { Code = code };
        }
    }

    /// <summary>Writes one message as soon as there is a connection and nobody else writes.</summary>
    /// <param name="attempt">For whom it is written; not written any more once that is over.</param>
    private async Task<ResultCode> Write(int msgId, byte[] frame, Attempt? attempt = null)
    {
        for (var looks = 1; !CanWrite; looks++)
        {
            if (looks == LooksForConnection)
            {
                return ResultCode.HttpError;
            }

            await Wait.RealSeconds(1);
        }

        while (_isWriting)
        {
            await Wait.Frames(FramesBetweenWrites);
        }

        if (_connection is not { } connection || attempt != _attempt && attempt != null)
        {
            return ResultCode.HttpError;
        }

        if (attempt != null)
        {
            attempt.Connection = connection;
        }

        _isWriting = true;
        _traffic.Written++;
        try
        {
            using var limit = new CancellationTokenSource(TimeoutOf(msgId, _setting?.MsgIDsSendTimeout, _setting?.SendTimeout));
            await connection.SendAsync(frame, WebSocketMessageType.Binary, true, limit.Token);
            return ResultCode.Success;
        }
        catch (OperationCanceledException)
        {
            return ResultCode.TimeoutError;
        }
        catch (Exception failure)
        {
            Log.Warning($"{Name} could not write {MsgId2String(msgId)}: {failure.Message}");
            return ResultCode.HttpError;
        }
        finally
        {
            _isWriting = false;
        }
    }

    /// <summary>An answer counts only when its id is that of the waiting request's: late ones of others are dropped.</summary>
    private void Dispatch(byte[] frame)
    {
        try
        {
            var (msgId, body) = Unpack(frame);
            if (_attempt is { Answer: null } attempt && msgId == attempt.MsgId + 1)
            {
                attempt.Answer = Read(attempt.NewAnswer(), body);
            }
            else
            {
                Raise(msgId, body);
            }
        }
        catch (InvalidProtocolBufferException noise)
        {
            Log.Once(LogLevel.Warning, $"{Name}: what the server sent is no message: {noise.Message}");
        }
        catch (Exception failure)
        {
            Log.Error($"{Name}: a message was dropped", failure);
        }
    }

    private static WebSocketResult Read(IMessage answer, ByteString body)
    {
        try
        {
            answer.MergeFrom(body);
            return SocketAnswer.Header(answer) == null ? new() : new() { Code = ResultCode.Success, Data = PlayerTexts.Cut(answer) };
        }
        catch (InvalidProtocolBufferException)
        {
            return new();
        }
    }

    /// <summary>Ends the wait for an answer that can't come any more.</summary>
    private void FailAttempt(ClientWebSocket connection, bool lost)
    {
        if (_attempt != null && (lost || _attempt.Connection == connection))
        {
            _attempt.Answer ??= new() { Code = ResultCode.UnknownError };
        }
    }

    private static TimeSpan TimeoutOf(int msgId, Dictionary<int, TimeSpan>? ownTimeouts, TimeSpan? general) =>
        ownTimeouts != null && ownTimeouts.TryGetValue(msgId, out var own) ? own : general ?? TimeSpan.Zero;

    /// <summary>One try of the request that has the line.</summary>
    private sealed class Attempt(int msgId, Func<IMessage> newAnswer)
    {
        public int MsgId => msgId;

        public Func<IMessage> NewAnswer => newAnswer;

        public WebSocketResult? Answer { get; set; }

        /// <summary>Where it was written, once it was.</summary>
        public ClientWebSocket? Connection { get; set; }
    }
}
