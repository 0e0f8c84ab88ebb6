using System.Collections.Concurrent;
using System.Net;
using Microsoft.AspNetCore.Builder;
using Microsoft.AspNetCore.Hosting;
using Microsoft.AspNetCore.Http;
using Microsoft.Extensions.DependencyInjection;
using Microsoft.Extensions.Hosting;

namespace Tempolane.StandIn;

// The web server: which path leads to which protocol.
public sealed partial class StandInServer
{
    private const string ContentPath = "content/";

    private WebApplication _app = null!;

    /// <summary>The value for <c>--server</c>, ending in a slash.</summary>
    public string Address { get; private set; } = "";

    public string ContentAddress => Address + ContentPath;

    /// <summary>Files of the content host by name, served below any version and platform folder.</summary>
    public ConcurrentDictionary<string, byte[]> ContentFiles { get; } = new();

    /// <summary>The download of a package stops half-way until this task has ended.</summary>
    public Task SecondHalfOfPackages { get; set; } = Task.CompletedTask;

    public string SocketAddress(SocketProtocol protocol) => $"ws{Address["http".Length..]}{protocol.Path}";

    public void Dispose() => Task.Run(async () =>
    {
        await _ticker.DisposeAsync();

        // A cancelled token drops the open connections instead of waiting for them.
        await _app.StopAsync(new CancellationToken(canceled: true));
        await _app.DisposeAsync();
        Edit(() => Keep());
        _keepLock?.Dispose();
    }).GetAwaiter().GetResult();

    private static async Task SendContentAsync(HttpContext context, byte[] file, Task secondHalf)
    {
        context.Response.ContentLength = file.Length;
        await context.Response.Body.WriteAsync(file.AsMemory(0, file.Length / 2));
        await secondHalf.WaitAsync(context.RequestAborted);
        await context.Response.Body.WriteAsync(file.AsMemory(file.Length / 2));
    }

    private async Task ListenAsync(int port)
    {
        // The empty builder reads no settings, so no environment variable can add another address.
        var builder = WebApplication.CreateEmptyBuilder(new WebApplicationOptions());
        builder.WebHost.UseKestrelCore().ConfigureKestrel(kestrel => kestrel.Listen(IPAddress.Loopback, port));
        builder.Services.AddSingleton<IHostLifetime, OwnersLifetime>();

        // A connected game would hold up the end of the program for half a minute.
        builder.Services.Configure<HostOptions>(options => options.ShutdownTimeout = TimeSpan.Zero);
        _app = builder.Build();
        _app.UseWebSockets();
        _app.Run(ServeAsync);
        await _app.StartAsync();
        Address = _app.Urls.Single() + "/";
    }

    private Task ServeAsync(HttpContext context)
    {
        var path = context.Request.Path.Value!.TrimStart('/');
        if (context.WebSockets.IsWebSocketRequest && SocketProtocol.All.FirstOrDefault(protocol => protocol.Path == path) is { } socket)
        {
            return ServeSocketAsync(context, socket);
        }

        if (HttpMethods.IsPost(context.Request.Method))
        {
            return ServeApiAsync(context, path);
        }

        if ((BannerPictures.Find(path) ?? WebVideos.Find(path)) is { } webFile)
        {
            return context.Response.Body.WriteAsync(webFile).AsTask();
        }

        lock (_gate)
        {
            if (path.StartsWith(ContentPath, StringComparison.Ordinal) && ContentFiles.TryGetValue(Path.GetFileName(path), out var file))
            {
                return SendContentAsync(context, file, path.EndsWith(".zip", StringComparison.Ordinal) ? SecondHalfOfPackages : Task.CompletedTask);
            }
        }

        context.Response.StatusCode = StatusCodes.Status404NotFound;
        return Task.CompletedTask;
    }

    /// <summary>Who started the server ends it. By itself it would take the signals that are meant for the program.</summary>
    private sealed class OwnersLifetime : IHostLifetime
    {
        public Task WaitForStartAsync(CancellationToken cancellationToken) => Task.CompletedTask;

        public Task StopAsync(CancellationToken cancellationToken) => Task.CompletedTask;
    }
}
