using System.Diagnostics;
using System.Runtime.CompilerServices;
using Tempolane.Engine;
using Vay;

namespace Tempolane.Benchmarks;

/// <summary>Frames a second at 1280 x 720 while the gallery's list of 1,000 rows scrolls.</summary>
internal sealed class ListSpeed : IFigure
{
    private const int Frames = 300;

    public IEnumerable<(string Name, double Value)> Measure()
    {
        // The game's components are known once its code has been loaded.
        RuntimeHelpers.RunModuleConstructor(typeof(GalleryScene).Module.ModuleHandle);
        using var host = new GameHost(new LaunchOptions { Offscreen = true });
        Assets.AddFolder(AssetFolder.Find());
        var scene = ScenePreview.Open("Gallery")!;

        // The stage in its corner has a figure of its own.
        scene.FindObject("Dancing")!.SetActive(false);
        var list = scene.Find<ListScroller>()!;
        Run(60);
        var watch = Stopwatch.StartNew();
        Run(Frames);
        yield return ("list_fps", Frames / watch.Elapsed.TotalSeconds);

        void Run(int frames)
        {
            for (var frame = 0; frame < frames; frame++)
            {
                list.ScrollPosition = frame * 13 % list.ScrollSize;
                Loop.Current.RunFrame();

                // A driver may put off what nobody looks at.
                host.Device.Gl.Finish();
                host.Window.Present();
            }
        }
    }
}
