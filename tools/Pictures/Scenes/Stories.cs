/*
 * Makes the named pictures that the story screens use. All is an iterator: it creates a canvas,
 * lets Drawn run a drawing action on it at once, and yields the finished picture before it starts
 * the next. Grounds serves twice, for the full backgrounds and, through Banner, for the scenery
 * behind the heroes of a group. The names are built from keys, ids and design numbers, so a change
 * to those also changes what the pictures are called.
 */
using Tempolane.Pictures.Figures;

namespace Tempolane.Pictures.Scenes;

/// <summary>The pictures of the stories: backgrounds, banners, message windows, wipe masks and the icons of the log.</summary>
internal static class Stories
{
    private static readonly Tone Coral = new("#ff8a70");

    private static readonly Dictionary<string, Action<Canvas>> Grounds = new()
    {
        ["Street"] = canvas => StoryGrounds.Street(canvas, isLit: true),
        ["StreetDark"] = canvas => StoryGrounds.Street(canvas, isLit: false),
        ["Harbour"] = StoryGrounds.Harbour,
        ["Stage"] = StoryGrounds.Stage,
        ["Workshop"] = StoryGrounds.Workshop,
        ["Rooftop"] = StoryGrounds.Rooftop,
        ["Terrace"] = StoryGrounds.Terrace,
    };

    /// <summary>
    /// Ground has to be a key of Grounds, or Banner's lookup throws. Cast holds places in Hero.All
    /// counted from 1, so 9, 10 and 4 mean the entries 8, 9 and 3.
    /// </summary>
    private static readonly (int Group, string Ground, int[] Cast)[] Banners =
        [(1, "Workshop", [5, 6]), (2, "Harbour", [7, 8]), (3, "Stage", [9, 10, 4]), (101, "Harbour", [3]), (201, "Rooftop", [1, 2, 9])];

    public static IEnumerable<(string Name, Canvas Picture)> All()
    {
        foreach (var (name, draw) in Grounds)
        {
            yield return ($"Story{name}", Drawn(new Canvas(1280, 720, shown: 1.5), draw));
        }

        foreach (var (group, ground, cast) in Banners)
        {
            yield return ($"StoryGroup_{group}", Drawn(new Canvas(800, 360), canvas => Banner(canvas, ground, cast)));
        }

        foreach (var hero in Hero.All)
        {
            // The id is padded to two digits, so 7 becomes 07. The icon for no speaker takes 00,
            // which leaves that number unfit for a hero.
            yield return ($"TEX_Story_HeroIcon_{hero.Id:00}_00", Heroes.Face(hero));
        }

        // The log asks for an icon for every entry, also where nobody speaks.
        yield return ("TEX_Story_HeroIcon_00_00", Drawn(new Canvas(192, 192), canvas => Shapes.Lantern(canvas, 96, 96, 60, Tone.Gold)));

        foreach (var (design, ground, trim) in new[] { (0, new Tone("#2b2066"), Tone.Gold), (1, new Tone("#f9f0dc"), new Tone("#5a44a8")) })
        {
            yield return ($"StoryWindow_{design}", Drawn(new Canvas(1560, 250), canvas =>
            {
                // The box keeps 2 units from the edge, because half of its stroke of 3 lies
                // outside it and would otherwise be cut off.
                canvas.Box(2, 2, 1556, 246, 44, canvas.Fade(ground, ground.Mix(Tone.Night, design == 0 ? 0.7 : 0.06), 90), trim, 3);
                canvas.Box(13, 13, 1534, 224, 34, "none", trim, 1.5, 0.3);
            }));
            yield return ($"StoryName_{design}", Drawn(new Canvas(340, 68), canvas => canvas.Box(0, 0, 340, 68, 34, canvas.Fade(trim.Mix(Tone.White, 0.2), trim))));
            // The stroke has the tone of the fill, so it only makes the arrow fatter, by 4 units
            // on each side.
            yield return ($"StoryNext_{design}", Drawn(new Canvas(48, 48), canvas => canvas.Path("M 9 13 H 39 L 24 36 Z", design == 0 ? Coral : trim, design == 0 ? Coral : trim, 8)));
        }

        yield return ("StoryComet", Drawn(new Canvas(96, 256), PaperComet));
        yield return ("StoryTitle", Drawn(new Canvas(1400, 260), Title));

        // A wipe starts where its mask is black.
        foreach (var (name, angle) in new[] { ("Up", 270), ("Down", 90), ("Left", 180), ("Right", 0) })
        {
            // Opposite directions are 180 degrees apart, which swaps the black end and the white
            // end of the mask.
            yield return ($"StoryWipe_{name}", Drawn(new Canvas(256, 256), canvas => canvas.Fill(canvas.Fade(new("#000000"), new("#ffffff"), angle))));
        }
    }

    private static Canvas Drawn(Canvas canvas, Action<Canvas> draw)
    {
        draw(canvas);
        return canvas;
    }

    private static void Banner(Canvas canvas, string ground, int[] cast)
    {
        // At 0.625 the 1280 units fill the width of 800. The height becomes 450, of which the
        // banner shows the units from 32 to 608.
        canvas.At(0, -20, 0.625, () => Grounds[ground](canvas));
        for (var i = 0; i < cast.Length; i++)
        {
            // Places are centred on 0: three heroes get -1, 0 and 1, so x is 180, 400 and 620, and
            // two get 290 and 510. Dividing by 2.0 keeps the halves that whole numbers would lose.
            var place = i - (cast.Length - 1) / 2.0;
            var (hero, mood) = (Hero.All[cast[i] - 1], i % 2 == 0 ? Mood.Smile : Mood.Laugh);
            canvas.At(400 + place * 220, 170, 0.78, () => Figure.Draw(canvas, hero, mood));
        }
    }

    /// <summary>A folded page on its way up, with the gold that its tail was dipped into.</summary>
    public static void PaperComet(Canvas canvas)
    {
        // Both layers of the tail fade to nothing downwards and go first, so the page covers their
        // upper ends.
        canvas.Path("M 18 84 Q 30 180 48 254 Q 66 180 78 84 Z", canvas.Fade(Tone.Gold, new("#ff9a4c"), 90, 0.75, 0));
        canvas.Path("M 34 84 Q 40 150 48 210 Q 56 150 62 84 Z", canvas.Fade(new("#fff6d8"), Tone.Gold, 90, 0.95, 0));
        canvas.Path("M 48 6 L 8 100 L 40 88 Z M 48 6 L 88 100 L 56 88 Z", Tone.White);
        canvas.Path("M 48 6 L 40 88 L 48 108 Z", "#cfc4ee");
        canvas.Path("M 48 6 L 56 88 L 48 108 Z", "#a99bd6");
    }

    private static void Title(Canvas canvas)
    {
        // Both ends of the fade have opacity 0.92, so the tone changes but the panel stays evenly
        // see-through.
        canvas.Box(60, 20, 1280, 220, 110, canvas.Fade(new("#2b2066"), Tone.Night, 90, 0.92, 0.92), Tone.Gold, 3);
        canvas.Box(74, 34, 1252, 192, 96, "none", Tone.Gold, 1.5, 0.35);
        foreach (var x in (int[])[150, 1250])
        {
            Shapes.Lantern(canvas, x, 130, 50, Coral);
        }
    }
}
