/*
 * Orders two transforms by lifting the deeper one to the other's depth, then both together until
 * they share a parent, whose sibling indices decide. If the first lift arrives at the other
 * transform, that one is an ancestor and comes first. The result is 0 for the same transform, a
 * null or separate trees.
 */
namespace Tempolane.Engine;

/// <summary>Which of two objects comes first in the tree, parents before children.</summary>
internal static class TreeOrder
{
    public static int Compare(Transform? a, Transform? b)
    {
        if (a == b || a == null || b == null)
        {
            return 0;
        }

        var (depthA, depthB) = (Depth(a), Depth(b));
        var (atA, atB) = (a, b);
        while (depthA > depthB)
        {
            atA = atA.Parent!;
            depthA--;
            if (atA == b)
            {
                return 1;
            }
        }

        while (depthB > depthA)
        {
            atB = atB.Parent!;
            depthB--;
            if (atB == a)
            {
                return -1;
            }
        }

        // Depths are equal here, so both reach their roots in the same step and the loop ends
        // there at the latest, with two null parents.
        while (atA.Parent != atB.Parent)
        {
            atA = atA.Parent!;
            atB = atB.Parent!;
        }

        return atA.Parent == null ? 0 : atA.SiblingIndex.CompareTo(atB.SiblingIndex);
    }

    private static int Depth(Transform at)
    {
        var depth = 0;
        for (var parent = at.Parent; parent != null; parent = parent.Parent)
        {
            depth++;
        }

        return depth;
    }
}
