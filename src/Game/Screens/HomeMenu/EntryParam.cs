namespace Vay.HomeMenu;

/// <summary>What the home screen opens when it is entered again.</summary>
public class EntryParam : UIMenuEntryParamBase
{
    public enum RebuildScene { Invalid, FromHeroInformationStoryList, FromEvent, FromStoryList }

    public RebuildScene FromScene { get; set; }

    /// <summary>Values that the screen needs, by name, such as "HeroInfoId".</summary>
    public Dictionary<string, int> Param { get; } = [];
}
