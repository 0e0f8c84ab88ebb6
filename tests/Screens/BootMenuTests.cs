using System.Numerics;
using Tempolane.Engine;
using Vay;
using Xunit;

namespace Tempolane.Tests.Screens;

/// <summary>The developer's menu: its pages, and a song of its list all the way into its live.</summary>
public sealed class BootMenuTests : IDisposable
{
    private readonly string _folder = Directory.CreateTempSubdirectory("tempolane-").FullName;
    private readonly ScriptedDriver _player = new();

    private static Gpf.SceneBase? Scene => SceneSystem.Instance.Alive()?.CurrentMainScene;

    private static bool IsFree => GlobalCanvasManager.Instance is { InputGuard.IsActive: false, OverallGuard.IsGuarding: false } && TransitionManager.LastTransition == null;

    [Fact]
    public void Pages_open_and_close_and_a_song_of_the_list_comes_on() => Offscreen.Run((window, device) =>
    {
        window.SetSize(Offscreen.LargestWidth, Offscreen.LargestHeight);
        Canvas.ScreenSize = new Vector2(window.Width, window.Height);
        DataFolder.Path = _folder;
        try
        {
            Vay.Program.Prepare(window);
            BootMenuController.OpenAtStart();
            RunFrames.Until(_player, () => Scene is BootMenuController && IsFree, "the menu");
            var menu = (BootMenuController)Scene!;
            var top = menu.TopPage;
            _player.Back().Seconds(0.1);
            Assert.Equal((true, false), (top.IsActive, menu.BackButton.Object.IsActive));

            _player.Tap("Scenes").Seconds(0.1);
            Assert.Equal((false, true), (top.IsActive, menu.BackButton.Object.IsActive));
            Capture(device, "boot menu scenes");
            _player.Back().Seconds(0.1);
            Assert.Equal((true, false), (top.IsActive, menu.BackButton.Object.IsActive));

            _player.Tap("Songs").Seconds(0.1);
            Capture(device, "boot menu songs");
            var (id, song) = MasterManager.SongInfoMaster.Records.ElementAt(1);
            var row = menu.Object.GetAllInChildren<BootMenuListIndexItem>().ElementAt(1);
            Assert.Equal(MasterManager.GetText(song.TitleTextId), row.ItemName.Text);
            row.OnSelected();
            RunFrames.Until(_player, () => SceneSystem.Instance!.IsSubSceneExist(SceneKeyDef.Matching) && IsFree, "the choice of the difficulty");
            Assert.Equal((id, SceneKeyDef.MVModeStage), (VolatileContext.Instance.SelectedSongInfoId, Scene!.SceneKey));
            Capture(device, "boot menu live");
        }
        finally
        {
            Vay.Program.LeaveAsync();
            FreshGame.Start();
        }
    });

    public void Dispose()
    {
        DataFolder.Flush();
        Directory.Delete(_folder, recursive: true);
    }

    private static void Capture(GraphicsDevice device, string name) =>
        device.Capture(Path.Combine(Directory.GetParent(AssetFolder.Find())!.FullName, "TestResults", "road", name + ".png"));
}
