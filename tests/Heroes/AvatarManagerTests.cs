/*
 * Tests the manager that gives each avatar a place, a camera and a render texture of its own. It
 * keeps two rows, one sized by SetAvatarNum and one for the UI that grows by one per call, and
 * clearing the UI row must leave the other alone. The second test watches when an avatar's camera
 * is on, since it should draw only after a change or during an animation.
 */
using Tempolane.Engine;
using Tempolane.Tests.Models;
using Vay;
using Vay.ZRNAvatar;
using Xunit;

namespace Tempolane.Tests.Heroes;

public sealed class AvatarManagerTests : ModelsFixture
{
    [Fact]
    public void Rows_grow_and_shrink_at_their_ends()
    {
        var manager = ZRNAvatarManager.Instance;
        // Switched off before any avatar exists, and still the camera of a place made afterwards
        // must be off.
        manager.SetAvatarRenderingEnable(false);
        manager.SetAvatarNum(5);
        var second = manager.GetAvatarController(1)!;
        Assert.Equal(new(20, -500, 0), second.Transform.Parent!.Position);
        Assert.False(second.Transform.Parent!.Object.GetInChildren<Camera>()!.Enabled);
        manager.SetAvatarNum(2);
        // Shrinking from five to two cuts from the end: place 1 keeps the same controller, and
        // place 2 has no texture any more.
        Assert.Equal((2, second), (manager.AvatarCount, manager.GetAvatarController(1)));
        Assert.Null(manager.GetRenderTexture(2));
        Assert.Equal((512, 512), (manager.GetRenderTexture(0)!.Width, manager.GetRenderTexture(0)!.Height));

        Assert.Equal((0, 1), (manager.AddAvatarObjectForUI(), manager.AddAvatarObjectForUI()));
        manager.ClearAvatarObjectsForUI();
        // After clearing, the UI row starts again with index 0 at X 0, and the two avatars of the
        // other row are still there.
        Assert.Equal((0, 0, 0), (manager.AddAvatarObjectForUI(), manager.GetAvatarControllerForUI(0)!.Transform.Parent!.LocalPosition.X, manager.AvatarCount - 2));
        manager.ClearAllAvatarObjects();
        Assert.Equal((0, 0), (manager.AvatarCount, manager.AvatarCountForUI));
    }

    [Fact]
    public void Who_stands_still_is_drawn_once_a_change()
    {
        var manager = ZRNAvatarManager.Instance;
        var avatar = manager.GetAvatarControllerForUI(manager.AddAvatarObjectForUI())!;
        var camera = avatar.Transform.Parent!.Object.GetInChildren<Camera>()!;
        Assert.Equal([true, false, false], Draw());
        avatar.SetContext(AvatarContext.GetDummy(3), loadFromPool: true);
        Assert.Equal([true, false, false], Draw());

        // What changes while the camera is off is still to be drawn afterwards.
        avatar.SetActiveAvatarCamera(false);
        avatar.SetHairColorId(5);
        // The answer is ignored; the three frames let time pass between the change and the camera
        // coming back on.
        Draw();
        avatar.SetActiveAvatarCamera(true);
        Assert.Equal([true, false, false], Draw());
        avatar.StartAnim(AnimationType.Anim1, isKeep: true);
        Assert.Equal([true, true, true], Draw());

        // Runs three frames and notes after each whether the camera was on. [true, false, false]
        // means drawn once and then at rest.
        bool[] Draw() => [.. Enumerable.Range(0, 3).Select(_ =>
        {
            Loop.Current.RunFrame(0.01);
            return camera.IsActiveAndEnabled;
        })];
    }
}
