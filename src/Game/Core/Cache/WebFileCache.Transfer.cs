/*
 * Streams a web answer into the caller's stream piece by piece, limiting each silence instead of
 * the whole transfer.
 */
using Gpf.Net;
using Tempolane.Engine;

namespace Vay;

public static partial class WebFileCache
{
    /// <summary>Copies a file from the web. A host that falls silent is an <see cref="IOException"/>; a slow one may take its time.</summary>
    private static async Task Copy(string url, Stream destination, CancellationToken cancellationToken)
    {
        using var silence = CancellationTokenSource.CreateLinkedTokenSource(cancellationToken);
        try
        {
            silence.CancelAfter(WebLimits.Silence);
            // Returns once the headers are in, so the body is not gathered in memory first and
            // each read below falls under the limit.
            using var answer = await WebClient.Shared.GetAsync(WebUrlHelper.ToWebAddress(url), HttpCompletionOption.ResponseHeadersRead, silence.Token).ConfigureAwait(false);
            using var body = await answer.EnsureSuccessStatusCode().Content.ReadAsStreamAsync(silence.Token).ConfigureAwait(false);
            var buffer = new byte[1 << 16];
            while (await body.ReadAsync(buffer, silence.Token).ConfigureAwait(false) is > 0 and var count)
            {
                await destination.WriteAsync(buffer.AsMemory(0, count), cancellationToken).ConfigureAwait(false);
                // Starts the limit anew after each piece.
                silence.CancelAfter(WebLimits.Silence);
            }
        }
        catch (OperationCanceledException timeout) when (!cancellationToken.IsCancellationRequested)
        {
            // The caller's own cancellation is not caught here and passes on unchanged. Bytes
            // already written stay in the destination.
            throw new IOException("The host does not answer", timeout);
        }
    }
}
