using System.Diagnostics;
using Tempolane.Engine;
using Vay;
using SceneType = ExcelAsset.HeroVoicePattern.SceneType;

namespace Tempolane.Benchmarks;

/// <summary>What the heroes cost: triangles, the time to load one, and the garbage of a frame with five of them.</summary>
internal sealed class HeroSpeed : IFigure
{
    private const int Frames = 300;

    /// <summary>The hero list has read the first hero already, so that one comes last.</summary>
    private static readonly int[] Heroes = [2, 3, 4, 5, 6, 7, 8, 9, 10, 1];

    public IEnumerable<(string Name, double Value)> Measure() => MeasureLoads().Concat(MeasureShowing()).Concat(MeasureFrames());

    /// <summary>Loads the file of every hero, as <see cref="OpenHeroList"/> leaves the game.</summary>
    private static IEnumerable<(string Name, double Value)> MeasureLoads()
    {
        using var game = OpenHeroList();
        var loads = Heroes.Select(Load).ToList();
        yield return ("hero_first_load_ms", loads[0].Milliseconds);
        yield return ("hero_load_ms", loads.Select(load => load.Milliseconds).Order().ElementAt(loads.Count / 2));
        yield return ("hero_triangles", loads.Max(load => load.Template.Root.GetAllInChildren<SkinnedMesh>(includeInactive: true).Sum(mesh => mesh.Mesh!.Indices.Length / 3)));
    }

    /// <summary>What a player waits for: from the call until the hero stands in the picture, with voice, chains, light and the first drawing, at 60 frames a second.</summary>
    private static IEnumerable<(string Name, double Value)> MeasureShowing()
    {
        using var game = OpenHeroList();
        var canvas = new SceneObject("Heroes", rect: true).Add<Canvas>();
        var image = Assets.Get<SceneTemplate>("HeroImage")!.Instantiate<Character3DImageView>(canvas.Transform);
        var view = Assets.Get<SceneTemplate>("HeroView")!.Instantiate<Character3DModel>();
        view.Picture = image.Get<RawImage>();
        game.RunFrames(10);

        var times = Heroes.Select(hero => Show(game, view, hero)).ToList();
        yield return ("hero_first_shown_ms", times[0]);
        yield return ("hero_shown_ms", times.Order().ElementAt(times.Count / 2));
    }

    private static double Show(GameSession game, Character3DModel view, int hero)
    {
        var watch = Stopwatch.StartNew();
        view.Setup(hero, CostumeModel.DefaultCostumeId, useMusicItem: true, [SceneType.TapReaction, SceneType.HeroWait]);
        var load = view.LoadAsync();
        for (var frame = 1; !load.IsCompleted; frame++)
        {
            game.RunFrames(1);
            while (!load.IsCompleted && watch.Elapsed.TotalSeconds < frame / 60.0)
            {
                Thread.Sleep(1);
            }
        }

        return load.Result ? watch.Elapsed.TotalMilliseconds : throw new InvalidOperationException($"Hero {hero} did not load");
    }

    /// <summary>A started game, a second after the hero list has opened, which is drawn meanwhile.</summary>
    private static GameSession OpenHeroList()
    {
        var game = new GameSession();
        game.Open(SceneKeyDef.HomeMenu);
        new ScriptedDriver().Until(() => GameSession.TakesInput, "the home").Tap("ToHeroList");
        game.RunFrames(60);
        return game;
    }

    private static IEnumerable<(string Name, double Value)> MeasureFrames()
    {
        using var game = new GameSession();
        var camera = new SceneObject("Camera").Add<Camera>();
        camera.Transform.LocalPosition = new(0, 1, -4);

        for (var i = 0; i < 5; i++)
        {
            var hero = Load(i + 1).Template.Instantiate<CharacterControllerBase>();
            (hero.Transform.LocalPosition, hero.Transform.LocalAngles) = (new(i * 1.2f - 2.4f, 0, 0), new(0, 180, 0));
            hero.SetLookAtTarget(camera.Transform);
        }

        var before = 0L;
        var rate = game.FrameRate(Frames, frame => before = frame == 0 ? GC.GetAllocatedBytesForCurrentThread() : before);
        var bytes = GC.GetAllocatedBytesForCurrentThread() - before;
        yield return ("heroes_fps", rate);
        yield return ("heroes_alloc_bytes", (double)bytes / Frames);
    }

    private static (SceneTemplate Template, double Milliseconds) Load(int hero)
    {
        var watch = Stopwatch.StartNew();
        var load = Assets.Load<SceneTemplate>($"HeroModel_{hero:00}_1");
        while (!load.IsDone)
        {
            Loop.Current.RunFrame();
        }

        return (load.Result!, watch.Elapsed.TotalMilliseconds);
    }
}
