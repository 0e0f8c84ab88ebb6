namespace Vay;

/// <summary>The deck of the last live.</summary>
public sealed class DeckDataEntity : PlayerDataEntity
{
    public const int DeckSize = 5;

    /// <summary>Marks an empty place.</summary>
    public const int InvalidCardId = 0;

    public int[] lastDeckCardIds = [];

    public override int LatestVersion => 4;

    public override void Init() => lastDeckCardIds = new int[DeckSize];

    /// <summary>A deck has five places, however many the file gave it.</summary>
    public override void Migrate()
    {
        base.Migrate();
        Array.Resize(ref lastDeckCardIds, DeckSize);
    }
}
