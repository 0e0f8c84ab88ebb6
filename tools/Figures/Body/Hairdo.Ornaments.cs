/*
 * Adds the hair that stands off the head, chosen by the hero's style: tails, buns, braids, curls,
 * spikes or a quiff. Most ornaments first add a chain of bones to the skeleton and give the result
 * to sculpt.Bones, then add tubes and turned shapes that swing with it. Shapes added before that
 * assignment keep the binding that was set earlier, so the order of the statements matters. Styles
 * without a case get nothing extra.
 */
namespace Tempolane.Figures;

/// <summary>What gives each style its silhouette.</summary>
internal sealed partial class Hairdo
{
    private void Ornaments()
    {
        switch (hero.Style)
        {
            case HairStyle.HighTail:
                Ponytail();
                break;
            case HairStyle.Buns:
                Array.ForEach(Sides, Bun);
                break;
            case HairStyle.Braids:
                Array.ForEach(Sides, Braid);
                break;
            case HairStyle.Curls:
                Curls();
                break;
            case HairStyle.Spikes:
                Spikes();
                break;
            case HairStyle.Swept:
                Quiff();
                break;
            case HairStyle.Messy:
                Vector3[] cowlick = [P(-6, -124, 30), P(-10, -156, 44), P(-38, -172, 52), P(-58, -156, 54)];
                // The chain takes two of the four points, so the lock bends with fewer bones than
                // its shape has corners.
                sculpt.Bones = skeleton.AddChain("Cowlick", [cowlick[0], cowlick[2]], 25);
                Lock(cowlick, [5, 8, 9, 7, 0], 4);
                break;
        }
    }

    /// <summary>A free lock of hair, lighter on top.</summary>
    private void Lock(Vector3[] path, float[] radii, int sides, float flatness = 1) =>
        sculpt.Tube(path, radii, sides, (_, row, column) => hero.Hair.Mix(row == 0 ? hero.Hair.Dark : hero.Streak, row == 0 ? 0.8 : column % 2 * 0.3), flatness);

    private void Ponytail()
    {
        Vector3[] path = [P(34, -108, -48), P(76, -160, -68), P(138, -144, -78), P(164, -66, -78), P(152, 20, -72), P(126, 92, -66)];
        // The hair band is added before the chain is set, so it doesn't swing with the tail.
        sculpt.Lathe(At(P(45, -124, -53), nod: -20, tilt: 36), 8, new(20, -9, hero.Accent.Dark), new(28, 0, hero.Accent), new(22, 10, hero.Accent));
        sculpt.Bones = skeleton.AddChain("Tail", [path[1], path[3], path[5]], 22);
        // There are 13 radii for 6 points: the radii set the number of rings along the path, and
        // the final 0 closes the tip.
        Lock(path, [14, 20, 28, 35, 40, 43, 44, 42, 38, 32, 24, 14, 0], 8, 0.85f);
        // A shorter lock beside the tail, under the same chain, so both swing together.
        Lock([P(110, -140, -70), P(126, -80, -60), P(118, -20, -56), P(104, 30, -58)], [10, 22, 22, 14, 0], 5);
    }

    private void Bun(int side)
    {
        var (hair, shine) = (hero.Hair, hero.Streak);
        // Multiplying X and the tilt by side mirrors the bun, and the sided name gives each bun
        // its own chain.
        sculpt.Bones = skeleton.AddChain(Skeleton.Sided("Bun", side), [P(side * 54, -76, -12), P(side * 110, -146, -12)], 9);
        sculpt.Lathe(At(P(side * 84, -112, -12), tilt: side * 40), 12,
            new(27, -32, hero.Outfit), new(36, -24, hero.Outfit), new(34, -22, hair.Dark), new(43, -8, hair), new(44, 8, hair), new(36, 25, shine), new(21, 37, hair), new(0, 42, hair));
    }

    private void Braid(int side)
    {
        Vector3[] path = [P(side * 88, 30, -22), P(side * 100, 92, 14), P(side * 92, 156, 62), P(side * 84, 236, 84)];
        sculpt.Bones = skeleton.AddChain(Skeleton.Sided("Braid", side), [P(side * 96, 56, -8), path[2], path[3]], 13, hangs: true);
        // Odd rings are wide and light, even ones narrow and dark, which makes the strands of the
        // plait.
        sculpt.Tube(path, [14, 26, 17, 26, 16, 25, 15, 23, 14, 20, 8], 6, (_, row, _) => row % 2 == 0 ? hero.Hair.Dark : hero.Hair.Mix(hero.Streak, 0.4));
        // The tie and the loose end. Two rings at -9 separate the accent from the hair sharply.
        sculpt.Lathe(At(path[3]), 6, new(8, 6, hero.Accent), new(14, -2, hero.Accent), new(9, -9, hero.Accent), new(9, -9, hero.Hair), new(16, -24, hero.Hair), new(0, -48, hero.Hair));
    }

    private void Curls()
    {
        (float Down, float From, float To, int Count, float Radius)[] rows = [(-118, 45, 315, 4, 37), (-76, 0, 320, 9, 34), (-24, 78, 282, 6, 33)];
        // 4, 9 and 6 curls, from the crown downwards.
        foreach (var (down, from, to, count, radius) in rows)
        {
            foreach (var (i, angle) in Steps(from, to, count).Index())
            {
                // The curl's outline is given for a radius of about 1, so the scale sets its size.
                // The index adds 0, 2, 4, 1, 3 in turn and lowers each second curl by 6, which
                // hides the regular grid without random numbers.
                var place = Matrix4x4.CreateScale(radius + i * 7 % 5) * At(default, nod: 90) * Scalp.Place(angle, down + i % 2 * 6, 2);
                sculpt.Lathe(place, 7, new(0.9f, -0.35f, hero.Hair.Dark), new(0.95f, 0.2f, hero.Hair), new(0.6f, 0.66f, hero.Hair.Mix(hero.Streak, 0.5)), new(0, 0.84f, hero.Streak));
            }
        }
    }

    private void Spikes()
    {
        (float Down, float From, float To, int Count, float Length)[] rows = [(-126, 20, 260, 3, 80), (-96, -8, 312, 9, 76), (-44, 76, 284, 6, 62)];
        var swing = skeleton.AddChain("Spikes", [P(0, -100), P(0, -220)], 6);
        // The chain is asked about one fixed point, its upper end. Whatever lies more than 135
        // from the centre therefore gets the same pull and the spikes sway as one, while their
        // roots stay with the head.
        sculpt.Bones = point => Vector3.Distance(point, Scalp.Centre) > 135 ? swing(P(0, -220)) : "Head";
        foreach (var (down, from, to, count, length) in rows)
        {
            foreach (var (i, angle) in Steps(from, to, count).Index())
            {
                var (root, middle) = (Scalp.Point(angle, down, -8), Scalp.Point(angle, down, length * 0.45f));
                // Even spikes reach 0.85 of the length and odd ones all of it, so 68 and 80 in the
                // top row. The added vector sweeps the tips up, sideways and back.
                var tip = Scalp.Point(angle + 6, down, length * (0.85f + i % 2 * 0.15f)) + new Vector3(8, 18, -10);
                sculpt.Tube([root, middle, tip], [31, 19, 0], 5, (_, row, _) => row == 0 ? hero.Hair.Mix(hero.Hair.Dark, 0.6) : row == 2 ? hero.Hair.Mix(hero.Streak, 0.6) : hero.Hair);
            }
        }
    }

    private void Quiff()
    {
        // These two flat locks lie on the scalp and are added before the chain is set, so they
        // don't sway with the quiff.
        foreach (var (angle, down) in new[] { (-46, -12), (-22, -20) })
        {
            Lock([Scalp.Point(angle + 14, -62, -2), Scalp.Point(angle + 6, -40, 0), Scalp.Point(angle - 6, down, -6)], [16, 17, 11, 0], 4, 0.4f);
        }

        sculpt.Bones = skeleton.AddChain("Quiff", [P(-50, -110, 30), P(110, -150, 30)], 7);
        // Three locks side by side, at the front, the middle and the back, share one chain. Each
        // swells from a thin root and closes with radius 0.
        Lock([P(-74, -76, 44), P(-44, -122, 54), P(24, -138, 54), P(84, -128, 44), P(122, -142, 34)], [12, 27, 33, 32, 25, 14, 0], 6);
        Lock([P(-70, -90, 0), P(-34, -136, 4), P(30, -152, 2), P(84, -166, -8)], [14, 30, 31, 21, 0], 6);
        Lock([P(-60, -90, -44), P(-10, -128, -48), P(54, -124, -50), P(106, -118, -54)], [14, 28, 28, 19, 0], 6);
    }
}
