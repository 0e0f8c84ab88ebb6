/*
 * Carries the outcome of loading, saving or deleting one named piece of player data. Each
 * operation has its own record with its own State values: a save cannot end in NotFound, and only
 * a load brings text back, in DataString, empty unless given.
 */
namespace Vay.PlayerDataAccessor;

/// <summary>What became of one file.</summary>
public abstract record PlayerDataAccessResponseInfoBase(string PlayerDataName);

public sealed record LoadPlayerDataInfoResponse(string PlayerDataName, LoadPlayerDataInfoResponse.ResponseState State, string DataString = "")
    : PlayerDataAccessResponseInfoBase(PlayerDataName)
{
    public enum ResponseState { None, Succeeded, NotFound, Failed }
}

public sealed record SavePlayerDataInfoResponse(string PlayerDataName, SavePlayerDataInfoResponse.ResponseState State)
    : PlayerDataAccessResponseInfoBase(PlayerDataName)
{
    public enum ResponseState { None, Succeeded, Failed }
}

public sealed record DeletePlayerDataInfoResponse(string PlayerDataName, DeletePlayerDataInfoResponse.ResponseState State)
    : PlayerDataAccessResponseInfoBase(PlayerDataName)
{
    public enum ResponseState { None, Succeeded, NotFound, Failed }
}
