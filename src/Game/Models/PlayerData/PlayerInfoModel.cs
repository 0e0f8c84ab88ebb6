using PBAApiPlayerAssetsUpdate;

namespace Vay;

/// <summary>The player: level, money, boost points and membership as last heard, and the notices that this device has shown.</summary>
public sealed class PlayerInfoModel : PlayerDataModel<PlayerInfoEntity>
{
    /// <summary>The most boost points that screens write as a number.</summary>
    public const int ShowMaxBoosterPoint = 9999;

    public override PlayerInfoEntity Entity { get; } = new();

    public int Level { get; set; } = 1;
    public long Exp { get; set; }

    /// <summary>Levels that were just gained and not celebrated yet.</summary>
    public int AddLevel { get; set; }
    public int MoneyStore { get; set; }
    public int MoneyFree { get; set; }
    public int Money => MoneyStore + MoneyFree;
    public int BoosterPoint { get; set; }

    /// <summary>With what has come back since they were last counted.</summary>
    public int BoosterPointLatest { get; set; }
    public string? SelfMessage { get; set; }
    public long PrimeStartDt { get; set; }
    public long PrimeEndDt { get; set; }
    public long PrimeNextLogboDt { get; set; }
    public bool IsOfficial { get; set; }
    public string FriendCode { get; set; } = "";

    public long PlayerId => SavedAccountInfoModel.Get().PlayerId;
    public string Name => SavedAccountInfoModel.Get().PlayerName;
    public ProfileModel Profile => ProfileModel.Get(PlayerId);

    public int PrevConsumedBoostPointForLive
    {
        get => Entity.prevConsumedBoostPointForLive;
        set => Entity.prevConsumedBoostPointForLive = value;
    }

    public int isNeedPrimeMemberAlertRead
    {
        get => Entity.isNeedPrimeMemberAlertRead;
        set => Entity.isNeedPrimeMemberAlertRead = value;
    }

    public long LastCheckPrimeDate
    {
        get => Entity.lastCheckPrimeDate;
        set => Entity.lastCheckPrimeDate = value;
    }

    public int IntroducedEventId
    {
        get => Entity.introducedEventId;
        set => Entity.introducedEventId = value;
    }

    public int ShowedEventId
    {
        get => Entity.showedEventId;
        set => Entity.showedEventId = value;
    }

    public bool IsShowEvocationEventDialog
    {
        get => Entity.isShowEvocationEventDialog;
        set => Entity.isShowEvocationEventDialog = value;
    }

    public long LastViewedPresentId
    {
        get => Entity.lastViewedPresentId;
        set => Entity.lastViewedPresentId = value;
    }

    public long LastViewedUserdataAttentionDt
    {
        get => Entity.lastViewedUserdataAttentionDate;
        set => Entity.lastViewedUserdataAttentionDate = value;
    }

    public static PlayerInfoModel Get() => PlayerController.Player.PlayerInfoUseCase.Model!;

    public static void SaveLocalData() => SaveInBackground(PlayerController.Player.PlayerInfoUseCase);

    /// <summary>Takes over what the last lives brought. A new level also fills the boost points.</summary>
    public static void TranslateFromServerData(PlayerExpUpdateInfo info)
    {
        var player = Get();
        player.Level = info.PlayerLevel;
        player.Exp = info.PlayerExp;
        player.AddLevel = info.AddPlayerLevel;
        RewardModel.ReceiveAll(info.RewardCOList);
        if (player.AddLevel > 0)
        {
            BoostRecovery.Set(info.BoostPoint, info.BoostPointRecoveryDt);
        }

        SaveLocalData();
    }

    /// <summary>Splits a price: free money goes first, unless only bought money is taken. False when there is too little.</summary>
    public bool CalculateMoneyUse(int cost, bool isChargeOnly, out int toUseFree, out int toUseCharge)
    {
        toUseFree = isChargeOnly ? 0 : Math.Min(cost, MoneyFree);
        toUseCharge = cost - toUseFree;
        return MoneyStore >= toUseCharge;
    }

    public bool IsSentAdjustEvent(int id) => Entity.sentAdjustEventIds.Contains(id);

    public void CompleteSendAdjustEvent(int id)
    {
        Entity.sentAdjustEventIds.Add(id);
        SaveLocalData();
    }

    public override void Reset()
    {
        Level = 1;
        Exp = 0;
        AddLevel = MoneyStore = MoneyFree = BoosterPoint = BoosterPointLatest = 0;
        IsOfficial = false;
        PrimeStartDt = PrimeEndDt = 0;
        SelfMessage = null;
        FriendCode = "";
    }
}
