/*
 * Checks post effects by their result in the picture, their number of passes and their side
 * effects on other cameras and on shared profiles. Build makes a scene from text: an eye with a
 * camera and a PostVolume holding the given effects, and the box as its child. The tests run a
 * frame, read pixels back and compare them with Ground, which has to equal the background colour
 * written in Build.
 */
using System.Numerics;
using SkiaSharp;
using Tempolane.Engine;
using Tempolane.Tests.Engine;

namespace Tempolane.Tests.Drawing;

/// <summary>A white box five units away, before a brown background.</summary>
public class PostVolumeTests
{
    private static readonly SKColor Ground = new(0x80, 0x40, 0x20);

    /// <summary>
    /// The pixel judged is x + 36 in the middle row: 248 gives 284, ground close beside the box,
    /// where its light or blur spills over; 100 gives open ground, and 4 and 40 lie towards the
    /// left edge. Effects with "same" guard against a change where none is due, as with a focus at
    /// the box's own distance.
    /// </summary>
    [Theory]
    [InlineData("""<Bloom intensity="12" threshold="1.03"/>""", 248, "brighter")]
    [InlineData("""<Bloom intensity="12" threshold="1.03"/>""", 100, "same")]
    [InlineData("""<DepthOfField focusDistance="0.5" aperture="1" kernelSize="VeryLarge"/>""", 248, "brighter")]
    [InlineData("""<DepthOfField focusDistance="4.5" aperture="1"/>""", 248, "same")]
    [InlineData("""<Vignette intensity="0.8"/>""", 4, "darker")]
    [InlineData("""<ColorGrading postExposure="1" tonemapper="Neutral"/>""", 100, "brighter")]
    [InlineData("""<AutoExposure minLuminance="2"/>""", 100, "darker")]
    [InlineData("""<AutoExposure minLuminance="-2"/>""", 100, "brighter")]
    [InlineData("""<ColorFilter FilterColor="0 0 0 0.5"/>""", 100, "darker")]
    [InlineData("""<Monochrome/>""", 100, "darker")]
    [InlineData("""<Sepia darkness="0.5" strength="1"/>""", 100, "darker")]
    [InlineData("""<Flare CenterPos="0 0.5" Blend="Screen"><ColorPoints><P color="#FFFFFF" t="0"/><P color="#FFFFFF00" t="1"/></ColorPoints></Flare>""", 40, "brighter")]
    [InlineData("""<Flare/>""", 40, "same")]
    [InlineData("""<HeightFog height="3"/>""", 100, "brighter")]
    [InlineData("""<HeightFog height="-300"/>""", 100, "same")]
    public void An_effect_changes_the_picture_where_it_should(string effect, int x, string expected) => Offscreen.Run((_, device) =>
    {
        Build(effect);
        Loop.Current.RunFrame();
        using var pixels = device.Pixels();
        // Red alone is compared, with a tolerance of 4: from 128, a value of 132 is still "same"
        // and 133 is "brighter".
        var change = pixels.GetPixel(x + 36, 180).Red - Ground.Red;
        Assert.Equal(expected, change > 4 ? "brighter" : change < -4 ? "darker" : "same");
    });

    /// <summary>
    /// Effects without values, or switched off by active or enabled, cost nothing. The six in the
    /// third row are the engine's own and share one pass. In the last row Vignette takes the shared
    /// pass and the other three add one each.
    /// </summary>
    [Theory]
    [InlineData("""<Bloom/><Vignette/><Grain/><MotionBlur/><AutoExposure/><ChromaticAberration/><ColorFilter/>""", 0)]
    [InlineData("""<Bloom intensity="9" active="false"/><Sepia enabled="false"/>""", 0)]
    [InlineData("""<Bloom intensity="9"/><DepthOfField/><ColorGrading/><Grain intensity="1"/><MotionBlur shutterAngle="90"/><AutoExposure minLuminance="-1"/>""", 1)]
    [InlineData("""<Sepia/><Vignette intensity="1"/><Flare/><HeightFog/>""", 4)]
    public void Effects_that_are_off_cost_no_pass_and_the_engine_s_own_share_one(string effects, int passes) => Offscreen.Run((_, device) =>
    {
        Build(effects);
        Loop.Current.RunFrame();
        Assert.Equal(passes, device.PostPasses);
        // The first frame may allocate what the effects need; a further one with the same scene
        // must not.
        Garbage.AssertNone(() => Loop.Current.RunFrame());
    });

    [Theory]
    [InlineData(1, 0)]
    [InlineData(0.5f, 0)]
    [InlineData(1, 4)]
    public void A_later_camera_is_still_hidden_by_what_a_camera_with_effects_drew(float resolution, int samples) => Offscreen.Run((_, device) =>
    {
        // The wall stands at 9, behind the box at 5, and is drawn by the later camera alone, which
        // clears nothing. The box can hide it only if the first camera's depth outlives its
        // effects, also at half resolution and with several samples.
        var root = Build("""<DepthOfField focusDistance="4.5"/><Sepia/>""", """
            <Later><Camera depth="1" clear="Nothing" layers="Notes"/></Later>
            <Wall position="0 0 9" layer="Notes"><ShapeRenderer size="30 1 1" sharedMaterial="Solid" color="#0000FF"/></Wall>
            """);
        var before = device.MostSamples;
        (root.Get<Camera>()!.Resolution, root.Get<Camera>()!.Samples, device.MostSamples) = (resolution, samples, samples);
        Loop.Current.RunFrame();
        // MostSamples belongs to the device and not to this scene, so it is put back before an
        // assertion can end the test.
        device.MostSamples = before;
        using var pixels = device.Pixels();
        // Beside the box the wall keeps its pure blue, as the first camera's Sepia does not reach
        // it. In the middle the pale box still covers it.
        Assert.Equal(SKColors.Blue, pixels.GetPixel(100, 180));
        Assert.True(pixels.GetPixel(320, 180).Red > 240);
    });

    [Fact]
    public void Volumes_blend_only_what_they_override_and_own_their_copies() => Offscreen.Run((_, device) =>
    {
        var root = Build("""<ColorFilter FilterColor="0 0 0 1"/>""");
        var first = root.Get<PostVolume>()!;
        var second = root.Add<PostVolume>();
        var filter = second.Profile.GetOrAdd<Vay.ColorFilter>().FilterColor;
        (filter.Value, second.Weight) = (Vector4.One, 0.5f);
        // The second volume has a white filter at half weight, but its value is not marked as
        // overridden, so the first volume's opaque black stands.
        Assert.Equal(0, Red());

        filter.IsOverridden = true;
        // Now the two mix: halfway between black and white is about 127.5 of 255.
        Assert.InRange(Red(), 126, 129);

        (second.Enabled, first.Profile.Effects[0].active) = (false, false);
        Assert.Equal(Ground.Red, Red());
        // The effect was switched off through Profile, which is the volume's own copy, so the
        // shared one is still active.
        Assert.True(first.SharedProfile!.Effects[0].active);

        int Red()
        {
            Loop.Current.RunFrame();
            using var pixels = device.Pixels();
            return pixels.GetPixel(20, 20).Red;
        }
    });

    [Fact]
    public void A_floor_mirrors_what_stands_on_it_only_while_its_reflection_is_on() => Offscreen.Run((_, device) =>
    {
        var root = Build("", """<Floor template="StageFloor" position="0 -0.5 5"><PlaneReflection _cullingMask="Default"/></Floor>""");
        // Build gives the camera the layer "Default" alone; here "Mirror" is added.
        root.Get<Camera>()!.Layers = "Default, Mirror";
        var mirrored = Below();
        root.GetInChildren<Vay.PlaneReflection>()!.Enabled = false;
        // Below runs a new frame, so the first value was taken with the reflection on and this one
        // with it off. The pixel lies under the box, where the floor mirrors it.
        Assert.True(mirrored > Below() + 60);

        int Below()
        {
            Loop.Current.RunFrame();
            using var pixels = device.Pixels();
            return pixels.GetPixel(335, 240).Green;
        }
    });

    /// <summary>
    /// Further objects in "more" become children of the eye, after the box, so their positions
    /// count from the camera.
    /// </summary>
    private static SceneObject Build(string effects, string more = "")
    {
        GameFiles.Add();
        return SceneText.Template($"""
            <Eye>
              <Camera background="#804020" layers="Default"/>
              <PostVolume><sharedProfile><Effects>{effects}</Effects></sharedProfile></PostVolume>
              <Box position="0 0 5"><ShapeRenderer sharedMaterial="Solid"/></Box>{more}
            </Eye>
            """).Instantiate();
    }
}
