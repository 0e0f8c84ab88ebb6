using System.Globalization;
using Google.Protobuf;
using PBCommon;
using R3;
using Tempolane.Engine;

namespace Vay.Network;

/// <summary>Runs one call: sends it with retries, checks the response and asks the player whether to try again.</summary>
public sealed partial class GameHttp
{
    private const int Success = 1;

    private async Task<GameHttpResult<TResponse>> _Send<TResponse>(ApiCall<TResponse> call, IMessage request, IReadOnlyCollection<int> ignore, CancellationToken cancellationToken)
        where TResponse : class, IMessage<TResponse>, new()
    {
        if (Api?.Answers(request) != true)
        {
            Messages.Publish(new NoServerMessage(call.Path));
            return new() { Code = ResultCode.HttpError };
        }

        var (result, _) = await _line.Send(
            call.Path,
            _ => Try(call, request, ignore, cancellationToken),
            outcome => AsksToRepeat(call, outcome.Result, outcome.Refusal),
            cancellationToken);
        return result;
    }

    /// <summary>While somebody waits for an answer, nothing can be pressed that it would take away.</summary>
    private IDisposable HoldFor(CancellationToken waiter)
    {
        var block = InputBlock.Auto(InputBlock.Overall);
        var due = waiter.CanBeCanceled ? 0 : 1;
        _answersDue += due;
        return Disposable.Create(() =>
        {
            _answersDue -= due;
            block.Dispose();
        });
    }

    /// <summary>One attempt, with the endpoint's own result when that is what refused it.</summary>
    private async Task<(GameHttpResult<TResponse> Result, int Refusal)> Try<TResponse>(
        ApiCall<TResponse> call, IMessage request, IReadOnlyCollection<int> ignore, CancellationToken cancellationToken)
        where TResponse : class, IMessage<TResponse>, new()
    {
        _errorOption.Clear();
        _errorOption.Waiter = cancellationToken;
        if (_end.IsCancellationRequested)
        {
            return (new() { Code = ResultCode.ServerError }, 0);
        }

        TResponse? response = null;
        try
        {
            response = await Exchange<TResponse>(call.Path, request, cancellationToken);
            var (code, maintenanceEnd) = call.ReadHeader(response);

            // Only now: after an answer that nobody could read, the next attempt must not pass for a new request.
            IncrementRequestId();
            if (code is CommonResponseCode.ErrMaintenance or CommonResponseCode.ErrMaintenanceEmergency)
            {
                _errorOption.MaintenanceEndDt = maintenanceEnd;
            }

            var result = code == CommonResponseCode.Success ? call.ReadResult(response) : 0;
            var succeeded = code == CommonResponseCode.Success && (result == Success || ignore.Contains(result));
            return (new() { Code = succeeded ? ResultCode.Success : ResultCode.ServerError, ResponseCode = code, Resp = response }, result);
        }
        catch (Exception) when (cancellationToken.IsCancellationRequested)
        {
            // The next request must not pass for this one sent again.
            IncrementRequestId();
            throw new OperationCanceledException(cancellationToken);
        }
        catch (Exception failure)
        {
            // The message alone: a request's content is nobody's business.
            Log.Warning($"{call.Path} failed: {failure.Message}");
            var outcome = (failure as HttpException)?.ResultCode ?? ResultCode.UnknownError;
            return (new() { Code = outcome, Resp = response }, 0);
        }
    }

    /// <summary>Ends with who waits for the answer: nobody else should have to wait behind it.</summary>
    private async Task<TResponse> Exchange<TResponse>(string path, IMessage request, CancellationToken cancellationToken) where TResponse : IMessage<TResponse>, new()
    {
        var api = Api ?? throw new HttpException(ResultCode.HttpError, "there is no server any more");
        using var end = CancellationTokenSource.CreateLinkedTokenSource(_end.Token, cancellationToken);
        var post = api.Post(path, request.ToByteArray(), end.Token);
        PendingPost = post;
        var body = await post;
        try
        {
            var response = new TResponse();
            AnswerFields.Admit(body, response.Descriptor);
            response.MergeFrom(body);
            return PlayerTexts.Cut(response);
        }
        catch (InvalidProtocolBufferException failure)
        {
            throw new HttpException(ResultCode.ProtobufError, failure.Message);
        }
    }

    /// <summary>A game that closes asks nobody, and ends a question that is open: it sends again what got lost, and takes a refusal as it is.</summary>
    private async Task<bool> AsksToRepeat<TResponse>(ApiCall<TResponse> call, GameHttpResult<TResponse> result, int refusal) where TResponse : class, IMessage<TResponse>, new()
    {
        if (result.Code == ResultCode.Success || _end.IsCancellationRequested)
        {
            return false;
        }

        if (!GameExit.IsQuitting)
        {
            var answer = OnFailedSend(result.Code, ServerType.Gs, call.Path, int.Parse(call.Number, CultureInfo.InvariantCulture), (int)result.ResponseCode, refusal, _errorOption);
            if (await Task.WhenAny(answer, GameExit.Beginning) == answer)
            {
                return await answer;
            }
        }

        return result.Code != ResultCode.ServerError;
    }
}
