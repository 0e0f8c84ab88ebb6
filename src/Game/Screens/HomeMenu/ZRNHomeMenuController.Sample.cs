namespace Vay;

public sealed partial class ZRNHomeMenuController
{
    /// <summary>With <c>?popups=true</c> the server's pop-ups run as they do for a player.</summary>
    [Sample("ZRNHomeMenu")]
    private static Task Sample(Preview preview) => preview.HomeAsync(withPopUps: preview.Get("popups", false));
}
