using Google.Protobuf;
using PBCommon;
using Vay.Network;

namespace Tempolane.Tests.Models;

/// <summary>Answers for the server inside the program. A path that nobody has prepared is an error, like a server that is away.</summary>
internal sealed class FakeGameApi : IGameApi
{
    private readonly Dictionary<string, Func<byte[], IMessage>> _answers = [];

    public static ARespHeader Success => new() { ComRespCode = CommonResponseCode.Success };

    /// <summary>The paths that were asked, in their order.</summary>
    public List<string> Asked { get; } = [];

    public void Answer<TRequest>(string path, Func<TRequest, IMessage> answer)
        where TRequest : IMessage<TRequest>, new()
        => _answers["/pbaapi/" + path] = body =>
        {
            var request = new TRequest();
            request.MergeFrom(body);
            return answer(request);
        };

    public Task<byte[]> Post(string path, byte[] request, CancellationToken token)
    {
        Asked.Add(path.Split('/')[^1]);
        return _answers.TryGetValue(path, out var answer)
            ? Task.FromResult(answer(request).ToByteArray())
            : Task.FromException<byte[]>(new HttpException(Vay.Network.ResultCode.HttpError, "nobody is there"));
    }
}
