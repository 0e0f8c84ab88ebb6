namespace Tempolane.Engine;

/// <summary>The generator for everything that the game leaves to chance. Use it on the main thread, and never for secrets.</summary>
public static class Chance
{
    public static Random Shared { get; private set; } = Random.Shared;

    /// <summary>A copy in random order. LINQ's own Shuffle draws from a generator that cannot be seeded.</summary>
    public static T[] Shuffled<T>(this IEnumerable<T> items)
    {
        var copy = items.ToArray();
        Shared.Shuffle(copy);
        return copy;
    }

    /// <summary>Makes the draws from here on repeatable.</summary>
    internal static void Seed(int seed) => Shared = new Random(seed);
}
