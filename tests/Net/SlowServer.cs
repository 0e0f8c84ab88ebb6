using Vay.Network;

namespace Tempolane.Tests;

/// <summary>Answers every request when the test says so.</summary>
internal sealed class SlowServer : IGameApi
{
    public TaskCompletionSource<byte[]> Answer { get; private set; } = new();

    public Task<byte[]> Post(string path, byte[] request, CancellationToken token) => Answer.Task.WaitAsync(token);

    /// <summary>The requests on their way get this answer, later ones the next.</summary>
    public void Fail(Exception failure)
    {
        var answer = Answer;
        Answer = new();
        answer.SetException(failure);
    }
}
