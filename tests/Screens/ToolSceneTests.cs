/*
 * Opens the tool scenes one by one and works their controls as a user would: the model viewer, the
 * installers, the download scene and the avatar scene. Most tests tap a control and compare a
 * text, the visible objects or the scene on top, and some keep a picture. Two tests use the viewer
 * only as a place to attach helper components to, and the last one needs no scene.
 */
using Tempolane.Engine;
using Vay;
using Xunit;

namespace Tempolane.Tests.Screens;

/// <summary>The model viewer and the scenes that try one service.</summary>
public sealed class ToolSceneTests : ScreenFixture
{
    [Fact]
    public void The_viewer_steps_through_cameras_and_remembers_its_folder()
    {
        Open<MDLChecker>("ModelViewer");
        var cameras = Find<CameraController>("Screen");
        Tap("BoundsToggle");
        Tap("ModelChoice");
        Seconds(0.3);
        TapText("HeroModel_02_1");
        Assert.NotNull(Find<Transform>("Screen").Object.Scene!.FindObject("HeroModel_02_1"));
        // Camera 6 is the last, so one step further has to wrap round to 0.
        cameras.ChangeCamera(6);
        Tap("NextCamera");
        Assert.Equal(0, cameras.GetCount());
        Picture("DevModelViewer");
        Tap("ModeButton");
        Assert.Equal("▼GameMode:OutGame", Text("ModeButton/Label"));
        Type("ShotPath", "shots");
        Tap("NextCamera");
        // Writing goes on beside the frames, so wait until the data folder is idle before reading
        // the file.
        Finish(DataFolder.WhenIdle());
        Assert.Equal("shots", File.ReadAllText(DataFolder.Path + "/Graphics/CHA/pathSaveText.txt"));
        Back();
        Assert.IsType<BootMenuController>(MainScene);
    }

    [Fact]
    public void Model_helpers_follow_a_bone_and_the_first_full_blend_shape()
    {
        var scene = Open<MDLChecker>("ModelViewer").Object.Scene!;
        var hero = scene.Find<CharacterControllerBase>()!.Transform;
        var (head, face, material) = (hero.FindBelow("Head")!, hero.FindBelow("Face")!.Get<SkinnedMesh>()!, new Material("Unlit"));
        // The animator and the facial controller would go on driving the pose and the blend
        // shapes, so both are switched off to let the weights set below stand.
        hero.Get<Animator>()!.Enabled = hero.Get<CharaFacialController>()!.Enabled = false;
        var helper = new SceneObject("Helper", hero);
        helper.Add(new EyeConstraint { Source = head });
        helper.Add(new BlendShapePartsSupport
        {
            mesh = face,
            material = material,
            displayParts = [new() { BlendShapeName = "blend.fc_smile02_Eyebrow", PartsNum = 3 }, new() { BlendShapeName = "blend.fc_smile02_Mouth", PartsNum = 7 }],
        });
        Seconds(0.1);
        // While neither listed shape is at full weight the material holds 48, and the helper lies
        // within 0.01 of the head bone.
        Assert.Equal((48f, true), (material.GetFloat("_PartsNum"), (helper.Transform.Position - head.Position).Length() < 0.01f));
        // The mouth is set first, but the eyebrow comes first in displayParts. The expected 3
        // shows that the order of the list decides, not the order of setting.
        face.SetWeight(face.FindShape("blend.fc_smile02_Mouth"), 100);
        face.SetWeight(face.FindShape("blend.fc_smile02_Eyebrow"), 100);
        Seconds(0.1);
        Assert.Equal(3, material.GetFloat("_PartsNum"));
    }

    [Fact]
    public void A_drop_down_list_can_be_kept_in_the_order_of_its_canvas()
    {
        Open<MDLChecker>("ModelViewer");
        Tap("LightChoice");
        var list = Find<Canvas>("Dropdown List");
        list.Object.Add<DropdownSortOrder>();
        // The component needs a frame to act on the canvas of the open list.
        Seconds(0.1);
        Assert.False(list.OverrideSorting);
    }

    [Theory]
    [InlineData("InstallerTest", "Install", "Status: Ready")]
    [InlineData("InstallerTest", "InstallMissing", "Status: Error")]
    [InlineData("FileInstallerTest", "Install", "Status: Ready")]
    public void An_install_ends_ready_or_with_its_error(string scene, string button, string status)
    {
        // Both scenes share the base class, so one test can open either and read the same status
        // text.
        Open<InstallerSceneBase>(scene);
        Assert.Equal("Status: Idle", Text("StatusText"));
        Tap(button);
        // The installation takes an unknown number of frames. Waiting for the exact text also
        // fails a run that ends in the other state.
        Until(() => Text("StatusText") == status, status);
        Picture($"Dev{scene}{button}");
        Tap("Play");
    }

    [Fact]
    public void The_download_scene_shows_a_size_and_opens_the_next_scene()
    {
        Open<RemoteLoadingTestController>("RemoteLoadingTest");
        Tap("Download");
        // Nothing remains to be fetched in the test, so the size to wait for is 0.
        Until(() => Text("TotalSize") == "Total: 0", "the size");
        Picture("DevDownload");
        Tap("Next");
        Assert.Equal("RemoteLoadingLoadScene", TopScene);
    }

    [Fact]
    public void The_avatar_shows_only_the_chosen_face()
    {
        Open<AvatarTestSandBox>("AvatarTestSandBox");
        Tap("ShowH");
        Picture("DevAvatarColours");
        // Both faces are checked, since showing one without hiding the other would also be wrong.
        Assert.Equal((false, true), (IsShown("FaceN"), IsShown("FaceH")));
    }

    [Fact]
    public void A_destroyed_dummy_asset_is_no_longer_registered()
    {
        var asset = Vay.Sandbox.Ingame.DummyHomeDataAsset.UseAsset = new();
        // Shows that the asset was registered, so that the null below can only come from Destroy.
        // Destroying it also keeps the static property from leaking into other tests.
        Assert.Same(asset, Vay.Sandbox.Ingame.DummyHomeDataAsset.UseAsset);
        asset.Destroy();
        Assert.Null(Vay.Sandbox.Ingame.DummyHomeDataAsset.UseAsset);
    }
}
