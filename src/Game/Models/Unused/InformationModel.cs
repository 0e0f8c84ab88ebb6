using PBAApiInformationRead;
using PBCommon;
using PBCommonInformation;
using Tempolane.Engine;
using Vay.Network;

namespace Vay;

/// <summary>A piece of news, and whether the player has seen it.</summary>
public sealed class InformationModel : ICachedModel<int>
{
    private static InformationModel? _empty;
    private InformationMasterRecord _record = InformationMasterRecord.Empty;
    private DatetimeInfoMasterRecord _dateRecord = DatetimeInfoMasterRecord.Empty;

    public static InformationModel Empty => _empty ??= new InformationModel();

    public int Id { get; set; }
    public bool IsNew { get; set; }
    public bool IsEmpty => Id == 0;
    public InfoCategory Category => _record.Category;
    public int ViewOrder => _record.ViewOrder;
    public DateTimeOffset ViewStartDt => _dateRecord.StartDt;
    public DateTimeOffset ViewEndDt => _dateRecord.EndDt;
    public string Title => MasterManager.GetText(_record.TitleTextId, this);
    public string Description => MasterManager.GetText(_record.DescTextId, this);
    public string IconImageAsset => _record.IconUrlTextId;
    public BannerModel Banner => BannerModel.Get(_record.BannerInfoId);
    public bool InViewPeriod => TimeUtils.CheckPeriod(ViewStartDt, ViewEndDt);

    public static InformationModel Get(int informationId) => Key1ModelCache<InformationModel>.Get(informationId);

    /// <summary>The news for every kind of store; others are for one alone.</summary>
    public static Dictionary<int, InformationModel> GetAll() => MasterManager.InformationMaster.Records
        .Where(entry => entry.Value.StoreType == CommonStoreType.Unity)
        .ToDictionary(entry => entry.Key, entry => Get(entry.Key));

    /// <summary>What there is to read now, the most important first. The invalid category stands for all.</summary>
    public static List<InformationModel> GetList(InfoCategory category) => GetAll().Values
        .Where(news => news.InViewPeriod && (category == InfoCategory.Invalid || news.Category == category))
        .OrderByDescending(news => news.ViewOrder)
        .ToList();

    public static bool ExistsNew(InfoCategory category) => GetList(category).Exists(news => news.IsNew);

    /// <summary>The player has seen the news of a category. The server is told behind the scenes.</summary>
    public static void ConfirmNew(InfoCategory category)
    {
        var list = GetList(category);
        if (list.Exists(news => news.IsNew))
        {
            InformationReadReq(category).Forget("Telling that the news was read");
        }

        list.ForEach(news => news.IsNew = false);
    }

    public static async Task<(bool IsSuccess, PBAApiInformationReadResp? Response)> InformationReadReq(InfoCategory category)
    {
        var result = await GameHttp.I.Send(new PBAApiInformationReadReq { InfoCategory = category });
        return (result is { Succeeded: true, Resp.InformationReadResult: InformationReadResult.Success }, result.Resp);
    }

    /// <summary>The server only counts what the player has not read: that is the first of the list.</summary>
    public static void TranslateFromServerData(PlayerInformationInfo? info)
    {
        foreach (var unread in info?.InformationInfoList ?? [])
        {
            foreach (var news in GetList(unread.InfoCategory).Take(unread.NoReadCount))
            {
                news.IsNew = true;
            }
        }
    }

    public void SetId(int informationId)
    {
        Id = informationId;
        _record = MasterManager.InformationMaster.GetRecord(informationId) ?? InformationMasterRecord.Empty;
        _dateRecord = MasterManager.DatetimeInfoMaster.Records.GetValueOrDefault(_record.DatetimeInfoId, DatetimeInfoMasterRecord.Empty);
    }
}
