using System.Runtime.InteropServices;
using Tempolane.Engine;

namespace Vay.Net;

/// <summary>Knows the game's servers, and what a login tells them about this program and this machine.</summary>
public sealed partial class VayServerManager : Component
{
    private static VayServerManager? _instance;

    // Reserved names until there are servers: no request ever leaves for them.
    [FromScene(Optional = true)] private string _alphaHost = "https://alpha.example.invalid/";
    [FromScene(Optional = true)] private string _testHost = "https://test.example.invalid/";
    [FromScene(Optional = true)] private string _betaHost = "https://beta.example.invalid/";
    [FromScene(Optional = true)] private string _realHost = "https://real.example.invalid/";

    public static VayServerManager? Instance => _instance.Alive();

    public static string AppVer { get; } = typeof(VayServerManager).Assembly.GetName().Version!.ToString(3);

    public static string DeviceName { get; } = $"PC {RuntimeInformation.OSArchitecture}";

    public static string OsVersion => RuntimeInformation.OSDescription;

    public static string LangType => "ja";

    /// <summary>The selected environment.</summary>
    public VayServerEndpoint VayServerEndpoint { get; internal set; } = VayServerEndpoint.Alpha;

    /// <summary>The login token of the last login.</summary>
    public string Token { get; set; } = "";

    public bool isRetry { get; set; }

    /// <summary>The base address of the selected environment, none for an unknown one. Reading it also names the environment.</summary>
    public string? Host
    {
        get
        {
            var host = VayServerEndpoint switch
            {
                VayServerEndpoint.Alpha => _alphaHost,
                VayServerEndpoint.Test => _testHost,
                VayServerEndpoint.Beta => _betaHost,
                VayServerEndpoint.Real => _realHost,
                _ => null,
            };
            if (host != null)
            {
                ZrnNetworkManager.Instance.ServerName = VayServerEndpoint.ToString();
            }

            return host;
        }
    }

    public void Initialize() => VayServerEndpoint = VayServerEndpoint.Real;

    protected override void OnWake()
    {
        if (_instance.IsAlive())
        {
            DestroyComponent();
            return;
        }

        _instance = this;
    }

    protected override void OnDestroy()
    {
        if (_instance == this)
        {
            _instance = null;
        }
    }
}
