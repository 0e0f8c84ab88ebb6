/*
 * Gives each test a fresh game, a data folder and a created player, and removes the folder
 * afterwards. The data folder and the player are static, so two fixtures must not be in use at
 * once within a process. Run and its callers drive frames until an answer has come.
 */
using R3;
using Tempolane.Engine;
using Vay;

namespace Tempolane.Tests.PlayerData;

/// <summary>A player with an empty data folder of their own.</summary>
public abstract class PlayerDataFixture : IDisposable
{
    protected PlayerDataFixture(string? folder = null)
    {
        FreshGame.Start();
        Folder = folder ?? Directory.CreateTempSubdirectory("tempolane-").FullName;
        // Has to precede the creation of the player, whose files belong in this folder.
        DataFolder.Path = Folder;
        GameFiles.Add();
        Object = new SceneObject("Player");
        Object.Add<PlayerController>();
        Object.Add<MasterManager>();
        PlayerController.CreatePlayer();
    }

    protected string Folder { get; }

    protected SceneObject Object { get; }

    protected static Player Player => PlayerController.Player;

    public virtual void Dispose()
    {
        FreshGame.Start();
        Directory.Delete(Folder, recursive: true);
        GC.SuppressFinalize(this);
    }

    protected static T Run<T>(Observable<T> answer) => RunFrames.Result(answer.LastAsync());

    /// <summary>
    /// Called without arguments it loads every use case of the player.
    /// </summary>
    protected static bool Load(params IPlayerDataUseCase[] useCases) => Run(Player.PlayerDataAccessorUseCase.LoadPlayerData(useCases));

    protected static bool Save(params IPlayerDataUseCase[] useCases) => Run(Player.PlayerDataAccessorUseCase.SavePlayerData(useCases));

    /// <summary>Forgets everything that is not on disk, as the next start does.</summary>
    protected static void Restart()
    {
        ServerDataSave.ForgetAll();
        PlayerController.CreatePlayer();
        Load();
    }

    protected string PathOf(string name) => Path.Combine(Folder, "LocalPlayerData", name + ".json");
}
