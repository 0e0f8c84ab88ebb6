/*
 * Runs particle effects frame by frame and checks them either by counting live particles or by
 * looking for bright pixels in an offscreen picture. The drawn tests save a picture as well, while
 * the counting tests reset the loop themselves and need no device. A plain RunFrame is taken as a
 * sixtieth of a second, so 60 frames make about one second. Systems that play only once are set up
 * on a switched-off object and start when it is switched on, with their settings complete.
 */
using System.Numerics;
using SkiaSharp;
using Tempolane.Engine;
using Xunit;

namespace Tempolane.Tests.Drawing;

public class EffectTests
{
    [Fact]
    public void Particles_lines_and_trails_shine_over_the_stage() => Offscreen.Run((_, device) =>
    {
        var camera = new SceneObject("Camera").Add<Camera>();
        camera.Transform.LocalPosition = new Vector3(0, 2, -8);
        camera.Background = Color.Parse("#1B1140");
        device.MostSamples = camera.Samples = 4;
        camera.Object.Add<PostVolume>().Profile.GetOrAdd<Bloom>().intensity.Override(8);

        var fountain = new SceneObject("Fountain").Add<ParticleSystem>();
        // Turns the direction of flight upwards.
        fountain.Transform.LocalAngles = new Vector3(-90, 0, 0);
        (fountain.Rate, fountain.Radius, fountain.StartSpeed, fountain.Gravity) = (200, 0.2f, new Vector2(4, 6), 0.5f);
        (fountain.StartColor, fountain.OtherColor, fountain.ColorOverLife) = (Color.Parse("#FFC857"), Color.Parse("#FF7A66"), Gradient.Parse("#FFFFFF, #FFFFFF00"));
        // A fixed seed repeats the same random particles, which keeps the picture and the count
        // alike from run to run.
        fountain.Seed = 7;
        fountain.Lifetime = new Vector2(0.8f, 1.6f);

        var line = new SceneObject("Line").Add<LineRenderer>();
        line.SetPoints([new Vector3(-4, 0, 0), new Vector3(-2, 3, 0), new Vector3(2, 3, 2), new Vector3(4, 0, 0)]);
        (line.StartColor, line.EndColor) = (Color.Parse("#5FE3B2"), Color.Parse("#8A7BFF"));

        for (var frame = 0; frame < 60; frame++)
        {
            Loop.Current.RunFrame();
        }

        device.Save("effects");
        // About 200 particles are born in the second that has passed, and the first of them die
        // after 0.8 seconds, so the count stays a little below that.
        Assert.InRange(fountain.ParticleCount, 100, 250);
        using var pixels = device.Pixels();
        // Red above blue tells the warm sparks from the violet background, whose blue is the
        // stronger.
        var bright = Enumerable.Range(290, 60).Sum(x => Enumerable.Range(170, 90).Count(y => pixels.GetPixel(x, y) is { Red: > 150 } color && color.Red > color.Blue));
        Assert.True(bright > 50, $"the fountain is warm and bright in {bright} pixels");
    });

    [Fact]
    public void Sparks_of_a_turned_effect_fall_down_all_the_same() => Offscreen.Run((_, device) =>
    {
        var camera = new SceneObject("Camera").Add<Camera>();
        camera.Transform.LocalPosition = new Vector3(0, 0, -8);
        camera.Background = Color.Black;
        var sparks = new SceneObject("Sparks").Add<ParticleSystem>();
        // Down in the object's own space now points sideways in the world. Without speed or radius
        // only gravity moves the sparks, so any drift to the side comes from a wrong direction.
        sparks.Transform.LocalAngles = new Vector3(0, 0, 90);
        (sparks.Rate, sparks.StartSpeed, sparks.StartSize, sparks.Radius, sparks.Gravity, sparks.Lifetime) = (0, default, new Vector2(0.5f), 0, 1, new Vector2(9));
        sparks.Bursts.Add(new ParticleBurst { Count = 20 });
        for (var frame = 0; frame < 30; frame++)
        {
            Loop.Current.RunFrame();
        }

        device.Save("falling");
        using var pixels = device.Pixels();
        var bright = Enumerable.Range(0, Offscreen.Width).SelectMany(x => Enumerable.Range(0, Offscreen.Height).Where(y => pixels.GetPixel(x, y).Red > 100).Select(y => (X: x, Y: y))).ToList();
        Assert.Equal(Offscreen.Width / 2, bright.Average(pixel => pixel.X), 3f);
        // Rows count from the top, so falling makes Y larger.
        Assert.True(bright.Average(pixel => pixel.Y) > Offscreen.Height / 2 + 20);
    });

    [Fact]
    public void Particles_of_a_user_interface_fly_in_its_plane() => Offscreen.Run((_, device) =>
    {
        Canvas.ScreenSize = new Vector2(Offscreen.Width, Offscreen.Height);
        var canvas = new SceneObject("Canvas", rect: true).Add<Canvas>();
        canvas.ScaleRule = ScaleRule.Plain;
        var sparks = new SceneObject("Sparks", canvas.Transform, rect: true);
        // Keeps the effect from playing its single round before its burst and speeds are set.
        sparks.SetActive(false);
        var system = sparks.Add<ParticleSystem>();
        (system.Shape, system.Radius, system.Rate, system.Loop, system.Duration, system.Seed) = (ParticleShape.Circle, 30, 0, false, 0.5f, 3);
        (system.StartSpeed, system.StartSize, system.StartColor) = (new Vector2(200, 260), new Vector2(16, 30), Color.Parse("#FFC857"));
        system.Bursts.Add(new ParticleBurst { Count = 80 });
        sparks.SetActive(true);
        for (var frame = 0; frame < 24; frame++)
        {
            Loop.Current.RunFrame();
        }

        device.Save("ui-particles");
        using var pixels = device.Pixels();
        // In 24 frames, 0.4 seconds, sparks with a speed of 200 to 260 fly 80 to 104 units
        // outwards. That clears the square of 40 pixels in the middle, while the larger square
        // still catches part of the ring.
        Assert.True(Bright(230, 410, 90, 270) > 400 && Bright(300, 340, 160, 200) == 0, "a ring of sparks around an empty middle");
        // Takes the canvas away at once, without waiting for another frame.
        canvas.Object.DestroyNow();

        int Bright(int left, int right, int top, int bottom) =>
            Enumerable.Range(left, right - left).Sum(x => Enumerable.Range(top, bottom - top).Count(y => pixels.GetPixel(x, y).Red > 100));
    });

    [Theory]
    [InlineData(60)]
    [InlineData(4)]
    public void A_short_effect_is_as_dense_on_a_slow_display(int framesPerSecond)
    {
        Loop.Reset();
        var sceneObject = new SceneObject("Effect");
        sceneObject.SetActive(false);
        var system = sceneObject.Add<ParticleSystem>();
        (system.Loop, system.Duration, system.Rate, system.Lifetime) = (false, 0.1f, 100, new Vector2(9));
        sceneObject.SetActive(true);
        for (var frame = 0; frame < framesPerSecond; frame++)
        {
            Loop.Current.RunFrame(1.0 / framesPerSecond);
        }

        // 0.1 seconds at a rate of 100 give 10 particles. At 4 frames per second one frame lasts
        // 0.25 seconds, longer than the whole effect, and must not give 25. With a lifetime of 9
        // seconds none has died yet.
        Assert.InRange(system.ParticleCount, 9, 10);
    }

    [Theory]
    [InlineData(100, 15)]
    [InlineData(12, 12)]
    public void Each_round_of_an_endless_effect_has_its_burst_while_there_is_room(int most, int count)
    {
        Loop.Reset();
        var system = new SceneObject("Fireworks").Add<ParticleSystem>();
        (system.Duration, system.Rate, system.Lifetime, system.MaxParticles) = (0.5f, 0, new Vector2(9), most);
        system.Bursts.Add(new ParticleBurst { Time = 0.1f, Count = 5 });
        for (var frame = 0; frame < 80; frame++)
        {
            Loop.Current.RunFrame();
        }

        // 80 frames are about 1.33 seconds, so rounds of 0.5 seconds have their bursts at 0.1, 0.6
        // and 1.1, which makes 15 particles. With room for 12 the third burst adds only 2.
        Assert.Equal(count, system.ParticleCount);
    }

    [Fact]
    public void A_finite_effect_reports_once_its_last_child_has_ended_and_switches_itself_off()
    {
        Loop.Reset();
        var reports = new List<string>();
        var effect = Burst("Effect", null, 0.1f);
        // The child's particles live 0.4 seconds against 0.1 for the parent's, so the parent has
        // to wait for them before it reports.
        var child = Burst("Child", effect.Transform, 0.4f);
        effect.StopAction = ParticleStopAction.Deactivate;
        effect.Finished += () => reports.Add("Effect");
        child.Finished += () => reports.Add("Child");

        // The second round shows that switching the object on again restarts both systems and
        // brings one more report from each.
        for (var round = 1; round <= 2; round++)
        {
            effect.Object.SetActive(true);
            Run(0.3);
            // At 0.3 seconds the parent's own particles are gone, yet it is still active because
            // the child's five are alive.
            Assert.True(effect.Object.ActiveSelf && child.ParticleCount == 5);
            Run(0.4);
            Assert.Equal(round * 2, reports.Count);
            // The child reports first, since the parent counts as finished only after it.
            Assert.Equal(["Child", "Effect"], reports[^2..]);
            Assert.False(effect.Object.ActiveSelf);
        }

        static void Run(double seconds)
        {
            for (var frame = 0; frame < seconds * 60; frame++)
            {
                Loop.Current.RunFrame();
            }
        }

        static ParticleSystem Burst(string name, Transform? parent, float life)
        {
            var sceneObject = new SceneObject(name, parent);
            sceneObject.SetActive(false);
            var system = sceneObject.Add<ParticleSystem>();
            (system.Loop, system.Duration, system.Rate, system.Lifetime) = (false, 0.1f, 0, new Vector2(life));
            system.Bursts.Add(new ParticleBurst { Count = 5 });
            // The child is switched on at once but stays still under its inactive parent, and both
            // start together when the parent is switched on.
            if (parent != null)
            {
                sceneObject.SetActive(true);
            }

            return system;
        }
    }
}
