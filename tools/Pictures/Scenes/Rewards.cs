/*
 * Draws small reward pictures and pairs each with a name. All hands a drawing method to Items.Draw
 * and yields the result, so a picture is painted only when the caller reaches it, and a second
 * pass paints it again. The motifs here draw round the origin and stay within about 75 units of it
 * on either axis, so they depend on Items.Draw for the canvas and for their place on it.
 */
namespace Tempolane.Pictures.Scenes;

/// <summary>One picture for each kind of reward, for lists in which the thing itself has none of its own.</summary>
internal static class Rewards
{
    public static IEnumerable<(string Name, Canvas Picture)> All()
    {
        yield return ("Reward_Card", Items.Draw(Card));
        yield return ("Reward_Song", Items.Draw(Note));
        yield return ("Reward_Avatar", Items.Draw(Shirt));
        yield return ("Reward_Label", Items.Draw(Tag));
        yield return ("Reward_Costume", Items.Draw(Dress));
        yield return ("Reward_Story", Items.Draw(Book));
        yield return ("Reward_Prime", Items.Draw(Crown));
        // Coin wants a tone and a number besides the canvas, so a lambda supplies them.
        yield return ("TEX_GetPresent_ItemIconCoin", Items.Draw(canvas => Items.Coin(canvas, new Tone("#c9d4ea"), 5)));
        yield return ("TEX_RT_ItemIcon_EP", Items.Draw(Lantern));
    }

    private static void Card(Canvas canvas)
    {
        // The violet card goes first, so the other overlaps it. Both boxes are centred on 0, 0 and
        // therefore turn about their own middles.
        canvas.At(-12, 2, 1, () => canvas.Box(-36, -52, 72, 104, 10, new Tone("#7a5ad9"), Tone.White, 5), -14);
        canvas.At(14, 0, 1, () =>
        {
            canvas.Box(-36, -52, 72, 104, 10, canvas.Fade(new Tone("#ffb08a"), new Tone("#f0605a")), Tone.White, 5);
            Shapes.Star(canvas, 0, 2, 26, Tone.White);
        }, 8);
    }

    private static void Note(Canvas canvas)
    {
        canvas.Line("M -26 38 L -26 -44 L 42 -58 L 42 24", new Tone("#c9d8ff"), 13);
        canvas.Line("M -26 -24 L 42 -38", new Tone("#c9d8ff"), 13);
        // The heads go over the lower ends of the stems, 16 to the left of them. Their outer edges
        // meet: -42 + 20 + 2.5 and -26 + 6.5 are both -19.5.
        canvas.Circle(-42, 40, 20, canvas.Fade(new Tone("#9ac0ff"), new Tone("#3a5ac9")), Tone.White, 5);
        canvas.Circle(26, 26, 20, canvas.Fade(new Tone("#9ac0ff"), new Tone("#3a5ac9")), Tone.White, 5);
    }

    private static void Shirt(Canvas canvas)
    {
        canvas.Path("M -22 -52 C -12 -36 12 -36 22 -52 L 66 -30 L 50 6 L 36 0 L 36 56 L -36 56 L -36 0 L -50 6 L -66 -30 Z", canvas.Fade(new Tone("#8fe0c8"), new Tone("#2f9f8a")), Tone.White, 5);
        Shapes.Star(canvas, 0, 12, 20, Tone.White);
    }

    private static void Tag(Canvas canvas)
    {
        canvas.Path("M -64 -28 L 30 -28 L 66 0 L 30 28 L -64 28 Z", canvas.Fade(new Tone("#ffd98a"), new Tone("#f09a3a")), Tone.White, 5);
        // The hole is a white disc and not a gap, so nothing behind the tag shows through it.
        canvas.Circle(36, 0, 8, Tone.White);
        canvas.Line("M -46 -8 L 10 -8 M -46 10 L -8 10", Tone.White, 7);
    }

    private static void Dress(Canvas canvas)
    {
        canvas.Line("M 0 -44 C 0 -56 14 -52 12 -62 C 8 -72 -8 -70 -8 -60 M -34 -34 L 0 -46 L 34 -34", Tone.Gold, 6);
        canvas.Path("M -24 -38 L 24 -38 L 18 -2 L 54 58 C 20 68 -20 68 -54 58 L -18 -2 Z", canvas.Fade(new Tone("#ff9ac0"), new Tone("#c9406f")), Tone.White, 5);
        // The belt lies on the waist of the dress, from -18 to 18 at y -2. If one moves, the other
        // has to follow.
        canvas.Line("M -18 -2 L 18 -2", Tone.Gold, 8);
    }

    private static void Book(Canvas canvas)
    {
        canvas.Path("M 0 -34 C -20 -50 -48 -50 -68 -42 L -68 42 C -48 34 -20 34 0 50 Z", canvas.Fade(Tone.White, new Tone("#d9d0f0")), new Tone("#7a5ad9"), 6);
        // The right page is the left one with the sign of x turned round; they share the fold from
        // -34 to 50.
        canvas.Path("M 0 -34 C 20 -50 48 -50 68 -42 L 68 42 C 48 34 20 34 0 50 Z", canvas.Fade(Tone.White, new Tone("#d9d0f0")), new Tone("#7a5ad9"), 6);
        canvas.Line("M -52 -20 C -40 -24 -28 -22 -16 -16 M -52 2 C -40 -2 -28 0 -16 6 M 52 -20 C 40 -24 28 -22 16 -16", new Tone("#a98cf0"), 5);
    }

    private static void Crown(Canvas canvas)
    {
        canvas.Path("M -60 -30 L -28 6 L 0 -46 L 28 6 L 60 -30 L 48 46 L -48 46 Z", canvas.Fade(new Tone("#ffe9a0"), new Tone("#f0a83a")), Tone.White, 5);
        canvas.Circle(0, 24, 10, new Tone("#f0605a"));
        canvas.Circle(-28, 26, 7, new Tone("#5fc9b0"));
        canvas.Circle(28, 26, 7, new Tone("#5fc9b0"));
    }

    private static void Lantern(Canvas canvas)
    {
        // The cords end on the edges of the body, at -50 and 52, and go first so that its outline
        // covers the joints.
        canvas.Line("M 0 -70 L 0 -50 M 0 52 L 0 70", Tone.Gold, 7);
        canvas.Path("M -28 -50 L 28 -50 C 66 -24 66 26 28 52 L -28 52 C -66 26 -66 -24 -28 -50 Z", canvas.Fade(new Tone("#ff9a7a"), new Tone("#e0405f")), Tone.White, 5);
        Shapes.Star(canvas, 0, 2, 30, Tone.White);
    }
}
