using Google.Protobuf;

namespace Vay.Network;

/// <summary>A request of the game API, together with the type of its answer.</summary>
public interface IApiRequest<TResponse> : IMessage where TResponse : IMessage<TResponse>, new();

/// <summary>What a request's messages don't say about its endpoint.</summary>
/// <param name="number">Four digits. They never travel: failures are looked up and shown by them.</param>
[AttributeUsage(AttributeTargets.Class)]
public sealed class EndpointAttribute(string number) : Attribute
{
    public string Number { get; } = number;

    /// <summary>Field 2 of the answer decides whether the call succeeded. Otherwise it is data, or the caller's business.</summary>
    public bool JudgesResult { get; init; } = true;
}
