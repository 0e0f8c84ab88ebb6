namespace Vay;

/// <summary>What this device remembers about the cards: which are new, and how they look.</summary>
public sealed partial class CardTopModel : PlayerDataModel<CardEntity>
{
    public override CardEntity Entity { get; } = new();

    public static CardTopModel Get() => PlayerController.Player.CardUseCase.Model!;

    public static void SaveLocalData() => SaveInBackground(PlayerController.Player.CardUseCase);
}
