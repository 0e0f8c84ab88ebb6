/*
 * Walks once through the whole gallery scene with a scripted player: buttons, text entry, a
 * choice, a long list and a dialog. The steps build on one another, so the coin count from the
 * start is checked again near the end, and pictures are saved along the way.
 */
using System.Numerics;
using Tempolane.Engine;
using Vay;
using Xunit;

namespace Tempolane.Tests.Ui;

/// <summary>A player tries everything in the gallery; the pictures lie beside the test program.</summary>
public class GalleryTests
{
    [Fact]
    public void Everything_in_the_gallery_answers() => Offscreen.Run((window, device) =>
    {
        Canvas.ScreenSize = new Vector2(window.Width, window.Height);
        GameFiles.Add();
        var scene = ScenePreview.Open("Gallery")!;
        var player = new ScriptedDriver().Frames(3);

        player.Tap("Start").Seconds(0.5).Tap("Start").Tap("Like").Tap("Locked").Seconds(0.5);
        Assert.Equal("3", Text("Coins/Count"));
        player.Tap("YourName").Type("Mio <b>").Seconds(0.2);
        // What the player typed stands inside noparse, so its b tag is shown as text and does not
        // make the rest bold.
        Assert.Equal("Welcome, <color=Gold><noparse>Mio <b></noparse></color>!", Text("Greeting"));
        device.Save("gallery writing");

        player.Tap("Stage").Seconds(0.2);
        device.Save("gallery choosing");
        // Picks an entry of the opened list by its place. In a window of 1920 x 1080 this becomes
        // (1600, 535), as the driver counts y from below.
        player.Tap(At(1600, 545)).Frames(2);
        Assert.Equal("Rooftop stage", Text("Caption"));

        var list = scene.Find<ListScroller>()!;
        player.Tap("New").Frames(2);
        Assert.Equal(143, list.NumberOfCells);
        player.Drag(At(900, 900), At(900, 300), 0.15).Seconds(0.1);
        device.Save("gallery scrolling");

        player.Tap("Practice").Seconds(0.5);
        device.Save("gallery dialog");
        // With the dialog open, a tap at this place must not get through to what lies behind it,
        // so the coins stay at 3.
        player.Tap(At(340, 296));
        Assert.Equal("3", Text("Coins/Count"));
        player.Tap("Go").Seconds(0.3);
        Assert.False(scene.FindObject("Dialog")!.IsActive);

        // Places as the scene file counts them, from the upper left corner of 1920 x 1080.
        Vector2 At(float x, float y) => new(x * window.Width / 1920, (1080 - y) * window.Height / 1080);

        string Text(string path)
        {
            // Only the first slash splits, so the rest is passed on as one path beneath the object
            // found first.
            var names = path.Split('/', 2);
            var found = scene.FindObject(names[0])!;
            return (names.Length == 1 ? found : found.Find(names[1])!).Get<RichText>()!.Text;
        }
    });
}
