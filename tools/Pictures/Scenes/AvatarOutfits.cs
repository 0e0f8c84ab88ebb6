/*
 * Assembles the festival, marshal, frog and robot outfits, the numbered hats and the tower hair,
 * both as wearable parts and as icons. The parts hang each piece on its own bone through
 * AvatarPart, while an outfit's icon paints the pieces onto one canvas from back to front. Both
 * use the same drawing methods, so a change to a piece shows in the part and in the icon.
 */
using Tempolane.Pictures.Figures;
using static Tempolane.Pictures.Scenes.AvatarWear;

namespace Tempolane.Pictures.Scenes;

/// <summary>Outfits whose pieces belong together, hats, and hair that comes in its own colours.</summary>
internal static class AvatarOutfits
{
    private const string Festival = "AvFestival";
    private const string Marshal = "AvMarshal";
    private const string Frog = "AvFrog";
    private const string Robot = "AvRobot";

    /// <summary>
    /// Hats are numbered by their place in Hats.All, so the first is AvHat_01, and a hat inserted
    /// in the middle renames those after it. The festival headband is no hat and leaves tall hair
    /// alone, unlike the shako and the frog hat.
    /// </summary>
    public static IEnumerable<AvatarPart> All() =>
    [
        .. Hats.All.Index().Select(hat => WornOnHead($"AvHat_{hat.Index + 1:00}", hat.Item, isHat: true)),
        Tower(),
        .. WornTop(Festival + "Tops", FestivalWear.Coat, FestivalWear.Sleeve), .. WornBottom(Festival + "Bottoms", FestivalWear.Hip, FestivalWear.Leg),
        WornOnHead(Festival + "Headband", FestivalWear.Headband, isHat: false),
        .. WornTop(Marshal + "Tops", ParadeWear.Coat, ParadeWear.Sleeve), .. WornBottom(Marshal + "Bottoms", ParadeWear.Hip, ParadeWear.Leg),
        WornOnHead(Marshal + "Hat", Hats.Shako, isHat: true), new AvatarPart(Marshal + "Baton", "FrontHand").Add("Baton", "FrontArmFrontItem", ParadeWear.Baton),
        .. WornTop(Frog + "Tops", RainWear.Coat, RainWear.Sleeve), .. WornBottom(Frog + "Bottoms", RainWear.Hip, RainWear.Leg),
        WornOnHead(Frog + "Hat", Hats.FrogHat, isHat: true), new AvatarPart(Frog + "Leaf", "Body", Waist).Add("Leaf", "BackItem", RainWear.Leaf),
        RobotFace(),
        new AvatarPart(Robot + "Hair", "Head", Neck, "ZRNAvatarColorPartsController").Add("Antenna", "BackBaseHair", RobotWear.Antenna).Add("Crest", "FrontHair", RobotWear.Crest),
        .. WornTop(Robot + "Tops", RobotWear.Chest, RobotWear.Shoulder), .. WornBottom(Robot + "Bottoms", RobotWear.Hip, RobotWear.Boot),
        new AvatarPart(Robot + "Key", "Body", Waist).Add("Key", "BackItem", RobotWear.Key),
    ];

    /// <summary>
    /// Hat icons count in the same way as the parts. The first and fourth hats are shown at 0.33,
    /// which takes in about 388 units instead of 305, so these two indices must follow if the hats
    /// are reordered. The baton is drawn around the origin of its bone and therefore has to be
    /// moved into place on the figure.
    /// </summary>
    public static IEnumerable<(string, Canvas)> Pictures() =>
    [
        .. RobotWear.Body(AvatarPart.Shown),
        .. Hats.All.Index().Select(hat => Icon($"AvHat_{hat.Index + 1:00}_Icon", hat.Index is 0 or 3 ? 0.33 : 0.42, 0, -120, hat.Item)),
        HairIcon("AvTower_Icon", canvas =>
        {
            Hair.CloseBehind(canvas, TowerHair.Look);
            Face.Head(canvas, TowerHair.Look);
            Hair.CloseFront(canvas, TowerHair.Look);
            TowerHair.Rise(canvas);
        }),
        Figure(Festival, FestivalWear.Coat, FestivalWear.Sleeve, FestivalWear.Hip, FestivalWear.Leg, FestivalWear.Headband),
        Figure(Marshal, ParadeWear.Coat, ParadeWear.Sleeve, ParadeWear.Hip, ParadeWear.Leg, Hats.Shako, front: canvas => canvas.At(74.9, 191, 1, () => ParadeWear.Baton(canvas))),
        Figure(Frog, RainWear.Coat, RainWear.Sleeve, RainWear.Hip, RainWear.Leg, Hats.FrogHat, back: RainWear.Leaf),
        Dressed(Robot, RobotWear.Whole),
    ];

    private static AvatarPart Tower() => new AvatarPart("AvTower", "Head", Neck, "ZRNAvatarColorPartsController")
        .Add("Back", "BackBaseHair", canvas => Hair.CloseBehind(canvas, TowerHair.Look))
        .Add("Front", "FrontHair", canvas => Hair.CloseFront(canvas, TowerHair.Look))
        .Add("Top", "TopHair", TowerHair.Rise);

    /// <summary>
    /// The face's template names the sprites AvRobot_Head, AvRobot_Body, AvRobot_Arm and
    /// AvRobot_Leg, so pictures with these names must be written too.
    /// </summary>
    private static AvatarPart RobotFace()
    {
        // The visor belongs to all five expressions and is added first, at depth 0. Each pair of
        // eyes belongs to one expression and follows in steps of -0.02, which keeps it in front of
        // the visor.
        var part = new AvatarPart(Robot + "Face", "Head", Neck, "ZRNAvatarFace", BodyOf(Robot)).Add("Visor", "Face", RobotWear.Visor, "N, S, H, G, D");
        foreach (var letter in "NSHGD")
        {
            part.Add(letter.ToString(), "Face", canvas => Turn(canvas, () => RobotWear.Eyes(canvas, letter)), letter.ToString());
        }

        return part;
    }

    /// <summary>A doll that wears everything.</summary>
    private static (string, Canvas) Figure(string name, Action<Canvas> coat, Action<Canvas> sleeve, Action<Canvas> hip, Action<Canvas> leg, Action<Canvas> hat, Action<Canvas>? back = null, Action<Canvas>? front = null) => Dressed(name, canvas =>
    {
        // Later drawing covers earlier drawing, so what is worn on the back comes first and what
        // is held in front comes last.
        back?.Invoke(canvas);
        var look = Hero.All[0] with { Style = HairStyle.Bob, Hair = new Tone("#8a5a48"), Streak = new Tone("#b07a5c") };
        Hair.CloseBehind(canvas, look);
        // Legs come before hip and coat, whose edges then cover the tops of the legs.
        Both(canvas, 24.5, 215.7, () =>
        {
            canvas.At(0, 0, DollLeg.Size, () => Legwear.Skin(canvas, look.Skin));
            canvas.At(0, 0, DollLeg.Size, () => leg(canvas));
        });
        Fit(canvas, () => hip(canvas));
        Fit(canvas, () => coat(canvas));
        // The arms follow the coat so that they lie over it, and each hand is drawn before its
        // sleeve so that the cuff covers the wrist.
        Both(canvas, 37.4, 112, () => canvas.At(0, 0, Doll.Size, () =>
        {
            Outfit.Hand(canvas, look.Skin);
            sleeve(canvas);
        }));
        Face.Head(canvas, look);
        // Index 9 is the tenth face, so DollFace.All must hold at least ten.
        DollFace.All[9].Whites(canvas);
        DollFace.All[9].Irises(canvas, new Tone("#b9773f"));
        DollFace.All[9].Lines(canvas, 'H');
        Hair.CloseFront(canvas, look);
        hat(canvas);
        front?.Invoke(canvas);
    });

    /// <summary>
    /// At 0.248 the icon spans about 516 units around (12, 72), from -246 to 270 across and from
    /// -186 to 330 down.
    /// </summary>
    private static (string, Canvas) Dressed(string name, Action<Canvas> draw) => Icon(name + "_Icon", 0.248, 12, 72, draw);
}
