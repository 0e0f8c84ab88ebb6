using Tempolane.Engine;

namespace Vay;

public enum AdjustEventId
{
    Tutorial = 1,
    Purchase = 2,
    PlayCount3 = 10,
    PlayCount10 = 11,
    PlayCount30 = 12,
    PlayCount120 = 13,
    GainCard20 = 20,
    GainCard35 = 21,
}

/// <summary>
/// Counts a few milestones, each once a player. No service hears of them: the build names none, so nothing leaves the device.
/// The start-up scene holds no manager either; callers ask first whether one exists.
/// </summary>
public class AdjustManager : Component
{
    private static AdjustManager? _instance;

    public static AdjustManager Instance => _instance.Alive() ?? new SceneObject(nameof(AdjustManager)).Add<AdjustManager>();

    public static bool Exists => _instance.IsAlive();

    /// <summary>True once a service was started.</summary>
    public bool IsReady => false;

    public void sendEvent(AdjustEventId id) { }

    public void sendEvent(AdjustEventId id, double? price) { }

    public void requestTrackingAuthorization() { }

    /// <summary>Marks a milestone when the count has reached it. True from then on.</summary>
    public bool CheckAndSendCountAdjustEvent(int count, int requiredCount, AdjustEventId id)
    {
        if (count < requiredCount)
        {
            return false;
        }

        var player = PlayerInfoModel.Get();
        if (!player.IsSentAdjustEvent((int)id))
        {
            sendEvent(id);
            player.CompleteSendAdjustEvent((int)id);
        }

        return true;
    }

    /// <summary>Marks how many different cards the player has.</summary>
    public void TrySendAdjustEventGainCard()
    {
        if (PlayerInfoModel.Get().IsSentAdjustEvent((int)AdjustEventId.GainCard35))
        {
            return;
        }

        var count = CardModel.GetInventoryCardCount();
        if (CheckAndSendCountAdjustEvent(count, 20, AdjustEventId.GainCard20))
        {
            CheckAndSendCountAdjustEvent(count, 35, AdjustEventId.GainCard35);
        }
    }

    protected override void OnWake()
    {
        if (Exists)
        {
            Object.Destroy();
            return;
        }

        _instance = this;
        Object.Keep();
    }

    protected override void OnDestroy()
    {
        if (_instance == this)
        {
            _instance = null;
        }
    }
}
