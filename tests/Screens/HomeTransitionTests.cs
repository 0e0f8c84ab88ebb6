/*
 * Runs the real start of the game and checks that transitions cover a change of scenery with the
 * last picture. The scenery is switched by a message, and one pixel of the ground is read before,
 * during and after each transition to tell which picture is shown.
 */
using R3;
using SkiaSharp;
using Tempolane.Engine;
using Vay;

namespace Tempolane.Tests.Screens;

public sealed class HomeTransitionTests : RunningGame
{
    [Fact]
    public void Cross_fade_wipe_and_logo_hold_the_last_frame_and_then_give_way() => Run(() => SceneLoader.Load(SceneKeyDef._StartupScene)!.Start(), device =>
    {
        WaitForHome();
        var crossFade = TransitionManager.FindTransition<CrossFadeTransition>()!;
        var wipe = TransitionManager.FindTransition<WipeTransition>()!;
        crossFade.Duration = wipe.Duration = wipe.DefaultDuration;
        foreach (var transition in (Transition[])[crossFade, wipe, TransitionManager.FindTransition<LogoTransition>()!])
        {
            // The scenery changes only after the transition has gone out, so a held picture still
            // has the old colour.
            ShowScenery(true);
            var before = Ground(frames: 1);
            TransitionManager.OutAsync(transition)!.Subscribe();
            Ground(frames: 2);
            ShowScenery(false);
            TransitionManager.InAsync()!.Subscribe();
            var held = Ground(frames: 1);
            Show(device, transition.GetType().Name);
            Until(() => IsFree, "the end of the transition");
            var after = Ground(frames: 1);
            // The held pixel must lie within a quarter of the whole change. From 200 to 40 the
            // change is 160, so it may be off by less than 40. Equal colours before and after fail
            // too, as nothing would be proved.
            Assert.True(Math.Abs(held.Red - before.Red) * 4 < Math.Abs(after.Red - before.Red), $"{transition.Name}: {before}, {held}, {after}");
        }

        // Before a plain cover the last frame stays as well, also when the next screen takes the cover over.
        ShowScenery(true);
        var last = Ground(frames: 1);
        TransitionManager.FindTransition<FadeTransition>()!.Get<CoverPicture>()!.HoldAsync(CancellationToken.None).Forget();
        Ground(frames: 1);
        TransitionManager.FadeOut(0, Color.White).Subscribe();
        Ground(frames: 2);
        ShowScenery(false);
        // The second cover takes over from the white one while the picture is held.
        TransitionManager.FadeOut(0, Color.Black).Subscribe();
        var kept = Ground(frames: 2);
        TransitionManager.FadeIn(0.3f, Color.Black).Subscribe();
        Until(() => IsFree, "the end of the cover");
        var next = Ground(frames: 1);
        Assert.True(Math.Abs(kept.Red - last.Red) * 4 < Math.Abs(next.Red - last.Red), $"{last}, {kept}, {next}");

        static void ShowScenery(bool isShown) => Messages.Publish(new SceneHomeMenuVisibleHomeModelMessage(isShown));

        SKColor Ground(int frames)
        {
            // Drawing is on only for the frames that are sampled.
            FrameDrawing.IsSuspended = false;
            Player.Frames(frames);
            FrameDrawing.IsSuspended = true;
            using var pixels = device.Pixels();
            return pixels.GetPixel(pixels.Width * 9 / 10, pixels.Height * 3 / 4);
        }
    });
}
