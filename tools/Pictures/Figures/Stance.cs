namespace Tempolane.Pictures.Figures;

/// <summary>What a hand does, or holds.</summary>
internal enum Grip { Rest, Fist, Open, Point, Victory, Microphone, Sparkler, Star, Letter, Ladle, Wand, Flower, Spanner }

/// <summary>In front of which parts of the figure an arm lies.</summary>
internal enum Reach { Behind, Body, Head }

/// <summary>Where an arm bends and ends; it begins at its shoulder.</summary>
internal readonly record struct Arm(double ElbowX, double ElbowY, double WristX, double WristY, Grip Grip = Grip.Rest, Reach Reach = Reach.Behind);

/// <summary>A leg from the hip over its knee to the ankle, and how far the toes are turned up.</summary>
internal readonly record struct Leg(double KneeX, double AnkleX, double AnkleY = 424, double Toes = 0);

/// <summary>How a figure stands. Left and right are those of the picture; the angles are degrees.</summary>
/// <param name="Lean">The upper body, about the hip.</param>
/// <param name="Tilt">The head, about the neck.</param>
internal sealed record Stance(double Lean, double Tilt, Arm Left, Arm Right, Leg LeftLeg, Leg RightLeg)
{
    private static readonly Leg Firm = new(-38, -34);
    private static readonly Leg Loose = new(44, 56, 420);

    private static readonly Stance Relaxed = new(0, 0, new(-84, 206, -86, 262), new(84, 206, 86, 262), Firm, new(38, 34));
    private static readonly Stance Waving = new(-2, 4, new(-92, 208, -74, 262), new(112, 176, 148, 88, Grip.Open), Firm, Loose);
    private static readonly Stance Singing = new(3, -6, new(-112, 186, -168, 142, Grip.Open), new(104, 214, 62, 150, Grip.Microphone, Reach.Head), new(-48, -62, 420), new(36, 34));
    private static readonly Stance Cheering = new(0, -3, new(-126, 132, -156, 26, Grip.Fist, Reach.Head), new(126, 132, 156, 26, Grip.Fist, Reach.Head), new(-52, -40, 412, 12), new(52, 68, 400, 24));

    /// <summary>By the number of the hero: nobody stands like anybody else.</summary>
    private static readonly Stance[] Own =
    [
        new(-3, 5, new(-116, 214, -66, 254, Grip.Fist, Reach.Body), new(120, 150, 150, 64, Grip.Sparkler), new(-52, -62, 422), new(40, 44)),
        new(2, -5, new(-112, 216, -156, 152, Grip.Star), new(90, 214, 104, 262), new(-22, 2, 424), new(24, 30)),
        new(-2, 3, new(-116, 210, -68, 250, Grip.Fist, Reach.Body), new(140, 110, 102, -18, Grip.Rest, Reach.Head), Firm, new(42, 52)),
        new(3, -5, new(-88, 210, -64, 262, Grip.Rest, Reach.Body), new(110, 206, 136, 132, Grip.Flower), new(-46, -58, 422), new(36, 32)),
        new(-3, 4, new(-114, 206, -150, 128, Grip.Ladle), new(118, 212, 68, 254, Grip.Fist, Reach.Body), new(-36, -30), new(50, 64, 422)),
        new(2, 6, new(-112, 214, -140, 148, Grip.Spanner), new(112, 200, 142, 112, Grip.Victory), new(-40, -26), new(56, 78, 398, -26)),
        new(-2, -4, new(-92, 210, -88, 264), new(114, 204, 152, 130, Grip.Letter), new(-46, -56, 422), new(34, 30)),
        new(3, -6, new(-136, 128, -120, 44, Grip.Rest, Reach.Head), new(112, 212, 66, 256, Grip.Rest, Reach.Body), new(-36, -32), new(46, 62, 420)),
        new(-3, 6, new(-116, 196, -170, 160, Grip.Open), new(116, 170, 150, 92, Grip.Wand), new(-30, -6, 424), new(28, 34)),
        new(4, -5, new(-118, 212, -68, 252, Grip.Fist, Reach.Body), new(122, 126, 158, 28, Grip.Point), new(-54, -66, 422), new(40, 40)),
    ];

    public static Stance Of(Hero hero, Pose pose) => pose switch
    {
        Pose.Own => Own[hero.Id - 1],
        Pose.Wave => Waving,
        Pose.Sing => Singing,
        Pose.Cheer => Cheering,
        _ => Relaxed,
    };
}
