using System.Numerics;
using Tempolane.Engine;

namespace Vay;

/// <summary>
/// Pays what only the first hero of a game costs, such as compiling shaders, with one whom nobody sees. It runs while the first
/// scene that shows heroes is read, and not at the home, whose start and memory it would burden.
/// </summary>
internal static class HeroRehearsal
{
    private const string AnyHero = "HeroModel_01_1";
    private const int PictureSize = 64;

    private static readonly HashSet<string> HeroScenes =
    [
        SceneKeyDef.LoginBonus, SceneKeyDef.PlayerLevelUp, SceneKeyDef.Event, SceneKeyDef.HeroInformation, SceneKeyDef.HeroCostume,
        SceneKeyDef.GachaCostume, SceneKeyDef.StoryPlay,
    ];

    private static Task? _run;

    static HeroRehearsal() => Statics.OnReset(() => _run = null);

    /// <summary>Ends at once for a scene without heroes.</summary>
    public static Task RunBeforeAsync(string sceneKey) => HeroScenes.Contains(sceneKey) ? RunAsync() : Task.CompletedTask;

    /// <summary>Runs once. Without a window there is nothing to prepare.</summary>
    public static Task RunAsync() => GraphicsDevice.Current == null ? Task.CompletedTask : _run ??= TryRehearseAsync();

    /// <summary>Whatever goes wrong here must not keep a screen from opening.</summary>
    private static async Task TryRehearseAsync()
    {
        try
        {
            await RehearseAsync();
        }
        catch (Exception failure)
        {
            Log.Error("Preparing for heroes failed", failure);
        }
    }

    private static async Task RehearseAsync()
    {
        using var load = Assets.Load<SceneTemplate>(AnyHero);
        if (await load is not { } template)
        {
            return;
        }

        // A frame for each step, so that none takes long.
        await Wait.Frame();
        var stage = new SceneObject("HeroRehearsal");
        template.Instantiate(stage.Transform);
        await Wait.Frame();
        if (stage.IsAlive())
        {
            using var picture = new RenderTarget("HeroRehearsal", PictureSize, PictureSize);
            var camera = new SceneObject("Camera", stage.Transform).Add<Camera>();
            (camera.Target, camera.Layers) = (picture, "Character");
            (camera.Transform.LocalPosition, camera.Transform.LocalAngles) = (new Vector3(0, 1, 3), new Vector3(0, 180, 0));
            await Wait.Frame();
            stage.Destroy();
        }
    }
}
