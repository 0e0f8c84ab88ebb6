using R3;
using Vay.Net;

namespace Vay;

/// <summary>Loads any table on a worker thread. Not a part of the generic tables: each of the hundred would get these classes for itself.</summary>
internal static class TableLoading
{
    public static Observable<Unit> Start(IMaster master, VayServerEndpoint endpoint) => Observable.FromAsync(async _ =>
    {
        await Task.Run(() => master.Load(endpoint), CancellationToken.None);
        return Unit.Default;
    });
}
