namespace Vay;

/// <summary>Pictures and names of rewards.</summary>
public static partial class RewardUtils
{
    public static void SetRewardImage(UIImage image, PBCommonObject.ComIdType rewardType, int rewardId, int rewardCount) { }
}
