using System.Diagnostics.CodeAnalysis;
using Tempolane.Engine;

namespace Gpf.FileAccess;

/// <summary>Work on a file, in the background and after all that was asked for before. Failures are states of the response, never errors of its stream.</summary>
[SuppressMessage("Design", "CA1001", Justification = "The token source has no timer and is only cancelled.")]
public abstract class FileAccessRequestBase<TParam, TResponse> : AsyncRequestBase<TParam, TResponse>
    where TParam : FileAccessParamBase, new()
    where TResponse : FileAccessResponseBase, new()
{
    private readonly CancellationTokenSource _cancellationTokenSource = new();
    private Task<TResponse?>? _task;

    public override TParam Parameters { get; set; } = new();

    protected override void StartProcess_Internal() => _task = Guarded(Parameters.FilePath);

    protected override void UpdateInProcessing_Internal()
    {
        if (_task is { IsCompleted: true })
        {
            ResponseData = _task.Result;
            State = AsyncRequestState.Done;
        }
    }

    protected override void Dispose_Internal() => _cancellationTokenSource.Cancel();

    /// <summary>Does the work; none when it was cancelled.</summary>
    protected abstract Task<TResponse?> AccessFile(string filePath, CancellationToken token);

    private async Task<TResponse?> Guarded(string path)
    {
        try
        {
            return await AccessFile(path, _cancellationTokenSource.Token);
        }
        catch (Exception failure)
        {
            Log.Error($"{GetType().Name} of {path}", failure);
            var response = new TResponse();
            response.Fail();
            return response;
        }
    }
}
