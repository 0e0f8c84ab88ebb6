/*
 * Holds expressions as plain numbers and derives from them the ordered list of blend shapes.
 * Shapes splits an expression into separate brow, eye and mouth looks, so that HeroAnimatorFile
 * can mix parts of different expressions, and places the speech mouths among them. ShapeOf builds
 * the part names for this list and for the animator's faces, which keeps the two in step.
 */
namespace Tempolane.Figures;

/// <summary>One expression; the right side mirrors the left unless it has its own.</summary>
internal sealed record Expression(string Name, Brow Brow, Eye Eye, Mouth Mouth, Brow? RightBrow = null, Eye? RightEye = null)
{
    /// <summary>
    /// Without a RightEye the second sum is null, and null &lt; 1 is false, so the left eye decides
    /// alone. smile02 gives 12 - 12 = 0 and counts as closed, smile01 gives 23 + 15 = 38 and does
    /// not; winkr is caught by its right eye.
    /// </summary>
    public bool ClosesAnEye => Eye.Upper + Eye.Lower < 1 || RightEye?.Upper + RightEye?.Lower < 1;
}

/// <summary>The 84 blend shapes of every face, in the order that the game's scripts count on.</summary>
internal static class Expressions
{
    /// <summary>
    /// A sum of 0 puts both lids on one line: here it bows 12 upwards, in Shut 9 downwards.
    /// </summary>
    private static readonly Eye Happy = new(12, -12);
    private static readonly Eye Shut = new(-9, 9);
    /// <summary>
    /// FaceMesh ignores the heights of a squeezed eye, but they must add up to 0 for ClosesAnEye to
    /// count it as closed.
    /// </summary>
    private static readonly Eye Tight = new(0, 0, Squeeze: true);
    private static readonly Mouth Laugh = new(18, 4, -1, 19);
    private static readonly Mouth Grin = new(15, 5, 0, 12);

    /// <summary>
    /// Shapes cuts this list by position, so winkr must stay 12th, winkl 13th and blink 14th.
    /// </summary>
    public static readonly IReadOnlyList<Expression> All =
    [
        new("smile01", new(3), new(23, 15), Grin),
        new("smile02", new(4, -1, 7), Happy, Laugh),
        new("embarrassed01", new(2, -7, 2), new(20, 17, -3), new(8, 3, Skew: 1)),
        new("embarrassed02", new(2, -8, 1), Happy, new(14, 1, 1, 9)),
        new("surprised01", new(9, -2, 8), new(28, 24), new(8, 0, 7, 13)),
        new("angry01", new(-3, 10, 1), new(18, 19, 7), new(10, -5)),
        new("angry02", new(-4, 12, 0), new(19, 20, 9), new(15, -4, 6, 11)),
        new("sad01", new(1, -10, -1), new(18, 21, -6), new(10, -5)),
        new("serious01", new(-2, 6, 1), new(19, 19, 4), new(9, 0)),
        new("serious02", new(-1, 7, 2), new(20, 17, 4), new(15, 6, Skew: 3)),
        new("ask01", new(8, -2, 7), new(25, 21), new(5, 0, 3, 6), new(-2, 3, 2), new(19, 20)),
        new("winkr", new(4), new(), Grin, new(-1, 2), Happy),
        new("winkl", new(-1, 2), Happy, Grin, new(4), new()),
        new("blink", new(-2), Shut, new()),
        new("damage01", new(0, -7, 1), Tight, new(14, -3, 4, 7)),
        new("damage02", new(0, -6, 1), Tight, new(12, -3, Skew: -2), RightEye: new(17, 18, -3)),
        new("damage03", new(1, -10, -1), Shut, new(13, -5, 6, 12)),
        new("unique01", new(5, 2, 7), Tight, new(19, 4, 0, 22)),
        new("unique02", new(1, -2, 3), new(9, 20), new(9, 4)),
        new("unique03", new(2, -3), Shut, new(12, 6)),
        new("unique04", new(7, 0, 8), new(27, 23), new(16, 4, 1, 20)),
        new("unique05", new(-2, 1, 0), new(7, 19, 1), new(7, -1)),
        new("unique06", new(3, -4, 3), Shut, new(9, 0, 7, 16)),
        new("unique07", new(3, 5, 4), new(13, 17, 3), new(14, 6, 0, 6, Skew: 4)),
    ];

    /// <summary>
    /// The animator and the template refer to the first five by full name, such as
    /// blend.fc_voice_A, so their spelling and case must stay.
    /// </summary>
    private static readonly (string Name, Mouth Mouth)[] Visemes =
    [
        ("A", new(14, 2, 3, 19)), ("I", new(17, 3, 1, 7)), ("U", new(6, 0, 4, 7)), ("E", new(16, 2, 2, 12)), ("O", new(10, 0, 6, 15)),
        ("PP", new(10, 1)), ("FF", new(13, 1, 1, 2)), ("TH", new(12, 1, 2, 5)), ("DD", new(13, 2, 1, 8)), ("kk", new(13, 1, 2, 10)),
        ("CH", new(10, 0, 3, 6)), ("SS", new(16, 2, 1, 3)), ("nn", new(12, 2, 0, 4)), ("RR", new(9, 0, 3, 9)),
    ];

    /// <summary>
    /// 24 brows, 24 eyes, 12 mouths, 14 speech mouths and 10 more mouths make 84. The mouth of
    /// winkl is left out because winkr has already supplied the shared name. blink has no mouth
    /// shape either, so no face may ask for one.
    /// </summary>
    public static IEnumerable<(string Name, Look Look)> Shapes =>
    [
        .. All.Select(one => (ShapeOf(one.Name, "Eyebrow"), new Look(one.Brow, one.RightBrow ?? one.Brow))),
        .. All.Select(one => (ShapeOf(one.Name, "Eye"), new Look(LeftEye: one.Eye, RightEye: one.RightEye ?? one.Eye))),
        .. All.Take(12).Select(MouthShape),
        .. Visemes.Select(viseme => ($"blend.fc_voice_{viseme.Name}", new Look(Mouth: viseme.Mouth))),
        .. All.Skip(14).Select(MouthShape),
    ];

    /// <summary>Both winks share one mouth.</summary>
    public static string ShapeOf(string expression, string part) => $"blend.fc_{(part == "Mouth" && expression.StartsWith("wink", StringComparison.Ordinal) ? "wink" : expression)}_{part}";

    private static (string, Look) MouthShape(Expression one) => (ShapeOf(one.Name, "Mouth"), new Look(Mouth: one.Mouth));
}
