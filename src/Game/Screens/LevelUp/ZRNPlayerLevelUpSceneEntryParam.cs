namespace Vay;

/// <summary>The level that the level-up screen celebrates.</summary>
public sealed class ZRNPlayerLevelUpSceneEntryParam : UIMenuEntryParamBase
{
    public int PlayerLevel;

    /// <summary>Levels gained at once.</summary>
    public int AddLevel;
}
