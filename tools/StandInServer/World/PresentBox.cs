/*
 * Keeps a player's presents in the order of sending, and trims the opened and expired ones
 * whenever another is added. Whether a present still waits is worked out from the caller's time,
 * not stored.
 */
using PBCommonObject;
using PBCommonPresentBox;
using Vay;

namespace Tempolane.StandIn;

/// <summary>A player's presents, waiting and received: <c>player.State&lt;PresentBox&gt;()</c>.</summary>
[Kept("presentBox")]
public sealed class PresentBox
{
    private const int MostReceived = 100;

    public List<PresentBoxInfo> Presents { get; } = [];

    /// <summary>Sends a present; with 0 days it never expires. Of those that wait no more, the newest stay.</summary>
    public CommonObject Add(CommonObject reward, string title, long now, int days = 0)
    {
        var past = Presents.FindAll(present => present.IsOpen || HasExpired(present, now));
        // The oldest come first: of 103 past presents, 3 go. Below the limit the count is
        // negative, and Take yields nothing.
        past.Take(past.Count - MostReceived).ToList().ForEach(present => Presents.Remove(present));
        Presents.Add(new PresentBoxInfo
        {
            PresentSeq = 1 + (Presents.LastOrDefault()?.PresentSeq ?? 0),
            ComObj = reward,
            Title = title,
            RegDt = now,
            IsRecvLimitInfinity = days == 0,
            RecvLimitDt = days == 0 ? 0 : now + days * TimeSpan.SecondsPerDay,
        });
        return reward;
    }

    /// <summary>
    /// Evaluated while it is enumerated, so copy it before adding presents in a loop.
    /// </summary>
    public IEnumerable<PresentBoxInfo> Waiting(long now) => Presents.Where(present => !present.IsOpen && !HasExpired(present, now));

    /// <summary>
    /// At the very second of the limit a present still waits.
    /// </summary>
    internal static bool HasExpired(PresentBoxInfo present, long now) => !present.IsRecvLimitInfinity && present.RecvLimitDt < now;

    internal static CommonObject Reward(ComIdType type, int id, int count) => new() { ComIdType = type, ComId = id, ComCount = count };
}
