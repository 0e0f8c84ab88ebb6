/*
 * Models a present with a title, a message and a background, one cached model per id. SetId ties
 * it to its master record, which supplies the texts and decides whether the game shows it. The
 * server's message then sets the reward and, for those that are shown, NeedsShow.
 */
using PBCommonLogbo;

namespace Vay;

/// <summary>A present for everybody who comes on a day, with a message.</summary>
public sealed class SingleLoginBonusModel : LoginBonusModel, ICachedModel<int>
{
    private static SingleLoginBonusModel? _empty;
    private LogboInfoMasterRecord _record = LogboInfoMasterRecord.Empty;

    public static SingleLoginBonusModel Empty => _empty ??= new SingleLoginBonusModel();

    public override LoginBonusType Type => LoginBonusType.Single;
    public int Id { get; private set; }
    public bool IsEmpty => Id == 0;
    public string Title => MasterManager.GetText(_record.TitleTextId, this);
    public string Message => MasterManager.GetText(_record.MessageTextId, this);
    public string BgImageAsset => _record.BgImageAsset;

    /// <summary>The game shows it; others only lie in the present box.</summary>
    public bool IsClientView => _record.IsClientView;

    public static SingleLoginBonusModel Get(int logboInfoId) => Key1ModelCache<SingleLoginBonusModel>.Get(logboInfoId);

    public static List<SingleLoginBonusModel> GetList() => [.. Key1ModelCache<SingleLoginBonusModel>.Cache.Values];

    public static SingleLoginBonusModel TranslateFromServerData(LogboReward info)
    {
        var bonus = Get(info.LogboInfoId);
        bonus.Reward = RewardModel.Create(info.RewardCO);
        // Only ever raises the flag. A present that the game does not show keeps false and so
        // stays out of GetNeedsShows, and one still waiting to be shown keeps true.
        bonus.NeedsShow |= bonus.IsClientView;
        return bonus;
    }

    public void SetId(int logboInfoId)
    {
        Id = logboInfoId;
        _record = MasterManager.LogboInfoMaster.GetRecord(logboInfoId) ?? LogboInfoMasterRecord.Empty;
    }
}
