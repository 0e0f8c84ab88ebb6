using Tempolane.Engine;

namespace Vay;

/// <summary>
/// What screens hand to each other across scene changes. Nothing of it is saved; a restart replaces the record.
/// Fetch <see cref="Instance"/> anew at each use.
/// </summary>
public sealed partial class VolatileContext : Component
{
    private static VolatileContext? _instance;
    private Context _context = new();

    /// <summary>An account was taken over by code; a restart does not clear it.</summary>
    public static bool IsDeviceChange { get; set; }

    static VolatileContext()
    {
        Statics.OnReset(() => IsDeviceChange = false);
        ResourceManager.CatalogFetched += static isWhole =>
        {
            if (Instance is { } context)
            {
                context.isNetworkOn = isWhole;
            }
        };
    }

    /// <summary>The present record; none before the start-up scene woke.</summary>
    public static Context Instance => _instance.Alive()?._context!;

    public static void ResetContext()
    {
        if (_instance.IsAlive())
        {
            _instance._context = new Context();
        }
    }

    protected override void OnWake()
    {
        if (_instance.IsAlive())
        {
            Object.Destroy();
            return;
        }

        Object.Keep();
        _instance = this;
        ResetContext();
    }
}
