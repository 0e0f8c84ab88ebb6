/*
 * Pins down the conventions of rotation, parenting and anchored rectangles with small cases that
 * can be worked out by hand. Rotations and places that pass through them are compared by distance,
 * because rounding leaves small errors, while the rectangle results must match exactly.
 */
using System.Numerics;
using Tempolane.Engine;
using Xunit;

namespace Tempolane.Tests.Engine;

public class TransformTests
{
    public TransformTests() => Loop.Reset();

    /// <summary>
    /// Only the last case combines two turns and so fixes their order: (0, 1, 0) turned 90 about x
    /// is (0, 0, 1), and then 90 about y gives (1, 0, 0). The other way round it would end at (0,
    /// 0, 1).
    /// </summary>
    [Theory]
    [InlineData(0, 90, 0, 0, 0, 1, 1, 0, 0)]
    [InlineData(90, 0, 0, 0, 0, 1, 0, -1, 0)]
    [InlineData(0, 0, 90, 1, 0, 0, 0, 1, 0)]
    [InlineData(90, 90, 0, 0, 1, 0, 1, 0, 0)]
    public void Angles_turn_about_z_then_x_then_y(float x, float y, float z, float fromX, float fromY, float fromZ, float toX, float toY, float toZ)
    {
        var turned = Vector3.Transform(new Vector3(fromX, fromY, fromZ), Angles.ToRotation(new Vector3(x, y, z)));
        Assert.True(Vector3.Distance(turned, new Vector3(toX, toY, toZ)) < 1e-5, $"{turned}");
    }

    /// <summary>
    /// Angles must come back in the range they were set in: 350 has to return as 350, not as -10,
    /// though both are the same turn.
    /// </summary>
    [Theory]
    [InlineData(10, 20, 30)]
    [InlineData(350, 200, 5)]
    [InlineData(0, 0, 0)]
    [InlineData(45, 359, 180)]
    public void Angles_read_back_as_they_were_set(float x, float y, float z)
    {
        var back = Angles.FromRotation(Angles.ToRotation(new Vector3(x, y, z)));
        Assert.True(Vector3.Distance(back, new Vector3(x, y, z)) < 1e-2, $"{back}");
    }

    /// <summary>
    /// The direction to look in has no length here, and normalising it would fill the rotation with
    /// NaN.
    /// </summary>
    [Fact]
    public void Looking_at_its_own_place_turns_nothing_into_nonsense()
    {
        var eye = new SceneObject("Eye").Transform;
        eye.LookAt(eye.Position);
        Assert.Equal(Quaternion.Identity, eye.Rotation);
    }

    [Fact]
    public void A_new_parent_keeps_the_place_in_the_world_or_the_local_one()
    {
        var parent = new SceneObject("P");
        parent.Transform.LocalPosition = new Vector3(1, 2, 3);
        parent.Transform.LocalAngles = new Vector3(0, 90, 0);
        parent.Transform.LocalScale = new Vector3(2);
        var child = new SceneObject("C");
        child.Transform.Position = new Vector3(5, 5, 5);
        // By default the place in the world stays, so the local scale has to become 0.5 to make up
        // for the parent's 2.
        child.Transform.SetParent(parent.Transform);
        Assert.True(Vector3.Distance(child.Transform.Position, new Vector3(5, 5, 5)) < 1e-4);
        Assert.True(Vector3.Distance(child.Transform.WorldScale, Vector3.One) < 1e-4);
        child.Transform.SetParent(null);
        child.Transform.LocalPosition = Vector3.UnitZ;
        // Now the local values stay: (0, 0, 1) doubled is (0, 0, 2), turned 90 about y it is (2,
        // 0, 0), and moved by (1, 2, 3) it is (3, 2, 3).
        child.Transform.SetParent(parent.Transform, keepWorldPlace: false);
        Assert.True(Vector3.Distance(child.Transform.Position, new Vector3(3, 2, 3)) < 1e-4, $"{child.Transform.Position}");
    }

    [Fact]
    public void Rectangles_hang_on_their_anchors()
    {
        var canvas = new SceneObject("Canvas", rect: true).Rect;
        canvas.SizeDelta = new Vector2(1920, 1080);
        var child = new SceneObject("Child", canvas, rect: true).Rect;
        // The margins leave 1920 - 10 - 30 by 1080 - 20 - 40. The uneven margins shift the middle
        // by (10 - 30) / 2 and (20 - 40) / 2, which is -10 both ways.
        child.Stretch(left: 10, bottom: 20, right: 30, top: 40);
        Assert.Equal(new Vector2(1880, 1020), child.Size);
        Assert.Equal(new Vector3(-10, -10, 0), child.Position);
        child.AnchorMin = child.AnchorMax = child.Pivot = Vector2.One;
        child.SizeDelta = new Vector2(100, 50);
        // Counted from the canvas corner at (960, 540), which moves to (1000, 540) once the canvas
        // is 2000 wide. With the pivot in the same corner, the area reaches left and down from it.
        child.AnchoredPosition = new Vector2(-10, -10);
        Assert.Equal(new Vector3(950, 530, 0), child.Position);
        canvas.SizeDelta = new Vector2(2000, 1080);
        Assert.Equal(new Vector3(990, 530, 0), child.Position);
        Assert.Equal(new Area(-100, -50, 100, 50), child.Area);
    }
}
