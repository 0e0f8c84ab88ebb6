/*
 * Defines the fixed cast of heroes and the choices that drawing code switches on. A hero is plain
 * data: tones, plus enum values such as Collar, which Outfit.Wear turns into shapes, while Limbs
 * reads the skin, outfit, accent and Legwear tones. The enums also hold values that none of the
 * ten heroes uses.
 */
namespace Tempolane.Pictures.Figures;

/// <summary>Everything by which a hero is recognised, on every picture.</summary>
internal sealed record Hero(int Id, string Name, int Color, Tone Skin, Tone Hair, Tone Eyes, Tone Outfit, Tone Accent, HairStyle Style, Extra Extra, Collar Collar, Tone Streak)
{
    /// <summary>
    /// The skin tones must stay above All: static fields are set in textual order, and heroes built
    /// earlier would receive unset tones.
    /// </summary>
    private static readonly Tone Fair = new("#ffe0cc");
    private static readonly Tone Warm = new("#f7c9a3");
    private static readonly Tone Tan = new("#d99a6c");
    private static readonly Tone Brown = new("#a9694a");
    private static readonly Tone Dark = new("#7d4a38");

    /// <summary>
    /// Ids run from 1 to 10 in list order, so hero n is at index n - 1. The Color number is shared
    /// by two heroes each, for example 1 by ids 1 and 5, so it does not identify anyone.
    /// </summary>
    public static readonly IReadOnlyList<Hero> All =
    [
        new(1, "Juno", 1, Warm, new("#e8452f"), new("#d9761a"), new("#b8233a"), new("#ffc04d"), HairStyle.HighTail, Extra.Goggles, Collar.Happi, new("#ff8a3d")),
        new(2, "Odette", 5, Fair, new("#6d58c4"), new("#8f6be8"), new("#4a3590"), new("#d8c4ff"), HairStyle.Long, Extra.Stars, Collar.Cape, new("#9a86ea")),
        new(3, "Wren", 2, Dark, new("#20345c"), new("#39b3c9"), new("#f2f4fa"), new("#2b6fb5"), HairStyle.Bob, Extra.Cap, Collar.Sailor, new("#33598f")),
        new(4, "Tobi", 3, Tan, new("#5a7a3a"), new("#6fae3d"), new("#d98a3d"), new("#f2e2b0"), HairStyle.Curls, Extra.Sprout, Collar.Overalls, new("#7d9c4c")),
        new(5, "Rafe", 1, Fair, new("#a5432d"), new("#7a5230"), new("#fff4e3"), new("#e0633a"), HairStyle.Swept, Extra.Headband, Collar.Apron, new("#c9623f")),
        new(6, "Pip", 4, Warm, new("#ffcf4a"), new("#3f8f6a"), new("#3a6ea5"), new("#ffe27a"), HairStyle.Buns, Extra.Glasses, Collar.Happi, new("#ffe79c")),
        new(7, "Nell", 3, Fair, new("#c9743a"), new("#4f9c5e"), new("#2f6b57"), new("#f5d06b"), HairStyle.Braids, Extra.PostCap, Collar.Cape, new("#dd945a")),
        new(8, "Ansel", 2, Brown, new("#3d8f99"), new("#e8b84a"), new("#3b4a6b"), new("#7fe0d8"), HairStyle.Messy, Extra.Headphones, Collar.Hood, new("#62b8bf")),
        new(9, "Coco", 5, Warm, new("#2b2140"), new("#d94a8c"), new("#5c2a66"), new("#ff8fb8"), HairStyle.Straight, Extra.TopHat, Collar.Ruffle, new("#d94a8c")),
        new(10, "Silas", 4, Tan, new("#f4f0da"), new("#5aa8ff"), new("#3a3350"), new("#ffe14d"), HairStyle.Spikes, Extra.Bolt, Collar.Hood, new("#ffe14d")),
    ];

    /// <summary>
    /// No entry in All sets it, so their Legwear is the outfit mixed towards night; an object
    /// initialiser or a with expression can turn it on.
    /// </summary>
    public bool HasSkirt { get; init; }

    /// <summary>The tone of the trousers, or of the tights under a skirt.</summary>
    public Tone Legwear => HasSkirt ? Tone.White : Outfit.Mix(Tone.Night, 0.45);
}

internal enum HairStyle { HighTail, Long, Bob, Curls, Swept, Buns, Braids, Messy, Straight, Spikes, Crop, SidePart, Waves, Mop, Topknot, TwinTails }

internal enum Extra { None, Goggles, Stars, Cap, Sprout, Headband, Glasses, PostCap, Headphones, TopHat, Bolt }

/// <summary>
/// A new value also needs a case in Outfit.Wear; without one the torso is drawn with nothing on
/// top.
/// </summary>
internal enum Collar { Happi, Cape, Sailor, Overalls, Apron, Hood, Ruffle, Stripes, Lapels, Zip, Plain, Knit }

/// <summary>What a face says.</summary>
internal enum Mood { Smile, Laugh, Wink, Calm, Bold }

/// <summary>How a figure holds itself; "own" is the way of this one hero.</summary>
internal enum Pose { Stand, Own, Wave, Sing, Cheer }
