using PBCommon;
using R3;

namespace Vay.HomeBanner;

/// <summary>One of the home's rotating banners.</summary>
public sealed class InfoRotationData
{
    private static readonly Subject<(InfoRotationData Banner, Subject<InfoRotationData> Executed)> _excecuteBannerAction = new();

    /// <summary>Reports a tap on any banner. The home runs the action, then answers on the banner's own stream.</summary>
    public static Observable<(InfoRotationData Banner, Subject<InfoRotationData> Executed)> ExcecuteBannerAction => _excecuteBannerAction;

    public Subject<InfoRotationData> OnExcecutedBannerAction { get; } = new();

    public int InfoRotationId { get; init; }

    public CommonStoreType StoreType { get; init; }

    public int ViewOrder { get; init; }

    public DateTimeOffset StartDt { get; init; }

    public DateTimeOffset EndDt { get; init; }

    public string BannerUrl { get; init; } = "";

    public int BannerAction { get; init; }

    public string BannerActionParam { get; init; } = "";

    public string BannerTextureLocalPath => BannerUrl.Length == 0 ? "" : WebFileCache.GetCacheFilePathFromUrl(BannerUrl, WebFileCache.FileType.Image);

    public void Action() => _excecuteBannerAction.OnNext((this, OnExcecutedBannerAction));
}
