using Tempolane.Engine;

namespace Tempolane.Benchmarks;

/// <summary>Frames a second at 1280 x 720 while the gallery's list of 1,000 rows scrolls.</summary>
internal sealed class ListSpeed : IFigure
{
    private const int Frames = 300;

    public IEnumerable<(string Name, double Value)> Measure()
    {
        using var game = new GameSession();
        var scene = ScenePreview.Open("Gallery")!;

        // The stage in its corner has a figure of its own.
        scene.FindObject("Dancing")!.SetActive(false);
        var list = scene.Find<ListScroller>()!;
        yield return ("list_fps", game.FrameRate(Frames, frame => list.ScrollPosition = frame * 13 % list.ScrollSize));
    }
}
