/*
 * Limits for player support; the level is looked up on each read.
 */
namespace Vay;

public static class FriendSupportConstant
{
    public const int SUPPORT_MAX = 5;

    public static int SUPPORT_CODE_ISSUE_LEVEL => MasterManager.CommonIntInfoMaster.GetValue("SUPPORT_COND_PLAYER_LEVEL");
}
