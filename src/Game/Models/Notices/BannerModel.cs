using R3;

namespace Vay;

/// <summary>A banner: where its picture comes from, and what happens when it is pressed.</summary>
public sealed class BannerModel : ICachedModel<int>
{
    private static BannerModel? _empty;
    private BannerMasterRecord _record = BannerMasterRecord.Empty;

    /// <summary>Hears every banner whose action is to run, with the channel that wants to know when it has.</summary>
    public static Subject<(BannerModel Banner, Subject<Unit> Executed)> ExcecuteBannerAction { get; } = new();

    public static BannerModel Empty => _empty ??= new BannerModel();

    public Subject<Unit> OnExcecutedBannerAction { get; } = new();

    public int Id => _record.BannerInfoId;
    public bool IsEmpty => Id == 0;
    public string BannerUri { get; private set; } = "";

    /// <summary>Where the picture is kept once it was fetched.</summary>
    public string LocalCachePath { get; private set; } = "";
    public BannerActionType BannerAction => _record.BannerAction;
    public string BannerActionParam => _record.BannerActionParam;

    public static BannerModel Get(int id) => Key1ModelCache<BannerModel>.Get(id);

    public void SetId(int id)
    {
        _record = MasterManager.BannerMaster.Records.GetValueOrDefault(id, BannerMasterRecord.Empty);
        BannerUri = WebUrlHelper.ConvertToGameAbsoluteUrl(_record.BannerUrl);
        LocalCachePath = BannerUri == "" ? "" : WebFileCache.GetCacheFilePathFromUrl(BannerUri, WebFileCache.FileType.Image);
    }

    /// <summary>The address that the action opens; empty for actions that open none.</summary>
    public string GetParamAbsoluteUrl() => BannerAction switch
    {
        BannerActionType.GameWeb or BannerActionType.ImgExpand => WebUrlHelper.ConvertToGameAbsoluteUrl(BannerActionParam),
        BannerActionType.OutsideWeb => BannerActionParam,
        _ => "",
    };

    public void Action() => ExcecuteBannerAction.OnNext((this, OnExcecutedBannerAction));
}
