/*
 * Keeps one subject per message type, shared by publishers and subscribers, whichever of them asks
 * first.
 */
using R3;

namespace Tempolane.Engine;

/// <summary>The app-wide message bus. Delivery is synchronous.</summary>
public static class Messages
{
    private static readonly Dictionary<Type, object> Hubs = [];

    public static void Publish<T>(T message) => Hub<T>().OnNext(message);

    public static Observable<T> Receive<T>() => Hub<T>();

    /// <summary>
    /// Earlier subscribers stay on the old subjects and hear nothing published afterwards.
    /// </summary>
    internal static void Reset() => Hubs.Clear();

    private static Subject<T> Hub<T>()
    {
        if (!Hubs.TryGetValue(typeof(T), out var hub))
        {
            Hubs[typeof(T)] = hub = new Subject<T>();
        }

        return (Subject<T>)hub;
    }
}
