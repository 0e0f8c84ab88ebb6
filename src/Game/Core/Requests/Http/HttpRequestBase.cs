/*
 * Sends one HTTP request on a worker thread while the frame loop polls for its end.
 * StartProcess_Internal starts Transfer and its timer, UpdateInProcessing_Internal publishes the
 * result, and subclasses supply just the message. Failures, time limits and refusals come back as
 * an ordinary response, so a subscriber must look at statusCode and isTimeOut. Transfer touches
 * only its own response, the parameters and the token, so the parameters must stay unchanged once
 * it runs.
 */
using System.Diagnostics.CodeAnalysis;
using System.Net.Http.Headers;
using System.Text;
using Tempolane.Engine;

namespace Gpf.Net;

/// <summary>One transfer, watched by the frame loop.</summary>
[SuppressMessage("Design", "CA1001", Justification = "Ending the request cancels the token source, which stops its timer.")]
public abstract class HttpRequestBase<TParam, TResponse> : AsyncRequestBase<TParam, TResponse>
    where TParam : HttpParams, new()
    where TResponse : HttpResponse, new()
{
    // The loop's own watch comes a little later than the transfer's, in case that one does not fire.
    private const float Grace = 0.2f;

    private readonly CancellationTokenSource _abort = new();
    private Task<TResponse>? _transfer;
    private float _elapsedTime;

    public override TParam Parameters { get; set; } = new();

    public virtual float TimeOutSeconds => 5;

    protected override void StartProcess_Internal()
    {
        // The same source serves the time limit and the unsubscribing, so either one stops the
        // transfer.
        _abort.CancelAfter(TimeSpan.FromSeconds(TimeOutSeconds));
        // Building the message, with the encoding of its body, also happens off the frame loop.
        _transfer = Task.Run(Transfer);
    }

    protected override void UpdateInProcessing_Internal()
    {
        _elapsedTime += GameTime.RealDelta;
        if (_transfer!.IsCompleted)
        {
            // Does not block, as the task is complete, and does not throw, as Transfer catches its
            // exceptions.
            ResponseData = _transfer.Result;
        }
        else if (_elapsedTime >= TimeOutSeconds + Grace)
        {
            _abort.Cancel();
            ResponseData = new TResponse { isTimeOut = true };
        }
        else
        {
            return;
        }

        State = AsyncRequestState.Done;
    }

    protected override void Dispose_Internal() => _abort.Cancel();

    /// <summary>Makes the transfer without sending it.</summary>
    protected abstract HttpRequestMessage CreateWebRequest();

    private async Task<TResponse> Transfer()
    {
        var response = new TResponse();
        try
        {
            using var request = CreateWebRequest();
            foreach (var item in Parameters.headerItems)
            {
                SetHeader(request, item);
            }

            using var answer = await WebClient.Shared.SendAsync(request, _abort.Token);
            response.statusCode = (long)answer.StatusCode;
            // The status is already set here, so a time limit that strikes during the body gives a
            // response with both a status and isTimeOut.
            response.data = await answer.Content.ReadAsByteArrayAsync(_abort.Token);
            response.text = Encoding.UTF8.GetString(response.data);
        }
        catch (OperationCanceledException)
        {
            // An unsubscribed request lands here too, but its response reaches nobody.
            response.isTimeOut = true;
        }
        catch (Exception failure)
        {
            // No answer is an answer too: status 0. Whatever escaped from here would stop the whole queue.
            Log.Warning($"{GetType().Name} had no answer: {failure.Message}");
        }

        return response;
    }

    private static void SetHeader(HttpRequestMessage request, HttpHeaderItem item)
    {
        // The first attempt finds out where the header belongs: request headers refuse names such
        // as Content-Type, which then go to the body's headers, or nowhere without a body.
        HttpHeaders? headers = request.Headers;
        if (!headers.TryAddWithoutValidation(item.name, item.value))
        {
            headers = request.Content?.Headers;
        }

        // Adding appends to existing values, so the old ones are removed first. An item
        // "Content-Type" thus replaces the type set by Post, and of two items with one name the
        // last wins.
        headers?.Remove(item.name);
        headers?.TryAddWithoutValidation(item.name, item.value);
    }
}

public abstract class HttpRequestBase_Post<TParam, TResponse> : HttpRequestBase<TParam, TResponse>
    where TParam : HttpParams, new()
    where TResponse : HttpResponse, new()
{
    private protected HttpRequestMessage Post(byte[] body, string contentType)
    {
        var content = new ByteArrayContent(body) { Headers = { ContentType = new MediaTypeHeaderValue(contentType) } };
        // Without the Expect header the body goes out at once instead of waiting for the server's
        // interim answer.
        return new HttpRequestMessage(HttpMethod.Post, Parameters.GetUrl()) { Content = content, Headers = { ExpectContinue = false } };
    }
}
