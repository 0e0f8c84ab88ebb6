using System.Diagnostics;
using Tempolane.Engine;
using Vay;

namespace Tempolane.Benchmarks;

/// <summary>
/// The first hero of a game on one of the ways that lead to one, at 60 frames a second: from the call until the hero stands in its
/// picture, in a story until it can step in. The screen draws itself for the first time meanwhile.
/// </summary>
/// <param name="name">The figure.</param>
/// <param name="request">The sample that opens the screen.</param>
/// <param name="secondsAtHome">How long the player looks at the home before; 0 for what the start itself leads to.</param>
internal sealed class FirstHero(string name, string request, double secondsAtHome = 0) : IFigure
{
    private const double Frame = 1 / 60.0;
    private const int MostFrames = 1200;

    private long _storyBegan;

    public IEnumerable<(string Name, double Value)> Measure()
    {
        using var game = new GameSession();
        OpenAsync().Forget(request);
        for (var frame = 0; frame < MostFrames; frame++)
        {
            var begin = Stopwatch.GetTimestamp();
            game.RunFrames(1);
            if (FindCall(begin) is { } call)
            {
                yield return (name, Stopwatch.GetElapsedTime(call).TotalMilliseconds);
                yield break;
            }

            Thread.Sleep(TimeSpan.FromSeconds(Math.Max(0, Frame - Stopwatch.GetElapsedTime(begin).TotalSeconds)));
        }

        throw new InvalidOperationException($"{request} shows no hero");
    }

    private async Task OpenAsync()
    {
        var preview = new Preview(request);
        await Preview.StartGameAsync(isSamplePlayer: false);
        if (secondsAtHome > 0)
        {
            await preview.HomeAsync();
            await Wait.Seconds(secondsAtHome);
        }

        await preview.OpenAsync();
    }

    /// <summary>When the hero who is there now was asked for; none before.</summary>
    private long? FindCall(long frameBegan)
    {
        if (Camera.All.Select(camera => camera.Transform.Parent?.Object.Get<Character3DModel>()).FirstOrDefault(view => view is { IsLoaded: true, Picture: not null }) is { } view)
        {
            return view.LoadRequestedAt;
        }

        var actors = SceneSystem.Instance.Alive()?.CurrentMainScene.Alive()?.Object.GetAllInChildren<ZRNStoryModel>(includeInactive: true) ?? [];
        _storyBegan = _storyBegan == 0 && actors.Exists(actor => actor.IsLoading) ? frameBegan : _storyBegan;
        return _storyBegan != 0 && actors.Exists(actor => actor is { IsEmpty: false, IsLoading: false }) ? _storyBegan : null;
    }
}
