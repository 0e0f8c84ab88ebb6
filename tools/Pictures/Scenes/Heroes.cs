/*
 * Draws the heroes one at a time in several framings, plus five empty backdrops, and pairs each
 * canvas with its name. All is a lazy iterator, so a picture is drawn only when the caller asks
 * for the next pair. A costumed hero is simply the Hero that Costumes.Dress returns, sent through
 * the same private methods as the plain one.
 */
using Tempolane.Pictures.Figures;

namespace Tempolane.Pictures.Scenes;

/// <summary>The heroes on their own: portrait, face, standing picture, medal and room.</summary>
internal static class Heroes
{
    public static IEnumerable<(string Name, Canvas Picture)> All()
    {
        foreach (var hero in Hero.All)
        {
            var number = $"{hero.Id:00}";
            yield return ($"Hero_{number}", Portrait(hero));
            yield return ($"HeroFace_{number}", Face(hero));
            yield return ($"HeroStanding_{number}", Standing(hero));
            yield return ($"HeroStanding_{number}_L", Standing(hero));
            foreach (var costume in Costumes.Ids)
            {
                yield return ($"HeroCostume_{number}_{costume}", Outfit(Costumes.Dress(hero, costume)));
            }

            // The first id is skipped, so that costume gets an icon above but no portrait with a
            // suffix.
            foreach (var costume in Costumes.Ids.Skip(1))
            {
                yield return ($"Hero_{number}_{costume}", Portrait(Costumes.Dress(hero, costume)));
            }

            yield return ($"HeroMedal_{number}", Medal(hero));
        }

        for (var color = 1; color <= 5; color++)
        {
            var canvas = new Canvas(1280, 720);
            Backdrop.Draw(canvas, color, 3, color * 31);
            yield return ($"HeroBack_{color}", canvas);
        }
    }

    private static Canvas Portrait(Hero hero)
    {
        var canvas = new Canvas(480, 600);
        canvas.At(240, 236, 1.12, () => Figure.Draw(canvas, hero, Mood.Smile, Pose.Own));
        return canvas;
    }

    public static Canvas Face(Hero hero) => Round(hero, 110, 0.58);

    /// <summary>A costume's icon: far enough away to show the clothes.</summary>
    private static Canvas Outfit(Hero hero) => Round(hero, 66, 0.4);

    private static Canvas Round(Hero hero, double height, double scale)
    {
        var canvas = new Canvas(192, 192);
        var tone = Backdrop.Tones[hero.Color];
        // An arc that ends on its own start draws nothing, so this one stops 0.1 short and Z
        // closes it: a circle of radius 90 around 96, 96.
        canvas.Inside("M 96 6 A 90 90 0 1 1 95.9 6 Z", () =>
        {
            canvas.Fill(canvas.Fade(tone.Light, tone.Dark));
            canvas.At(96, height, scale, () => Figure.Draw(canvas, hero, Mood.Smile));
        });
        // Drawn last and 8 wide at radius 89, the ring spans 85 to 93 and so hides the clipped
        // edge at 90.
        canvas.Circle(96, 96, 89, "none", Tone.White, 8);
        return canvas;
    }

    private static Canvas Standing(Hero hero)
    {
        var canvas = new Canvas(720, 1080);
        canvas.Ellipse(360, 1030, 170, 26, Tone.Night, opacity: 0.35);
        canvas.At(360, 350, 1.45, () => Figure.Draw(canvas, hero, hero.Id % 2 == 0 ? Mood.Smile : Mood.Laugh, Pose.Own));
        return canvas;
    }

    private static Canvas Medal(Hero hero)
    {
        var canvas = new Canvas(160, 160);
        var tone = Backdrop.Tones[hero.Color];
        canvas.Path("M 52 8 L 108 8 L 96 60 L 64 60 Z", canvas.Fade(tone, tone.Dark));
        canvas.Path("M 74 8 L 86 8 L 84 60 L 76 60 Z", Tone.White, opacity: 0.8);
        // The disc covers the ribbon's lower end: its top is at 98 - 54 = 44, while the ribbon
        // stops at 60.
        canvas.Circle(80, 98, 54, canvas.Fade(Tone.Gold.Light, Tone.Gold.Dark));
        canvas.Inside("M 80 54 A 44 44 0 1 1 79.9 54 Z", () =>
        {
            canvas.Fill(tone.Mix(Tone.White, 0.3));
            canvas.At(80, 106, 0.34, () => Figure.Draw(canvas, hero, Mood.Smile));
        });
        return canvas;
    }
}
