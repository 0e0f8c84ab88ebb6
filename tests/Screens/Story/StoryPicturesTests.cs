/*
 * Checks StoryPictures, which shows backgrounds by number, shakes the ground and places a still
 * picture. The constructor puts two image objects on a canvas and registers two small sprites by
 * name, so a name beyond these has no picture. The overloads of Frames either run until a task
 * ends or run a fixed number of frames of 0.1 seconds.
 */
using System.Numerics;
using Tempolane.Engine;
using Vay;
using Xunit;

namespace Tempolane.Tests.Screens;

public sealed class StoryPicturesTests
{
    private readonly UIImage _background;
    private readonly UIImage _still;
    private readonly StoryPictures _pictures;

    public StoryPicturesTests()
    {
        FreshGame.Start();
        var canvas = new SceneObject("Canvas", null, rect: true);
        canvas.Add<Canvas>();
        _background = new SceneObject("Background", canvas.Transform, rect: true).Add<UIImage>();
        _still = new SceneObject("Still", canvas.Transform, rect: true).Add<UIImage>();
        _pictures = new StoryPictures(_background, _still);
        foreach (var name in (string[])["Sea", "Hill"])
        {
            Assets.Put(name, new Sprite(name, Texture.FromColor(name, Color.White)));
        }
    }

    [Fact]
    public void A_background_is_shown_by_its_number()
    {
        // The numbers are neither in order nor without gaps, so a picture found by its position
        // instead of its number would be the wrong one.
        RunFrames.UntilEnded(Task.WhenAll(_pictures.PrepareBackgroundAsync(4, "Sea"), _pictures.PrepareBackgroundAsync(2, "Hill"), _pictures.PrepareBackgroundAsync(3, "")));
        _pictures.ShowBackground(4);
        Assert.Equal("Sea", _background.Sprite?.Name);
        _pictures.ShowBackground(3);
        Assert.Null(_background.Sprite);
        Assert.Equal("the background 0 was not prepared", Assert.Throws<KeyNotFoundException>(() => _pictures.ShowBackground(0)).Message);

        _pictures.ShowBackground(2);
        _pictures.Release();
        Assert.Null(_background.Sprite);
        // Releasing clears the image and also forgets the numbers, so 2 has to be prepared again.
        Assert.Throws<KeyNotFoundException>(() => _pictures.ShowBackground(2));
    }

    [Fact]
    public void The_ground_returns_to_its_place_however_often_it_shakes()
    {
        // Taken before the first shake, as the place to which all of them must return.
        var place = _background.Transform.LocalPosition;
        for (var i = 0; i < 3; i++)
        {
            // Each new shake starts while the ground is still displaced by the last one. If it
            // took that position as its origin, the ground would drift and not end at its old
            // place.
            _pictures.ShakeBackground(20, CancellationToken.None);
            Frames(3);
            Assert.NotEqual(place, _background.Transform.LocalPosition);
        }

        // Twenty frames make two seconds, enough for the last shake to end.
        Frames(20);
        Assert.Equal(place, _background.Transform.LocalPosition);
    }

    [Fact]
    public void A_still_picture_gets_its_place_once_it_is_there()
    {
        // The task ends even though there is no such picture, and the image keeps its old place.
        Frames(_pictures.ShowStillAsync("Missing", new Vector2(9, 9), new Vector2(9, 9), CancellationToken.None));
        Assert.NotEqual(new Vector2(9, 9), _still.Rect.AnchoredPosition);
        // Makes the image transparent, so that the alpha of 1 below must come from showing the
        // picture.
        _still.Color = Color.Clear;
        Frames(_pictures.ShowStillAsync("Sea", new Vector2(30, -20), new Vector2(400, 300), CancellationToken.None));
        Assert.Equal(("Sea", 1f, new Vector2(30, -20), new Vector2(400, 300)), (_still.Sprite?.Name, _still.Alpha, _still.Rect.AnchoredPosition, _still.Rect.SizeDelta));
        _pictures.HideStill();
        // Hiding works through the alpha.
        Assert.Equal(0, _still.Alpha);
    }

    private static void Frames(Task task) => RunFrames.UntilEnded(task);

    private static void Frames(int count)
    {
        for (var i = 0; i < count; i++)
        {
            Loop.Current.RunFrame(0.1);
        }
    }
}
