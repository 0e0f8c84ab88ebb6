using Tempolane.Engine;

namespace Vay;

/// <summary>Opens addresses from tables and servers in the player's browser.</summary>
public static class WebLinks
{
    public static bool IsWebAddress(string url) => Uri.TryCreate(url, UriKind.Absolute, out var address) && address.Scheme is "http" or "https";

    /// <summary>Tells the player when the address is no web address or no browser opens.</summary>
    public static void Open(string url)
    {
        if (!GameWindow.OpenUrl(url))
        {
            Toast.Show(MasterManager.GetText("TXT_UI@Web_CannotOpen"));
        }
    }
}
