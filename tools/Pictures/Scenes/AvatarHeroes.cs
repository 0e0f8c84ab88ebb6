/*
 * Builds, for each hero paired with a row of eye and leg measures, a full set of wearable parts
 * and a matching set of icons. Both sets start from the same paired sequence, so a part and its
 * icon share the hero's two-digit number in their names. The Worn methods of AvatarWear cut and
 * hang the parts, while its icon methods frame the same drawing code for small pictures.
 */
using Tempolane.Pictures.Figures;
using static Tempolane.Pictures.Scenes.AvatarWear;

namespace Tempolane.Pictures.Scenes;

/// <summary>The heroes' own faces, hair, clothes and the one thing that nobody else wears, for players who want to look like them.</summary>
internal static class AvatarHeroes
{
    /// <summary>Eyes and legs of each hero, in the order of the heroes.</summary>
    private static readonly (DollFace Face, double Length, double Hem, double Skirt)[] Looks =
    [
        (new(21, 26, 7, HasLashes: true, Brow: 5.5), 92, 25, 0), (new(21, 25, 4, 0.16, HasLashes: true, Brow: 3.5), 0, 0, 112), (new(20, 24, 5, 0.08), 74, 30, 0),
        (new(20, 27, -5, Brow: 6, Mark: Mark.Freckles), 116, 24, 0), (new(19, 24, 7, 0.1, 7.5), 128, 19, 0), (new(21, 29, HasLashes: true, Brow: 4), 70, 32, 0),
        (new(20, 26, -6, HasLashes: true, Brow: 4, Mark: Mark.Freckles), 0, 0, 70), (new(20, 24, 1, 0.28, 6), 128, 22, 0),
        (new(22, 26, 10, HasLashes: true, Mark: Mark.Mole), 0, 0, 84), (new(20, 25, 10, 0.04, 6.5, Mark: Mark.Fang), 128, 18, 0),
    ];

    /// <summary>
    /// The pairing goes by position, and Zip stops at the shorter side: a hero without a row gets
    /// no parts and no icons, without any error, and swapped rows exchange the faces and legs of
    /// two heroes.
    /// </summary>
    private static IEnumerable<(string Name, Hero Hero, DollFace Face, Legwear Legwear)> Heroes => Hero.All.Zip(Looks,
        (hero, look) => ($"{hero.Id:00}", hero, look.Face, new Legwear(hero.Legwear.Mix(Tone.White, 0.08), hero.Accent.Dark, look.Length, look.Hem, look.Skirt)));

    /// <summary>
    /// Passing the hero's eye colour makes WornFace merge whites and irises into one layer that
    /// takes no tint. Caps are marked as hats so that tall hair makes way, and glasses get a
    /// sorting order of their own.
    /// </summary>
    public static IEnumerable<AvatarPart> All() => Heroes.SelectMany(look => (IEnumerable<AvatarPart>)
    [
        WornFace("AvHeroFace_" + look.Name, look.Face, look.Hero.Eyes),
        WornHair("AvHeroHair_" + look.Name, look.Hero, isTinted: false),
        .. WornTop("AvHeroTops_" + look.Name, canvas => AvatarParts.Chest(canvas, look.Hero), canvas => Outfit.Sleeve(canvas, look.Hero)),
        .. WornBottom("AvHeroBottoms_" + look.Name, look.Legwear.Hip, look.Legwear.Leg),
        WornOnHead("AvHeroItem_" + look.Name, canvas => Extras.Draw(canvas, look.Hero), look.Hero.Extra is Extra.Cap or Extra.PostCap, look.Hero.Extra is Extra.Glasses ? "EyeglassesAccessory" : "FrontHeadAccessory"),
    ]);

    public static IEnumerable<(string, Canvas)> Icons() => Heroes.SelectMany(look => (IEnumerable<(string, Canvas)>)
    [
        Icon($"AvHeroFace_{look.Name}_Icon", 0.7, 0, 30, canvas =>
        {
            // At scale 0.7 the icon shows 128 / 0.7, about 183 units, around (0, 30), so this
            // square of 182 from (-91, -61) fills nearly all of it with skin.
            canvas.Box(-91, -61, 182, 182, 18, look.Hero.Skin);
            look.Face.Whites(canvas);
            look.Face.Irises(canvas, look.Hero.Eyes);
            look.Face.Lines(canvas, 'N');
        }),
        HairIcon($"AvHeroHair_{look.Name}_Icon", canvas =>
        {
            Hair.Behind(canvas, look.Hero);
            Face.Head(canvas, look.Hero);
            Hair.Front(canvas, look.Hero);
            Hair.Shine(canvas, look.Hero);
        }),
        TopIcon("AvHeroTops_" + look.Name, canvas => Outfit.Body(canvas, look.Hero), canvas => Outfit.Sleeve(canvas, look.Hero)),
        BottomIcon("AvHeroBottoms_" + look.Name, look.Legwear.Hip, look.Legwear.Leg),
        ThingIcon(look.Name, look.Hero),
    ]);

    /// <summary>As large as the icon allows.</summary>
    private static (string, Canvas) ThingIcon(string name, Hero hero)
    {
        // The last two numbers are the point that Icon moves to the middle. A scale of 0.95 shows
        // about 135 units, 0.44 about 291; extras not listed, caps among them, share the last
        // case.
        var (scale, x, y) = hero.Extra switch
        {
            Extra.Stars => (0.95, 66.0, -58.0),
            Extra.Sprout => (0.8, 2, -158),
            Extra.TopHat => (0.8, 52, -152),
            Extra.Bolt => (0.95, 76, -52),
            Extra.Headphones => (0.44, 0, -40),
            Extra.Glasses => (0.58, 0, 20),
            Extra.Headband => (0.46, 18, -58),
            _ => (0.52, 0, -106),
        };
        return Icon($"AvHeroItem_{name}_Icon", scale, x, y, canvas => Extras.Draw(canvas, hero));
    }
}
