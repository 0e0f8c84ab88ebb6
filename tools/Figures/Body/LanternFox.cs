/*
 * Builds the mascot's body, all in code, and draws the texture for its face and coat. Add sculpts
 * head, limbs, body and tail into the shared sculpt and skeleton, setting the bones before each
 * group of solids. Draw paints in the figure's own units, and OnHead and OnBody turn points of the
 * mesh into places on that canvas, so both sides must use the same constants. Two orders matter:
 * the shoulders move before the arms are sculpted, and the tail's chain exists before the lantern
 * hangs from it.
 */
namespace Tempolane.Figures;

/// <summary>Wick, the town's mascot: a round fox in a festival coat, who carries a paper lantern at the end of its tail.</summary>
internal sealed class LanternFox(Sculpt sculpt, Skeleton skeleton)
{
    private const float TextureSize = 512;
    private const float Half = TextureSize / 2;
    /// <summary>
    /// Pixels per unit of the head. HeadTop and BodyTop are the heights that fall on the upper edge
    /// of the head's and the coat's part of the canvas.
    /// </summary>
    private const float HeadScale = 1.1f;
    private const float HeadTop = -114;
    private const float BodyTop = 90;

    private static readonly Tone Fur = new("#f08a3c");
    private static readonly Tone Cream = new("#fff3df");
    private static readonly Tone Paws = new("#6a3a2c");
    private static readonly Tone Coat = new("#3d57b8");
    private static readonly Tone Trim = new("#ffd36b");
    private static readonly Tone Paper = new("#ffd07c");
    private static readonly Tone Glow = new("#f2952c");

    /// <summary>The face is drawn like a hero's.</summary>
    public static readonly Hero Wick = new(1001, "Wick", 1, Cream, new("#8a4a2a"), new("#a8561c"), Coat, Trim, HairStyle.Curls, Extra.None, Collar.Happi, Fur);

    /// <summary>
    /// Half-widths and half-depths from neck to seat; the zero rings close the ends. The height 322
    /// is there twice, so that the coat ends in a ledge 6 wide over the fur. Body paints the last
    /// four rings as fur, so a ring added below the coat changes that count.
    /// </summary>
    private static readonly (float Down, float Width, float Depth)[] BodyRings =
        [(92, 0, 0), (98, 42, 38), (118, 58, 50), (150, 73, 63), (190, 86, 75), (235, 95, 83), (285, 98, 86), (322, 90, 79), (322, 84, 74), (346, 72, 62), (364, 44, 40), (370, 0, 0)];

    /// <summary>A wide belly needs wide shoulders.</summary>
    private const float Shoulder = 19;

    public void Add()
    {
        Head();
        foreach (var side in Sides)
        {
            foreach (var bone in (string[])["UpperArm", "LowerArm", "Hand", "Item"])
            {
                // All four bones shift by the same amount, which keeps the arm's lengths. Arm
                // reads the shoulder from the skeleton, so this has to happen first.
                var at = skeleton.Bones.IndexOf(skeleton[Skeleton.Sided(bone, side)]);
                skeleton.Bones[at] = skeleton.Bones[at] with { At = skeleton.Bones[at].At + P(side * Shoulder, 0) };
            }

            Ear(side);
            Arm(side);
            Leg(side);
        }

        Body();
        Tail();
    }

    /// <summary>The face and the front and back of the coat; all else has only vertex colours.</summary>
    public static Canvas Draw()
    {
        var canvas = new Canvas((int)TextureSize, (int)TextureSize);
        canvas.Fill("#ffffff");
        canvas.Box(0, 0, TextureSize, Half, 0, Coat);
        // Moves the origin so that drawing coordinates are the figure's x and height: the hem at
        // 309 lands on pixel row 219.
        canvas.At(Half / 2, -BodyTop, 1, () =>
        {
            canvas.Path("M -22 90 Q -6 200 -34 346 L 34 346 Q 6 200 22 90 Z", Cream);
            canvas.Line("M -22 90 Q -6 200 -34 346 M 22 90 Q 6 200 34 346", Trim, 11);
            Hem(canvas);
        });
        canvas.At(Half * 1.5, -BodyTop, 1, () =>
        {
            canvas.Circle(0, 190, 40, "none", Trim, 7);
            Shapes.Star(canvas, 0, 190, 26, Trim);
            Hem(canvas);
        });
        canvas.Box(0, Half, Half, Half, 0, Fur);
        canvas.At(Half / 2, Half - HeadTop * HeadScale, HeadScale, () =>
        {
            foreach (var side in Sides)
            {
                canvas.Ellipse(side * 52, 84, 54, 37, Cream);
                canvas.Ellipse(side * 34, -25, 10, 6.5, Cream);
            }

            canvas.Ellipse(0, 74, 27, 27, Cream);
        });
        return canvas;
    }

    /// <summary>
    /// Reaches from 309 to 325, past the coat's end at 322, so that no blue shows beneath the trim.
    /// </summary>
    private static void Hem(Canvas canvas) => canvas.Box(-128, 309, 256, 16, 0, Trim);

    private static Vector2 OnHead(Vector3 point) => new Vector2(Half / 2 + point.X * HeadScale, Half + (-point.Y - HeadTop) * HeadScale) / TextureSize;

    /// <summary>
    /// The front's middle at height 90 maps to (0.25, 0), the back's to (0.75, 0). X isn't flipped
    /// for the back, so what is drawn there appears mirrored; the star and circle are symmetrical.
    /// </summary>
    private static Vector2 OnBody(Vector3 point, bool isBack) => new Vector2((isBack ? Half : 0) + Half / 2 + point.X, -point.Y - BodyTop) / TextureSize;

    private void Head()
    {
        // The sides are there twice: only the front has a drawing.
        float[] angles = [.. Steps(-90, 90, 13), .. Steps(90, 270, 9)];
        float[] heights = [-111.9f, -106, -92, -68, -40, -12, 16, 42, 63, 80, 94, 104, 108];
        sculpt.Follow("Head");
        sculpt.Shading = (point, normal) => normal + new Vector3(0, 1.3f, 1.5f) * Smooth(-30, 50, point.Z);
        // Columns 0 to 12 are the front. The loft stays open because its last angle, 270, already
        // meets the first, -90.
        sculpt.Loft(heights.Select(down => angles.Select(angle => Flatten(Skull.Surface(angle, down)))), (point, _, column) => column < 13 ? new Paint(Vector4.One, OnHead(point)) : Fur, isClosed: false);
        sculpt.Shading = null;
        sculpt.Ball(Scale(10, 7, 6) * At(Skull.Front(0, 53, 1)), new Tone("#3a1d22"), 10, 6);
        foreach (var side in Sides)
        {
            // Two tufts at each cheek make the head wider than a hero's.
            sculpt.Tube([P(side * 70, 66, 10), P(side * 98, 72, 8), P(side * 122, 62, 2)], [26, 22, 12, 0], 7, (_, _, _) => Cream, flatness: 0.7f);
            sculpt.Tube([P(side * 62, 84, 12), P(side * 86, 94, 10), P(side * 106, 92, 4)], [22, 18, 9, 0], 7, (_, _, _) => Cream, flatness: 0.7f);
        }
    }

    /// <summary>A fox has less of a forehead than a hero.</summary>
    private static Vector3 Flatten(Vector3 point) => point with { Y = Math.Min(point.Y, 26 + (point.Y - 26) * 0.7f), X = point.X * (1 + 0.1f * Smooth(-60, 40, -point.Y)) };

    private void Ear(int side)
    {
        var root = P(side * 60, -58, -6);
        var place = At(root, nod: -6, turn: side * 14, tilt: side * 24);
        sculpt.Bones = skeleton.AddChain(Skeleton.Sided("Ear", side), [root, root + new Vector3(side * 26, 84, 0)], 9);
        sculpt.Lathe(Scale(1, 1, 0.5f) * place, 12, new(32, -22, Fur), new(41, 6, Fur), new(37, 34, Fur), new(25, 62, Fur), new(25, 62, Paws), new(12, 84, Paws), new(0, 96, Paws));
        // Lies on the front of the flattened ear, whose radius of 41 is halved to 20.5 in depth,
        // and leans back with its taper.
        sculpt.Cushion(At(new Vector3(0, 12, 20), nod: -7) * place, [new(-25, -14), new(0, -20), new(25, -14), new(20, 20), new(0, 52), new(-20, 20)], 6, new Tone("#ffc9a8"));
    }

    private void Arm(int side)
    {
        const float Elbow = Skeleton.UpperArm;
        const float Wrist = Elbow + Skeleton.Forearm;
        var (upper, lower) = (Skeleton.Sided("UpperArm", side), Skeleton.Sided("LowerArm", side));
        var (shoulder, direction) = (skeleton[upper].At, Skeleton.ArmDirection(side));
        var place = At(shoulder, tilt: 135 * side);
        // Along is the distance from the shoulder down the arm. Above the shoulder the chest takes
        // a share, 0.6 at the sleeve's top ring at -24; below it the forearm takes over around the
        // elbow, half of it at the joint. Both cases give the upper arm everything at zero, so the
        // skin doesn't tear there.
        sculpt.Bones = point => Vector3.Dot(point - shoulder, direction) is var along && along < 0
            ? new Pull(upper, "Chest", -along / 40)
            : new Pull(upper, lower, Smooth(Elbow - 22, Elbow + 22, along));
        // The last ring lies 6 back inside the cuff and closes it with a dark lining, out of which
        // the forearm comes.
        sculpt.Lathe(place, 10, new(0, -24, Coat), new(20, -12, Coat), new(25, 12, Coat), new(28, Elbow - 14, Coat), new(31, Elbow + 6, Coat), new(31, Elbow + 6, Trim), new(32, Elbow + 16, Trim), new(0, Elbow + 10, Coat.Deep));
        sculpt.Lathe(place, 9, new(16, Elbow, Fur), new(18, Elbow + 24, Fur), new(19, Wrist - 14, Fur), new(19, Wrist - 14, Paws), new(23, Wrist + 4, Paws), new(21, Wrist + 20, Paws), new(11, Wrist + 31, Paws), new(0, Wrist + 34, Paws));
    }

    private void Leg(int side)
    {
        var (upper, lower, knee) = (Skeleton.Sided("UpperLeg", side), Skeleton.Sided("LowerLeg", side), 296 + Skeleton.Thigh);
        sculpt.Bones = point => new Pull(upper, lower, Smooth(knee - 24, knee + 24, -point.Y));
        sculpt.Lathe(At(P(31 * side, 0)), 10, new(0, -286, Fur), new(30, -300, Fur), new(34, 16 - knee, Fur), new(32, -10 - knee, Fur), new(27, -402, Fur), new(27, -402, Paws), new(26, -432, Paws), new(0, -442, Paws));
        // The foot is rigid. It starts at 420 while the leg runs on to 442 inside it, so no gap
        // opens at the ankle.
        sculpt.Follow(Skeleton.Sided("Foot", side));
        (float Down, float Width, float Depth, float Forward)[] rings = [(420, 0, 0, 0), (424, 22, 22, 2), (440, 31, 37, 10), (456, 34, 45, 15), (Ground, 31, 42, 15), (Ground, 0, 0, 15)];
        sculpt.Loft(rings.Select(ring => Sculpt.Around(10).Select(angle => P(31 * side + Sin(angle) * ring.Width, ring.Down, ring.Forward + Cos(angle) * ring.Depth))), (_, _, _) => Paws);
    }

    private void Body()
    {
        float[] angles = [.. Steps(-90, 90, 9), .. Steps(90, 270, 9)];
        // At 230 both cases give the spine full weight, so the change between them is smooth.
        sculpt.Bones = point => -point.Y < 230 ? new Pull("Chest", "Spine", Smooth(150, 230, -point.Y)) : new Pull("Spine", Skeleton.Hips, Smooth(230, 300, -point.Y));
        sculpt.Loft(
            BodyRings.Select(ring => angles.Select(angle => P(Sin(angle) * ring.Width, ring.Down, Cos(angle) * ring.Depth))),
            (point, row, column) => row >= BodyRings.Length - 4 ? Fur : new Paint(Vector4.One, OnBody(point, isBack: column >= 9)),
            isClosed: false);
    }

    /// <summary>It rises beside the head; the lantern hangs from its tip and keeps swinging.</summary>
    private void Tail()
    {
        Vector3[] path = [P(0, 286, -56), P(74, 294, -118), P(130, 222, -124), P(138, 124, -104), P(120, 40, -88), P(142, -40, -80)];
        sculpt.Bones = skeleton.AddChain("Tail", [path[0], path[2], path[4]], 10, parent: Skeleton.Hips);
        // Fifteen widths make rows 0 to 14, of which the last four are the cream tip.
        sculpt.Tube(path, [14, 22, 29, 35, 39, 42, 42, 41, 39, 35, 30, 23, 15, 7, 0], 10, (_, row, _) => row > 10 ? Cream : Fur);

        var top = path[^1] + new Vector3(0, -4, 0);
        sculpt.Follow("Tail_1");
        sculpt.Tube([top, top + new Vector3(16, 14, 4), top + new Vector3(34, -8, 8)], [3, 3, 3], 4, (_, _, _) => Paws);
        var hook = top + new Vector3(34, -6, 8);
        sculpt.Bones = skeleton.AddChain("Lantern", [hook, hook + new Vector3(0, -90, 0)], 24, parent: "Tail_1");
        // Each step makes a dark groove and, 7 degrees on, a paler ridge. At angle 0 the radius
        // goes from 40.5 to about 43.2. The ridges nearest the middle are white, as if lit from
        // within.
        var ribs = Steps(-58, 58, 9).SelectMany((angle, i) => new Ring[] { new(42 * Cos(angle) - 1.5f, -52 + 34 * Sin(angle), Glow), new(42 * Cos(angle + 7) + 1.5f, -52 + 34 * Sin(angle + 7), i is 3 or 4 ? Tone.White : Paper) });
        sculpt.Tube([hook + new Vector3(0, 4, 0), hook + new Vector3(0, -8, 0), hook + new Vector3(0, -20, 0)], [3, 3, 3], 4, (_, _, _) => Paws);
        // Marks where the lantern's vertices begin, so that the loop brightens these and not the
        // tail or cord. The tassel is added after the loop for the same reason.
        var first = sculpt.Vertices.Count;
        sculpt.Lathe(Scale(1.3f, 1.25f, 1.3f) * At(hook), 12, [new(0, -90, Paws), new(19, -88, Paws), new(19, -82, Paws), .. ribs, new(19, -22, Paws), new(19, -15, Paws), new(0, -13, Paws)]);
        for (var i = first; i < sculpt.Vertices.Count; i++)
        {
            // Brighter than white paper: it stays lit on its dark side.
            sculpt.Vertices[i] = sculpt.Vertices[i] with { Color = sculpt.Vertices[i].Color * 1.25f };
        }

        sculpt.Tube([hook + new Vector3(0, -108, 0), hook + new Vector3(0, -124, 0), hook + new Vector3(0, -146, 0)], [3, 6, 10, 0], 5, (_, _, _) => new Tone("#ff6f61"));
    }
}
