using System.Diagnostics;
using Tempolane.Engine;
using Vay;

namespace Tempolane.Benchmarks;

/// <summary>Frames a second at 1280 x 720 in the midst of the chart with the most notes, with its stage, its display and all that the hits let fly.</summary>
internal sealed class LiveFrames(string name, int graphicLevel, string scene = "VayStg102_d") : IFigure
{
    private const string Live = "?song=100900&difficulty=ExtraPlus&second=42";
    private const int Frames = 600;

    public IEnumerable<(string Name, double Value)> Measure()
    {
        var folder = Directory.CreateTempSubdirectory("tempolane-");
        Loop.Reset();
        Statics.Reset();
        DataFolder.Path = folder.FullName;
        using (var host = new GameHost(new LaunchOptions { Offscreen = true }))
        {
            Vay.Program.Prepare(host.Window);
            FrameDrawing.IsSuspended = true;
            LiveTrial.Open(ScenePreview.TakeArguments(scene + $"{Live}&level={graphicLevel}"), playsItself: true);
            FrameDrawing.IsSuspended = false;
            Run(host, 30);
            if (host.Device.DrawCalls == 0)
            {
                throw new InvalidOperationException($"{Live} did not open");
            }

            var watch = Stopwatch.StartNew();
            Run(host, Frames);
            yield return (name, Frames / watch.Elapsed.TotalSeconds);
        }

        DataFolder.Flush();
        folder.Delete(recursive: true);
    }

    internal static void Run(GameHost host, int frames)
    {
        for (var frame = 0; frame < frames; frame++)
        {
            Loop.Current.RunFrame();

            // A driver may put off what nobody looks at.
            host.Device.Gl.Finish();
            host.Window.Present();
        }
    }
}
