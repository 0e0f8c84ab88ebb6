namespace Vay.Ingame;

/// <summary>The size of notes that the player has set.</summary>
internal static class NoteSizes
{
    /// <summary>Spacings follow the size only up to here: larger notes may stand as close as normal ones.</summary>
    private const int LargestThatShrinks = 95;

    public static float Factor => Percent / 100f;

    /// <summary>The factor for distances along the lane.</summary>
    public static float ShrinkOnly => Percent <= LargestThatShrinks ? Factor : 1;

    private static int Percent => PlayerController.Player?.ConfigDataUseCase.Model?.NoteSize ?? 100;
}
