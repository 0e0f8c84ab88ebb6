namespace Vay.Network;

/// <summary>Whoever answers the game API: a server far away, or a service inside the program.</summary>
public interface IGameApi
{
    /// <summary>Gives the answer's body, or fails with an <see cref="HttpException"/>.</summary>
    Task<byte[]> Post(string path, byte[] request, CancellationToken token);
}
