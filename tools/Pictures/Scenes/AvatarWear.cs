using Tempolane.Pictures.Figures;

namespace Tempolane.Pictures.Scenes;

/// <summary>Hangs clothes, hair and hats on the bones of an avatar, and draws their icons.</summary>
internal static class AvatarWear
{
    /// <summary>Where the bones of head and body lie.</summary>
    public const double Neck = 98;
    public const double Waist = 214;

    /// <summary>Hats leave room for this much of a hairstyle.</summary>
    private const string UnderHat = "Hat";

    /// <param name="eyes">Their colour, for a face that allows no other.</param>
    public static AvatarPart WornFace(string name, DollFace face, Tone? eyes = null)
    {
        const string open = "N, S, G";
        var part = new AvatarPart(name, "Head", Neck, "ZRNAvatarFace", BodyOf("AvSkin"));
        if (eyes is null)
        {
            part.Add("Whites", "Face", canvas => Turn(canvas, () => face.Whites(canvas)), open)
                .Add("Irises", "Face", canvas => Turn(canvas, () => face.Irises(canvas)), open, isTinted: true);
        }
        else
        {
            part.Add("Eyes", "Face", canvas => Turn(canvas, () =>
            {
                face.Whites(canvas);
                face.Irises(canvas, eyes);
            }), open);
        }

        foreach (var letter in "NSHGD")
        {
            part.Add(letter.ToString(), "Face", canvas => Turn(canvas, () => face.Lines(canvas, letter)), letter.ToString());
        }

        return part;
    }

    /// <summary>The bare body that belongs to a face.</summary>
    public static string BodyOf(string skin) => $" _headBaseSprite=\"{skin}_Head\" _bodyBaseSprite=\"{skin}_Body\" _frontArmBaseSprite=\"{skin}_Arm\" _backArmBaseSprite=\"{skin}_Arm\""
        + $" _frontLegBaseSprite=\"{skin}_Leg\" _backLegBaseSprite=\"{skin}_Leg\"";

    public static IEnumerable<AvatarPart> WornTop(string name, Action<Canvas> body, Action<Canvas> sleeve)
    {
        yield return new AvatarPart(name, "Body", Waist).Add("Chest", "Body", canvas => Fit(canvas, () => body(canvas)));
        yield return new AvatarPart(name + "_FrontArm", "FrontArm").Add("Sleeve", "FrontArm", Sleeve);
        yield return new AvatarPart(name + "_BackArm", "BackArm").Add("Sleeve", "BackArm", Sleeve, mirrors: name + "_FrontArm_Sleeve");

        void Sleeve(Canvas canvas) => canvas.At(0, 0, Doll.Size, () => sleeve(canvas));
    }

    public static IEnumerable<AvatarPart> WornBottom(string name, Action<Canvas> hip, Action<Canvas> leg)
    {
        yield return new AvatarPart(name, "Body", Waist).Add("Hip", "Body", canvas => Fit(canvas, () => hip(canvas)));
        yield return new AvatarPart(name + "_FrontLeg", "FrontLeg").Add("Leg", "FrontLeg", Leg);
        yield return new AvatarPart(name + "_BackLeg", "BackLeg").Add("Leg", "BackLeg", Leg, mirrors: name + "_FrontLeg_Leg");

        void Leg(Canvas canvas) => canvas.At(0, 0, DollLeg.Size, () => leg(canvas));
    }

    /// <param name="isTinted">It is drawn in white, to take the colour that the player chooses.</param>
    public static AvatarPart WornHair(string name, Hero look, bool isTinted) => new AvatarPart(name, "Head", Neck, "ZRNAvatarColorPartsController")
        .Add("BackTop", "BackBaseHair", canvas => Hair.TallBehind(canvas, look), isTinted: isTinted)
        .Add("Back", "BackBaseHair", canvas => Hair.CloseBehind(canvas, look), UnderHat, isTinted)
        .Add("Front", "FrontHair", canvas =>
        {
            Hair.CloseFront(canvas, look);
            if (!isTinted)
            {
                Hair.Shine(canvas, look);
            }
        }, UnderHat, isTinted)
        .Add("Top", "TopHair", canvas => Hair.TallFront(canvas, look), isTinted: isTinted);

    /// <summary>Something for the head. A hat covers the crown, so tall hair makes room for it.</summary>
    public static AvatarPart WornOnHead(string name, Action<Canvas> draw, bool isHat, string order = "FrontHeadAccessory")
        => new AvatarPart(name, "Head", Neck, "ZRNAvatarHeadAccessory", isHat ? $" _headAccessoryType=\"{UnderHat}\"" : "").Add("Worn", order, draw);

    public static (string, Canvas) TopIcon(string name, Action<Canvas> body, Action<Canvas> sleeve) => Icon(name + "_Icon", 0.62, 0, 212, canvas =>
    {
        canvas.At(52, 150, 1, () => sleeve(canvas));
        canvas.At(-52, 150, 1, () => sleeve(canvas), flip: true);
        body(canvas);
    });

    public static (string, Canvas) BottomIcon(string name, Action<Canvas> hip, Action<Canvas> leg) => Icon(name + "_Icon", 0.58, 0, 374, canvas =>
    {
        foreach (var side in (int[])[1, -1])
        {
            canvas.At(side * 34, 294, 1, () =>
            {
                Legwear.Skin(canvas, new Tone("#f4e4dc"));
                leg(canvas);
            }, flip: side < 0);
        }

        hip(canvas);
    });

    public static (string, Canvas) HairIcon(string name, Action<Canvas> draw) => Icon(name, 0.44, 0, -18, draw);

    /// <summary>Shows what lies around a point of the figure.</summary>
    public static (string, Canvas) Icon(string name, double scale, double x, double y, Action<Canvas> draw)
    {
        var canvas = new Canvas(128, 128);
        canvas.At(64 - x * scale, 64 - y * scale, scale, () => draw(canvas));
        return (name, canvas);
    }

    /// <summary>Draws an arm or a leg on both sides.</summary>
    public static void Both(Canvas canvas, double x, double y, Action draw)
    {
        canvas.At(-x, y, 1, draw, flip: true);
        canvas.At(x, y, 1, draw);
    }

    /// <summary>Avatars look a little to one side.</summary>
    public static void Turn(Canvas canvas, Action draw) => canvas.At(-5, 0, 1, draw);

    /// <summary>Clothes for grown figures, on the doll.</summary>
    public static void Fit(Canvas canvas, Action draw) => canvas.At(0, Doll.Drop, Doll.Size, draw);
}
