using PBAApiGachaPlay;
using PBAApiGachaPlayRelot;
using PBAApiGachaRate;
using PBCommonGacha;
using Tempolane.Engine;
using Vay.Network;

namespace Vay;

/// <summary>A card draw: what it costs, when it can be had, and how often the player has drawn.</summary>
public sealed partial class GachaModel : ICachedModel<int>
{
    private static GachaModel? _empty;

    private GachaInfoMasterRecord _record = GachaInfoMasterRecord.Empty;

    /// <summary>The ways to pay; null for a draw that names none.</summary>
    private IReadOnlyList<GachaCostMasterRecord>? _costs;
    private List<GachaRateInfo>? _rateInfos;
    private bool _isAskingForRates;

    public GachaModel()
    {
    }

    public GachaModel(int gachaInfoId) => SetId(gachaInfoId);

    public static GachaModel Empty => _empty ??= new GachaModel(0);

    public int Id => _record.GachaInfoId;
    public bool IsEmpty => Id == 0;
    public GachaType GachaType => _record.GachaType;
    public int GachaPointGroupId => _record.GachaPointGroupId;

    /// <summary>The points that a draw earns.</summary>
    public int AddGachaPoint => _record.AddGachaPoint;

    /// <summary>Empty for a draw without a video.</summary>
    public string VideoUrl { get; private set; } = "";
    public bool IsFree => _costs is not null && _costs.All(cost => cost.GachaCostType == GachaCostType.Free);

    public static GachaModel Get(int gachaInfoId) => Key1ModelCache<GachaModel>.Get(gachaInfoId);

    public static Dictionary<int, GachaModel> GetAll(Dictionary<int, GachaModel>? buffer = null)
        => ModelCacheHelper.GetAll(buffer ?? [], MasterManager.GachaInfoMaster.Records);

    /// <summary>The answer says that the draw is over.</summary>
    public static bool CheckErrorOutSpan(PBAApiGachaPlayResp? response) => response?.GachaPlayResult == GachaPlayResult.ErrDtSpan;

    public static bool CheckErrorOutSpan(PBAApiGachaPlayRelotResp? response) => response?.GachaPlayRelotResult == GachaPlayRelotResult.ErrDtSpan;

    public static string GetVideoUrl(string videoCommonUrlInfoId) => videoCommonUrlInfoId == "" ? "" : WebUrlHelper.ConvertToGameAbsoluteUrl(videoCommonUrlInfoId);

    /// <summary>Keeps only the videos of draws that go on or are still to come. Call it when tables and addresses are up to date.</summary>
    public static void DeleteEndedCacheVideos() => WebFileCache.ClearAllCachesBut(WebFileCache.FileType.Video, MasterManager.GachaInfoMaster.Records.Values
        .Where(record => !(MasterManager.DatetimeInfoMaster.Records.TryGetValue(record.DatetimeInfoId, out var period) && period.EndDt < ServerDateTime.AppNow))
        .Select(record => GetVideoUrl(record.VideoCommonUrlInfoId)).Where(url => url.Length > 0));

    public static void DebugLog()
    {
    }

    public void SetId(int gachaInfoId)
    {
        _record = MasterManager.GachaInfoMaster.GetRecord(gachaInfoId) ?? GachaInfoMasterRecord.Empty;
        _costs = _record.GachaCostId > 0 ? MasterManager.GachaCostMaster.GetRecords(_record.GachaCostId) : null;
        StartDate = MasterManager.DatetimeInfoMaster.GetStartDate(_record.DatetimeInfoId);
        SetEndDate();
        VideoUrl = GetVideoUrl(_record.VideoCommonUrlInfoId);
    }

    /// <summary>The player can draw again instead of keeping the cards.</summary>
    public bool CheckRelottable() => GachaUtil.IsRelottable(GachaType);

    /// <summary>Stands in for the server's answer to <see cref="GetRateInfos"/>.</summary>
    internal void SetSampleRates(IEnumerable<GachaRateInfo> rates) => _rateInfos = [.. rates];

    /// <summary>How likely the cards are, asked for once; null when nobody answers. Who asks meanwhile gets the same answer.</summary>
    public async Task<List<GachaRateInfo>?> GetRateInfos()
    {
        if (_rateInfos is not null)
        {
            return _rateInfos;
        }

        if (_isAskingForRates)
        {
            await Wait.Until(() => !_isAskingForRates);
            return _rateInfos;
        }

        _isAskingForRates = true;
        try
        {
            var result = await GameHttp.I.Send(new PBAApiGachaRateReq { GachaInfoId = Id });
            if (result.Succeeded)
            {
                _rateInfos = [.. result.Resp.GachaRateInfoList];
            }
        }
        finally
        {
            _isAskingForRates = false;
        }

        return _rateInfos;
    }
}
