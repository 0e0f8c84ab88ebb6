/*
 * Checks what can lie over the screen: the counting InputBlock, the plain InputGuard and the fades
 * that TransitionManager runs. Nothing moves by itself here: Frames steps the loop by hand, and
 * End turns a transition step into a task whose state is looked at between frames. Fade builds the
 * smallest scene in which the manager can find a fade. Each test starts from a reset loop.
 */
using System.Collections;
using R3;
using Tempolane.Engine;
using Vay;

namespace Tempolane.Tests.Core;

/// <summary>What covers the screen or blocks it, and how it goes away again.</summary>
public class TouchBlockTests
{
    public TouchBlockTests() => Loop.Reset();

    /// <summary>+ and - take and give back the block, f forces it off for a while, F for good, r puts it back.</summary>
    [Theory]
    [InlineData("++-", true)]
    [InlineData("++--", false)]
    [InlineData("--+", true)]
    [InlineData("++f", false)]
    [InlineData("++f+-r", true)]
    [InlineData("++f+-r--", false)]
    [InlineData("f-r", false)]
    [InlineData("f+r", true)]
    [InlineData("+ffr", true)]
    [InlineData("++Fr", false)]
    [InlineData("++F+", true)]
    public void The_block_counts_who_holds_it(string steps, bool isUp)
    {
        var block = new SceneObject("Block").Add<InputBlock>();
        block.Init();
        // In +ffr the first f saves a count of 1, and the second, at 0, must not overwrite it, so
        // r brings the block back. In ++f+-r-- the saved 2 returns and two releases end it.
        // Releasing below zero has no effect, as --+ shows.
        foreach (var step in steps)
        {
            switch (step)
            {
                case '+': block.Activate(); break;
                case '-': block.Deactivate(); break;
                case 'r': block.Restore(); break;
                // Takes both f and F; only f keeps the count for a later Restore.
                default: block.ForceDeactivate(backup: step == 'f'); break;
            }
        }

        Assert.Equal((isUp, isUp), (block.IsGuarding, block.Object.ActiveSelf));
        // A scope gives back its hold once, however often it is disposed. After ++- the count is
        // 1, so a second release would take the block down and fail the check below.
        var scope = InputBlock.Auto(block);
        scope.Dispose();
        scope.Dispose();
        Assert.Equal(isUp, block.IsGuarding);
        InputBlock.Auto(null).Dispose();
    }

    [Fact]
    public void The_guard_does_not_count()
    {
        var guard = new SceneObject("Guard").Add<InputGuard>();
        using (guard.Auto())
        {
            // A second Activate inside the scope adds nothing, so the end of the scope is enough
            // to switch the guard off.
            guard.Activate();
            Assert.True(guard.IsActive);
        }

        Assert.False(guard.IsActive);
    }

    [Fact]
    public void A_fade_covers_uncovers_and_never_comes_back_over_a_newer_one()
    {
        var (fade, cover) = Fade();
        fade.Duration = 0;
        // With a duration of 0 the step is complete on return, before any frame has run.
        Assert.True(End(TransitionManager.OutAsync(fade)!).IsCompletedSuccessfully);
        Assert.Equal((1f, false, true), (cover.Alpha, fade.IsDoing, fade.IsActive));
        // Setting the colour of a fade that covers the screen also takes its cover away.
        fade.Color = Color.Black;
        Assert.False(fade.IsActive);

        // Whoever waits for a step goes on at once when another begins, and the newest step has the last word.
        fade.Duration = 0.5f;
        var covering = End(TransitionManager.OutAsync(fade)!);
        Frames(10);
        Assert.False(covering.IsCompleted);
        var uncovering = End(TransitionManager.InAsync()!);
        Assert.True(covering.IsCompletedSuccessfully);
        Frames(60);
        Assert.True(uncovering.IsCompletedSuccessfully);
        Assert.Equal((false, false), (fade.IsActive, cover.TakesTouches));
        // Uncovering when nothing covers the screen completes at once, so whoever waits for it is
        // not held up.
        Assert.True(End(TransitionManager.InAsync()!).IsCompletedSuccessfully);

        // Covered again while it uncovers: the cover is remembered and can be taken away.
        End(TransitionManager.OutAsync(fade)!);
        Frames(40);
        End(TransitionManager.InAsync()!);
        Frames(10);
        // Begins while the uncovering is under way. If the end of that older step cleared
        // LastTransition, the next InAsync would have no fade to uncover and the screen would stay
        // covered.
        End(TransitionManager.OutAsync(fade)!);
        Frames(60);
        Assert.Same(fade, TransitionManager.LastTransition);
        End(TransitionManager.InAsync()!);
        Frames(60);
        Assert.False(fade.IsActive);
    }

    [Fact]
    public void Who_waits_for_a_broken_transition_hears_of_it()
    {
        Fade();
        var broken = new SceneObject("Broken").Add<BrokenTransition>();
        // The transition fails only after its first yield, so the error arises while frames run,
        // not in the call itself. It must still reach the waiting task, which wraps it in an
        // AggregateException.
        var waiting = End(TransitionManager.OutAsync(broken)!);
        Frames(3);
        Assert.IsType<InvalidOperationException>(waiting.Exception?.InnerException);
    }

    /// <summary>
    /// The cover image is assigned through the type registry, as a field from a scene. Setup looks
    /// below root and is not awaited, so two frames are run before checking that the manager knows
    /// the fade.
    /// </summary>
    private static (FadeTransition Fade, Graphic Cover) Fade()
    {
        new SceneObject("Transitions").Add<TransitionManager>();
        var root = SceneObject.Create("Root", rect: true);
        root.Add<Canvas>();
        var image = new SceneObject("Cover", root.Transform, rect: true).Add<Plate>();
        var fade = new SceneObject("Fade", root.Transform, rect: true).Add<FadeTransition>();
        ((SceneField<Graphic>)TypeRegistry.Of(typeof(FadeTransition))!.Field("_image")!).Set(fade, image);
        root.Awaken();
        TransitionManager.Setup(root).Forget();
        Frames(2);
        Assert.Same(fade, TransitionManager.FindTransition<FadeTransition>());
        return (fade, image);
    }

    /// <summary>
    /// The task completes when the step's sequence ends, even if that was empty, and fails when the
    /// sequence fails. The tests read its state instead of awaiting it, because they have to run
    /// the frames themselves.
    /// </summary>
    private static Task End(Observable<Unit> step) => step.LastOrDefaultAsync();

    private static void Frames(int count)
    {
        for (var i = 0; i < count; i++)
        {
            Loop.Current.RunFrame();
        }
    }
}

public sealed class BrokenTransition : Transition
{
    public override IEnumerator Out()
    {
        yield return null;
        throw new InvalidOperationException("This transition is broken on purpose");
    }

    public override IEnumerator In() => Out();

    public override void Abort() { }
}
