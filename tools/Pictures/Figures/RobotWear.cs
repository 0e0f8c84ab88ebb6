/*
 * Draws a tin robot, either as loose pieces or as one standing figure. Body yields four pictures
 * that take the place of the skin, made by the private methods; the public ones draw the costume
 * that goes over or behind them. Whole joins both sets and shows the order from back to front: key
 * and antenna, legs, trunk, hip and chest, arms, head, visor, eyes, crest. The tones are fixed, so
 * a call depends only on its arguments.
 */
namespace Tempolane.Pictures.Figures;

/// <summary>A costume from head to foot: a tin drummer with a key in its back.</summary>
internal static class RobotWear
{
    private static readonly Tone Tin = new("#f3e9dc");
    private static readonly Tone Shade = new("#b9a8c4");
    private static readonly Tone Joint = new("#4a3f78");
    private static readonly Tone Enamel = new("#ff6f5e");
    private static readonly Tone Light = new("#7dffd2");

    /// <summary>In place of bare skin. The middle of each picture is that of the skin's.</summary>
    public static IEnumerable<(string, Canvas)> Body(double shown)
    {
        // Nothing is drawn until the caller enumerates, and enumerating again draws new pictures.
        // Each frame must hold its piece: the trunk runs from y 84 to 220, its frame from 80 to
        // 225.
        yield return Piece("Head", new Canvas(300, 285, -150, -145, shown), Head);
        yield return Piece("Body", new Canvas(120, 145, -60, 80, shown), Trunk);
        yield return Piece("Arm", new Canvas(105, 135, -30, -25, shown), Arm);
        yield return Piece("Leg", new Canvas(65, 145, -30, -30, shown), Leg);

        static (string, Canvas) Piece(string name, Canvas canvas, Action<Canvas> draw)
        {
            draw(canvas);
            return ("AvRobot_" + name, canvas);
        }
    }

    public static void Visor(Canvas canvas)
    {
        // Rim and screen are both centred on x -5, not 0: the rim runs from -85 to 75, the screen
        // from -80 to 70. Whole moves the eyes by -5 to match.
        canvas.Box(-85, -46, 160, 118, 50, Shade.Mix(Tin, 0.3));
        canvas.Box(-80, -41, 150, 108, 46, canvas.Fade(new Tone("#3d3273"), Tone.Night));
        canvas.Path("M -62 -18 C -56 -30 -40 -34 -20 -34 L -34 -12 C -48 -12 -58 -8 -66 4 Z", Tone.White, opacity: 0.22);
    }

    public static void Eyes(Canvas canvas, char letter)
    {
        foreach (var side in (int[])[-1, 1])
        {
            canvas.At(side * 35, 6, 1, () =>
            {
                canvas.Circle(0, 0, 34, canvas.Glow(Light, Light, 0.35));
                switch (letter)
                {
                    case 'H':
                        canvas.Line("M -15 7 Q 0 -18 15 7", Light, 9);
                        break;
                    case 'D':
                        canvas.Line("M -14 2 L 14 2", Light, 8);
                        break;
                    case 'G':
                        Shapes.Star(canvas, 0, 0, 23, Light, 5, 0.5);
                        break;
                    case 'S':
                        canvas.Path("M -12 -4 L 12 -12 L 12 10 C 12 20 -12 20 -12 10 Z", Light);
                        break;
                    default:
                        canvas.Box(-11, -17, 22, 34, 11, Light);
                        // The left eye is drawn mirrored, and side undoes that for the glint: 3 on
                        // the left is flipped to -3, the same as on the right, so both eyes catch
                        // the light on the same side.
                        canvas.Circle(-3 * side, -8, 4, Tone.White);
                        break;
                }
            }, flip: side < 0);
        }

        if (letter == 'G')
        {
            canvas.Path("M -15 38 Q 0 42 15 38 C 14 58 -14 58 -15 38 Z", Light);
        }
        else
        {
            // As y runs downwards, a control point at 40 over ends at 48 turns the mouth down for
            // 'S', while 52 under 41 makes the smile of 'H', 'D' and the default.
            canvas.Line(letter == 'S' ? "M -10 48 Q 0 40 10 48" : "M -13 41 Q 0 52 13 41", Light, 6);
        }
    }

    public static void Antenna(Canvas canvas)
    {
        // The foot at -90 lies below the top of the head at -100, so the head, drawn later in
        // Whole, hides it. The ball reaches down to -139 and covers the tip.
        canvas.Line("M 0 -90 L 0 -144", Joint, 9);
        canvas.Line("M -9 -108 L 9 -112 M -9 -120 L 9 -124 M -9 -132 L 9 -136", Shade, 6);
        canvas.Circle(0, -156, 27, canvas.Glow(Tone.Gold, Enamel, 0.6));
        canvas.Circle(0, -156, 17, canvas.Fade(Tone.Gold.Light, Tone.Gold.Dark));
        canvas.Circle(-6, -162, 5, Tone.White, opacity: 0.9);
    }

    public static void Crest(Canvas canvas)
    {
        canvas.Path("M -66 -78 C -56 -112 56 -112 66 -78 Q 0 -92 -66 -78 Z", canvas.Fade(Enamel.Light, Enamel));
        canvas.Circle(-78, -62, 6, Shade);
        canvas.Circle(78, -62, 6, Shade);
    }

    public static void Chest(Canvas canvas)
    {
        const string barrel = "M -64 142 C -40 124 40 124 64 142 C 88 190 84 252 72 300 Q 0 314 -72 300 C -84 252 -88 190 -64 142 Z";
        canvas.Path(barrel, canvas.Fade(Enamel.Light, Enamel.Mix(Tone.Night, 0.1)));
        canvas.Inside(barrel, () =>
        {
            canvas.Path("M 38 120 C 66 180 52 260 66 330 L 110 330 L 110 120 Z", Enamel.Dark, opacity: 0.45);
            canvas.Box(-100, 280, 200, 14, 0, Tone.Gold);
            canvas.Ellipse(0, 134, 70, 20, Tone.Night, opacity: 0.22);
        });
        // The face is smaller by 6 and sits 1 higher, which leaves a rim of 5 at the top and 7 at
        // the bottom.
        canvas.Circle(0, 218, 45, Tone.Gold.Dark);
        canvas.Circle(0, 217, 39, canvas.Fade(Tone.White, Tin));
        // Ticks 40 degrees apart from -120 to 120 leave the bottom open, as on a gauge. Each is
        // drawn upright, 31 to 24 above the centre, then turned about it; the needle below, 22
        // long, stops just short of the tick at 40.
        foreach (var angle in (int[])[-120, -80, -40, 0, 40, 80, 120])
        {
            canvas.Turn(0, 217, angle, () => canvas.Line("M 0 186 L 0 193", Joint, 5));
        }

        canvas.Turn(0, 217, 40, () => canvas.Line("M 0 217 L 0 195", Enamel, 7));
        canvas.Circle(0, 217, 7, Joint);
    }

    public static void Shoulder(Canvas canvas) => canvas.Circle(13, 8, 24, canvas.Fade(Enamel.Light, Enamel.Dark), Enamel.Deep, 2);

    public static void Hip(Canvas canvas) => canvas.Path("M -62 284 L 62 284 L 56 322 Q 0 340 -56 322 Z", canvas.Fade(Shade, Shade.Dark));

    public static void Boot(Canvas canvas)
    {
        canvas.Path("M -30 112 C -28 92 30 92 32 112 C 34 134 60 142 60 176 L -34 176 Z", canvas.Fade(Enamel.Light, Enamel.Dark));
        canvas.Line("M -34 176 L 59 176", Tone.Gold, 8);
        canvas.Line("M -16 114 Q -20 132 -20 150", Tone.White, 6, 0.45);
    }

    public static void Key(Canvas canvas)
    {
        canvas.Line("M 30 152 L 96 152", Tone.Gold.Dark, 13);
        foreach (var y in (int[])[126, 178])
        {
            canvas.Circle(116, y, 21, "none", Tone.Gold.Dark, 15);
            canvas.Circle(115, y - 1, 21, "none", Tone.Gold, 11);
        }

        canvas.Circle(108, 152, 12, Tone.Gold, Tone.Gold.Dark, 3);
    }

    /// <summary>As it stands.</summary>
    public static void Whole(Canvas canvas)
    {
        Key(canvas);
        Antenna(canvas);
        Both(24.5, 215.7, () =>
        {
            Leg(canvas);
            // Skin goes on at its own size, clothes through DollLeg.Size or Doll.Size. Their
            // numbers can't be compared directly: the boot begins at 112 in its units, the leg
            // ends at 80 in its own.
            canvas.At(0, 0, DollLeg.Size, () => Boot(canvas));
        });
        Trunk(canvas);
        canvas.At(0, Doll.Drop, Doll.Size, () =>
        {
            Hip(canvas);
            Chest(canvas);
        });
        Both(37.4, 112, () =>
        {
            Arm(canvas);
            canvas.At(0, 0, Doll.Size, () => Shoulder(canvas));
        });
        Head(canvas);
        Visor(canvas);
        canvas.At(-5, 0, 1, () => Eyes(canvas, 'H'));
        Crest(canvas);

        // Runs draw twice, first mirrored on the left, so draw must give the same shapes each
        // time.
        void Both(double x, double y, Action draw)
        {
            canvas.At(-x, y, 1, draw, flip: true);
            canvas.At(x, y, 1, draw);
        }
    }

    private static void Head(Canvas canvas)
    {
        foreach (var side in (int[])[-1, 1])
        {
            // The ears reach from 95 to 121 on either side and the head covers them up to 101, so
            // they must come first.
            canvas.Box(side * 108 - 13, -14, 26, 56, 12, canvas.Fade(Enamel.Light, Enamel.Dark));
        }

        canvas.Box(-101, -100, 202, 199, 68, canvas.Fade(Tone.White, Shade.Mix(Tin, 0.45)));
        canvas.Path("M 92 -30 C 96 50 70 92 0 94 C 50 100 101 90 101 30 Z", Shade, opacity: 0.5);
    }

    private static void Trunk(Canvas canvas)
    {
        canvas.Box(-20, 84, 40, 40, 8, Joint);
        canvas.Path("M -38 112 L 38 112 L 42 220 L -42 220 Z", Shade);
    }

    private static void Arm(Canvas canvas)
    {
        canvas.Line("M 4 6 L 33 66", Joint, 18);
        canvas.Line("M 9 32 L 25 24 M 15 44 L 31 36 M 21 56 L 37 48", Shade, 6);
        canvas.Circle(38, 78, 18, canvas.Fade(Tone.White, Shade));
        canvas.Ellipse(26, 73, 6, 9, Tin);
    }

    private static void Leg(Canvas canvas)
    {
        canvas.Line("M 1 0 L 1 80", Joint, 19);
        canvas.Line("M -9 26 L 11 26 M -9 38 L 11 38 M -9 50 L 11 50", Shade, 6);
    }
}
