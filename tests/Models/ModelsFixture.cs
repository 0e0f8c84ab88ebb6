using Tempolane.Engine;
using Tempolane.Tests.PlayerData;
using Vay;
using Vay.Network;

namespace Tempolane.Tests.Models;

/// <summary>A new player in the world that the game ships with. Tests put rows of their own into its tables.</summary>
public abstract class ModelsFixture : PlayerDataFixture
{
    protected static readonly DateTimeOffset Noon = new(2026, 6, 1, 12, 0, 0, TimeSpan.FromHours(9));

    protected ModelsFixture()
    {
        Object.Add<GameHttp>();
        Run(MasterManager.LoadMastersFromLocal());
        ModelCacheManager.Instance.ClearCacheAll();
        Load();
        SetTime(Noon);
    }

    protected static void SetTime(DateTimeOffset time) => GameHttp.I.UpdateServerTime(time.ToUnixTimeSeconds());

    /// <summary>Replaces the rows of a table, written as JSON objects with a comma between them.</summary>
    protected static void Put(string table, string rows)
        => MasterManager.OverwriteMasterWithJsonString(table, 1, $$"""{"{{table}}":[{{rows}}]}""");

    protected static T Finish<T>(Task<T> task) => RunFrames.Result(task);

    protected static void Finish(Task task) => RunFrames.UntilEnded(task);
}
