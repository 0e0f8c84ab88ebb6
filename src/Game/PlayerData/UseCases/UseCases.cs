/*
 * Ties each kind of player data to its model, its entity and the name it goes by, by closing the
 * generic PlayerDataUseCase over them; the shared work is done in that base class. Two classes do
 * more than that: ConfigDataUseCase turns a setting into seconds, and MasterManagerUseCase creates
 * its model itself, names a compressed file and tolerates unreadable content.
 */
namespace Vay;

public sealed class SavedAccountInfoUseCase(Player player) : PlayerDataUseCase<SavedAccountInfoModel, SavedAccountInfoEntity>(player)
{
    public override string PlayerDataName => "SavedAccountInfo";
}

public sealed class PendingProcessPurchaseIdListUseCase(Player player)
    : PlayerDataUseCase<PendingProcessPurchaseIdListModel, PendingProcessPurchaseIdListEntity>(player)
{
    public override string PlayerDataName => "PendingProcessPurchaseIdList";
}

public sealed class CardUseCase(Player player) : PlayerDataUseCase<CardTopModel, CardEntity>(player)
{
    public override string PlayerDataName => "Card";
}

public sealed class CardFilterUseCase(Player player) : PlayerDataUseCase<CardFilterModel, CardFilterEntity>(player)
{
    public override string PlayerDataName => "CardFilter";
}

public sealed class DeckDataUseCase(Player player) : PlayerDataUseCase<DeckDataModel, DeckDataEntity>(player)
{
    public override string PlayerDataName => "DeckData";
}

public sealed class SongDataUseCase(Player player) : PlayerDataUseCase<SongDataModel, SongDataEntity>(player)
{
    public override string PlayerDataName => "SongData";
}

public sealed class SongFilterUseCase(Player player) : PlayerDataUseCase<SongFilterModel, SongFilterEntity>(player)
{
    public override string PlayerDataName => "SongFilter";
}

/// <summary>
/// CalcBeatSyncLatency needs a model to be present, as it reads Model without a check. The
/// adjustment counts units, not seconds: 3 units of 0.01 seconds would give 0.03. Without the
/// config scene asset the unit is 0, and so is the latency.
/// </summary>
public sealed class ConfigDataUseCase(Player player) : PlayerDataUseCase<ConfigDataModel, ConfigDataEntity>(player)
{
    public override string PlayerDataName => "ConfigData";

    /// <summary>By how many seconds the player wants the music judged later.</summary>
    public float CalcBeatSyncLatency() => Model!.TimingAdjustment * (ZRNConfigSceneAsset.Instance?.SecPerAdjustUnit ?? 0);
}

public sealed class DebugGameConfigUseCase(Player player) : PlayerDataUseCase<DebugGameConfigModel, DebugGameConfigEntity>(player)
{
    public override string PlayerDataName => "DebugGameConfig";
}

public sealed class HeroCostumeDataUseCase(Player player) : PlayerDataUseCase<HeroCostumeDataModel, HeroCostumeDataEntity>(player)
{
    public override string PlayerDataName => "HeroCostumeData";
}

public sealed class AutoLiveDetailUseCase(Player player) : PlayerDataUseCase<AutoLiveDetailModel, AutoLiveDetailEntity>(player)
{
    public override string PlayerDataName => "AutoLiveDetail";
}

/// <summary>Two of these share one file: the versions as they were at the start, and those to be written next.</summary>
public sealed class MasterManagerUseCase : PlayerDataUseCase<MasterManagerModel, MasterManagerEntity>
{
    /// <summary>
    /// Calls initializeModel during construction, which no other use case here does itself.
    /// </summary>
    public MasterManagerUseCase(Player player)
        : base(player) => initializeModel();

    public override string PlayerDataName => "MasterManager";

    /// <summary>
    /// Follows LocalFilePath, with ".gz" appended to the whole name, extension included.
    /// </summary>
    public override string LocalCompressFilePath => LocalFilePath + ".gz";

    /// <summary>Versions that cannot be read are not worth an error: the server then sends every table again.</summary>
    public override void DeserializeEntityOverwrite(string json)
    {
        // Only an ArgumentException is swallowed; other exceptions still reach the caller. Nothing
        // here undoes what the base call had changed before it threw.
        try
        {
            base.DeserializeEntityOverwrite(json);
        }
        catch (ArgumentException)
        {
        }
    }
}
