namespace Vay;

/// <summary>The account on this device. Name and inquiry id come with every login and are not kept.</summary>
public sealed class SavedAccountInfoModel : PlayerDataModel<SavedAccountInfoEntity>
{
    public override SavedAccountInfoEntity Entity { get; } = new();

    public long PlayerId { get; set; }
    public string PlayerName { get; set; } = "";
    public string DeviceId { get; set; } = "";
    public string InquireId { get; set; } = "";

    /// <summary>The terms were accepted.</summary>
    public bool acceptFlag { get; set; }
    public bool offlineAcceptFlag { get; set; }

    public static SavedAccountInfoModel Get() => PlayerController.Player.SavedAccountInfoUseCase.Model!;

    public static void SaveLocalData() => SaveInBackground(PlayerController.Player.SavedAccountInfoUseCase);

    public static void DeleteAccountInfo()
    {
        var account = Get();
        account.acceptFlag = account.offlineAcceptFlag = false;
        account.PlayerId = 0;
        account.PlayerName = account.DeviceId = account.InquireId = "";
        SaveLocalData();
    }

    public override void OnSerializingEntity()
    {
        if (!DebugSettingsAsset.IsOffline)
        {
            // Offline a copy of somebody's data may play. It has no keys, and the account of this device needs its own again.
            (Entity.playerId, Entity.deviceId) = (PlayerId, DeviceId);
        }

        Entity.acceptFlag = acceptFlag;
        Entity.offlineAcceptFlag = offlineAcceptFlag;
    }

    public override void OnDesirializedEntity()
    {
        PlayerId = Entity.playerId;
        DeviceId = Entity.deviceId;
        acceptFlag = Entity.acceptFlag;
        offlineAcceptFlag = Entity.offlineAcceptFlag;
        PlayerName = InquireId = "";
    }
}
