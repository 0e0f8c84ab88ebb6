namespace Vay.Net;

/// <summary>The server environments.</summary>
public enum VayServerEndpoint
{
    Alpha = 1,
    Test = 2,
    Beta = 4,
    Real = 8,
}
