using Google.Protobuf;

namespace Vay.Network;

/// <summary>Whoever answers the game API: a server far away, or a service inside the program.</summary>
public interface IGameApi
{
    /// <summary>False for a request that needs a real server: it is not posted, and the player is told.</summary>
    bool Answers(IMessage request) => true;

    /// <summary>Gives the answer's body, or fails with an <see cref="HttpException"/>.</summary>
    Task<byte[]> Post(string path, byte[] request, CancellationToken token);
}
