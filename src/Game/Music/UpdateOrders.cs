namespace Vay;

/// <summary>Who must have moved before whom in a frame: sound, then the music clock, then the live.</summary>
public static class UpdateOrders
{
    public const int Sound = -300;
    public const int Music = -290;
    public const int MusicClock = -200;
    public const int Live = -100;
}
