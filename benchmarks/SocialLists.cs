/*
 * Measures the frame rate of two scrolling lists, each in a game session of its own. Scroll looks
 * up the panel by its type, then the scroller below it.
 */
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
        using var game = new GameSession();
        game.Open(sample);
        var list = SceneSystem.Instance!.GetLatestScene()!.Object.GetInChildren<TPanel>()!.Object.GetInChildren<ListScroller>()!;
        // The position follows the frame number, not the clock: frame 100 stands at 1300 on any
        // machine.
        return game.FrameRate(Frames, frame => list.ScrollPosition = frame * 13);
    }
}
