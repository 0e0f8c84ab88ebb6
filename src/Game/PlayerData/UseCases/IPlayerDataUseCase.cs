using Vay.Crypto;
using Vay.PlayerDataAccessor;

namespace Vay;

/// <summary>One kind of player data: where it is kept, and what becomes of it when it was read, written or deleted.</summary>
public interface IPlayerDataUseCase
{
    /// <summary>Whether a server keeps this data. None does.</summary>
    bool UseServer { get; }
    string PlayerDataName { get; }
    string LocalFilePath { get; }

    /// <summary>Where the file lies compressed in place of the plain one, or empty.</summary>
    string LocalCompressFilePath { get; }
    CryptoBase UseCrypto { get; }
    bool IsLoaded { get; }
    bool ApplyLoadResponse(LoadPlayerDataInfoResponse response);
    bool ApplySaveResponse(SavePlayerDataInfoResponse response);
    bool ApplyDeleteResponse(DeletePlayerDataInfoResponse response);
    string GetSerializeEntity();
    void Reset();
}

public static class PlayerDataUseCaseConst
{
    public static string LocalFileDirectoryPath => Path.Combine(Tempolane.Engine.DataFolder.Path, "LocalPlayerData");
}

/// <summary>Part of a player.</summary>
public abstract class UseCaseBase(Player player)
{
    public Player Player { get; } = player;
}
