using System.Diagnostics;
using Tempolane.Engine;
using Vay;

namespace Tempolane.Benchmarks;

/// <summary>What the heroes cost: triangles, the time to load one, and the garbage of a frame with five of them.</summary>
internal sealed class HeroSpeed : IFigure
{
    private const int Frames = 300;

    public IEnumerable<(string Name, double Value)> Measure() => MeasureLoads().Concat(MeasureFrames());

    /// <summary>Loads every hero as a player meets them: in a started game, a second after the hero list has opened, which is drawn meanwhile.</summary>
    private static IEnumerable<(string Name, double Value)> MeasureLoads()
    {
        using var game = new GameSession();
        game.Open(SceneKeyDef.HomeMenu);
        new ScriptedDriver().Until(() => GameSession.TakesInput, "the home").Tap("ToHeroList");
        game.RunFrames(60);

        var loads = Enumerable.Range(1, 10).Select(Load).ToList();
        yield return ("hero_first_load_ms", loads[0].Milliseconds);
        yield return ("hero_load_ms", loads.Select(load => load.Milliseconds).Order().ElementAt(loads.Count / 2));
        yield return ("hero_triangles", loads.Max(load => load.Template.Root.GetAllInChildren<SkinnedMesh>(includeInactive: true).Sum(mesh => mesh.Mesh!.Indices.Length / 3)));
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
