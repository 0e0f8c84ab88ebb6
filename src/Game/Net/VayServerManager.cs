using Tempolane.Engine;

namespace Vay.Net;

/// <summary>Knows which server environment the game belongs to.</summary>
public sealed partial class VayServerManager : Component
{
    public static VayServerManager? Instance { get; private set; }

    public VayServerEndpoint VayServerEndpoint { get; private set; } = VayServerEndpoint.Alpha;

    public void Initialize() => VayServerEndpoint = VayServerEndpoint.Real;

    protected override void OnWake()
    {
        if (Instance.IsAlive())
            DestroyComponent();
        else
            Instance = this;
    }

    protected override void OnDestroy()
    {
        if (Instance == this)
            Instance = null;
    }
}
