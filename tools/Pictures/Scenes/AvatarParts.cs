using Tempolane.Pictures.Figures;

namespace Tempolane.Pictures.Scenes;

/// <summary>
/// The pieces from which players put their avatars together. Skin, hair and eyes are drawn in white and grey, to be tinted.
/// A piece keeps the coordinates of the whole figure in its view box; arms and legs count from shoulder and hip.
/// </summary>
internal static class AvatarParts
{
    private static readonly Tone Pale = new("#ffffff");
    private static readonly Hero Blank = new(0, "", 5, Pale, Pale, new Tone("#8a8fb0"), Pale, new Tone("#ffd25a"), HairStyle.Bob, Extra.None, Collar.Plain, Pale);

    private static readonly HairStyle[] Hairs =
    [
        HairStyle.Bob, HairStyle.Crop, HairStyle.SidePart, HairStyle.HighTail, HairStyle.Curls, HairStyle.Braids, HairStyle.Buns, HairStyle.Waves,
        HairStyle.Spikes, HairStyle.Straight, HairStyle.Mop, HairStyle.Topknot, HairStyle.Long, HairStyle.Messy, HairStyle.TwinTails, HairStyle.Swept,
    ];

    /// <summary>The letters of the faces that an avatar can make: neutral, smiling, happy, eager, dreamy.</summary>
    private static readonly (string Letter, Mood Mood)[] Moods = [("N", Mood.Smile), ("S", Mood.Wink), ("H", Mood.Laugh), ("G", Mood.Bold), ("D", Mood.Calm)];

    private static readonly (Collar Collar, string Main, string Accent)[] Tops =
    [
        (Collar.Happi, "#d9405f", "#ffd25a"), (Collar.Stripes, "#f4f0fa", "#3a62c9"), (Collar.Zip, "#ffc43d", "#e08a2a"), (Collar.Lapels, "#5a3a8f", "#ff9ad5"),
        (Collar.Hood, "#4a6b9a", "#ff8a6b"), (Collar.Sailor, "#f4f6ff", "#2f6fb5"), (Collar.Lapels, "#8a6b4a", "#5fc26b"), (Collar.Cape, "#3a2f7a", "#c9a8ff"),
        (Collar.Overalls, "#ff9a7a", "#ffe9b8"), (Collar.Zip, "#4f7a4a", "#e0a040"), (Collar.Ruffle, "#b04a8f", "#ffc0dc"), (Collar.Plain, "#eef0fa", "#9aa3c7"),
        (Collar.Knit, "#c9503f", "#ffe0b0"), (Collar.Zip, "#2f3f7a", "#ffffff"), (Collar.Cape, "#d98a3d", "#7a2f4a"), (Collar.Lapels, "#241f3f", "#ffd25a"),
    ];

    private static readonly Legwear[] Bottoms =
    [
        new(new("#5a6b9a"), new("#e0603f"), 92, 22), new(new("#3a4a8a"), new("#5a3a2f"), 0, 0, 62), new(new("#d98a4a"), new("#f4f0fa"), 46, 26), new(new("#7a4a9a"), new("#3a2f5a"), 0, 0, 118, true),
        new(new("#3f62a5"), new("#f4f0fa"), 128, 20, 0, true), new(new("#3a2f4f"), new("#8a4a5f"), 128, 17, 26), new(new("#4f8a7a"), new("#e8b25a"), 78, 32), new(new("#4a5a6b"), new("#ffc43d"), 128, 18),
        new(new("#6b6f8a"), new("#ff7a6b"), 128, 21, 0, true), new(new("#3a3560"), new("#b8845a"), 128, 20), new(new("#a53f3f"), new("#2a2440"), 0, 0, 66, true), new(new("#8f5ac9"), new("#ffd25a"), 132, 34),
        new(new("#8a7a5a"), new("#4a3a2f"), 128, 23, 0, true), new(new("#ffb0d0"), new("#ffffff"), 128, 16, 40, true), new(new("#e0b04a"), new("#7a3a5f"), 120, 36), new(new("#241f3f"), new("#1b1440"), 128, 19),
    ];

    public static IEnumerable<(string Name, Canvas Picture)> All() => [.. Skin(), .. Faces(), .. Hair(), .. Clothes(), .. Items()];

    private static IEnumerable<(string, Canvas)> Skin()
    {
        yield return Piece("AvSkin_Head", -110, -120, 220, 232, canvas => Face.Head(canvas, Blank));
        yield return Piece("AvSkin_Neck", -32, 84, 64, 72, canvas => Outfit.Neck(canvas, Pale));
        yield return Piece("AvSkin_Hand", 32, 92, 40, 40, canvas => Outfit.Hand(canvas, Pale));
    }

    private static IEnumerable<(string, Canvas)> Faces()
    {
        for (var i = 1; i <= 16; i++)
        {
            var look = Blank with { Hair = new Tone("#4a3a5a"), Eyes = Tint(i) };
            foreach (var (letter, mood) in Moods)
                yield return Piece($"AvFace_{i:00}_{letter}", -90, -30, 180, 130, canvas => canvas.At(0, (i % 4 - 1.5) * 2, 1, () => Face.Features(canvas, look, mood)));
            yield return Icon($"AvFace_{i:00}_Icon", 0.56, 0, 10, canvas =>
            {
                Face.Head(canvas, look with { Skin = new Tone("#ffe0cc") });
                Face.Features(canvas, look, Mood.Smile);
            });
        }
    }

    private static IEnumerable<(string, Canvas)> Hair()
    {
        for (var i = 1; i <= Hairs.Length; i++)
        {
            var look = Blank with { Style = Hairs[i - 1], Streak = Pale };
            yield return Piece($"AvHair_{i:00}_Back", -210, -220, 420, 540, canvas => Figures.Hair.Behind(canvas, look));
            yield return Piece($"AvHair_{i:00}_Front", -130, -200, 260, 300, canvas => Figures.Hair.Front(canvas, look));
            var colored = look with { Hair = new Tone("#8a5ac9"), Streak = new Tone("#b08aea"), Skin = new Tone("#ffe0cc") };
            yield return Icon($"AvHair_{i:00}_Icon", 0.44, 0, -18, canvas =>
            {
                Figures.Hair.Behind(canvas, colored);
                Face.Head(canvas, colored);
                Figures.Hair.Front(canvas, colored);
            });
        }
    }

    private static IEnumerable<(string, Canvas)> Clothes()
    {
        for (var i = 1; i <= Tops.Length; i++)
        {
            var (collar, main, accent) = Tops[i - 1];
            var look = Blank with { Collar = collar, Outfit = new Tone(main), Accent = new Tone(accent), Hair = new Tone(accent), Eyes = new Tone("#ff7a6b") };
            yield return Piece($"AvTops_{i:00}_Body", -130, 116, 260, 190, canvas => Outfit.Body(canvas, look));
            yield return Piece($"AvTops_{i:00}_Arm", -14, -20, 92, 138, canvas => Outfit.Sleeve(canvas, look));
            yield return Icon($"AvTops_{i:00}_Icon", 0.62, 0, 212, canvas =>
            {
                canvas.At(52, 150, 1, () => Outfit.Sleeve(canvas, look));
                canvas.At(-52, 150, 1, () => Outfit.Sleeve(canvas, look), flip: true);
                Outfit.Body(canvas, look);
            });
        }

        for (var i = 1; i <= Bottoms.Length; i++)
        {
            var legwear = Bottoms[i - 1];
            yield return Piece($"AvBottoms_{i:00}_Leg", -42, -4, 92, 186, canvas => legwear.Leg(canvas, new Tone("#f4e4dc")));
            yield return Piece($"AvBottoms_{i:00}_Hip", -112, 264, 224, 150, legwear.Hip);
            yield return Icon($"AvBottoms_{i:00}_Icon", 0.58, 0, 374, canvas =>
            {
                canvas.At(34, 294, 1, () => legwear.Leg(canvas, new Tone("#f4e4dc")));
                canvas.At(-34, 294, 1, () => legwear.Leg(canvas, new Tone("#f4e4dc")), flip: true);
                legwear.Hip(canvas);
            });
        }
    }

    private static IEnumerable<(string, Canvas)> Items()
    {
        var gold = Tone.Gold;
        Action<Canvas>[] draw =
        [
            canvas => canvas.Path("M -64 -70 L -74 -150 L -38 -116 L 0 -166 L 38 -116 L 74 -150 L 64 -70 C 30 -88 -30 -88 -64 -70 Z", canvas.Fade(gold.Light, gold.Dark), Tone.White, 5),
            canvas => Extras.Draw(canvas, Blank with { Extra = Extra.Headphones, Accent = new Tone("#ff7a9a") }),
            canvas => canvas.Path("M 0 70 L -76 -20 C -60 -84 60 -84 76 -20 Z", canvas.Fade(new Tone("#ff9a7a"), new Tone("#d9405f")), Tone.White, 5),
            canvas =>
            {
                canvas.Line("M 0 70 L 0 -30", Tone.Ink, 7);
                Shapes.Star(canvas, 0, -44, 52, gold, 9, 0.35);
                Shapes.Star(canvas, 0, -44, 24, Tone.White, 7, 0.4);
            },
            canvas => canvas.Path("M 0 40 C -40 -70 -180 -90 -190 -10 C -180 50 -90 90 0 60 C 90 90 180 50 190 -10 C 180 -90 40 -70 0 40 Z", canvas.Fade(Tone.White, new Tone("#c9b8ff")), new Tone("#a98cf0"), 5),
            canvas =>
            {
                canvas.Line("M -60 140 L 60 -140 L 110 -120", Tone.Ink, 9);
                Shapes.Lantern(canvas, 110, -40, 70, new Tone("#ff8a5a"));
            },
            canvas =>
            {
                canvas.Path("M -90 40 C -100 -30 -30 -60 20 -46 C 80 -40 104 0 92 40 Z", canvas.Fade(new Tone("#8a8fb0"), new Tone("#4f5478")));
                canvas.Circle(-62, 8, 33, new Tone("#8a8fb0"));
                canvas.Path("M -92 -6 L -92 -40 L -68 -22 Z M -34 -8 L -32 -40 L -56 -23 Z", new Tone("#6b7095"));
                canvas.Line("M -80 8 Q -73 14 -66 8 M -56 8 Q -49 14 -42 8", Tone.Ink, 4);
                canvas.Line("M 88 34 C 130 30 120 -10 96 0", new Tone("#6b7095"), 15);
            },
            canvas =>
            {
                canvas.Box(-50, -70, 100, 120, 14, canvas.Fade(new Tone("#4a3a8a"), Tone.Night), Tone.White, 5);
                canvas.Circle(0, 10, 31, new Tone("#8a7fb8"), Tone.White, 5);
                canvas.Circle(0, 10, 12, Tone.Night);
                canvas.Circle(0, -42, 13, gold);
            },
        ];
        for (var i = 1; i <= draw.Length; i++)
        {
            var item = draw[i - 1];
            yield return Piece($"AvItem_{i:00}", -200, -200, 400, 400, item);
            yield return Icon($"AvItem_{i:00}_Icon", i is 2 or 5 or 6 ? 0.34 : 0.52, 0, i is 1 ? -112 : 0, item);
        }
    }

    private static Tone Tint(int number) => Tone.Ink.Mix(Pale, 0.3 + number % 5 * 0.06);

    private static (string, Canvas) Piece(string name, int left, int top, int width, int height, Action<Canvas> draw)
    {
        var canvas = new Canvas(width, height, left, top);
        draw(canvas);
        return (name, canvas);
    }

    /// <summary>Shows what lies around a point of the figure.</summary>
    private static (string, Canvas) Icon(string name, double scale, double x, double y, Action<Canvas> draw)
    {
        var canvas = new Canvas(128, 128);
        canvas.At(64 - x * scale, 64 - y * scale, scale, () => draw(canvas));
        return (name, canvas);
    }
}
