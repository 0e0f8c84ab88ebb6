namespace ExcelAsset;

/// <summary>The lines of the heroes.</summary>
public static class HeroVoicePattern
{
    /// <summary>The moments at which a hero speaks or reacts.</summary>
    public enum SceneType
    {
        Result_Favo,
        Result_Clear,
        Result_HighScore,
        Result_ScoreS,
        Result_ScoreA,
        Result_ScoreB,
        Result_ScoreC,
        Result_ScoreD,
        AccountLevelUp,
        CostumeChange,
        HeroMission,
        HeroMedal,
        HeroMedal2,
        DairyLogin,
        Gacha,
        TapReaction,
        HeroWait,
        EventBeforeOpen,
        EventBeforeTap,
        EventOpen,
        EventTap,
        EventAfterOpen,
        EventAfterTap,
        CalledAsSub,
        EventReward,
    }
}
