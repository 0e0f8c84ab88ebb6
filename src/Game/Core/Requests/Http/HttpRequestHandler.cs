using R3;
using Tempolane.Engine;

namespace Gpf.Net;

/// <summary>Posts to a host, a few transfers at a time. Each stream gives one response; nothing is sent before it is subscribed.</summary>
public class HttpRequestHandler : RequestHandlerBase<HttpRequestHandler>
{
    public Observable<HttpResponse> HttpRequest_Post_Json(string host, string path, IEnumerable<HttpHeaderItem> headerItems, string data) => Observable.Defer(() =>
        asyncRequestHandler.Enqueue(new HttpRequest_Post_Json { Parameters = { host = host, path = path, data = data, headerItems = [.. headerItems] } }));

    public Observable<HttpResponse> HttpRequest_Post_Protobuf(string host, string path, IEnumerable<HttpHeaderItem> headerItems, byte[] data) => Observable.Defer(() =>
        asyncRequestHandler.Enqueue(new HttpRequest_Post_Protobuf { Parameters = { host = host, path = path, data = data, headerItems = [.. headerItems] } }));

    protected override void OnDestroy()
    {
        base.OnDestroy();
        asyncRequestHandler.AbortAllRequests();
    }
}
