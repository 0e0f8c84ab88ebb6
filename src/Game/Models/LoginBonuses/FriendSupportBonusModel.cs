using PBCommonSupport;

namespace Vay;

/// <summary>What the player got because others chose them as a support.</summary>
public sealed class FriendSupportBonusModel : LoginBonusModel
{
    public override LoginBonusType Type => LoginBonusType.Support;
    public SuppportRecordInfo SupportRecord { get; private set; }
    public string Message => MasterManager.GetText("TXT_UI@SupportReward", this);

    /// <summary>False when nothing was given.</summary>
    public bool Init(SupportRewardInfo? info)
    {
        if (info is not { RewardCO.ComCount: >= 1 })
        {
            return false;
        }

        Reward = RewardModel.Create(info.RewardCO);
        SupportRecord = new SuppportRecordInfo(
            ServerDateTime.ToAppDateTime(info.RewardStartDt),
            ServerDateTime.ToAppDateTime(info.RewardEndDt - 1),
            info.SupporterCount);
        NeedsShow = true;
        return true;
    }

    /// <summary>From when until when how many players chose the player; both days belong to it.</summary>
    public readonly record struct SuppportRecordInfo(DateTimeOffset startDate, DateTimeOffset endDate, int supportCnt);
}
