using System.Net;
using System.Net.Http.Headers;

namespace Tempolane.Engine;

/// <summary>The one way in which files come from web hosts.</summary>
public static class WebFile
{
    private static readonly HttpClient Client = new() { Timeout = Timeout.InfiniteTimeSpan };

    /// <summary>
    /// Appends to the destination what it lacks of a file. A slow host may take its time; one that falls silent, or nearly so, is an
    /// <see cref="IOException"/>, one that sends too much an <see cref="InvalidDataException"/>, as is what is no web address.
    /// </summary>
    /// <param name="largestBytes">Of the whole file.</param>
    /// <param name="progress">Hears which share has come, from 0 to 1.</param>
    public static async Task Copy(string address, Stream destination, long largestBytes, Action<float> progress, CancellationToken token)
    {
        using var silence = CancellationTokenSource.CreateLinkedTokenSource(token);
        silence.CancelAfter(WebLimits.Silence);
        try
        {
            using var request = new HttpRequestMessage(HttpMethod.Get, ToAddress(address));
            request.Headers.Range = destination.Length > 0 ? new RangeHeaderValue(destination.Length, null) : null;
            using var answer = await Client.SendAsync(request, HttpCompletionOption.ResponseHeadersRead, silence.Token).ConfigureAwait(false);
            if (answer.EnsureSuccessStatusCode().StatusCode != HttpStatusCode.PartialContent)
            {
                destination.SetLength(0);
            }

            var size = destination.Length + answer.Content.Headers.ContentLength ?? largestBytes;
            Admit(size);
            using var body = await answer.Content.ReadAsStreamAsync(silence.Token).ConfigureAwait(false);
            var buffer = new byte[1 << 16];
            var due = destination.Length + WebLimits.LeastProgress;
            while (await body.ReadAsync(buffer, silence.Token).ConfigureAwait(false) is > 0 and var count)
            {
                Admit(destination.Length + count);
                await destination.WriteAsync(buffer.AsMemory(0, count), token).ConfigureAwait(false);
                progress((float)destination.Length / size);
                if (destination.Length >= due)
                {
                    due = destination.Length + WebLimits.LeastProgress;
                    silence.CancelAfter(WebLimits.Silence);
                }
            }
        }
        catch (OperationCanceledException failure) when (!token.IsCancellationRequested)
        {
            throw new IOException("The host sends nothing, or next to nothing", failure);
        }

        void Admit(long bytes)
        {
            if (bytes > largestBytes)
            {
                destination.SetLength(0);
                throw new InvalidDataException($"{address} has more than the {largestBytes} bytes that it may have");
            }
        }
    }

    /// <summary>Takes only what leads to the web: an address from outside must not open files or programs.</summary>
    public static Uri ToAddress(string text) =>
        Uri.TryCreate(text, UriKind.Absolute, out var address) && (address.Scheme == Uri.UriSchemeHttps || address.Scheme == Uri.UriSchemeHttp)
            ? address
            : throw new InvalidDataException($"\"{text}\" is no web address");
}
