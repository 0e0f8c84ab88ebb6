namespace Vay;

/// <summary>What playing the same live again costs.</summary>
public sealed class ResultRetryButton : BoostCostDisplay
{
    protected override int Cost => VolatileContext.Instance.ConsumeBoostNum;
}
