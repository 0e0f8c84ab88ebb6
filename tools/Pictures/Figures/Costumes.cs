/*
 * Swaps a hero's colours, collar and skirt for those of a costume, on a copy of the Hero record.
 * Costume 1 gives the hero back as it is; any other number picks the hero's row in Stage.
 */
namespace Tempolane.Pictures.Figures;

/// <summary>What the heroes wear: their festival clothes, and a bright outfit for the big stage.</summary>
internal static class Costumes
{
    public const int First = 1;

    public static readonly IReadOnlyList<int> Ids = [First, 2];

    /// <summary>
    /// Rows follow the hero ids from 1, so Dress needs an Id from 1 to 10 here.
    /// </summary>
    private static readonly (string Outfit, string Accent, Collar Collar)[] Stage =
    [
        ("#fff1e0", "#e8452f", Collar.Plain), ("#e9e0ff", "#7a5ce0", Collar.Ruffle), ("#27407a", "#ffcf5c", Collar.Plain), ("#fdf3d2", "#4f9c3d", Collar.Stripes),
        ("#33304f", "#ff7a45", Collar.Lapels), ("#ff9db5", "#4a8fe0", Collar.Ruffle), ("#c9404f", "#fff1d6", Collar.Knit), ("#eef6f8", "#22a8a8", Collar.Zip),
        ("#fff0f6", "#e0508f", Collar.Ruffle), ("#3f6fe0", "#ffe14d", Collar.Lapels),
    ];

    public static Hero Dress(Hero hero, int costume) => costume != First && Stage[hero.Id - 1] is var (outfit, accent, collar)
        ? hero with { Outfit = new(outfit), Accent = new(accent), Collar = collar, HasSkirt = collar is Collar.Ruffle or Collar.Plain }
        : hero;
}
