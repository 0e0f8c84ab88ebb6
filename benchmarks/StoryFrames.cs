using System.Diagnostics;
using Tempolane.Engine;
using Vay;

namespace Tempolane.Benchmarks;

/// <summary>Frames a second at 1280 x 720 while three heroes talk in automatic play.</summary>
internal sealed class StoryFrames : IFigure
{
    private const string Scene = "ZRNStoryPlay?story=301";
    private const int Frames = 600;

    public IEnumerable<(string Name, double Value)> Measure()
    {
        var folder = Directory.CreateTempSubdirectory("tempolane-");
        DataFolder.Path = folder.FullName;
        Loop.Reset();
        Statics.Reset();
        var options = new LaunchOptions { Offscreen = true };
        using (var host = new GameHost(options))
        {
            Vay.Program.Prepare(host.Window);
            using var preview = new PreviewRun(options);
            preview.Open(Scene);
            SceneSystem.Instance!.CurrentMainScene!.Get<ZRNStoryPlayer>()!.SetAutoPlay(true);
            FrameDrawing.IsSuspended = true;
            while (Camera.All.Count(camera => camera.Target != null) < 3)
            {
                Loop.Current.RunFrame(GameTime.Now < 120 ? 0.05 : throw new InvalidOperationException($"{Scene} no longer shows three heroes"));
            }

            FrameDrawing.IsSuspended = false;
            LiveFrames.Run(host, 60);

            var watch = Stopwatch.StartNew();
            LiveFrames.Run(host, Frames);
            yield return ("story_fps", Frames / watch.Elapsed.TotalSeconds);
        }

        DataFolder.Flush();
        folder.Delete(recursive: true);
    }
}
