namespace Vay;

/// <summary>What is left after missing boost points were covered: by whole items first, then by free and last by paid money.</summary>
/// <param name="PaidMoney">Negative when even that does not suffice.</param>
public readonly record struct BoostCover(int Items, int FreeMoney, int PaidMoney)
{
    public const int RecoveryItemId = 100;

    public bool IsCovered => PaidMoney >= 0;

    /// <summary>The boost points held, with those regained over time. Reading it brings the player's model up to date.</summary>
    public static int HeldPoints => PlayerInfoModel.Get().BoosterPointLatest = BoostRecovery.Now().Points;

    /// <summary>What the player holds now.</summary>
    public static BoostCover Held => new(ItemModel.Get(RecoveryItemId).count, PlayerInfoModel.Get().MoneyFree, PlayerInfoModel.Get().MoneyStore);

    /// <summary>With the game's own item value and price.</summary>
    public BoostCover After(int consume, int possession) =>
        After(consume, possession, ItemModel.Get(RecoveryItemId).Value1, CommonInfoModel.GetInt("BUY_BOOST_POINT_MONEY"));

    public BoostCover After(int consume, int possession, int pointsPerItem, int moneyPerPoint)
    {
        var rest = possession + Items * pointsPerItem - consume;
        var free = FreeMoney + moneyPerPoint * Math.Min(0, rest);
        return new BoostCover(pointsPerItem == 0 ? 0 : Math.Clamp(rest / pointsPerItem, 0, Items), Math.Max(0, free), PaidMoney + Math.Min(0, free));
    }
}
