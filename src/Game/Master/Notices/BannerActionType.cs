namespace Vay;

/// <summary>What happens when a banner is pressed.</summary>
public enum BannerActionType
{
    None,
    Gacha,
    Event,
    GameWeb,
    OutsideWeb,
    ImgExpand,
    VAY,
    ScoreRankingEvent,
    OfflineDataSave,
}
