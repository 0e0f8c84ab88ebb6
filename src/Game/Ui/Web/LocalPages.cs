using Tempolane.Engine;

namespace Vay;

/// <summary>The pages that ship in assets/pages.</summary>
public static class LocalPages
{
    public const string Help = "help_offline.html";
    public const string Terms = "termsOfService_offline.html";
    public const string Credits = "credits.html";
    public const string DrawRules = "drawRules.html";

    /// <summary>The page's HTML; a page that cannot be read is logged and says so.</summary>
    public static string Read(string name)
    {
        try
        {
            return File.ReadAllText(Assets.FindFile(name) ?? throw new FileNotFoundException("It is not among the assets"));
        }
        catch (Exception failure) when (failure is IOException or UnauthorizedAccessException)
        {
            Log.Error($"The page {name} cannot be read", failure);
            return $"<p>{MasterManager.GetText("TXT_UI@General_NoPage")}</p>";
        }
    }

    /// <summary>Whether the table of addresses names one for this id.</summary>
    public static bool HasAddress(string urlId) => MasterManager.CommonUrlInfoMaster.Records.GetValueOrDefault(urlId) is { URL.Length: > 0 };

    /// <summary>Online, opens the web page of an address id where there is one; otherwise the local page.</summary>
    public static void Open(string titleId, string urlId, string localName, SceneObject owner)
    {
        if (!DebugSettingsAsset.IsOffline && HasAddress(urlId))
        {
            NewDialogManager.I.OpenWebViewDialogOrBrowser(titleId, MasterManager.GetUrl(urlId), owner);
        }
        else
        {
            NewDialogManager.I.OpenWebViewDialogUseLocalHtml(titleId, Read(localName), owner);
        }
    }
}
