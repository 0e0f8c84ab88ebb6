/*
 * Adds shortcuts to Transform for removing children, reading the path and finding a child by name.
 * The six public finders differ in the name test they hand over and in whether they look below the
 * direct children. All of them end in the private Find, and null means that nothing matched.
 */
using Tempolane.Engine;

namespace Vay;

public static class TransformExtensions
{
    /// <summary>They go after the late updates and are still children until then.</summary>
    public static void DestroyAllChildren(this Transform transform) => transform.DestroyChildren();

    public static void DestroyImmediateAllChildren(this Transform transform)
    {
        // Goes from the last child to the first, so that the indexes still to come stay valid when
        // a child leaves the list at once.
        for (var i = transform.ChildCount - 1; i >= 0; i--)
        {
            transform.Children[i].Object.DestroyNow();
        }
    }

    /// <summary>The names from the root down, as in "Stage/Room/Lamp".</summary>
    public static string GetFullPath(this Transform transform) => transform.Object.Path;

    public static Transform? FindChildImpl(this Transform transform, string name) => transform.Find(name, ComparerEquals, deep: false);

    public static Transform? FindChildStartsWith(this Transform transform, string name) => transform.Find(name, StringExtensions.FastStartsWith, deep: false);

    public static Transform? FindChildEndsWith(this Transform transform, string name) => transform.Find(name, StringExtensions.FastEndsWith, deep: false);

    public static Transform? FindChildRecursive(this Transform transform, string name) => transform.Find(name, ComparerEquals, deep: true);

    public static Transform? FindChildStartsWithRecursive(this Transform transform, string name) => transform.Find(name, StringExtensions.FastStartsWith, deep: true);

    public static Transform? FindChildEndsWithRecursive(this Transform transform, string name) => transform.Find(name, StringExtensions.FastEndsWith, deep: true);

    private static bool ComparerEquals(string name, string wanted) => name == wanted;

    /// <summary>
    /// The starting transform itself is not tested, and the first match in child order wins.
    /// </summary>
    private static Transform? Find(this Transform transform, string name, Func<string, string, bool> matches, bool deep)
    {
        foreach (var child in transform.Children)
        {
            if (matches(child.Name, name))
            {
                return child;
            }

            // Goes through all of a child's descendants before its next sibling. If A holds a
            // "Lamp" and A's next sibling is itself named "Lamp", the one inside A is returned.
            if (deep && child.Find(name, matches, deep) is { } found)
            {
                return found;
            }
        }

        return null;
    }
}
