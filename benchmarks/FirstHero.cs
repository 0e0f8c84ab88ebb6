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
    private const double LongestWait = 20;

    private long _storyBegan;
    private double? _shown;

    public IEnumerable<(string Name, double Value)> Measure()
    {
        using var game = new GameSession();
        OpenAsync().Forget(request);
        new ScriptedDriver { RunFrame = _ => RunFrame(game) }.Until(() => _shown != null, $"the hero of {request}", LongestWait);
        yield return (name, _shown!.Value);
    }

    private void RunFrame(GameSession game)
    {
        var begin = Stopwatch.GetTimestamp();
        game.RunFrames(1);
        _shown = FindCall(begin) is { } call ? Stopwatch.GetElapsedTime(call).TotalMilliseconds : null;
        Measuring.AwaitNextFrame(begin);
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
