namespace Tempolane.Engine;

/// <summary>Finds what a mistyped name was probably meant to be.</summary>
internal static class NearName
{
    /// <summary>A "did you mean" hint for an error message, or nothing when no name is close.</summary>
    public static string Ask(string name, IEnumerable<string> names)
    {
        var (best, distance) = ("", name.Length < 4 ? 2 : Math.Max(2, name.Length / 3) + 1);
        foreach (var other in names)
        {
            var far = Distance(name, other);
            if (far < distance)
            {
                (best, distance) = (other, far);
            }
        }

        return best.Length == 0 ? "" : $"; did you mean {best}?";
    }

    // The edit distance between two names.
    private static int Distance(string a, string b)
    {
        Span<int> row = stackalloc int[Math.Min(b.Length, 63) + 1];
        for (var j = 0; j < row.Length; j++)
        {
            row[j] = j;
        }

        for (var i = 1; i <= a.Length; i++)
        {
            var corner = row[0];
            row[0] = i;
            for (var j = 1; j < row.Length; j++)
            {
                var change = corner + (char.ToLowerInvariant(a[i - 1]) == char.ToLowerInvariant(b[j - 1]) ? 0 : 1);
                corner = row[j];
                row[j] = Math.Min(change, Math.Min(row[j], row[j - 1]) + 1);
            }
        }

        return row[^1];
    }
}
