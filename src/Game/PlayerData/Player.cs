using PBCommonChat;
using PBCommonFavo;
using PBCommonProfile;

namespace Vay;

/// <summary>
/// Everything that belongs to the one who plays: what is saved on this device, one kind a use case, and what is only
/// known while the game runs.
/// </summary>
public sealed partial class Player : IDisposable
{
    public Player()
    {
        PlayerInfoUseCase = new PlayerInfoUseCase(this);
        SavedAccountInfoUseCase = new SavedAccountInfoUseCase(this);
        PendingProcessPurchaseIdListUseCase = new PendingProcessPurchaseIdListUseCase(this);
        CardUseCase = new CardUseCase(this);
        CardFilterUseCase = new CardFilterUseCase(this);
        DeckDataUseCase = new DeckDataUseCase(this);
        SongDataUseCase = new SongDataUseCase(this);
        SongFilterUseCase = new SongFilterUseCase(this);
        ConfigDataUseCase = new ConfigDataUseCase(this);
        DebugGameConfigUseCase = new DebugGameConfigUseCase(this);
        MasterManagerUseCaseLoad = new MasterManagerUseCase(this);
        MasterManagerUseCaseSave = new MasterManagerUseCase(this);
        HeroCostumeDataUseCase = new HeroCostumeDataUseCase(this);
        AutoLiveDetailUseCase = new AutoLiveDetailUseCase(this);
        PlayerDataUseCases =
        [
            PlayerInfoUseCase,
            SavedAccountInfoUseCase,
            PendingProcessPurchaseIdListUseCase,
            CardUseCase,
            CardFilterUseCase,
            DeckDataUseCase,
            SongDataUseCase,
            SongFilterUseCase,
            ConfigDataUseCase,
            DebugGameConfigUseCase,
            MasterManagerUseCaseLoad,
            HeroCostumeDataUseCase,
            AutoLiveDetailUseCase,
        ];
        PlayerDataAccessorUseCase = new PlayerDataAccessorUseCase(this);
        MasterDataAccessorUseCase = new MasterDataAccessorUseCase();
    }

    /// <summary>What "all" means. The versions that are collected for saving are not among them: they are saved on their own.</summary>
    public IPlayerDataUseCase[] PlayerDataUseCases { get; }

    public PlayerInfoUseCase PlayerInfoUseCase { get; }
    public SavedAccountInfoUseCase SavedAccountInfoUseCase { get; }
    public PendingProcessPurchaseIdListUseCase PendingProcessPurchaseIdListUseCase { get; }
    public CardUseCase CardUseCase { get; }
    public CardFilterUseCase CardFilterUseCase { get; }
    public DeckDataUseCase DeckDataUseCase { get; }
    public SongDataUseCase SongDataUseCase { get; }
    public SongFilterUseCase SongFilterUseCase { get; }
    public ConfigDataUseCase ConfigDataUseCase { get; }
    public DebugGameConfigUseCase DebugGameConfigUseCase { get; }
    public MasterManagerUseCase MasterManagerUseCaseLoad { get; }
    public MasterManagerUseCase MasterManagerUseCaseSave { get; }
    public HeroCostumeDataUseCase HeroCostumeDataUseCase { get; }
    public AutoLiveDetailUseCase AutoLiveDetailUseCase { get; }
    public PlayerDataAccessorUseCase PlayerDataAccessorUseCase { get; }
    public MasterDataAccessorUseCase MasterDataAccessorUseCase { get; }

    public int FavoPoint { get; set; }
    public int LastWeekFavoPoint { get; set; }
    public int FrameItemInfoId { get; set; }
    public IList<ProfileLabelSettingInfo>? LabelInfo { get; set; }
    public PlayerChatInfo? playerChatInfo { get; private set; }

    /// <summary>Takes how well liked the player is; offline from the local store, whatever the message says.</summary>
    public void TranslateFromServerData(FavoInfo? info)
    {
        if (DebugSettingsAsset.IsOffline)
        {
            var stored = ServerDataSave.Read<JsonUserProfile>("UserProfile").profileInfo.favoInfo;
            (FavoPoint, LastWeekFavoPoint, FrameItemInfoId) = (stored.favoPoint, stored.lastWeekFavoPoint, stored.frameItemInfoId);
        }
        else
        {
            (FavoPoint, LastWeekFavoPoint, FrameItemInfoId) = (info?.FavoPoint ?? 0, info?.LastWeekFavoPoint ?? 0, info?.FrameItemInfoId ?? 0);
        }
    }

    public void TranslateFromServerData(PlayerChatInfo? info) => playerChatInfo = info;

    /// <summary>Nobody hears any more of what is still being read or written. Writes themselves are finished.</summary>
    public void Dispose()
    {
        PlayerDataAccessorUseCase.Dispose();
        MasterDataAccessorUseCase.Dispose();
    }
}
