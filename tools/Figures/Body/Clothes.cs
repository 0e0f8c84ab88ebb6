/*
 * Builds the torso, arms, legs, collar and skirt of a figure as rings of points joined into
 * surfaces. Add calls the parts in turn, and each one sets how the sculpt's points follow the
 * bones, through Bones or Follow, before it adds its shapes. That setting is shared state, so
 * shapes must come after the setting meant for them. Heights are mostly given as a distance
 * downwards, which is why the code reads them back as -point.Y.
 */
namespace Tempolane.Figures;

/// <summary>Everything below the neck. Limbs end in balls inside their parents, so that no joint opens.</summary>
internal sealed class Clothes(Sculpt sculpt, Skeleton skeleton, Hero hero)
{
    /// <summary>
    /// From the neck down. The last ring has no width and lies a little above the one before it,
    /// which closes the bottom.
    /// </summary>
    private static readonly (float Down, float Width, float Depth)[] TorsoRings =
        [(117, 17, 16), (124, 37, 28), (136, 55, 37), (160, 61, 44), (205, 60, 49), (255, 65, 53), (300, 74, 59), (296, 0, 0)];

    public void Add()
    {
        Torso();
        foreach (var side in Sides)
        {
            Arm(side);
            Leg(side);
        }

        Neckwear();
        if (hero.HasSkirt)
        {
            Skirt();
        }
    }

    /// <summary>
    /// The number is the share of the second bone. At 250 down the first branch has reached Spine
    /// alone and the second starts there, so the surface doesn't tear where they meet.
    /// </summary>
    private static Pull TorsoBones(Vector3 point) => -point.Y < 250 ? new Pull("Chest", "Spine", Smooth(170, 250, -point.Y)) : new Pull("Spine", "Hem", Smooth(250, 300, -point.Y));

    /// <summary>
    /// Angle 0 faces forwards along Z and 90 points along X.
    /// </summary>
    private static Vector3 Oval(float angle, float down, float width, float depth) => P(Sin(angle) * width, down, Cos(angle) * depth);

    private void Torso()
    {
        // The sides are there twice: the front and the back have their own parts of the texture.
        float[] angles = [.. Steps(-90, 90, 7), .. Steps(90, 270, 7)];
        sculpt.Bones = TorsoBones;
        // Columns 0 to 6 are the front and 7 to 13 the back. Under a skirt the rings below 260 are
        // pulled up to 285 and narrowed to 0.8, so 74 becomes 59.2 and the torso doesn't show
        // through.
        sculpt.Loft(
            TorsoRings.Select(ring => angles.Select(angle => hero.HasSkirt && ring.Down > 260 ? Oval(angle, 285, ring.Width * 0.8f, ring.Depth * 0.8f) : Oval(angle, ring.Down, ring.Width, ring.Depth))),
            (point, row, column) => new Paint(row == TorsoRings.Length - 1 ? Tone.Night.Rgba() : Vector4.One, Atlas.OnTorso(point, isBack: column >= 7)),
            isClosed: false);
    }

    private void Arm(int side)
    {
        const float Elbow = Skeleton.UpperArm;
        const float Wrist = Elbow + Skeleton.Forearm;
        var (upper, lower) = (Skeleton.Sided("UpperArm", side), Skeleton.Sided("LowerArm", side));
        var (shoulder, direction) = (Skeleton.AlongArm(side, 0), Skeleton.ArmDirection(side));
        var place = At(shoulder, tilt: 135 * side);
        var (cloth, cuff) = (hero.Outfit, hero.Collar == Collar.Happi ? 28 : 22);
        // Measures how far a point lies along the arm. Behind the shoulder the chest takes over,
        // with half the pull at 20 units; around the elbow the pull passes from the upper to the
        // lower arm over 44 units.
        sculpt.Bones = point => Vector3.Dot(point - shoulder, direction) is var along && along < 0
            ? new Pull(upper, "Chest", -along / 40)
            : new Pull(upper, lower, Smooth(Elbow - 22, Elbow + 22, along));
        // Two rings at the same distance with different tones, as at Wrist - 16, give a hard
        // colour edge; with one ring the colours would blend.
        sculpt.Lathe(place, 9, new(0, -24, cloth.Mix(cloth.Light, 0.6)), new(17, -12, cloth.Mix(cloth.Light, 0.6)), new(21, 10, cloth), new(20, Elbow - 18, cloth), new(21, Elbow, cloth), new(21, Elbow + 18, cloth),
            new(cuff, Wrist - 16, cloth), new(cuff, Wrist - 16, hero.Accent), new(cuff, Wrist - 4, hero.Accent), new(0, Wrist - 6, hero.Accent.Deep));

        sculpt.Follow(Skeleton.Sided("Hand", side));
        // The matrices apply from left to right: the ball is stretched, moved past the wrist in
        // the arm's own space and then placed with the arm.
        sculpt.Ball(Scale(15, 23, 20) * At(new Vector3(0, Wrist + 11, 0)) * place, hero.Skin, 9, 6);
        sculpt.Ball(Scale(8, 13, 8) * At(new Vector3(0, Wrist + 9, 18), nod: 45) * place, hero.Skin, 6, 4);
    }

    private void Leg(int side)
    {
        var (upper, lower, knee) = (Skeleton.Sided("UpperLeg", side), Skeleton.Sided("LowerLeg", side), 296 + Skeleton.Thigh);
        var (cloth, width) = (hero.Legwear, hero.HasSkirt ? 0.85f : 1);
        sculpt.Bones = point => new Pull(upper, lower, Smooth(knee - 24, knee + 24, -point.Y));
        // The leg starts at 278, inside the torso that ends at 300, and ends at 438, inside the
        // shoe, so bending opens no gap.
        sculpt.Lathe(Scale(width, 1, width) * At(P(31 * side, 0)), 8,
            new(18, -278, cloth.Dark), new(29, -302, cloth.Dark), new(26, 20 - knee, cloth), new(25, -knee, cloth), new(23, -20 - knee, cloth), new(20, -430, cloth), new(0, -438, cloth));

        var shoe = hero.Accent.Mix(hero.Accent.Dark, 0.6);
        (float Down, float Width, float Depth, float Forward, Tone Tone)[] rings =
        [
            (424, 0, 0, 0, shoe.Dark), (420, 27, 28, 0, hero.Accent), (436, 26, 30, 3, shoe), (446, 29, 40, 12, shoe),
            (460, 29, 43, 14, shoe), (460, 29, 43, 14, Tone.White), (Ground, 28, 42, 14, Tone.White), (Ground, 0, 0, 14, Tone.White.Dark),
        ];
        sculpt.Follow(Skeleton.Sided("Foot", side));
        // Ten points lie 36 degrees apart; turning them by 18 puts a flat edge at the toe and not
        // a corner.
        sculpt.Loft(rings.Select(ring => Sculpt.Around(10).Select(angle => Oval(angle + 18, ring.Down, ring.Width, ring.Depth) + P(31 * side, 0, ring.Forward))), (_, row, _) => rings[row].Tone);
    }

    private void Neckwear()
    {
        sculpt.Follow("Chest");
        var cloth = hero.Outfit;
        // Collars without a case get no shape of their own here.
        switch (hero.Collar)
        {
            case Collar.Cape:
                Cape();
                break;
            case Collar.Hood:
                sculpt.Lathe(Scale(1, 1, 0.92f) * At(P(0, 126, -5), nod: 16), 12, new(20, 2, cloth.Deep), new(38, 12, cloth.Dark), new(53, 0, cloth.Dark), new(42, -17, cloth.Dark));
                sculpt.Ball(Scale(44, 36, 22) * At(P(0, 152, -50)), cloth.Dark, 8, 4);
                break;
            case Collar.Ruffle:
                (float Radius, float Down)[] frill = [(18, 111), (44, 114), (58, 128), (32, 140)];
                // Each second column is drawn in by 14 percent of the ring's radius and has
                // another colour, which makes the folds. The cosine sets the front 7 lower and the
                // back 7 higher.
                sculpt.Loft(
                    frill.Select(ring => Sculpt.Around(16).Select((angle, i) => Oval(angle, ring.Down + Cos(angle) * 7, ring.Radius * (1 - i % 2 * 0.14f), ring.Radius * (0.95f - i % 2 * 0.14f)))),
                    (_, _, column) => column % 2 == 0 ? Tone.White : hero.Accent.Light);
                break;
        }
    }

    private void Cape()
    {
        var cloth = hero.Outfit;
        (float Down, float Width, float Depth, float Wave, Tone Tone)[] rings =
        [
            (111, 20, 19, 0, cloth.Light), (120, 56, 40, 0, cloth.Light), (146, 90, 55, 0, cloth.Mix(cloth.Light, 0.6)), (200, 126, 66, 1, cloth),
            (200, 126, 66, 1, hero.Accent), (209, 130, 68, 1, hero.Accent), (209, 130, 68, 1, cloth.Dark), (170, 30, 20, 0, cloth.Dark),
        ];
        // The arms lift the cape by their side of it: nothing up to 15 from the middle, then
        // rising to 0.8 at 120. At 60 the share is 0.8 * 45 / 105, about 0.34.
        sculpt.Bones = point => new Pull("Chest", Skeleton.Sided("UpperArm", Math.Sign(point.X)), 0.8f * Math.Clamp((Math.Abs(point.X) - 15) / 105, 0, 1));
        // Rings with Wave 1 hang 3 units lower at the front and 17 lower at 45 degrees, four
        // scallops in all. The last ring runs back up inside as the lining.
        sculpt.Loft(rings.Select(ring => Sculpt.Around(24).Select(angle => Oval(angle, ring.Down + ring.Wave * (10 - 7 * Cos(4 * angle)), ring.Width, ring.Depth))), (_, row, _) => rings[row].Tone);
        sculpt.Follow("Chest");
        sculpt.Lathe(At(P(0, 143, 53), nod: 68), 8, new(14, 0, Tone.Gold), new(10, 5, Tone.Gold), new(10, 5, hero.Accent), new(0, 8, hero.Accent));
    }

    /// <summary>A raised leg takes the front of the skirt along, less towards the sides.</summary>
    private static Pull SkirtBones(Vector3 point)
    {
        // The waist and the points near the axis move with the torso; close to the axis the angle
        // would jump between neighbours.
        if (-point.Y < 280 || new Vector2(point.X, point.Z).Length() < 10)
        {
            return TorsoBones(point);
        }

        var (angle, bone) = (float.RadiansToDegrees(MathF.Atan2(Math.Abs(point.X), point.Z)), Skeleton.Sided("Skirt", point.X < 0 ? -1 : 1));
        // At the very front both legs pull with one half, so the left and right halves agree
        // there. At 10 degrees the other leg has 0.25, from 20 to 30 the own leg pulls alone, and
        // towards 115 Hem takes over.
        return angle < 20 ? new Pull(bone, Skeleton.Sided("Skirt", point.X < 0 ? 1 : -1), 0.5f * (1 - angle / 20)) : new Pull(bone, "Hem", Smooth(30, 115, angle));
    }

    private void Skirt()
    {
        (float Down, float Radius, Tone Tone)[] rings = [(250, 62, hero.Accent.Dark), (253, 71, hero.Accent.Dark), (267, 73, hero.Accent.Dark), (267, 73, hero.Accent), (298, 94, hero.Accent), (334, 108, hero.Accent), (334, 108, Tone.White), (344, 109, Tone.White), (344, 107, hero.Accent.Deep), (310, 0, hero.Accent.Deep)];
        // Comes before the loft, whose points name the skirt's bones.
        skeleton.AddSkirt();
        sculpt.Bones = SkirtBones;
        sculpt.Loft(
            rings.Select(ring => Sculpt.Around(16).Select((angle, i) => Oval(angle, ring.Down, ring.Radius - Pleat(i, ring.Down), ring.Radius * 0.84f - Pleat(i, ring.Down)))),
            (_, row, column) => column % 2 == 0 ? rings[row].Tone : rings[row].Tone.Mix(Tone.Night, 0.12));

        // Even columns stay out. Odd ones sink in by up to 10, from nothing at 267 to the full
        // depth at 334, so the waistband stays round and the hem is pleated.
        static float Pleat(int column, float down) => column % 2 * 10 * Smooth(267, 334, down);
    }
}
