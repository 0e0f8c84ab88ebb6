namespace Vay;

/// <summary>Every feature that explains itself on first use.</summary>
public enum TutorialID
{
    Ingame = 100,
    Registlation = 200,
    Home = 300,
    CardDetail = 400,
    Live = 500,
    HeroDetail = 600,
    IDRoom = 700,
    AutoLive = 800,
    ProfileCard = 900,
    Gacha = 1000,
    AdjustCheck = 1100,
    FriendSupport = 1200,
}
