/*
 * Small helpers for sequences and arrays, in which CommonSelector supplies the key comparison that
 * Distinct hands to the library.
 */
namespace Vay;

public static class LinqExtensions
{
    /// <summary>The first element of each key, in their order.</summary>
    public static IEnumerable<T> Distinct<T, TKey>(this IEnumerable<T> source, Func<T, TKey> selector) => source.Distinct(new CommonSelector<T, TKey>(selector));

    public static void ForEach<T>(this IEnumerable<T> source, Action<T> action)
    {
        foreach (var element in source)
        {
            action(element);
        }
    }

    /// <summary>
    /// Cast walks an array of several dimensions row by row, so a 2 by 3 array gives six elements.
    /// </summary>
    public static List<T> ToList<T>(this Array array) => [.. array.Cast<T>()];

    public static IEnumerable<T> ToNotNull<T>(this IEnumerable<T>? source) => source ?? [];

    /// <summary>Elements are equal when their keys are.</summary>
    public sealed class CommonSelector<T, TKey>(Func<T, TKey> selector) : IEqualityComparer<T>
    {
        /// <summary>
        /// Nulls are settled before the selector runs: two nulls are equal, a null and an element
        /// are not.
        /// </summary>
        public bool Equals(T? x, T? y) => x is null || y is null ? x is null && y is null : EqualityComparer<TKey>.Default.Equals(selector(x), selector(y));

        public int GetHashCode(T element) => selector(element)?.GetHashCode() ?? 0;
    }
}
