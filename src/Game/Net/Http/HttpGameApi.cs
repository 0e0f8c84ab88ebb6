using System.Diagnostics.CodeAnalysis;
using System.Net.Http.Headers;
using Tempolane.Engine;

namespace Vay.Network;

/// <summary>Reaches the game API over HTTP.</summary>
[SuppressMessage("Design", "CA1001", Justification = "One client serves all requests to its host.")]
internal sealed class HttpGameApi : IGameApi
{
    private const string MediaType = "application/protobuf";

    private readonly GameHttpSetting _setting;
    private readonly Uri _server;
    private HttpClient? _client;
    private double _slept;

    public HttpGameApi(GameHttpSetting setting)
    {
        _setting = setting;
        _server = ServerAddress.Http(setting.Uri);
    }

    public async Task<byte[]> Post(string path, byte[] request, CancellationToken token)
    {
        // A lone "/path" would parse as a file's address on some systems.
        using var message = new HttpRequestMessage(HttpMethod.Post, new Uri(_server, path));
        message.Content = new ByteArrayContent(request);
        message.Content.Headers.ContentType = new MediaTypeHeaderValue(MediaType);
        try
        {
            using var answer = await Client().SendAsync(message, token).ConfigureAwait(false);
            if (!answer.IsSuccessStatusCode)
            {
                throw new HttpException(ResultCode.HttpError, $"{answer.StatusCode}:{answer.ReasonPhrase}");
            }

            var body = await answer.Content.ReadAsByteArrayAsync(token).ConfigureAwait(false);
            return ContentDigest.Matches(answer.Headers, body) ? body : throw new HttpException(ResultCode.ProtobufError, "the response was damaged on its way");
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

    /// <summary>
    /// Made for the first request: offline there is none, and the network libraries need not be loaded. Made anew after a sleep,
    /// in which kept connections may have ended without a sign.
    /// </summary>
    private HttpClient Client()
    {
        if (_client == null || _slept != GameTime.Slept)
        {
            _slept = GameTime.Slept;
            _client = new() { Timeout = _setting.ResponseTimeout, MaxResponseContentBufferSize = WebLimits.LargestAnswer };
            _client.DefaultRequestHeaders.Accept.Add(new(MediaType));
        }

        return _client;
    }
}
