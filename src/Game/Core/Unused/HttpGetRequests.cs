/*
 * Builds a GET whose parameters travel in the URL, without a body; the generic base only narrows
 * the types.
 */
namespace Gpf.Net;

public class HttpRequest_Get_Json : HttpRequestBase_Get<HttpParams, HttpResponse>
{
    protected override HttpRequestMessage CreateWebRequest() => new(HttpMethod.Get, Parameters.GetUrl());
}

public abstract class HttpRequestBase_Get<TParam, TResponse> : HttpRequestBase<TParam, TResponse>
    where TParam : HttpParams, new()
    where TResponse : HttpResponse, new();
