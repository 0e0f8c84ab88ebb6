using System.Net;
using Tempolane.Engine;

namespace Gpf.Net;

/// <summary>The connections that all plain transfers share. Each transfer sets its own time limit.</summary>
internal static class WebClient
{
    public static readonly HttpClient Shared = new(new SocketsHttpHandler { AutomaticDecompression = DecompressionMethods.All })
    {
        Timeout = Timeout.InfiniteTimeSpan,
        MaxResponseContentBufferSize = WebLimits.LargestAnswer,
    };
}
