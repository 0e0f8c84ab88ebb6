/*
 * Keeps one object with sample match, player and result data for play without a network, and hands
 * the scene's dummy assets to their static `UseAsset` properties. `OnWake` decides everything:
 * with a network it does nothing, a second copy destroys itself, and the first one registers as
 * `Instance`. The other properties are plain storage that callers fill and read.
 */
using Tempolane.Engine;
using Vay.Sandbox.Ingame;

namespace Vay;

/// <summary>Sample players, cards and results for an online live that is tried without a server.</summary>
public sealed partial class MatchingClientDummyManager : Component
{
    private static MatchingClientDummyManager? _instance;

    [FromScene(Optional = true)] private DummyCardDataAsset? _dummyCardDataAsset;
    [FromScene(Optional = true)] private DummyResultDataAsset? _dummyResultDataAsset;
    [FromScene(Optional = true)] private DummyHomeDataAsset? _dummyHomeDataAsset;
    [FromScene(Optional = true)] private DummyGachaDataAsset? _dummyGachaDataAsset;

    public static MatchingClientDummyManager? Instance => _instance.Alive();

    public long RoomID { get; set; }
    public int SongID { get; set; }
    public int SelectedSongID { get; set; }
    public DateTime LiveServerNowTime { get; set; }
    public DateTime LiveStartDateTime { get; set; }
    public bool IsMatching { get; set; }
    public bool IsMatchingServerConnected { get; set; }
    public bool IsLiveServerConnected { get; set; }
    public bool IsLiveStart { get; set; }
    /// <summary>
    /// Five slots, 0 to 4, each null until filled, so a loop over them has to skip empty places.
    /// `highScoreList` below has four.
    /// </summary>
    public PlayerInfo?[] PlayerList { get; set; } = new PlayerInfo?[5];
    public CardInfo?[] CardList { get; set; } = new CardInfo?[5];
    public SongScoreInfo? SongScoreInfoList { get; set; }
    public HighScoreInfo?[] highScoreList { get; set; } = new HighScoreInfo?[4];
    public ResultInfo? Result_Info { get; set; }
    /// <summary>
    /// This list and those below are separate from the lists of the same kind inside `Result_Info`;
    /// adding to one does not change the other.
    /// </summary>
    public List<FinishScore> FinishScoreList { get; set; } = [];
    public List<ResultCardInfo> ResultCardInfoList { get; set; } = [];
    public List<CommonObject> RewardCOList { get; set; } = [];
    public List<CommonObject> PresentCOList { get; set; } = [];
    public List<MissionInfo> MissionInfoList { get; set; } = [];
    public List<HeroFavo> HeroFavoList { get; set; } = [];
    public List<PlayerFavoLabelInfo> PlayerFavoLabelInfoList { get; set; } = [];

    protected override void OnWake()
    {
        // Returns before `_instance` and the `UseAsset` properties are touched, so this object
        // publishes no sample data during network play.
        if (ZrnNetworkManager.Instance.IsNetwork)
        {
            return;
        }

        // Must come before the assignments below, or a later scene's copy would replace the assets
        // that the living instance published.
        if (_instance.IsAlive())
        {
            Object.Destroy();
            return;
        }

        Object.Keep();
        _instance = this;
        // Assigned even when the scene gave no asset, so a missing one clears whatever was
        // published before.
        DummyCardDataAsset.UseAsset = _dummyCardDataAsset;
        DummyResultDataAsset.UseAsset = _dummyResultDataAsset;
        DummyHomeDataAsset.UseAsset = _dummyHomeDataAsset;
        DummyGachaDataAsset.UseAsset = _dummyGachaDataAsset;
    }
}
