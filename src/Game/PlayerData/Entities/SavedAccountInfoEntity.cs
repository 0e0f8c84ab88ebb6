namespace Vay;

/// <summary>The account on this device. It outlives a reset of the player's data.</summary>
public sealed class SavedAccountInfoEntity : PlayerDataEntity
{
    public long playerId;
    public string deviceId = "";
    public bool acceptFlag;
    public bool offlineAcceptFlag;

    public override int LatestVersion => 0;

    public override void Init()
    {
    }

    public override void Migrate()
    {
    }
}
