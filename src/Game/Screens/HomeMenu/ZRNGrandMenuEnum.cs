namespace Vay;

/// <summary>Which of the home's five screens is open.</summary>
public enum ZRNGrandMenuEnum
{
    Home,
    HeroList,
    CardList,
    Gacha,
    SongSelect,
    StoryList,
}
