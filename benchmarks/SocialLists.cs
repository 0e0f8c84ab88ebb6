using System.Diagnostics;
using Tempolane.Engine;
using Vay;

namespace Tempolane.Benchmarks;

/// <summary>Frames a second while 1,000 players, and 1,000 posts, scroll by with their avatars.</summary>
internal sealed class SocialLists : IFigure
{
    private const int Frames = 300;

    public IEnumerable<(string Name, double Value)> Measure()
    {
        yield return ("player_list_fps", Scroll<ZRNFriendPlayerList>("PlayerListSample"));
        yield return ("timeline_fps", Scroll<ZRNTimelineNormalList>("TimelineScreen"));
    }

    private static double Scroll<TPanel>(string sample) where TPanel : Component
    {
        var folder = Directory.CreateTempSubdirectory("tempolane-");
        DataFolder.Path = folder.FullName;
        Loop.Reset();
        Statics.Reset();
        var options = new LaunchOptions { Offscreen = true };
        var watch = new Stopwatch();
        using (var host = new GameHost(options))
        {
            Vay.Program.Prepare(host.Window);
            using var preview = new PreviewRun(options);
            preview.Open(sample);
            var list = SceneSystem.Instance!.GetLatestScene()!.Object.GetInChildren<TPanel>()!.Object.GetInChildren<ListScroller>()!;
            LiveFrames.Run(host, 60);
            watch.Start();
            for (var frame = 0; frame < Frames; frame++)
            {
                list.ScrollPosition = frame * 13;
                LiveFrames.Run(host, 1);
            }

            watch.Stop();
        }

        DataFolder.Flush();
        folder.Delete(recursive: true);
        return Frames / watch.Elapsed.TotalSeconds;
    }
}
