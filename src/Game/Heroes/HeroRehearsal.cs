using ExcelAsset;
using Tempolane.Engine;

namespace Vay;

/// <summary>
/// Pays what only the first hero of a game costs, such as compiling shaders, with one whom nobody sees. It runs while the first
/// scene that shows heroes is read, and not at the home, whose start and memory it would burden.
/// </summary>
internal static class HeroRehearsal
{
    private const int AnyHero = 1;
    private const double LongestWait = 1;

    private static readonly HashSet<string> HeroScenes =
    [
        SceneKeyDef.LoginBonus, SceneKeyDef.PlayerLevelUp, SceneKeyDef.Event, SceneKeyDef.HeroInformation, SceneKeyDef.HeroCostume,
        SceneKeyDef.GachaCostume, SceneKeyDef.StoryPlay, SceneKeyDef.Result,
    ];

    private static Task? _run;

    static HeroRehearsal() => Statics.OnReset(() => _run = null);

    /// <summary>Ends at once for a scene without heroes, and soon in any case.</summary>
    public static Task RunBeforeAsync(string sceneKey) =>
        HeroScenes.Contains(sceneKey) && RunAsync() is { IsCompleted: false } run ? Task.WhenAny(run, Wait.RealSeconds(LongestWait)) : Task.CompletedTask;

    /// <summary>Runs once. Without a window there is nothing to prepare.</summary>
    public static Task RunAsync() => GraphicsDevice.Current == null ? Task.CompletedTask : _run ??= TryRehearseAsync();

    /// <summary>A frame for each step, so that none takes long.</summary>
    internal static async Task RehearseAsync()
    {
        using var viewFile = Assets.Load<SceneTemplate>("HeroView");
        using var heroFile = Assets.Load<SceneTemplate>(CostumeModel.Get(AnyHero, CostumeModel.DefaultCostumeId).ModelDataAsset);
        if (await viewFile is not { } viewTemplate || await heroFile is not { } heroTemplate)
        {
            return;
        }

        var hero = heroTemplate.Instantiate();
        await Wait.Frame();
        if (hero.IsAlive())
        {
            FrameDrawing.Prepare(hero);
            hero.Destroy();
        }

        await Wait.Frame();
        var view = viewTemplate.Instantiate<Character3DModel>();
        view.Setup(AnyHero, CostumeModel.DefaultCostumeId, facialSceneTypes: [HeroVoicePattern.SceneType.TapReaction]);
        if (await view.LoadAsync())
        {
            await Wait.Frame();
        }

        view.Alive()?.Object.Destroy();
    }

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
}
