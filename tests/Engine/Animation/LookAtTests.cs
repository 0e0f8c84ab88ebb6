/*
 * Checks parts of a figure that move by themselves: a head and eyes that turn to a target, and
 * hair that swings. A test resets the shared loop, builds a small hierarchy, runs frames and reads
 * the rotations that the component leaves.
 */
using System.Numerics;
using Tempolane.Engine;
using Xunit;

namespace Tempolane.Tests.Engine.Animation;

public class LookAtTests
{
    /// <param name="target">Degrees from straight ahead to what the figure looks at.</param>
    [Theory]
    [InlineData(50, 30)]
    [InlineData(-50, -30)]
    [InlineData(90, 42)]
    [InlineData(160, 0)]
    public void A_head_turns_as_far_as_it_can_and_lets_go_of_what_is_behind_it(float target, float turned)
    {
        Loop.Reset();
        var body = new SceneObject("Body");
        var look = body.Add<LookAtIK>();
        look.Head = new SceneObject("Head", body.Transform).Transform;
        look.Target = new SceneObject("Target").Transform;
        var (sin, cos) = MathF.SinCos(float.DegreesToRadians(target));
        look.Target.Position = new Vector3(sin, 0, cos) * 5;
        // Two seconds of frames give the head time to settle, since the test is about where it
        // ends.
        for (var frame = 0; frame < 120; frame++)
        {
            Loop.Current.RunFrame(1 / 60.0);
        }

        // The angle is measured as the target's was: 0 along Z and growing towards X.
        var ahead = Vector3.Transform(Vector3.UnitZ, look.Head.Rotation);
        Assert.Equal(turned, float.RadiansToDegrees(MathF.Atan2(ahead.X, ahead.Z)), 0.1f);
    }

    /// <summary>Eyes stand above the joint of the head: from there, whoever looks at somebody near would look down on them.</summary>
    [Fact]
    public void A_figure_looks_from_between_its_eyes()
    {
        Loop.Reset();
        var look = new SceneObject("Body").Add<LookAtIK>();
        look.Head = new SceneObject("Head", look.Transform).Transform;
        look.Eyes = [.. ((float[])[-0.1f, 0.1f]).Select(side => new SceneObject("Eye", look.Head) { Transform = { LocalPosition = new Vector3(side, 0.2f, 0) } }.Transform)];
        look.Target = new SceneObject("Target").Transform;
        look.Target.Position = new Vector3(0, 0.2f, 1);
        for (var frame = 0; frame < 60; frame++)
        {
            Loop.Current.RunFrame(1 / 60.0);
        }

        // A Z of 1 means looking level and straight ahead. Aimed from the joint, 0.2 below, a part
        // would tilt by about 11 degrees and Z would fall to 0.98.
        Assert.All(look.Eyes.Append(look.Head), part => Assert.Equal(1, Vector3.Transform(Vector3.UnitZ, part.Rotation).Z, 0.0001f));
    }
    /// <summary>A hero who is put on another stage must not arrive with flying hair.</summary>
    [Theory]
    [InlineData(0.5f, true)]
    [InlineData(50, false)]
    public void Hair_swings_behind_a_step_and_hangs_still_after_a_leap(float way, bool swings)
    {
        Loop.Reset();
        var hair = new SceneObject("Hair");
        new SceneObject("Tip", hair.Transform).Transform.LocalPosition = -Vector3.UnitY;
        hair.Add<SpringBone>();
        // Runs a frame at the old place, so that the move below is a step between two frames.
        Loop.Current.RunFrame();
        hair.Transform.Position = new Vector3(way, 0, 0);
        Loop.Current.RunFrame();
        Assert.Equal(swings, !hair.Transform.LocalRotation.IsIdentity);
    }
}
