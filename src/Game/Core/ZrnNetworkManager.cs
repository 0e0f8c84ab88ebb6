namespace Vay;

/// <summary>What the start of the game learned about its servers.</summary>
public sealed class ZrnNetworkManager
{
    private static ZrnNetworkManager? _instance;

    public ZrnNetworkManager() => _instance ??= this;

    public static ZrnNetworkManager Instance => _instance ??= new ZrnNetworkManager();

    /// <summary>The game's server has answered in this run.</summary>
    public bool IsNetwork { get; set; }

    public string ServerName { get; set; } = "???";

    /// <summary>Base address of the game's web pages, with a slash at its end.</summary>
    public string WebViewURL { get; set; } = "";

    /// <summary>Base address of the content packages, with a slash at its end.</summary>
    public string AssetBundleURL { get; set; } = "";
}
