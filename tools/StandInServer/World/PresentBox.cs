using PBCommonObject;
using PBCommonPresentBox;
using Vay;

namespace Tempolane.StandIn;

/// <summary>A player's presents, waiting and received: <c>player.State&lt;PresentBox&gt;()</c>.</summary>
public sealed class PresentBox
{
    public List<PresentBoxInfo> Presents { get; } = [];

    /// <summary>Sends a present; with 0 days it never expires.</summary>
    public CommonObject Add(CommonObject reward, string title, long now, int days = 0)
    {
        Presents.Add(new PresentBoxInfo
        {
            PresentSeq = Presents.Count + 1,
            ComObj = reward,
            Title = title,
            RegDt = now,
            IsRecvLimitInfinity = days == 0,
            RecvLimitDt = days == 0 ? 0 : now + days * TimeSpan.SecondsPerDay,
        });
        return reward;
    }

    public IEnumerable<PresentBoxInfo> Waiting(long now) => Presents.Where(present => !present.IsOpen && !HasExpired(present, now));

    internal static bool HasExpired(PresentBoxInfo present, long now) => !present.IsRecvLimitInfinity && present.RecvLimitDt < now;

    internal static CommonObject Reward(ComIdType type, int id, int count) => new() { ComIdType = type, ComId = id, ComCount = count };
}
