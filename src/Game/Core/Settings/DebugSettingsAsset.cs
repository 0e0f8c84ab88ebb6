using Tempolane.Engine;

namespace Vay;

/// <summary>The mode and debug switches of the app. Outside debugging they read as fixed values, whatever is stored.</summary>
[SceneData]
public sealed class DebugSettingsAsset
{
    [FromScene(Optional = true)] private bool _forceLoginBonus;
    [FromScene(Optional = true)] private int[] _loginBonusHeroIds = [];
    [FromScene(Optional = true)] private bool _enabledEventDummyData;
    [FromScene(Optional = true)] private int _dummyEventId;
    [FromScene(Optional = true)] private int _dummyEventRanking;
    [FromScene(Optional = true)] private int _dummyEventPoint;
    [FromScene(Optional = true)] private bool _enabledScoreRankingDummyData;
    [FromScene(Optional = true)] private int _dummyScoreRankingId;
    [FromScene(Optional = true)] private int _dummyScoreRanking;
    [FromScene(Optional = true)] private int _dummyScoreRankingPoint;
    [FromScene(Optional = true)] private bool _forceSecretMissionGet;
    [FromScene(Optional = true)] private List<int> _secretMissionGetMissionIds = [];
    [FromScene(Optional = true)] private bool _showAllInformation;
    [FromScene(Optional = true)] private bool _passedAllTutorial;
    [FromScene(Optional = true)] private bool _serverDownload;
    [FromScene(Optional = true)] private bool _offline = true;
    [FromScene(Optional = true)] private bool _disableLocationService;
    [FromScene(Optional = true)] private bool _allHeroCostumeOwned;
    [FromScene(Optional = true)] private GachaPerformance gachaPerformance = new();

    private static readonly DebugSettingsAsset Defaults = new();

    static DebugSettingsAsset() => Statics.OnReset(() => (AllowsOnline, Defaults._offline) = (false, true));

    /// <summary>The asset in use: the one held by the start-up scene, and the defaults before that scene woke.</summary>
    public static DebugSettingsAsset UseAsset => GlobalSettingsAssetHolder.DebugSettingsAsset ?? Defaults;

    /// <summary>Lets the stored mode count. Set when a server is selected; without one the game is always offline.</summary>
    public static bool AllowsOnline { get; set; }

    /// <summary>The one question that every feature with two ways asks.</summary>
    public static bool IsOffline => UseAsset.Offline;

    public bool ForceLoginBonus => false;
    public int[] LoginBonusHeroIds => [];
    public bool EnabledEventDummyData => false;
    public int DummyEventID => 0;
    public int DummyEventRanking => 0;
    public int DummyEventPoint => 0;
    public bool EnabledScoreRankingDummyData => false;
    public int DummyScoreRankingID => 0;
    public int DummyScoreRanking => 0;
    public int DummyScoreRankingPoint => 0;
    public bool ForceSecretMissionGet => false;
    public List<int> SecretMissionGetMissionIds => _secretMissionGetMissionIds;
    public bool ShowAllInformation => false;
    public bool PassedAllTutorial => false;
    public bool ServerDownload => true;
    public bool Offline => !AllowsOnline || _offline;
    public bool DisableLocationService => false;
    public bool AllHeroCostumeOwned => false;

    public void ChangeOffline(bool offline) => _offline = offline;

    /// <summary>Debug values of the gacha's staging.</summary>
    [SceneData]
    public sealed class GachaPerformance
    {
        [FromScene(Optional = true)] public bool useDebugParameter;
        [FromScene(Optional = true)] public int rarity = 5;
        [FromScene(Optional = true)] public string heroModelAsset = "HeroModel_01_1";
    }
}

/// <summary>Makes the mode settings of the start-up scene reachable from everywhere.</summary>
public sealed partial class GlobalSettingsAssetHolder : Component
{
    [FromScene] private DebugSettingsAsset _debugSettingsAssset;

    public static GlobalSettingsAssetHolder? Instance { get; private set; }

    public static DebugSettingsAsset? DebugSettingsAsset => Instance.Alive()?._debugSettingsAssset;

    protected override void OnWake() => Instance = this;

    protected override void OnDestroy() => Instance = null;
}
