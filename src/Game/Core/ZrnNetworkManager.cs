using Tempolane.Engine;

namespace Vay;

/// <summary>What the start of the game learned about its servers.</summary>
public sealed partial class ZrnNetworkManager
{
    private static ZrnNetworkManager? instance;
    private SceneObject obj = new("Systemdialog");

    static ZrnNetworkManager() => Statics.OnReset(() => instance = null);

    public ZrnNetworkManager() => instance ??= this;

    public static ZrnNetworkManager Instance => instance ??= new ZrnNetworkManager();

    /// <summary>The game's server has answered in this run.</summary>
    public bool IsNetwork { get; set; }

    public string ServerName { get; set; } = "???";

    /// <summary>Base address of the game's web pages, with a slash at its end.</summary>
    public string WebViewURL { get; set; } = "";

    /// <summary>Base address of the content packages, with a slash at its end.</summary>
    public string AssetBundleURL { get; set; } = "";
}
