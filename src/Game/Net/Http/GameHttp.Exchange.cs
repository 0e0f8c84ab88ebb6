using System.Globalization;
using Google.Protobuf;
using PBCommon;
using Tempolane.Engine;

namespace Vay.Network;

/// <summary>Runs one call: waits for its turn, sends it with retries, checks the response and asks the player whether to try again.</summary>
public sealed partial class GameHttp
{
    private const int FramesBetweenLooks = 10;
    private const int Success = 1;

    private async Task<GameHttpResult<TResponse>> _Send<TResponse>(ApiCall<TResponse> call, IMessage request, IReadOnlyCollection<int> ignore, CancellationToken cancellationToken)
        where TResponse : class, IMessage<TResponse>, new()
    {
        if (Api?.Answers(request) != true)
        {
            Messages.Publish(new NoServerMessage(call.Path));
            return new() { Code = ResultCode.HttpError };
        }

        while (!IsEmpty && !_end.IsCancellationRequested)
        {
            await Wait.Frames(FramesBetweenLooks, cancellationToken);
        }

        cancellationToken.ThrowIfCancellationRequested();
        _pathInfo.Path = call.Path;
        _pathInfo.PathNo = call.Number;
        try
        {
            while (!_end.IsCancellationRequested)
            {
                var attempt = await Try(call, request, ignore, cancellationToken);
                cancellationToken.ThrowIfCancellationRequested();
                if (attempt.Result.Code == ResultCode.Success || !await AsksToRepeat(attempt.Result, attempt.Refusal))
                {
                    return attempt.Result;
                }

                using (InputBlock.Auto(InputBlock.Overall))
                {
                    OnBusy(true);
                    await Wait.Seconds(1, CancellationToken.None);
                }
            }

            return new() { Code = ResultCode.ServerError };
        }
        finally
        {
            _pathInfo.Clear();
        }
    }

    /// <summary>One attempt, with the endpoint's own result when that is what refused it.</summary>
    private async Task<(GameHttpResult<TResponse> Result, int Refusal)> Try<TResponse>(
        ApiCall<TResponse> call, IMessage request, IReadOnlyCollection<int> ignore, CancellationToken cancellationToken)
        where TResponse : class, IMessage<TResponse>, new()
    {
        _errorOption.Clear();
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
        catch (Exception failure)
        {
            // The message alone: a request's content is nobody's business.
            Log.Warning($"{call.Path} failed: {failure.Message}");
            var outcome = (failure as HttpException)?.ResultCode ?? ResultCode.UnknownError;
            return (new() { Code = outcome, Resp = response }, 0);
        }
    }

    private async Task<TResponse> Exchange<TResponse>(string path, IMessage request, CancellationToken cancellationToken) where TResponse : IMessage<TResponse>, new()
    {
        using var block = InputBlock.Auto(InputBlock.Overall);
        using var release = cancellationToken.UnsafeRegister(static block => ((InputBlock.AutoScope)block!).Dispose(), block);
        OnBusy(true);
        try
        {
            var api = Api ?? throw new HttpException(ResultCode.HttpError, "there is no server any more");
            var post = api.Post(path, request.ToByteArray(), _end.Token);
            PendingPost = post;
            var body = await post;
            var response = new TResponse();
            AnswerFields.Admit(body, response.Descriptor);
            response.MergeFrom(body);
            return PlayerTexts.Cut(response);
        }
        catch (InvalidProtocolBufferException failure)
        {
            throw new HttpException(ResultCode.ProtobufError, failure.Message);
        }
        finally
        {
            OnBusy(false);
        }
    }

    private async Task<bool> AsksToRepeat<TResponse>(GameHttpResult<TResponse> result, int refusal) where TResponse : class
    {
        try
        {
            return await OnFailedSend(result.Code, ServerType.Gs, _pathInfo.Path, int.Parse(_pathInfo.PathNo, CultureInfo.InvariantCulture), (int)result.ResponseCode, refusal, _errorOption);
        }
        catch (Exception failure)
        {
            // The line must come free whatever happens to the dialog.
            Log.Error($"Nobody could say whether to repeat {_pathInfo.Path}", failure);
            return false;
        }
    }
}
