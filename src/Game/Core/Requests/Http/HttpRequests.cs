/*
 * Two kinds of post that differ in their body: a string goes out as UTF-8 JSON, a byte array as it
 * is. The content type given here holds unless a header item replaces it.
 */
using System.Text;

namespace Gpf.Net;

public class HttpRequest_Post_Json : HttpRequestBase_Post<HttpRequest_Post_Json.Params, HttpResponse>
{
    protected override HttpRequestMessage CreateWebRequest() => Post(Encoding.UTF8.GetBytes(Parameters.data), "application/json");

    public class Params : HttpParams
    {
        public string data = "";
    }
}

public class HttpRequest_Post_Protobuf : HttpRequestBase_Post<HttpRequest_Post_Protobuf.Params, HttpResponse>
{
    protected override HttpRequestMessage CreateWebRequest() => Post(Parameters.data, "application/protobuf");

    public class Params : HttpParams
    {
        public byte[] data = [];
    }
}
