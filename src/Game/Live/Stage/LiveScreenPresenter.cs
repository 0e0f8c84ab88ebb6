/*
 * Accepts the calls made to the stage's screen without acting on them: both load flags are always
 * true, the loading methods return completed tasks, so awaiting them does not wait, and the other
 * methods ignore their arguments.
 */
using Tempolane.Engine;

namespace Vay.Ingame;

/// <summary>Shows the chart's pictures or its movie on the stage's screen.</summary>
public sealed partial class LiveScreenPresenter : Component
{
    public bool IsLoadMovie => true;
    public bool IsLoadImage => true;

    public void SetModelList(List<LiveScreenTransitionModel> modelList) { }

    public void SetMovieModelList(List<LiveScreenMovieModel> movieModelList) { }

    public Task GetPatternTexture() => Task.CompletedTask;

    public Task GetSprites() => Task.CompletedTask;

    public Task GetMovie() => Task.CompletedTask;

    public void TimeCheck(float second) { }

    public void MoviePlay() { }

    public void MoviePause() { }

    public void HideVideoImage(bool isHidden) { }
}
