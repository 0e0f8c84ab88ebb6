/*
 * Holds the strings by which scenes are requested, so that callers need not spell them out.
 * SceneSystem hands such a string to the scene loader and then accepts only a controller whose
 * SceneKey is the same text, upper and lower case included. A value can therefore change only
 * together with its scene and controller; otherwise the request ends in null. Field names and
 * values often differ, as with GuildMenu and "ZRNGuild", and it is the value that appears in logs,
 * messages and the back history.
 */
namespace Vay;

/// <summary>The keys of all scenes: the name of the scene file and the key of its controller.</summary>
public static class SceneKeyDef
{
    public static readonly string _StartupScene = "_StartupScene";
    public static readonly string BootMenu = "BootMenu";
    /// <summary>
    /// SceneSystem takes this key as TotallyResetMainSceneKey. A main-scene change to it resets
    /// PlatformEvent, and until its controller is found, requests for other main scenes are dropped
    /// and return null.
    /// </summary>
    public static readonly string Initialize = "InitializeScene";
    public static readonly string LoadingScene = "LoadingScene";
    public static readonly string BackLoadingScene = "BackBootLoadingScene";
    public static readonly string ZRNSplashScreen = "_SplashScreen";
    public static readonly string ZRNPlayerRegistration = "ZRNPlayerRegistration";
    public static readonly string LoginBonus = "ZRNLoginBonus";
    public static readonly string SecretMissionGet = "ZRNSecretMissionGet";
    public static readonly string PlayerLevelUp = "ZRNPlayerLevelUp";
    /// <summary>
    /// Also the fallback of BackToPreviousScene: with an empty history a main screen goes back to
    /// this key, while the home screen itself stays where it is.
    /// </summary>
    public static readonly string HomeMenu = "ZRNHomeMenu";
    public static readonly string Event = "ZRNEvent";
    public static readonly string EventRankingResult = "ZRNEventRankingResult";
    public static readonly string FriendMenu = "ZRNFriend";
    public static readonly string GuildMenu = "ZRNGuild";
    public static readonly string IDRoomCreate = "ZRNIDRoomCreate";
    public static readonly string SongOpening = "SongOpening";
    public static readonly string Store = "ZRNStore";
    public static readonly string HeroList = "ZRNHeroList";
    public static readonly string HeroInformation = "ZRNHeroInformation";
    public static readonly string HeroCostume = "ZRNHeroCostume";
    public static readonly string SongSelect = "ZRNSongSelect";
    public static readonly string DeckEdit = "ZRNDeckEdit";
    public static readonly string CardList = "ZRNCardList";
    public static readonly string Gacha = "ZRNGacha";
    public static readonly string GachaPerformance = "ZRNGachaPerformance";
    public static readonly string GachaCostume = "ZRNGachaCostume";
    public static readonly string LiveStreaming = "ZRNLiveStreaming";

    /// <summary>The stage of every live in the 2D mode.</summary>
    public static readonly string MVModeStage = "VayStg102_d";
    public static readonly string ShowStage = "VayStg101_d";

    public static readonly string CardDetail = "ZRNCardDetail";
    /// <summary>
    /// Begins with the whole value of CardDetail, so the two are told apart only by comparing
    /// complete keys, as FindSubScene does; a prefix test would match both.
    /// </summary>
    public static readonly string CardDetail_Simple = "ZRNCardDetail_Simple";
    public static readonly string ProfileMenu = "ZRNProfile";
    public static readonly string AvatarEdit = "ZRNAvatarEdit";
    public static readonly string ReplayMenu = "ZRNReplay";
    public static readonly string SNSIntegration = "ZRNSNSIntegration";
    public static readonly string PlayLog = "ZRNPlayLog";
    public static readonly string FriendInvitations = "ZRNFriendInvitations";
    /// <summary>
    /// Being const, this value is copied into the code that uses it and may stand in case labels
    /// and attributes. The readonly fields are read at run time, so after a change here, assemblies
    /// that use it must be rebuilt.
    /// </summary>
    public const string FriendSupport = "ZRNFriendSupport";
    public static readonly string StoryPlay = "ZRNStoryPlay";
    public static readonly string StoryList = "ZRNStoryList";
    public static readonly string Config = "ZRNConfig";
    public static readonly string TimingAdjustment = "ZRNTimingAdjustment";

    /// <summary>The stage of songs that name none of their own.</summary>
    public static readonly string InGameSample = "InGameSample";

    public static readonly string Matching = "MatchingMenu";
    public static readonly string Result = "Result";
    public static readonly string SampleScene = "SampleScene";
    public static readonly string DummyInGame = "DummyInGame";
    public static readonly string Test_vay = "Test_vay";
    public static readonly string NoteScene = "NoteScene_new";
    public static readonly string UIButtonTest = "UIButtonTest";
    public static readonly string StageValidation = "StageValidation";
    public static readonly string DialogSample = "DialogSample";
    public static readonly string WebViewSample = "WebViewSample";
    public static readonly string SceneSample_Bootstrap = "SceneSample_Bootstrap";
    public static readonly string SceneSample_MainScene1 = "SceneSample_MainScene1";
    public static readonly string SceneSample_MainScene2 = "SceneSample_MainScene2";
    public static readonly string SceneSample_AdditionalScene1 = "SceneSample_AdditionalScene1";
    public static readonly string DanceTraceGame = "DanceTraceGame";
}
