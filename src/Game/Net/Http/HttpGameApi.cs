using System.Diagnostics.CodeAnalysis;
using System.Net.Http.Headers;

namespace Vay.Network;

/// <summary>Reaches the game API over HTTP.</summary>
[SuppressMessage("Design", "CA1001", Justification = "One client serves all requests to its host.")]
internal sealed class HttpGameApi : IGameApi
{
    private const string MediaType = "application/protobuf";
    private const int LongestAnswer = 64 << 20;

    private readonly HttpClient _client;

    public HttpGameApi(GameHttpSetting setting)
    {
        _client = new HttpClient
        {
            BaseAddress = ServerAddress.Http(setting.Uri),
            Timeout = setting.ResponseTimeout,
            MaxResponseContentBufferSize = LongestAnswer,
        };
        _client.DefaultRequestHeaders.Accept.Add(new(MediaType));
    }

    public async Task<byte[]> Post(string path, byte[] request, CancellationToken token)
    {
        // A lone "/path" would parse as a file's address on some systems.
        using var message = new HttpRequestMessage(HttpMethod.Post, new Uri(_client.BaseAddress!, path));
        message.Content = new ByteArrayContent(request);
        message.Content.Headers.ContentType = new MediaTypeHeaderValue(MediaType);
        try
        {
            using var answer = await _client.SendAsync(message, token).ConfigureAwait(false);
            return answer.IsSuccessStatusCode
                ? await answer.Content.ReadAsByteArrayAsync(token).ConfigureAwait(false)
                : throw new HttpException(ResultCode.HttpError, $"{answer.StatusCode}:{answer.ReasonPhrase}");
        }
        catch (OperationCanceledException)
        {
            throw new HttpException(ResultCode.TimeoutError, $"timeout error.: {path}");
        }
        catch (HttpRequestException failure)
        {
            throw new HttpException(ResultCode.HttpError, failure.Message);
        }
    }
}
