using Tempolane.Engine;

namespace Vay;

internal static class BannerImages
{
    /// <summary>Hides the image until the banner has arrived. Banners come from the server, so offline it stays hidden.</summary>
    public static void LoadBanner(this UIImage image, BannerModel? banner, bool keepsPicture = false)
    {
        image.Enabled &= keepsPicture;
        if (banner is { IsEmpty: false } && !DebugSettingsAsset.IsOffline)
        {
            image.LoadImageUrlAsync(banner.BannerUri, () => image.Enabled = true).Forget("Loading a banner");
        }
    }
}
