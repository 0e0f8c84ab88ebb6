/*
 * Remembers what the player was last shown or chose, as ids, dates and flags. Init gives the
 * starting values, and the inherited Migrate returns to them when the saved version is not 7.
 */
namespace Vay;

/// <summary>What the game remembers about notices and choices of the player.</summary>
public sealed class PlayerInfoEntity : PlayerDataEntity
{
    public int prevConsumedBoostPointForLive;
    public int isNeedPrimeMemberAlertRead;
    public long lastCheckPrimeDate;
    public int introducedEventId;
    public int showedEventId;
    public bool isShowEvocationEventDialog;
    public long lastViewedPresentId;
    public long lastViewedUserdataAttentionDate;
    public List<int> sentAdjustEventIds = [];

    public override int LatestVersion => 7;

    public override void Init()
    {
        prevConsumedBoostPointForLive = 1;
        // A number in spite of its name, and it starts at 3, not 0.
        isNeedPrimeMemberAlertRead = 3;
        lastCheckPrimeDate = 0;
        introducedEventId = 0;
        showedEventId = 0;
        isShowEvocationEventDialog = false;
        // Starts below 0, so even an id of 0 counts as higher than the last one viewed.
        lastViewedPresentId = -1;
        lastViewedUserdataAttentionDate = 0;
        sentAdjustEventIds = [];
    }
}
