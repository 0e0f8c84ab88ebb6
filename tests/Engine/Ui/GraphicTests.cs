/*
 * Draws a graphic on a stage of 40 by 40 and checks what can be seen of it by reading pixels back.
 * A test builds its scene with Add or the stage itself, Draw runs a frame and paints the canvas
 * onto a black bitmap, and the test then compares letters for sampled spots, or the brightest red,
 * with what it expects. Picture makes the textures from a function of the pixel's place, so no
 * image files are needed. The colour wash goes another way: it paints without the stage, and its
 * own output is sampled.
 */
using SkiaSharp;
using Tempolane.Engine;
using Xunit;

namespace Tempolane.Tests.Engine.Ui;

/// <summary>How graphics look, in a square of four by four spots.</summary>
public sealed class GraphicTests : IDisposable
{
    private const int SpotSize = 10;
    private const int Size = 4 * SpotSize;
    private readonly UiStage _stage = new(Size, Size);

    /// <summary>Quarters in red, green, blue and white, from the upper left to the lower right.</summary>
    private readonly Texture _quarters = Picture(Size, Size, (x, y) => (y < Size / 2, x < Size / 2) switch
    {
        (true, true) => SKColors.Red,
        (true, false) => SKColors.Lime,
        (false, true) => SKColors.Blue,
        _ => SKColors.White,
    });

    /// <summary>
    /// Opaque on the left and clear on the right, so a stencil made of it leaves only columns 0 and
    /// 1 of what lies behind.
    /// </summary>
    private readonly Texture _stencil = Picture(Size, Size, (x, _) => x < Size / 2 ? SKColors.White : SKColors.Transparent);

    public void Dispose()
    {
        // xUnit builds a new instance for each case and disposes it afterwards, so no case shares
        // these textures with another.
        _quarters.Dispose();
        _stencil.Dispose();
    }

    /// <summary>
    /// A look is four rows from the top, each with four letters from the left. The first text also
    /// chooses the scene, so a new case needs its own branch or words that the default branch looks
    /// for.
    /// </summary>
    [Theory]
    [InlineData("a picture", "rrgg rrgg bbww bbww")]
    [InlineData("a wide picture that keeps its shape", ".... rrgg bbww ....")]
    [InlineData("the lower left of a texture", "bbbb bbbb bbbb bbbb")]
    [InlineData("a picture that is a quarter full", "r... r... b... b...")]
    [InlineData("a picture in a smaller window", ".... .rg. .bw. ....")]
    [InlineData("a picture behind a stencil", "rr.. rr.. bb.. bb..")]
    [InlineData("the number 12", ".... .rg. .rg. ....")]
    [InlineData("a plate from red to blue", "rrrr mmmm mmmm bbbb")]
    [InlineData("a round plate", ".rr. rrrr rrrr .rr.")]
    [InlineData("a plate with a square lower end", ".rr. rrrr rrrr rrrr")]
    [InlineData("a button that is disabled", "wwww wwww wwww wwww")]
    [InlineData("a cover with a hole twice its target's size", "rrrr r..r r..r rrrr")]
    public void A_graphic_looks_as_described(string graphic, string look)
    {
        switch (graphic)
        {
            case "a picture":
                Add<Image>().Sprite = new Sprite("All", _quarters);
                break;
            case "a wide picture that keeps its shape":
                // The sprite is the middle band of the texture, 40 by 20, so it keeps that size in
                // the square and leaves rows 0 and 3 black.
                var wide = Add<Image>();
                (wide.Sprite, wide.KeepAspect) = (new Sprite("Wide", _quarters, new SKRect(0, Size / 4, Size, Size * 3 / 4)), true);
                break;
            case "the lower left of a texture":
                // Part counts in fractions from the lower left corner, while Picture counts rows
                // from the top: the part at (0, 0) is the blue quarter.
                var part = Add<RawImage>();
                (part.Texture, part.Part) = (_quarters, new Area(0, 0, 0.5f, 0.5f));
                break;
            case "a picture that is a quarter full":
                var gauge = Add<Image>();
                (gauge.Sprite, gauge.Kind, gauge.FillAmount) = (new Sprite("All", _quarters), ImageKind.Filled, 0.25f);
                break;
            case "a picture in a smaller window":
                var window = _stage.Add<Mask>("Window", SpotSize, SpotSize, Size / 2, Size / 2);
                // The place is relative to the window at (10, 10), so -10 puts the picture back
                // over the whole stage, and its middle 20 by 20 shows.
                _stage.Add<Image>("Picture", -SpotSize, -SpotSize, Size, Size, window.Object).Sprite = new Sprite("All", _quarters);
                break;
            case "a picture behind a stencil":
                var stencil = _stage.Add<Mask>("Stencil", 0, 0, Size, Size);
                stencil.Texture = _stencil;
                _stage.Add<Image>("Picture", 0, 0, Size, Size, stencil.Object).Sprite = new Sprite("All", _quarters);
                break;
            case "the number 12":
                var number = Add<PictureNumber>();
                // One pixel column per digit: 1 is red, 2 is green and the others are white, so a
                // wrong digit would show as "w".
                var digits = Picture(10, 2, (x, _) => x == 1 ? SKColors.Red : x == 2 ? SKColors.Lime : SKColors.White);
                (number.Sprite, number.Value, number.Advance) = (new Sprite("Digits", digits, ownsTexture: true), 12, 1);
                // At a height of 20, a digit of 1 by 2 pixels becomes 10 by 20, so "12" fills the
                // two middle spots of rows 1 and 2.
                number.Rect.SizeDelta = new(Size, Size / 2);
                number.Rect.AnchoredPosition = new(0, Size / 4);
                break;
            case "a cover with a hole twice its target's size":
                var cover = Add<ReverseMask>();
                (cover.Color, cover.Margin, cover.Radius) = (new Color(1, 0, 0), default, 0);
                // The target reaches from 15 to 25 both ways. Doubled about its centre that is 10
                // to 30, exactly the four middle spots.
                cover.PlaceOver(_stage.Add("Target", 15, 15, 10, 10).Rect, scale: 2);
                break;
            default:
                // A red plate, varied by words in the case's text. A radius of 20 makes a circle
                // of the square: even the corner sampled at (34, 34) lies about 20.5 from the
                // centre and stays black.
                var plate = Add<Plate>();
                (plate.Color, plate.Radius) = (new Color(1, 0, 0), graphic.Contains("round") || graphic.Contains("square") ? Size / 2 : 0);
                plate.Below = graphic.Contains("blue") ? new Color(0, 0, 1) : Color.Clear;
                plate.SquareBottom = graphic.Contains("square");
                if (graphic.Contains("button"))
                {
                    plate.Object.Add<Button>().Interactable = false;
                }

                break;
        }

        using var picture = Draw();
        Assert.Equal(look, string.Join(' ', Enumerable.Range(0, 4).Select(row =>
            string.Concat(Enumerable.Range(0, 4).Select(column => Letter(picture.GetPixel(column * SpotSize + 4, row * SpotSize + 4)))))));
    }

    [Theory]
    [InlineData(1, 1, true)]
    [InlineData(0.2f, 1, false)]
    [InlineData(1, 0.2f, false)]
    public void Coloured_words_fade_with_their_text_and_by_the_letter(float text, float letter, bool isBright)
    {
        // Either alpha alone has to dim the word: 255 * 0.2 is 51, between 20 and 80. Taking the
        // brightest pixel makes the letter's place and soft edges irrelevant.
        var words = Add<RichText>();
        (words.Text, words.Size, words.Alpha) = ("<color=#FF0000>M</color>", Size, text);
        if (letter < 1)
        {
            words.SetCharacterAlpha(0, letter);
        }

        using var picture = Draw();
        Assert.InRange(picture.Pixels.Max(pixel => pixel.Red), isBright ? 200 : 20, isBright ? 255 : 80);
    }

    [Fact]
    public void A_ground_melts_from_the_colours_that_are_shown()
    {
        using var wash = new ColorWash();
        // The operands run from left to right on one wash, so each picture starts from what was
        // shown before: the first blue one goes from red through a mix to blue, and the second is
        // blue at step 0 already.
        Assert.Equal("rrmbb", string.Concat(Show(SKColors.Red, 1) + Show(SKColors.Blue, 0, 0.5f, 1) + Show(SKColors.Blue, 0)));

        string Show(SKColor color, params float[] steps)
        {
            using var picture = new Sprite("Ground", Picture(16, 10, (_, _) => color), ownsTexture: true);
            wash.Take(picture);
            // Concat runs the lazy query before the method returns, while the picture is not yet
            // disposed.
            return string.Concat(steps.Select(step =>
            {
                using var ground = wash.Paint(step);
                using var pixels = SKBitmap.FromImage(ground.Texture.Image);
                return Letter(pixels.GetPixel(pixels.Width / 2, pixels.Height / 2));
            }));
        }
    }

    private static Texture Picture(int width, int height, Func<int, int, SKColor> color)
    {
        using var bitmap = new SKBitmap(width, height);
        // Pixels run row by row from the top: with a width of 40, index 85 is x 5 and y 2.
        bitmap.Pixels = [.. Enumerable.Range(0, width * height).Select(i => color(i % width, i / width))];
        return new Texture("Picture", SKImage.FromBitmap(bitmap));
    }

    /// <summary>The colour's name: a point for black, and "m" for red and blue together.</summary>
    private static char Letter(SKColor color)
    {
        // A channel counts when it exceeds half of the brightest one, so dimmed colours keep their
        // letter: red 163 with blue 92 gives "m", as both exceed 81. Below a brightest value of 32
        // it is black, and yellow or cyan gives "?".
        var half = Math.Max(Math.Max(color.Red, color.Green), color.Blue) / 2;
        return half < 16 ? '.' : (color.Red > half, color.Green > half, color.Blue > half) switch
        {
            (true, false, false) => 'r',
            (false, true, false) => 'g',
            (false, false, true) => 'b',
            (true, false, true) => 'm',
            (true, true, true) => 'w',
            _ => '?',
        };
    }

    private T Add<T>() where T : Graphic, new() => _stage.Add<T>("Graphic", 0, 0, Size, Size);

    private SKBitmap Draw()
    {
        // The frame has to come before the drawing, so that the scene just built is up to date.
        // The caller disposes the bitmap.
        _stage.Frame();
        var picture = new SKBitmap(Size, Size);
        picture.Erase(SKColors.Black);
        using var canvas = new SKCanvas(picture);
        ((ICanvasLayer)_stage.Canvas).Draw(canvas, Size, Size);
        return picture;
    }
}
