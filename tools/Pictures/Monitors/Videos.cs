/*
 * Renders the looping clips for the stage's screens and saves them as video files. Write goes
 * through the table, asks a drawing function for a canvas at evenly spaced moments, has Encode
 * turn that canvas from SVG text into a JPEG, and hands the pictures to VideoClip with a frame
 * rate. The drawing functions keep nothing between frames and work out the whole picture from t
 * alone. Since t stops one step short of 1, the picture at 1 has to equal the one at 0, or the
 * loop would jump.
 */
using SkiaSharp;
using Svg.Skia;
using static Tempolane.Pictures.Canvas;
using static Tempolane.Pictures.Monitors.MonitorPictures;

namespace Tempolane.Pictures.Monitors;

/// <summary>Short loops for the stage's screens. Each lasts four beats of the tempo beside its name and follows the music second, so a song may show it only where that meets the beat.</summary>
internal static class Videos
{
    /// <summary>
    /// Some paths below spell out 730 and 270 themselves, so changing the size here alone would
    /// leave them short. Beats sets both the playing rate and the rhythm of Pulse.
    /// </summary>
    private const int Width = 730, Height = 270, Beats = 4;

    /// <summary>Each draws one moment of the loop, given from 0 to 1.</summary>
    private static readonly (string Name, double Tempo, int Frames, Action<Canvas, double> Draw)[] All =
    [
        ("Pen", 140, 40, PenLights),
        ("RisingLanterns", 116, 48, Lanterns),
        ("Tide", 92, 60, Tide),
        ("CometFlight", 164, 40, Comet),
        ("Clockwork", 128, 48, Clockwork),
        ("SugarRocket", 186, 32, RocketVideo.Draw),
        ("NoodleCart", 138, 40, NoodleVideo.Draw),
        ("TrollHall", 166, 36, TrollVideo.Draw),
        ("CanCan", 146, 40, CanCanVideo.Draw),
        ("MusicBox", 176, 26, Scenes.MusicBox.Play),
        ("Entertainer", 92, 32, Scenes.Entertainer.Play),
        ("MirrorballKoi", 124, 48, MirrorballKoiVideo.Draw),
        ("RainWindow", 88, 60, RainTicketVideo.Draw),
    ];

    public static void Write(string folder)
    {
        Directory.CreateDirectory(folder);
        foreach (var (name, tempo, frames, draw) in All)
        {
            // Select is lazy: a frame is drawn and encoded only when VideoClip.Write asks for it.
            // The cast avoids whole-number division, which would give 0 for each frame.
            var pictures = Enumerable.Range(0, frames).Select(frame => Encode(Draw(Width, Height, c => draw(c, (double)frame / frames))));
            // The rate makes the frames fill four beats. Pen has 40 * 140 / 240, about 23.3 frames
            // a second, so it lasts 1.71 seconds, as do four beats at 140.
            Engine.VideoClip.Write(Path.Combine(folder, name + Engine.VideoClip.Ending), frames * tempo / (60 * Beats), pictures);
        }

        // This clip has its own size and frame rate instead of a tempo. The size goes to Encode as
        // well as to Draw, because Encode would otherwise fall back to 730 by 270.
        var promo = Enumerable.Range(0, GachaPromo.Frames).Select(frame =>
            Encode(Draw(GachaPromo.Width, GachaPromo.Height, c => GachaPromo.Draw(c, (double)frame / GachaPromo.Frames)), GachaPromo.Width, GachaPromo.Height));
        Engine.VideoClip.Write(Path.Combine(folder, "GachaPromo" + Engine.VideoClip.Ending), GachaPromo.FrameRate, promo);

        var flight = Enumerable.Range(0, NightFlight.Frames).Select(frame =>
            Encode(Draw(NightFlight.Width, NightFlight.Height, c => NightFlight.Draw(c, (double)frame / NightFlight.Frames)), NightFlight.Width, NightFlight.Height));
        Engine.VideoClip.Write(Path.Combine(folder, "NightFlight" + Engine.VideoClip.Ending), NightFlight.FrameRate, flight);
    }

    /// <summary>
    /// Parses the canvas's SVG text and paints it on a bitmap of the given size without scaling.
    /// JPEG has no transparency, which is why the drawings here begin by filling the background.
    /// </summary>
    private static byte[] Encode(Canvas picture, int width = Width, int height = Height)
    {
        using var svg = new SKSvg();
        using var surface = SKSurface.Create(new SKImageInfo(width, height));
        // The picture belongs to svg, so svg must stay undisposed until this call is done.
        surface.Canvas.DrawPicture(svg.FromSvg(picture.ToString()));
        using var image = surface.Snapshot();
        using var data = image.Encode(SKEncodedImageFormat.Jpeg, 78);
        return data.ToArray();
    }

    /// <summary>1 on each beat, falling to 0 before the next.</summary>
    private static double Pulse(double t) => Math.Pow(1 - t * Beats % 1, 2);

    /// <summary>
    /// Counts in whole turns: 0.25 gives 1 and 0.75 gives -1. A loop closes when t is multiplied by
    /// a whole number.
    /// </summary>
    private static double Wave(double turns) => Math.Sin(turns * Math.Tau);

    private static void PenLights(Canvas c, double t)
    {
        c.Fill("#000000");
        var white = new Tone(Motifs.White);
        for (var row = 0; row < 4; row++)
        {
            var size = 0.55 + row * 0.22;
            // Seats are 52 * size apart, so the small back row needs 27 to cross the picture and
            // the front row 13. The extra 40 carries the row past the right edge although it
            // starts 20 to the left.
            for (var seat = 0; seat * 52 * size < Width + 40; seat++)
            {
                // Chance must return the same number for the same seat and row in all frames, or
                // the crowd would jitter.
                var chance = Motifs.Chance(seat, row);
                c.At((seat + chance * 0.5) * 52 * size - 20, 78 + row * 64 + chance * 14 - Pulse(t) * 5, size, () =>
                {
                    c.Ellipse(0, -58, 22, 42, c.Glow(white, white, 0.4));
                    c.Line("M 0 0 V -32", "#383838", 8);
                    // The sway closing this call makes two full swings a loop, and the small share
                    // of chance keeps neighbours slightly out of step.
                    c.Line("M 0 -40 V -78", white, 8, 0.6 + row * 0.13);
                }, 26 * Wave(t * 2 + chance * 0.08));
            }
        }
    }

    private static void Lanterns(Canvas c, double t)
    {
        c.Fill(c.Fade(new Tone("#221660"), new Tone("#c4508a")));
        Scatter(40, 1, (x, y, size) => Shapes.Star(c, x * Width, y * 200, 2 + 3 * size * Pulse(t), Tone.White, 4, 0.3));
        c.Path("M 0 230 Q 120 180 250 228 T 500 220 T 730 214 V 270 H 0 Z", "#2a1a5c");

        // Each lantern rises to where the one above it began, which closes the loop.
        for (var column = 0; column < 11; column++)
        {
            var near = Motifs.Chance(column, 2);
            var gap = 130 + near * 110;
            // The lowest lantern starts below the picture and climbs one gap per loop. With a gap
            // of 200 and a phase of 0.25 they stand at 490, 290 and 90. When the phase wraps, a
            // new one appears at 540, out of sight, while the others carry on.
            for (var y = Height + 70 + gap * (1 - (t + Motifs.Chance(column, 3)) % 1); y > -80; y -= gap)
            {
                var tone = new Tone(column % 3 == 0 ? "#ff7f6b" : "#ffb648");
                // The sideways sway follows height, not time, so a lantern that reaches another's
                // place also has its x.
                Shapes.Lantern(c, 30 + column * 67 + 12 * Wave(y / 300 + near), y, (16 + near * 30) * (1 + 0.1 * Pulse(t)), tone);
            }
        }
    }

    private static void Tide(Canvas c, double t)
    {
        c.Fill(c.Fade(new Tone("#16206a"), new Tone("#ff9fb0")));
        Scatter(30, 3, (x, y, size) => Shapes.Star(c, x * Width, y * 110, 2 + 3 * size * Pulse(t), Tone.White, 4, 0.3));
        c.Circle(365, 120, 130 + 24 * Pulse(t), c.Glow(Tone.White, Tone.Gold, 0.7));
        c.Circle(365, 120, 58, "#fff2cf");
        string[] waters = ["#4fc4d8", "#2f92c8", "#2560a8", "#1b3478"];
        foreach (var (row, water) in waters.Index())
        {
            // Points 10 units apart cover x 0 to 730. Even rows add t and run left, odd rows
            // subtract it and run right, and both move one whole wave per loop.
            var top = Enumerable.Range(0, 74).Select(i => $"L {i * 10} {N(158 + row * 28 + (7 + row) * Wave(i / (13.0 + row * 3) + (row % 2 == 0 ? t : -t)))}");
            c.Path($"M 0 270 {string.Join(' ', top)} L 730 270 Z", water, "#d8fbff", 2);
            if (row < 3)
            {
                var leap = (t + row / 4.0) % 1;
                // The fish starts and ends at y 320, below the picture, so its jump back by 250 is
                // not seen. It is drawn before the next row of water, which hides its lower path.
                c.At(40 + row * 215 + leap * 250, 320 - (250 - row * 22) * Math.Sin(leap * Math.PI), 0.62, () => Motifs.Fish(c, row == 1 ? "#ff7f6b" : Tone.Gold), (leap - 0.5) * 150);
            }
        }
    }

    private static void Comet(Canvas c, double t)
    {
        c.Fill(c.Fade(new Tone("#140f48"), new Tone("#7a35b8"), 20));
        c.Circle(120, 250, 110, c.Fade(new Tone("#ff8fa8"), new Tone("#5a2a9a")));
        Scatter(60, 5, (x, y, near) =>
        {
            // Speeds are whole numbers, 1 to 3 for near below 1, so a streak ends the loop where
            // it began. It wraps between x -100 and 900, both outside the picture.
            var (along, speed) = ((x + t * (1 + (int)(near * 3))) % 1, 1 + (int)(near * 3));
            c.Line($"M {N(900 - along * 1000)} {N(y * 380 - 130 + along * 150)} l {speed * speed * 7} {-speed * speed}", Tone.White, 1 + near * 2, 0.35 + near * 0.5);
        });
        var height = 110 + 16 * Wave(t);
        c.Path($"M 470 {N(height - 8)} Q 260 {N(130 - 20 * Wave(t))} 0 150 V 250 Q 260 {N(190 - 20 * Wave(t))} 470 {N(height + 26)} Z", c.Fade(new Tone("#ff6f9d"), Tone.Gold, 0, 0, 0.95));
        Scatter(22, 7, (x, y, size) =>
        {
            var age = (x + t * 2) % 1;
            // A spark shrinks to nothing as its age nears 1, which hides its return to the comet.
            Shapes.Star(c, 460 - age * 440, height + 10 + age * 80 + (y - 0.5) * age * 170, (5 + size * 11) * (1 - age), Tone.White, 4, 0.3);
        });
        c.Circle(510, height, 100 + 30 * Pulse(t), c.Glow(Tone.White, Tone.Gold, 0.5));
        // Adding a quarter turn makes the tilt follow the speed of the rise and fall: level at the
        // top and bottom, 7 degrees at mid height.
        c.At(510, height, 1.5 + 0.12 * Pulse(t), () => Motifs.Plane(c, "#b9a6f0"), 7 * Wave(t + 0.25));
    }

    private static void Clockwork(Canvas c, double t)
    {
        c.Fill(c.Fade(new Tone("#2a1650"), new Tone("#86385a")));

        // One tick a beat; a bar turns a gear by two teeth, after which it looks the same.
        var ticks = Math.Floor(t * Beats) + 1 - Math.Pow(1 - t * Beats % 1, 5);
        (int X, int Y, double Size, string Tone)[] gears =
            [(50, 60, 1.7, "#b8743f"), (176, 176, 2, "#ffcf5c"), (44, 240, 1.2, "#5fd0c0"), (222, 30, 1.2, "#ff8f7a"), (560, 90, 2, "#ffcf5c"), (684, 206, 1.7, "#5fd0c0"), (516, 238, 1.2, "#ff8f7a"), (694, 30, 1.2, "#b8743f")];
        foreach (var (index, gear) in gears.Index())
        {
            c.At(gear.X, gear.Y, gear.Size, () => Motifs.Gear(c, gear.Tone), (index is 1 or 4 ? 18 : -18) * ticks);
        }

        c.At(365, 135, 1 + 0.05 * Pulse(t), () =>
        {
            c.Circle(0, 0, 100, Tone.White, "#e0a040", 12);
            Motifs.Around(c, 12, () => c.Line("M 0 -72 V -84", Tone.Ink, 5));
            c.Line("M 0 0 L -38 -26", Tone.Ink, 10);
            // Four ticks of 90 degrees make one full turn, so the red hand ends where it started.
            c.At(0, 0, 1, () => c.Line("M 0 14 V -68", "#e8505f", 6), ticks * 90);
            c.Circle(0, 0, 9, Tone.Ink);
        });
    }
}
