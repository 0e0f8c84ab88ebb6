namespace Vay;

public static class UIImageExtensions
{
    /// <summary>Hides the image until the new picture has loaded, so that the previous one is never seen. An empty name leaves it hidden.</summary>
    public static void LoadHidden(this UIImage image, string? assetName, Action? onLoaded = null)
    {
        image.CancelAndReleaseAll();
        image.Enabled = false;
        image.LoadImage(assetName, () =>
        {
            image.Enabled = true;
            onLoaded?.Invoke();
        });
    }

    /// <summary>For recycled rows: loads only when the name differs from <paramref name="current"/>, which is updated.</summary>
    public static void LoadIfChanged(this UIImage image, ref string current, string? assetName)
    {
        if (current != (assetName ?? ""))
        {
            current = assetName ?? "";
            image.LoadHidden(current);
        }
    }
}
