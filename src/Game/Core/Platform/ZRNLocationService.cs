using Tempolane.Engine;

namespace Vay;

/// <summary>Where the device is, on devices that know it.</summary>
public class ZRNLocationService : Component
{
    public static readonly LocationInfo Empty;

    public static ZRNLocationService? Instance { get; private set; }

    public bool IsNotSupported => !OutsideServices.Current.HasLocation;

    public bool IsNotEnabledByUser => IsNotSupported;

    public bool IsRunning => false;

    public int AndroidAPILevel => 0;

    public bool DeniedDontAskAgain => false;

    public LocationInfo Info => Empty;

    public void StartService() { }

    public void StopService() { }

    /// <summary>Whether the user lets the game know the place. Where there is nothing to ask, the answer is there at once.</summary>
    public Task<bool> WaitPlayerInput() => Task.FromResult(!IsNotEnabledByUser);

    protected override void OnWake() => Instance = this;

    protected override void OnDestroy()
    {
        if (Instance == this)
        {
            Instance = null;
        }
    }

    /// <summary>A place on the globe in degrees and metres, and when the device was there.</summary>
    public readonly record struct LocationInfo(float Latitude, float Longitude, float Altitude, float HorizontalAccuracy, float VerticalAccuracy, double Timestamp);
}
