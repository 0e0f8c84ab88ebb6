/*
 * Makes, for each song, the textures of its call, its burst and its two things, and the XML looks
 * that show them. Pictures and Looks build the same names from the same records, so a name changed
 * in one must change in the other; the looks also use shared textures from MonitorPictures. Cards
 * starts with a copy of every entry in All, and static fields are set in the order in which they
 * stand, so All must stay above Cards.
 */
using Tempolane.Pictures.Lettering;
using static Tempolane.Pictures.Canvas;

namespace Tempolane.Pictures.Monitors;

/// <summary>What the main monitor shows in one song only: its call, and two things of its world that burst like fireworks or ride a wheel.</summary>
internal static class SongScreens
{
    /// <summary>
    /// Ten letters make two sheets of five cells. Frames is the number of cells in the 4 by 2 burst
    /// sheet.
    /// </summary>
    private const int Letters = 10, Strip = 5, Frames = 8;

    /// <summary>The call has ten letters, spaces included. Then the grounds, dark and bright, and the colours that the letters take in turn.</summary>
    private static readonly Screen[] All =
    [
        new("Lantern", "LIGHT UP!!", SongThings.Lantern, SongThings.Flame, "#5A1C38 #A04820", "#FFCF5C #FF9D6B #FF7F6B"),
        new("Radio", "ON THE AIR", SongThings.Starfish, SongThings.Shell, "#0C4458 #1C7068", "#9FF0DC #FFF2CF #FF9A86"),
        new("Plane", "FLY HIGHER", SongThings.Plane, SongThings.Comet, "#16308C #2C62B0", "#FFFFFF #FFDC6B #9CD0FF"),
        new("Clock", "TICK TOCK!", SongThings.Gear, SongThings.Key, "#341456 #7A4424", "#FFCF5C #D8B4FF #FFF2CF"),
        new("Koi", "DISCO FISH", SongThings.Koi, SongThings.Glint, "#4A1068 #1C5C94", "#FF8FE0 #8FF0FF #FFFFFF"),
        new("Ticket", "HOME AGAIN", SongThings.Umbrella, SongThings.Drop, "#2C2460 #74507C", "#D8C4FF #FFCDB0 #FFFFFF"),
        new("Rocket", "LIFT OFF!!", SongThings.Doughnut, SongThings.Sweet, "#7C1C62 #B04C70", "#FFF2DC #FFB0D8 #FFE27A"),
        new("Bowl", "EXTRA HOT!", SongThings.Bowl, SongThings.Chilli, "#0C3C50 #8A4414", "#FFB064 #FFF2CF #7FE0F0"),
        new("King", "CATCH THEM", SongThings.Crown, SongThings.Torch, "#0C3428 #7A3C10", "#C8F070 #FFC04A #FF8A4A"),
        new("Dancer", "KICK HIGH!", SongThings.Fan, SongThings.Rose, "#6A0C24 #A83C34", "#FFFFFF #FFC8D2 #FFDC8A"),
        new("Swallow", "RING BELLS", SongThings.Bell, SongThings.Flake, "#101C5C #3C5CA8", "#FFFFFF #BFD8FF #FFDC8A"),
        new("Hat", "BIG FINISH", SongThings.Boater, SongThings.Tie, "#4C1420 #9A5A2C", "#FFF0CF #FFCF5C #FF9A8A"),
    ];

    /// <summary>The Entertainer's evening has four acts, and a card before each.</summary>
    private static readonly Card[] Cards =
    [
        .. All.Select(screen => new Card(screen.Name, screen.Call, screen.Grounds, screen.Tones)),
        new("Hats", "HATS OFF!!", "#0C3C48 #1C7078", "#FFF0CF #FFCF5C #FF9A8A"),
        new("Tears", "SOME TEARS", "#141848 #3C3C8C", "#BFD0FF #FFFFFF #9FB4FF"),
        new("Taps", "TAP SHOES!", "#0C3C48 #9A5A2C", "#FFCF5C #FFF0CF #FFB064"),
    ];

    /// <summary>
    /// The second sheet starts at letter 5, so its cell 2 holds letter 7. A call of fewer than ten
    /// characters would throw, and a longer one would lose its end. Only entries of All get a burst
    /// and things; the three extra cards have letters alone.
    /// </summary>
    public static IEnumerable<(string, Canvas)> Pictures() => Cards.SelectMany(card => Enumerable.Range(0, Letters / Strip).Select(strip =>
        ($"Call{card.Name}{strip + 1}", MonitorPictures.Sheet(Strip, 1, (c, cell) => Letter(c, card.Call[strip * Strip + cell]))))).Concat(All.SelectMany(screen => new[]
    {
        ($"Burst{screen.Name}", MonitorPictures.Sheet(4, 2, (c, frame) => Burst(c, screen, frame))),
        ($"Thing{screen.Name}1", MonitorPictures.Sheet(1, 1, (c, _) => screen.Large(c), shown: 2)),
        ($"Thing{screen.Name}2", MonitorPictures.Sheet(1, 1, (c, _) => screen.Small(c))),
    }));

    /// <summary>The looks that show them, by their names.</summary>
    public static IEnumerable<(string Name, string Text)> Looks() => Cards.Select(CallLook).Concat(All.SelectMany(screen => new[] { BurstLook(screen), WheelLook(screen) }));

    private static (string, string) CallLook(Card card)
    {
        var ((dark, bright), tones) = (GroundsOf(card.Grounds), card.Tones.Split(' '));
        // The tones repeat along the call: with three of them, letters 0, 3, 6 and 9 share the
        // first. Each letter starts 0.06 after the one before, so the last has a delay of 0.54.
        var slots = Enumerable.Range(0, Letters).Select(letter => $"\n      <Slot _Color=\"{tones[letter % tones.Length]}\" _Delay=\"{N(letter * 0.06)}\"/>");
        // Two hex digits are put behind the bright colour, so a ground must be written with
        // exactly six digits. The same holds for the first tone in BurstLook.
        return ($"LookCall{card.Name}", $"""
            <GraphicData graphicType="_4">
              <mat4 _Tex_0105="Call{card.Name}1" _Tex_0610="Call{card.Name}2" _Tex_Front="MonitorGlow" _Texture_BG="MonitorRays" _BGColor="{dark}" _BackColor="{bright}D0" _Intensity="0.5">
                <_TexColorSet>{string.Concat(slots)}
                </_TexColorSet>
              </mat4>
            </GraphicData>

            """);
    }

    private static (string, string) BurstLook(Screen screen)
    {
        (double Place, double Tiling, int Delay)[] places = [(-0.86, 1.15, 1), (0.86, 1.15, 1), (0, 0.95, 0)];
        // Numbers start at _02, because _01 is the layer of bars from the second half of
        // MonitorFrames. The middle burst has no delay, and the two at the sides have a delay of
        // 1.
        var bursts = places.Select((at, index) =>
            $"\n    <_0{index + 2} _Main=\"Burst{screen.Name}\" _Row=\"2\" _Column=\"4\" _EndFrame=\"{Frames - 1}\" _Speed=\"4\" _Tiling_X=\"{N(at.Tiling)}\" _Tiling_Y=\"{N(at.Tiling)}\" _Offset_X=\"{N(at.Place)}\" _Offset_Y=\"0\" _Delay=\"{at.Delay}\"/>");
        return ($"LookBurst{screen.Name}", $"""
            <GraphicData graphicType="_6_Renban_MultiTex">
              <mat6_2 _BG="MonitorGlow" {Ground(screen)}>
                <_01 _Main="MonitorFrames" _Row="4" _Column="4" _StartFrame="8" _EndFrame="15" _Speed="4" _Tiling_X="-2.2" _Tiling_Y="2.2" _Offset_X="0" _Offset_Y="-0.27" _color="{screen.Tones.Split(' ')[0]}70"/>{string.Concat(bursts)}
              </mat6_2>
            </GraphicData>

            """);
    }

    /// <summary>
    /// The large thing swings as _01, and the small one is what the wheel carries as _02. Both
    /// names must match those that Pictures gives.
    /// </summary>
    private static (string, string) WheelLook(Screen screen) => ($"LookWheel{screen.Name}", $"""
        <GraphicData graphicType="_9_FerrisWheel">
          <mat9 _BG="MonitorRays" {Ground(screen)}>
            <_01_Generic _Main="Thing{screen.Name}1" _Function="Swing" _Tiling="1.5 1.5" _Color="#FFFFFF" _AddColor="#202020"><_Swing _Pivot="0.5 0.5" _Speed="1" _Angle="12"/></_01_Generic>
            <_02_FerrisWheel _Main="Thing{screen.Name}2" _Form="Octagon" _Tiling="3.6 3.6" _Speed="0.125" _Radius="0.34" _Color="#FFFFFF" _AddColor="#202020"/>
          </mat9>
        </GraphicData>

        """);

    /// <summary>
    /// The attributes that the burst and wheel looks have in common. The pattern serves only to
    /// name the two colours within one expression.
    /// </summary>
    private static string Ground(Screen screen) => GroundsOf(screen.Grounds) is var (dark, bright)
        ? $"_BGColor=\"{dark}\" _BGAddColor=\"{bright}\" _Grid=\"MonitorGrid\" _GridColor=\"#10082820\" _AspectRatioCorrection=\"true\" _Intensity=\"0.5\"" : "";

    /// <summary>
    /// Expects two colours with a single space between them: one alone would throw, and a third
    /// would be ignored.
    /// </summary>
    private static (string Dark, string Bright) GroundsOf(string grounds) => (grounds.Split(' ')[0], grounds.Split(' ')[1]);

    /// <summary>Stands in the middle of its cell, as broad as it is.</summary>
    private static void Letter(Canvas c, char letter)
    {
        const double size = 0.66;
        var (path, width) = Alphabet.Line($"{letter}", 0);
        // Moves the letter left by half its scaled width and up by 50 scaled units, so that narrow
        // and broad letters both sit on the cell's centre. The line of 25 is scaled too, to 16.5.
        c.At(-width * size / 2, -50 * size, size, () => c.Line(path, Motifs.White, 25));
    }

    /// <summary>The large thing pops up while small ones fly from it in all directions.</summary>
    private static void Burst(Canvas c, Screen screen, int frame)
    {
        // The way out is 0.45 in frame 0 and 0.99 in frame 7, fast at first. Fading begins only
        // after frame 4 and reaches 0.75 in the last frame, so the burst is still partly visible
        // there.
        var (out1, gone) = (1 - Math.Pow(0.55, frame + 1), Math.Clamp((frame - 4) / 4.0, 0, 1));
        Motifs.Around(c, 8, () =>
        {
            c.Line($"M 0 {N(-16 - 18 * out1)} V {N(-14 - 34 * out1)}", screen.Tones.Split(' ')[0], 2.6, 1 - gone);
            // The outer call turns by 22.5 degrees, half the spacing of eight, which sets the
            // small things between the sparks. It must enclose the inner one, so that the way out
            // is turned as well.
            c.At(0, 0, 1, () => c.At(0, -40 * out1, 0.17 - 0.05 * gone, () => screen.Small(c), opacity: 1 - gone * 0.7), 22.5);
        });
        // Drawn last, over the small things at their start. It grows from a scale of 0.435 to
        // about 0.585 in frame 4, then shrinks to 0.44, and turns from 10 to -18 degrees.
        c.At(0, 0, (0.3 + 0.3 * out1) * (1 - 0.35 * gone), () => screen.Large(c), 10 - 4 * frame, 1 - gone * 0.6);
    }

    private sealed record Card(string Name, string Call, string Grounds, string Tones);

    /// <summary>
    /// Grounds holds two colours and Tones one or more, each separated by single spaces; they are
    /// split wherever they are used. Large and Small must draw around the origin, because Burst
    /// scales and turns them there.
    /// </summary>
    private sealed record Screen(string Name, string Call, Action<Canvas> Large, Action<Canvas> Small, string Grounds, string Tones);
}
