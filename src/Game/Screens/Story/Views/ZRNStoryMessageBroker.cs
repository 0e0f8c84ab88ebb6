using R3;

namespace Vay;

/// <summary>The player, or automatic play, asks the story to go on.</summary>
public sealed class ZRNStoryTouchDetectedMessage;

/// <summary>The message hub of the story components. Subscribers are called in the order in which they subscribed.</summary>
public sealed class ZRNStoryMessageBroker : IDisposable
{
    private readonly Subject<object> _messages = new();

    public static ZRNStoryMessageBroker Instance { get; } = new();

    public void Publish(object message) => _messages.OnNext(message);

    public Observable<T> Receive<T>() => _messages.OfType<object, T>();

    public void Dispose() => _messages.Dispose();

    internal static void Tap() => Instance.Publish(new ZRNStoryTouchDetectedMessage());

    internal static IDisposable OnTap(Action tapped) => Instance.Receive<ZRNStoryTouchDetectedMessage>().Subscribe(_ => tapped());
}
