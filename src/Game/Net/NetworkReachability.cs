using System.Net.NetworkInformation;

namespace Vay.Network;

public enum NetworkReachability
{
    NotReachable = 0,
    CarrierData = 1,
    LocalNetwork = 2,
}

/// <summary>The kind of network this machine is on, kept up to date by the system's own notices.</summary>
public static class Reachability
{
    private static volatile NetworkReachability _now = Kind(NetworkInterface.GetIsNetworkAvailable());

    static Reachability() => NetworkChange.NetworkAvailabilityChanged += static (_, change) => _now = Kind(change.IsAvailable);

    /// <summary>Cheap enough to read in every frame.</summary>
    public static NetworkReachability Now
    {
        get => _now;
        internal set => _now = value;
    }

    // A computer can't tell whose data it uses up.
    private static NetworkReachability Kind(bool available) => available ? NetworkReachability.LocalNetwork : NetworkReachability.NotReachable;
}
