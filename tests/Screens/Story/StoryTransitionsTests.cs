/*
 * Checks that story steps start the right screen transition, last as long as asked and report when
 * they are over. The constructor builds a small canvas with a cross-fade, a wipe and a fade, and
 * hands it to a real TransitionManagerCore, on which StoryTransitions then works. Tests start
 * RunAsync, advance the loop in quarter-second frames and compare the text from Look with the task
 * and the _isTransition flag.
 */
using System.Globalization;
using Tempolane.Engine;
using Vay;
using Xunit;
using Step = Vay.ZRNStoryCommandTransitionId;

namespace Tempolane.Tests.Screens;

public sealed class StoryTransitionsTests
{
    private readonly TransitionManagerCore _manager;
    private readonly StoryTransitions _transitions;

    public StoryTransitionsTests()
    {
        Loop.Reset();
        var root = SceneObject.Create("Transitions", rect: true);
        root.Add<Canvas>();
        Add<CrossFadeTransition, RawImage>(root);
        var mask = Texture.FromColor("Mask", Color.White);
        // One mask for each of the four wipe directions, 0 to 3.
        Set(Add<WipeTransition, RawImage>(root), "_maskTextures", new[] { mask, mask, mask, mask });
        Add<FadeTransition, Plate>(root);
        // The fields are filled before the objects awaken, as they would be in a loaded scene.
        root.Awaken();
        _manager = new SceneObject("Manager").Add<TransitionManagerCore>();
        // Setup is not awaited, because it can only go on while frames run; the two frames below
        // let it finish before the manager is used.
        _manager.Setup(root).Forget();
        Frames(2);
        _transitions = new StoryTransitions(_manager);
    }

    /// <param name="look">What covers the screen, and how much of it, after a quarter of the time.</param>
    [Theory]
    [InlineData(Step.WhiteOut, "white 0.25")]
    [InlineData(Step.WhiteIn, "white 0.75")]
    [InlineData(Step.BlackOut, "black 0.25")]
    [InlineData(Step.BlackIn, "black 0.75")]
    [InlineData(Step.CrossFade, "the last picture 0.75")]
    [InlineData(Step.WipeUp, "wipe 0")]
    [InlineData(Step.WipeDown, "wipe 1")]
    [InlineData(Step.WipeLeft, "wipe 2")]
    [InlineData(Step.WipeRight, "wipe 3")]
    public void Each_step_takes_its_time(Step step, string look)
    {
        var running = _transitions.RunAsync(step, 4, CancellationToken.None);
        // Four frames are 1 second of 4, a quarter of the way: an "out" step has reached 0.25, and
        // an "in" step or the cross-fade has 0.75 left.
        Frames(4);
        Assert.Equal((look, true), (Look(), _transitions._isTransition));
        // Fifteen frames make 3.75 seconds, still short of 4. Two more make 4.25, and the step has
        // to be over.
        Frames(11);
        Assert.False(running.IsCompleted);
        Frames(2);
        Assert.Equal((true, false), (running.IsCompletedSuccessfully, _transitions._isTransition));
    }

    [Theory]
    [InlineData(Step.CrossFadeSetup, typeof(CrossFadeTransition))]
    [InlineData(Step.WipeSetup, typeof(WipeTransition))]
    [InlineData(Step.Invalid, null)]
    public void A_setup_prepares_its_own_transition(Step step, Type? transition)
    {
        var running = _transitions.RunAsync(step, 4, CancellationToken.None);
        // A setup ignores the duration of 4 seconds and is done after one frame. Invalid completes
        // as well, but leaves no last transition.
        Frames(1);
        Assert.Equal((true, transition), (running.IsCompletedSuccessfully, _manager.LastTransition?.GetType()));
    }

    [Fact]
    public void A_cancelled_step_counts_as_over()
    {
        using var cancel = new CancellationTokenSource();
        var running = _transitions.RunAsync(Step.WhiteOut, 4, cancel.Token);
        Frames(4);
        cancel.Cancel();
        // The task ends as cancelled and not as successful, yet the flag must fall all the same,
        // or the story would seem to be in transition for good.
        Frames(1);
        Assert.Equal((true, false), (running.IsCanceled, _transitions._isTransition));
    }

    private static T Add<T, TCover>(SceneObject root) where T : Transition, new() where TCover : Graphic, new()
    {
        var cover = new SceneObject(typeof(T).Name, root.Transform, rect: true);
        var image = cover.Add<TCover>();
        var transition = cover.Add<T>();
        // Set casts to SceneField<T>, so T has to be the declared type of the field and not merely
        // a type that fits. The fade holds its image as a Graphic, the other two as the cover's
        // own type.
        if (transition is FadeTransition)
        {
            Set<Graphic>(transition, "_image", image);
        }
        else
        {
            Set(transition, "_image", image);
        }

        return transition;
    }

    private static void Set<T>(Component component, string field, T value) => ((SceneField<T>)TypeRegistry.Of(component.GetType())!.Field(field)!).Set(component, value);

    private static void Frames(int count)
    {
        for (var i = 0; i < count; i++)
        {
            Loop.Current.RunFrame(0.25);
        }
    }

    /// <summary>
    /// Names the first running transition, asking for the fade, then the wipe, then the cross-fade.
    /// Any fade colour other than white reads as black.
    /// </summary>
    private string Look()
    {
        var fade = _manager.FindTransition<FadeTransition>()!;
        var (crossFade, wipe) = (_manager.FindTransition<CrossFadeTransition>()!, _manager.FindTransition<WipeTransition>()!);
        return fade.IsDoing ? $"{(fade.Color == Color.White ? "white" : "black")} {Alpha(fade)}"
            : wipe.IsDoing ? $"wipe {wipe.Direction}"
            : crossFade.IsDoing ? $"the last picture {Alpha(crossFade)}"
            : "nothing";

        static string Alpha(Transition transition) => transition.Get<Graphic>()!.Alpha.ToString("0.##", CultureInfo.InvariantCulture);
    }
}
