/*
 * Plays a story automatically until three cameras have a target, then measures the frame rate.
 */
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
        using var game = new GameSession();
        game.Open(Scene);
        SceneSystem.Instance!.CurrentMainScene!.Get<ZRNStoryPlayer>()!.SetAutoPlay(true);
        // The way to that moment isn't measured, so it goes without drawing and in steps of 0.05
        // seconds; at 120 seconds of game time the wait gives up.
        FrameDrawing.IsSuspended = true;
        while (Camera.All.Count(camera => camera.Target != null) < 3)
        {
            Loop.Current.RunFrame(GameTime.Now < 120 ? 0.05 : throw new InvalidOperationException($"{Scene} no longer shows three heroes"));
        }

        FrameDrawing.IsSuspended = false;
        yield return ("story_fps", game.FrameRate(Frames));
    }
}
