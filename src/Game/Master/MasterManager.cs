using System.Runtime.CompilerServices;
using R3;
using Tempolane.Engine;
using Vay.Net;
using Vay.Network;

namespace Vay;

/// <summary>The one way to the game's read-only tables. Part of the objects that outlive all scenes.</summary>
public sealed partial class MasterManager : Component
{
    private readonly List<IMaster> _masterProperties = [];

    /// <summary>The awake manager, or null.</summary>
    public static MasterManager? Instance { get; private set; }

    public IReadOnlyList<IMaster> MasterProperties => _masterProperties;

    /// <summary>0 for the tables that ship with the game, then the version that a server gave to the whole set.</summary>
    public long CurrentWholeMasterVersion { get; set; }

    /// <summary>The environment whose rows are read. All but the first one share theirs.</summary>
    public int Endpoint => (int)(VayServerManager.Instance?.VayServerEndpoint == VayServerEndpoint.Alpha ? VayServerEndpoint.Alpha : VayServerEndpoint.Real);

    /// <summary>Makes the empty tables in the background: the hundred classes behind them take a while to load.</summary>
    internal static void PrepareTables() =>
        Task.Run(() => RuntimeHelpers.RunClassConstructor(typeof(MasterManager).TypeHandle)).Forget("Preparing the tables");

    /// <summary>Reads all tables that ship with the game, side by side on worker threads. Emits once, when every one of them has ended.</summary>
    public static Observable<Unit> LoadMastersFromLocal() => Observable.FromAsync(async cancel =>
    {
        var manager = Instance ?? throw new InvalidOperationException("No master manager is awake");
        TableFile.Missing.Clear();
        using var end = CancellationTokenSource.CreateLinkedTokenSource(cancel, manager.DestroyToken);
        await Task.WhenAll(manager._masterProperties.Select(
            master => master.LoadAssetAsync((VayServerEndpoint)manager.Endpoint).LastAsync(end.Token)));
        manager.CurrentWholeMasterVersion = 0;
        return Unit.Default;
    });

    /// <summary>Replaces one table by an update. A name that no table has changes nothing; text that cannot be read is an <see cref="ArgumentException"/>.</summary>
    public static void OverwriteMasterWithJsonString(string tableName, long tableVersion, string json)
    {
        if (Instance is { } manager)
        {
            manager._masterProperties.Find(master => master.TableEAName == tableName)
                ?.OverwriteWithJsonString(tableVersion, json, (VayServerEndpoint)manager.Endpoint);
        }
    }

    public static void SetMasterVer(long masterVer)
    {
        if (Instance is { } manager)
        {
            manager.CurrentWholeMasterVersion = masterVer;
        }
    }

    protected override void OnWake()
    {
        if (Instance.IsAlive())
        {
            DestroyComponent();
            return;
        }

        Instance = this;
        PlayerTexts.FindLimit = static id => CommonIntInfoMaster.GetValue(id);
        _masterProperties.AddRange(Registry);
        foreach (var master in _masterProperties)
        {
            master.Init();
        }

        foreach (var texts in _masterProperties.OfType<ITextMasterBase>())
        {
            _textMasterProperties.Add(texts.IdPrefix, texts);
        }
    }

    protected override void OnDestroy()
    {
        if (Instance == this)
        {
            Instance = null;
        }
    }
}
