using System.Globalization;
using SkiaSharp;
using Tempolane.Engine;
using Tempolane.Songs.Shows;
using Vay;

namespace Tempolane.Tests.Live;

/// <summary>Draws small pictures of every shot of the 3D lives, second vocals included. Each class below takes a part of the songs, so that all shards share the work.</summary>
public abstract class ShotPictures(int part) : ScreenFixture
{
    private const int Parts = 8, Width = 256, Height = 144;

    /// <summary>Above the lane and below the score: what the stage alone fills.</summary>
    private const float Top = 0.3f, Bottom = 0.7f;

    /// <summary>The light of the shipped shots lies between 0.15 and 0.7, their contrast above 0.08.</summary>
    private const double Plain = 0.05, White = 0.75;

    /// <summary>Seconds into a shot.</summary>
    private const double FirstLook = 0.05;

    [Fact]
    public void Every_shot_shows_more_than_a_plain_or_white_picture()
    {
        var faults = new List<string>();
        foreach (var version in ShowViewTests.Shows().Select(row => row.Data).Where((_, index) => index % Parts == part))
        {
            string[] numbers = [.. version.Split('_'), $"{SongSoundMaster.DefaultVocalIndex}"];
            ShowTests.Enter(int.Parse(numbers[0], CultureInfo.InvariantCulture), () => ConfigDataModel.Get().GraphicLevel = 0, vocal: int.Parse(numbers[1], CultureInfo.InvariantCulture));
            Draw(device =>
            {
                var usual = Canvas.ScreenSize;
                GameWindow.Current!.SetSize(Width, Height);
                Canvas.ScreenSize = new(Width, Height);
                foreach (var shot in ShowCommands.Read(version).Cues("shots"))
                {
                    // A song may rise from the dark, but no later shot.
                    var middle = (shot.Start + shot.End) / 2;
                    foreach (var second in shot.Start > 0 ? [shot.Start + FirstLook, middle] : new[] { middle })
                    {
                        FrameDrawing.IsSuspended = true;
                        ShowTests.PlayTo((float)second);
                        FrameDrawing.IsSuspended = false;
                        device.BeginFrame();
                        FrameDrawing.Draw();
                        using var picture = device.Pixels();
                        var (light, contrast) = Look(picture);
                        if (contrast < Plain || light > White)
                        {
                            device.Save($"shot-{version}-{second:0}");
                            faults.Add($"{version} {shot.Section.Music.Name}, {shot.Word} at {second:0.0} s: light {light:0.00}, contrast {contrast:0.00}");
                        }
                    }
                }

                Canvas.ScreenSize = usual;
            });
        }

        Assert.Empty(faults);
    }

    /// <summary>How light the picture is on average, and how much its pixels differ from that.</summary>
    private static (double Light, double Contrast) Look(SKBitmap picture)
    {
        var (first, last) = ((int)(picture.Height * Top), (int)(picture.Height * Bottom));
        var lights = Enumerable.Range(first, last - first).SelectMany(y => Enumerable.Range(0, picture.Width).Select(x => picture.GetPixel(x, y)))
            .Select(pixel => (pixel.Red + pixel.Green + pixel.Blue) / 765.0).ToList();
        var mean = lights.Average();
        return (mean, Math.Sqrt(lights.Average(light => (light - mean) * (light - mean))));
    }
}

public sealed class ShotPictures1Tests() : ShotPictures(0);

public sealed class ShotPictures2Tests() : ShotPictures(1);

public sealed class ShotPictures3Tests() : ShotPictures(2);

public sealed class ShotPictures4Tests() : ShotPictures(3);

public sealed class ShotPictures5Tests() : ShotPictures(4);

public sealed class ShotPictures6Tests() : ShotPictures(5);

public sealed class ShotPictures7Tests() : ShotPictures(6);

public sealed class ShotPictures8Tests() : ShotPictures(7);
