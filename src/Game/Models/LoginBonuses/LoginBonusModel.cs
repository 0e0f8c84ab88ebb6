using PBCommonLogbo;
using PBCommonSupport;
using Tempolane.Engine;

namespace Vay;

/// <summary>Something that the player got for coming back, and whether it still has to be shown.</summary>
public abstract class LoginBonusModel
{
    public enum LoginBonusType { Normal, Period, Single, Prime, Support }

    /// <summary>What the player got for being chosen as a support, as last heard.</summary>
    public static List<FriendSupportBonusModel> FriendSupportBonusModels { get; private set; } = [];

    static LoginBonusModel() => Statics.OnReset(() => FriendSupportBonusModels = []);

    public abstract LoginBonusType Type { get; }

    /// <summary>What came today; null before anything did.</summary>
    public RewardModel? Reward { get; protected set; }
    public bool NeedsShow { get; protected set; }

    /// <summary>Everything that still has to be shown, in the order in which it is.</summary>
    public static List<LoginBonusModel> GetNeedsShows()
    {
        IEnumerable<LoginBonusModel>[] kinds =
        [
            NormalLoginBonusModel.GetList(), PeriodLoginBonusModel.GetList(), SingleLoginBonusModel.GetList(), PrimeLoginBonusModel.GetList(), FriendSupportBonusModels,
        ];
        return kinds.SelectMany(bonuses => bonuses).Where(bonus => bonus.NeedsShow).ToList();
    }

    public static void TranslateFromServerData(LogboRewardInfo? info)
    {
        foreach (var reward in info?.LogboReserveRewardList ?? [])
        {
            NormalLoginBonusModel.TranslateFromServerData(reward);
        }

        foreach (var reward in info?.LogboSerialRewardList ?? [])
        {
            PeriodLoginBonusModel.TranslateFromServerData(reward);
        }

        foreach (var reward in info?.LogboRewardList ?? [])
        {
            SingleLoginBonusModel.TranslateFromServerData(reward);
        }
    }

    public static void TranslateFromServerData(PrimeLogboRewardInfo? info) => PrimeLoginBonusModel.TranslateFromServerData(info);

    public static void TranslateFromServerData(SupportRewardRecvInfo? info)
    {
        FriendSupportBonusModels = [];
        if (info is not { IsRewardRecv: true })
        {
            return;
        }

        foreach (var reward in info.SupportRewardInfoList)
        {
            var bonus = new FriendSupportBonusModel();
            if (bonus.Init(reward))
            {
                FriendSupportBonusModels.Add(bonus);
            }
        }
    }

    public virtual void Showed() => NeedsShow = false;
}
