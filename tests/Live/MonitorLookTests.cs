/*
 * Draws each family of monitor graphics offscreen and compares the pixels at different beats. The
 * looks come from the asset files whose names begin with "Look", and one ScreenGraphicsHandler
 * gets a material for each of them. It must have finished Initialize before looks are set and
 * drawn.
 */
using System.Numerics;
using Tempolane.Engine;
using Vay.BeatSync;
using Vay.Ingame;

namespace Tempolane.Tests.Live;

public sealed class MonitorLookTests
{
    [Fact]
    public void Every_family_has_a_look_that_draws_and_moves_with_the_beat_alone() => Offscreen.Run((_, device) =>
    {
        GameFiles.Add();
        new SceneObject("Eye").Add<Camera>().Transform.LocalPosition = -Vector3.UnitZ;
        var screen = new SceneObject("Screen").Add<ShapeRenderer>();
        (screen.Shape, screen.Size) = (ShapeKind.Plane, new Vector3(2, 0.74f, 0));
        var looks = Assets.FilesEndingWith(".xml").Where(name => name.StartsWith("Look", StringComparison.Ordinal)).ToList()
            .Select(name => Assets.Get<GraphicData>(Path.GetFileNameWithoutExtension(name))).OfType<GraphicData>().ToList();
        // Except leaves the families without a look, and None alone may be among them.
        Assert.Equal([GraphicData.GraphicType.None], Enum.GetValues<GraphicData.GraphicType>().Except(looks.Select(look => look.graphicType)));

        var handler = new ScreenGraphicsHandler(screen, [.. looks.Select(look => new StageMonitorDataAsset.MaterialSet((int)look.graphicType, 0, "MT_MonitorGraphic" + look.graphicType))]);
        RunFrames.UntilEnded(handler.Initialize());
        handler.Activate();
        foreach (var look in looks)
        {
            handler.SetMaterialParam(look);
            var first = At(4.1f);
            // Another frame has run between the two pictures, so equal bytes show that the beat
            // moves the graphic and passing time does not.
            Assert.Equal(first, At(4.1f));

            // Single bytes are compared, so one pixel can count several times. The threshold of 30
            // passes over slight differences.
            var moved = first.Zip(At(5.4f)).Count(pair => Math.Abs(pair.First - pair.Second) > 30);
            Assert.True(moved > 1000, $"{look.graphicType} changed in {moved} values");
        }

        byte[] At(float beat)
        {
            Surroundings.Beat = beat;
            Loop.Current.RunFrame();
            using var pixels = device.Pixels();
            return pixels.Bytes;
        }
    });
}
