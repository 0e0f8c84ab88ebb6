namespace Vay.Net;

/// <summary>The environments of the game's servers, as single bits: rows of the master data are filtered by them.</summary>
public enum VayServerEndpoint
{
    Alpha = 1,
    Test = 2,
    Beta = 4,
    Real = 8,
}
