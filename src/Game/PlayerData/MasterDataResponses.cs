namespace Vay.MasterDataAccessor;

/// <summary>A table that was kept; without any text when it is missing.</summary>
public sealed record LoadMasterDataResponse(string MasterDataName, long TableVer, string DataString);

public sealed record SaveMasterDataResponse(string MasterDataName, SaveMasterDataResponse.ResponseState State)
{
    public enum ResponseState { None, Succeeded, Failed }
}
