/*
 * Turns tables of hairstyles, tops and bottoms, together with the lists of faces and things, into
 * the parts and icons from which an avatar is put together. All returns parts, which carry their
 * own pictures and templates, while Pictures returns the bare body, the lights and the icons. A
 * part and its icon are tied only by a number taken from the position in the table or list,
 * counted from one. The looks for hair and tops are copies of one blank hero with a few properties
 * replaced.
 */
using Tempolane.Pictures.Figures;
using static Tempolane.Pictures.Scenes.AvatarWear;

namespace Tempolane.Pictures.Scenes;

/// <summary>The pieces from which players put their avatars together. Skin, hair and eyes are drawn in white and grey, to be tinted.</summary>
internal static class AvatarParts
{
    /// <summary>
    /// Must stay above Blank: static fields are set in the order of the text, and Blank reads this
    /// one.
    /// </summary>
    private static readonly Tone Pale = new("#ffffff");
    /// <summary>
    /// The hero that the other looks copy, so a value changed here reaches each look that doesn't
    /// replace it.
    /// </summary>
    private static readonly Hero Blank = new(0, "", 5, Pale, Pale, new Tone("#8a8fb0"), Pale, new Tone("#ffd25a"), HairStyle.Bob, Extra.None, Collar.Plain, Pale);

    /// <summary>
    /// The position gives the name: Bob is AvHair_01 and Swept AvHair_16. New styles belong at the
    /// end, or existing names would show other hair.
    /// </summary>
    private static readonly HairStyle[] Hairs =
    [
        HairStyle.Bob, HairStyle.Crop, HairStyle.SidePart, HairStyle.HighTail, HairStyle.Curls, HairStyle.Braids, HairStyle.Buns, HairStyle.Waves,
        HairStyle.Spikes, HairStyle.Straight, HairStyle.Mop, HairStyle.Topknot, HairStyle.Long, HairStyle.Messy, HairStyle.TwinTails, HairStyle.Swept,
    ];

    /// <summary>
    /// Numbered by position, like the hairstyles. The accent also serves as the hair colour in
    /// Dressed.
    /// </summary>
    private static readonly (Collar Collar, string Main, string Accent)[] Tops =
    [
        (Collar.Happi, "#d9405f", "#ffd25a"), (Collar.Stripes, "#f4f0fa", "#3a62c9"), (Collar.Zip, "#ffc43d", "#e08a2a"), (Collar.Lapels, "#5a3a8f", "#ff9ad5"),
        (Collar.Hood, "#4a6b9a", "#ff8a6b"), (Collar.Sailor, "#f4f6ff", "#2f6fb5"), (Collar.Lapels, "#8a6b4a", "#5fc26b"), (Collar.Cape, "#3a2f7a", "#c9a8ff"),
        (Collar.Overalls, "#ff9a7a", "#ffe9b8"), (Collar.Zip, "#4f7a4a", "#e0a040"), (Collar.Ruffle, "#b04a8f", "#ffc0dc"), (Collar.Plain, "#f4f2fb", "#ff8a70"),
        (Collar.Knit, "#c9503f", "#ffe0b0"), (Collar.Zip, "#2f3f7a", "#ffffff"), (Collar.Cape, "#d98a3d", "#7a2f4a"), (Collar.Lapels, "#241f3f", "#ffd25a"),
    ];

    /// <summary>
    /// After the two colours come length, hem and skirt. Rows with a skirt alone have 0 for length
    /// and hem, as the second, whose skirt is 62; others combine both, as the sixth with 128, 17
    /// and 26.
    /// </summary>
    private static readonly Legwear[] Bottoms =
    [
        new(new("#5a6b9a"), new("#e0603f"), 92, 22), new(new("#3a4a8a"), new("#5a3a2f"), 0, 0, 62), new(new("#d98a4a"), new("#f4f0fa"), 46, 26), new(new("#7a4a9a"), new("#3a2f5a"), 0, 0, 118, true),
        new(new("#3f62a5"), new("#f4f0fa"), 128, 20, 0, true), new(new("#3a2f4f"), new("#8a4a5f"), 128, 17, 26), new(new("#4f8a7a"), new("#e8b25a"), 78, 32), new(new("#4a5a6b"), new("#ffc43d"), 128, 18),
        new(new("#6b6f8a"), new("#ff7a6b"), 128, 21, 0, true), new(new("#443d7a"), new("#ff7a66"), 128, 20, 0, true), new(new("#a53f3f"), new("#2a2440"), 0, 0, 66, true), new(new("#8f5ac9"), new("#ffd25a"), 132, 34),
        new(new("#8a7a5a"), new("#4a3a2f"), 128, 23, 0, true), new(new("#ffb0d0"), new("#ffffff"), 128, 16, 40, true), new(new("#e0b04a"), new("#7a3a5f"), 120, 36), new(new("#241f3f"), new("#1b1440"), 128, 19),
    ];

    /// <summary>
    /// Colours the heads in the icons only; the worn body comes from Doll.
    /// </summary>
    private static readonly Tone Skin = new("#ffe0cc");

    /// <summary>The bare body and the icons.</summary>
    public static IEnumerable<(string Name, Canvas Picture)> Pictures() => [.. Body().Pictures, .. Lights(), .. FaceIcons(), .. HairIcons(), .. ClothesIcons(), .. ItemIcons()];

    /// <summary>Everything that can be worn.</summary>
    public static IEnumerable<AvatarPart> All() => [.. Faces(), .. Hair(), .. Clothes(), .. Items()];

    /// <summary>
    /// Only the pictures of this part are used, as it is not among those that All returns. Their
    /// names, AvSkin_Head to AvSkin_Leg, are the ones that BodyOf writes into the template of each
    /// face, so renaming a layer here breaks those references. One arm and one leg serve both
    /// sides.
    /// </summary>
    private static AvatarPart Body() => new AvatarPart("AvSkin", "Base")
        .Add("Head", "HeadBase", Doll.Head)
        .Add("Body", "BodyBase", Doll.Body)
        .Add("Arm", "FrontArmBase", Doll.Arm)
        .Add("Leg", "FrontLegBase", Doll.Leg);

    /// <summary>What shines behind an avatar that is excited, or in its fever.</summary>
    private static IEnumerable<(string, Canvas)> Lights()
    {
        // The origin is in the middle, and a radius of 126 leaves 2 units clear at the edge of the
        // 256 wide picture.
        var standby = new Canvas(256, 256, -128, -128);
        standby.Circle(0, 0, 126, standby.Glow(new Tone("#a58cff"), new Tone("#6a58c4"), 0.75));
        yield return ("AvLight_Standby", standby);

        var fever = new Canvas(256, 256, -128, -128);
        fever.Circle(0, 0, 126, fever.Glow(new Tone("#ffc45c"), new Tone("#ff6f5e"), 1));
        Shapes.Star(fever, 0, 0, 124, fever.Glow(new Tone("#fff3c4"), new Tone("#ffb84d"), 1, 0.35), 12, 0.52);
        Shapes.Star(fever, 0, 0, 92, fever.Glow(new Tone("#fffbe6"), Tone.Gold, 1, 0.3), 12, 0.6);
        yield return ("AvLight_Fever", fever);
    }

    /// <summary>
    /// Without an eye colour WornFace keeps the irises in a layer of their own, the only one of the
    /// face that takes a tint.
    /// </summary>
    private static IEnumerable<AvatarPart> Faces() => DollFace.All.Index().Select(face => WornFace($"AvFace_{face.Index + 1:00}", face.Item));

    private static IEnumerable<(string, Canvas)> FaceIcons() => DollFace.All.Index().Select(face => Icon($"AvFace_{face.Index + 1:00}_Icon", 0.56, 0, 4, canvas =>
    {
        var look = Blank with { Skin = Skin, Style = HairStyle.Waves, Hair = new Tone("#8c7cc4"), Streak = new Tone("#a89be0") };
        Face.Head(canvas, look);
        face.Item.Whites(canvas);
        face.Item.Irises(canvas);
        face.Item.Lines(canvas, 'N');
        // The class has to be named with its namespace, because the method Hair in this class
        // hides it. Only the front hair is drawn, after the face, so that the fringe lies over it.
        Figures.Hair.Front(canvas, look);
    }));

    /// <summary>
    /// As tinted hair, each layer is listed for colouring and WornHair leaves out the shine.
    /// </summary>
    private static IEnumerable<AvatarPart> Hair() => Hairs.Index().Select(hair => WornHair($"AvHair_{hair.Index + 1:00}", Whitened(hair.Item), isTinted: true));

    /// <summary>Each hairstyle as a whole, and in white pieces, to be tinted, that lie behind and before a head.</summary>
    private static IEnumerable<(string, Canvas)> HairIcons()
    {
        // One white head serves all the styles. It has the same frame as the back and front pieces
        // below, so the three line up when stacked as back, head and front.
        yield return HairIcon("AvHair_Icon_Head", canvas => Face.Head(canvas, Blank with { Skin = Pale }));
        foreach (var (i, style) in Hairs.Index())
        {
            var name = $"AvHair_{i + 1:00}_Icon";
            var look = Blank with { Style = style, Hair = new Tone("#8a5ac9"), Streak = new Tone("#b08aea"), Skin = Skin };
            yield return HairIcon(name, canvas =>
            {
                Figures.Hair.Behind(canvas, look);
                Face.Head(canvas, look);
                Figures.Hair.Front(canvas, look);
            });

            // The whole icon above has fixed colours; these two pieces leave out the head and stay
            // near white.
            var white = Whitened(style);
            yield return HairIcon(name + "_Back", canvas => Figures.Hair.Behind(canvas, white));
            yield return HairIcon(name + "_Front", canvas => Figures.Hair.Front(canvas, white));
        }
    }

    /// <summary>Not quite white, so that the shine can be brighter than the chosen colour.</summary>
    private static Hero Whitened(HairStyle style) => Blank with { Style = style, Hair = new Tone("#dcd6e8"), Streak = Pale, Accent = Pale };

    private static IEnumerable<AvatarPart> Clothes() =>
    [
        .. Tops.Index().SelectMany(top => WornTop($"AvTops_{top.Index + 1:00}", canvas => Chest(canvas, Dressed(top.Item)), canvas => Outfit.Sleeve(canvas, Dressed(top.Item)))),
        .. Bottoms.Index().SelectMany(legwear => WornBottom($"AvBottoms_{legwear.Index + 1:00}", legwear.Item.Hip, legwear.Item.Leg)),
    ];

    /// <summary>
    /// The icons draw the plain body instead of Chest, since no head is there to cast a shadow.
    /// </summary>
    private static IEnumerable<(string, Canvas)> ClothesIcons() =>
    [
        .. Tops.Index().Select(top => TopIcon($"AvTops_{top.Index + 1:00}", canvas => Outfit.Body(canvas, Dressed(top.Item)), canvas => Outfit.Sleeve(canvas, Dressed(top.Item)))),
        .. Bottoms.Index().Select(legwear => BottomIcon($"AvBottoms_{legwear.Index + 1:00}", legwear.Item.Hip, legwear.Item.Leg)),
    ];

    /// <summary>With the shadow of the large head.</summary>
    public static void Chest(Canvas canvas, Hero look)
    {
        // The shadow goes over the finished clothes and is clipped to the torso, so the ellipse,
        // 132 wide and reaching from 112 to 156 down, doesn't spill beside the body.
        Outfit.Body(canvas, look);
        canvas.Inside(Outfit.Torso, () => canvas.Ellipse(0, 134, 66, 22, Tone.Night, opacity: 0.22));
    }

    private static Hero Dressed((Collar Collar, string Main, string Accent) top) => Blank with
    {
        Collar = top.Collar,
        Outfit = new Tone(top.Main),
        Accent = new Tone(top.Accent),
        Hair = new Tone(top.Accent),
        Eyes = new Tone("#ff7a6b"),
    };

    /// <summary>What there is to hold and to stand beside: on which bone, where and how large it is, and between what it is drawn.</summary>
    private static IEnumerable<AvatarPart> Items()
    {
        // The crown is shrunk, moved aside and tilted, whereas the headphones below are already
        // drawn to fit the head.
        yield return new AvatarPart("AvItem_01", "Head", Neck, "ZRNAvatarHeadAccessory").Add("Crown", "FrontHeadAccessory", canvas => canvas.At(44, -48, 0.66, () => AvatarThings.All[0](canvas), 16));
        yield return new AvatarPart("AvItem_02", "Head", Neck, "ZRNAvatarHeadAccessory").Add("Headphones", "FrontHeadAccessory", AvatarThings.All[1]);
        // The number makes the name and, less one, the index in AvatarThings: 3 is AvItem_03 and
        // All[2].
        foreach (var (number, layer, angle) in ((int, string, double)[])[(3, "Fan", 26), (4, "Sparkler", 10)])
        {
            var name = $"AvItem_{number:00}";
            yield return new AvatarPart(name, "FrontHand").Add(layer, "FrontArmFrontItem", Held);
            // Draws no picture of its own: the name must equal the one that the front hand's Add
            // has just made, such as AvItem_03_Fan. Held is still run to measure the area, and the
            // template then mirrors the position and the sprite.
            yield return new AvatarPart(name + "_BackHand", "BackHand").Add(layer, "BackArmFrontItem", Held, mirrors: $"{name}_{layer}");

            // Both handles end 70 below their origin. Lifting them by 58 leaves 12 below the hand,
            // which the scale of 0.6 turns into about 7 for the fan, so the tilt turns it about
            // the grip.
            void Held(Canvas canvas) => canvas.At(0, 0, number == 3 ? 0.6 : 0.74, () => canvas.At(0, -58, 1, () => AvatarThings.All[number - 1](canvas)), angle);
        }

        yield return new AvatarPart("AvItem_05", "Body", Waist).Add("Wings", "BackItem", canvas => canvas.At(0, 142, 0.86, () => AvatarThings.All[4](canvas)));
        yield return new AvatarPart("AvItem_06", "Body", Waist).Add("Lantern", "BackItem", canvas => canvas.At(72, 96, 0.9, () => AvatarThings.All[5](canvas)));
        // The floor bone lies at 0. The cat's base at 40 lands on -26 + 40 * 0.66 = 0.4, and the
        // speaker's at 50 on -38 + 50 * 0.78 = 1, so the offset must change with the scale or the
        // drawing.
        yield return new AvatarPart("AvItem_07", "FloorItem").Add("Cat", "FrontItem", canvas => canvas.At(0, -26, 0.66, () => AvatarThings.All[6](canvas)));
        yield return new AvatarPart("AvItem_08", "FloorItem").Add("Speaker", "FrontItem", canvas => canvas.At(0, -38, 0.78, () => AvatarThings.All[7](canvas)));
    }

    /// <summary>
    /// The indices count from zero, so 1, 4 and 5 are the headphones, wings and lantern, which need
    /// the wider view of about 376 units. The crown is drawn wholly above its origin, so its view
    /// is centred at -112.
    /// </summary>
    private static IEnumerable<(string, Canvas)> ItemIcons() => AvatarThings.All.Index().Select(item =>
        Icon($"AvItem_{item.Index + 1:00}_Icon", item.Index is 1 or 4 or 5 ? 0.34 : 0.52, 0, item.Index is 0 ? -112 : 0, item.Item));
}
