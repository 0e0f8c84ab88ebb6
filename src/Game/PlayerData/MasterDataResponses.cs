namespace Vay.MasterDataAccessor;

/// <summary>The outcome of one access to the table cache.</summary>
public abstract record MasterDataAccessResponseBase;

/// <summary>The outcome for one table.</summary>
public abstract record MasterDataAccessResponseInfoBase(string MasterDataName);

public sealed record LoadMasterDataResponse(params LoadMasterDataInfoResponse[] InfoResponses) : MasterDataAccessResponseBase;

/// <summary>A cached table. <paramref name="DataString"/> is its deciphered JSON, and empty unless the load succeeded.</summary>
public sealed record LoadMasterDataInfoResponse(string MasterDataName, LoadMasterDataInfoResponse.ResponseState State, string DataString, long TableVer)
    : MasterDataAccessResponseInfoBase(MasterDataName)
{
    public enum ResponseState { None, Succeeded, NotFound, Failed }
}

public sealed record SaveMasterDataResponse(params SaveMasterDataInfoResponse[] InfoResponses) : MasterDataAccessResponseBase;

/// <summary>The state is <see cref="ResponseState.None"/> for a table that the game does not use: nothing is written for it.</summary>
public sealed record SaveMasterDataInfoResponse(string MasterDataName, SaveMasterDataInfoResponse.ResponseState State)
    : MasterDataAccessResponseInfoBase(MasterDataName)
{
    public enum ResponseState { None, Succeeded, Failed }
}
