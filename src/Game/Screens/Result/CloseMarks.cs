namespace Vay;

/// <summary>Marks on a gauge that would cover each other.</summary>
internal static class CloseMarks
{
    /// <summary>Neighbours that lie closer together than their width step aside, each by half of the overlap.</summary>
    /// <param name="places">From left to right.</param>
    public static void Separate(Span<float> places, float width)
    {
        for (var i = 1; i < places.Length; i++)
        {
            var aside = Math.Max(0, width - (places[i] - places[i - 1])) / 2;
            places[i - 1] -= aside;
            places[i] += aside;
        }
    }
}
