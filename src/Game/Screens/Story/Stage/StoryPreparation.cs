namespace Vay;

internal static class StoryPreparation
{
    /// <summary>A number that was prepared without an asset gives null; one that was never prepared is a script error.</summary>
    public static T? Prepared<T>(this Dictionary<int, T?> prepared, int index, string what) where T : class =>
        prepared.TryGetValue(index, out var found) ? found : throw new KeyNotFoundException($"the {what} {index} was not prepared");
}
