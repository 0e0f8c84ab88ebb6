namespace Vay.Ingame;

/// <summary>The spine of a live: its states and what each frame of them does.</summary>
public abstract partial class IngameControllerBase : VaySceneBase
{
    /// <summary>The reference layout of the live.</summary>
    public const float BaseWidth = 2172;
    public const float BaseHeight = 1062;

    /// <summary>Whether this live runs without the live server.</summary>
    public static bool IsOfflinePlay
    {
        get
        {
            var context = VolatileContext.Instance;
            return context.IsIngameTutorial || context.isSoloMode || context.IsReplayMode || context.IsScoreRankingMode || DebugSettingsAsset.IsOffline;
        }
    }

    public static void SendLiveIGFeverScore(int score)
    {
    }

    public static void SendLiveIGBestPlayer(int score)
    {
    }

    public static void SendLiveIGSkillInvoke()
    {
    }
}
