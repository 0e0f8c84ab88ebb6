namespace Vay;

/// <summary>Names the tab on which the store opens.</summary>
public sealed class StoreSceneEntryParam : UIMenuEntryParamBase
{
    /// <summary>A goods category.</summary>
    public int page = 1;
}
